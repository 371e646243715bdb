namespace Emberwold.Engine;

/// <summary>A line of a laid out text; its letters go from the first to before the end.</summary>
internal readonly record struct TextLine(int First, int End, float Width, float Top, float Height, float Size);
