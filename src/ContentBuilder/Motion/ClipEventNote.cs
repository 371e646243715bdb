using System.Text.Json.Nodes;

namespace Emberwold.ContentBuilder;

/// <summary>
/// At a moment of a clip, in seconds, a method of the animated thing is called. The argument is a number, a text, or an asset by
/// its kind: { "AudioClip": "Sounds/Body/pant" }.
/// </summary>
public readonly record struct ClipEventNote(float Time, string Method, JsonNode? Argument = null);
