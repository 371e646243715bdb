namespace Emberwold.Engine;

/// <summary>
/// What a text field hears, in the order of typing: a text, or a key that went down or repeats itself, with the keys that
/// were held at that moment. By the next frame they may be up again.
/// </summary>
public readonly record struct TextStroke(string Text, Key Key, bool WithCommand, bool WithShift);
