namespace Emberwold.Engine;

/// <summary>One letter of a text with the style that mark-up gave it.</summary>
internal struct TextLetter
{
    /// <summary>Its place in the source text.</summary>
    public int Source;

    public char Sign;
    public Font Font;
    public int Glyph;
    public float Size;

    /// <summary>None takes the colour of the text.</summary>
    public Color? Color;

    /// <summary>Which link it belongs to, or −1.</summary>
    public int Link;

    /// <summary>A jump to this place, as a share of the width if it is negative; for the marks "pos".</summary>
    public float? Jump;

    public float Advance;

    /// <summary>From the start of its line.</summary>
    public float X;
}
