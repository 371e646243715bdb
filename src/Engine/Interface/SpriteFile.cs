using System.Numerics;

namespace Emberwold.Engine;

/// <summary>What a .sprite file says about the picture of the same name, or about another one.</summary>
internal sealed class SpriteFile
{
    public Texture? picture;

    /// <summary>How far the left, lower, right and upper edges reach in that keep their size, in layout units.</summary>
    public Vector4 border;

    public float pixelsPerUnit = Sprite.UsualPixelsPerUnit;
}
