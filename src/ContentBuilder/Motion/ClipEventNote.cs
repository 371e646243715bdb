namespace Emberwold.ContentBuilder;

/// <summary>At a moment of a clip, in seconds, a method of the animated thing is called.</summary>
public readonly record struct ClipEventNote(float Time, string Method);
