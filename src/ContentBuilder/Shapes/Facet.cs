namespace Emberwold.ContentBuilder;

/// <summary>A flat triangle. Seen from its front, the corners go round clockwise in the game's left-handed space.</summary>
public struct Facet
{
    public Corner A;
    public Corner B;
    public Corner C;
    public string Material;
}
