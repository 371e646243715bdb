using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A flat triangle. Seen from its front, the corners go round clockwise in the game's left-handed space.</summary>
public struct Facet
{
    public Corner A;
    public Corner B;
    public Corner C;
    public string Material;

    /// <summary>Of a body's facet: its colour before tints and shades.</summary>
    public Vector3 Paint;
}
