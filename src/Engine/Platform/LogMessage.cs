namespace Emberwold.Engine;

/// <summary>A line of the log. The trace is empty but for exceptions.</summary>
public readonly record struct LogMessage(LogLevel Level, string Text, string Trace, object? Subject);
