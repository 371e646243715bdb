namespace Emberwold.Engine;

/// <summary>A drawn letter: its picture, and where that lies from the pen, in pixels; y goes up.</summary>
internal readonly record struct Glyph(AtlasPlace Place, int Left, int Bottom, int Width, int Height)
{
    /// <summary>Letters are drawn for so many places between two pixels, or small text would be spaced unevenly.</summary>
    public const int ShiftSteps = 4;

    /// <summary>Stands in place of a shift for letters that are seen at any size and angle.</summary>
    public const int Free = -1;
}
