namespace Emberwold.Engine;

/// <summary>What a text field hears, in the order of typing: a text, or a key that went down or repeats itself.</summary>
public readonly record struct TextStroke(string Text, Key Key);
