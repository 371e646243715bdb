/*
 * Writes messages to the standard error stream and hands them to listeners. The public methods
 * choose the level and all end in Write; Exception alone brings a stack trace.
 */
using System;

namespace Emberwold.Engine;

/// <summary>The log: to the console from <see cref="Lowest"/> upward, and to whoever listens.</summary>
public static class Log
{
    /// <summary>Every message of any level; also from other threads.</summary>
    public static event Action<LogMessage>? Written;

    /// <summary>
    /// Limits the console only: at Warning, an Info message still reaches the listeners of Written.
    /// </summary>
    public static LogLevel Lowest { get; set; } = LogLevel.Info;

    public static void Debug(string text, object? subject = null) => Write(LogLevel.Debug, text, "", subject);

    public static void Info(string text, object? subject = null) => Write(LogLevel.Info, text, "", subject);

    public static void Warning(string text, object? subject = null) => Write(LogLevel.Warning, text, "", subject);

    public static void Error(string text, object? subject = null) => Write(LogLevel.Error, text, "", subject);

    public static void Exception(Exception error, object? subject = null)
    {
        // An exception that was never thrown has no stack trace, so it becomes empty.
        Write(LogLevel.Exception, $"{error.GetType().Name}: {error.Message}", error.StackTrace ?? "", subject);
    }

    private static void Write(LogLevel level, string text, string trace, object? subject)
    {
        if (level >= Lowest)
        {
            string about = subject is null ? "" : $" ({Describe(subject)})";
            Console.Error.WriteLine($"[{level}] {text}{about}{(trace.Length > 0 ? "\n" + trace : "")}");
        }

        // Listeners run on the caller's thread, and what they throw reaches the caller.
        Written?.Invoke(new LogMessage(level, text, trace, subject));
    }

    private static string Describe(object subject)
    {
        // A component with an owner reads like "RigidBody on 'Crate'"; other subjects give their
        // own text.
        return subject is Component { Owner: { } owner } component
            ? $"{component.GetType().Name} on '{owner.Name}'"
            : subject.ToString() ?? subject.GetType().Name;
    }
}
