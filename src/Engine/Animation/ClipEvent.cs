namespace Emberwold.Engine;

/// <summary>Calls a method by name on the components of the animated entity when a clip passes a moment (0 to 1).</summary>
public sealed record ClipEvent(float Moment, string Method, object? Argument);
