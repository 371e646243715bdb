using System.IO;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// A picture for the interface. A PNG file is one as it stands; a file with the extension .sprite beside it can give it
/// edges that don't stretch.
/// </summary>
public sealed class Sprite : DataAsset, IFileAsset
{
    internal const float UsualPixelsPerUnit = 4f;

    public Sprite(Texture texture, Vector4 border = default, float pixelsPerUnit = UsualPixelsPerUnit)
    {
        Texture = texture;
        Border = border;
        PixelsPerUnit = pixelsPerUnit;
    }

    public static AssetKind FileKind { get; } = new(Load, ".sprite", ".png");

    public Texture Texture { get; }

    /// <summary>How far the left, lower, right and upper edges reach in that keep their size, in layout units.</summary>
    public Vector4 Border { get; }

    public float PixelsPerUnit { get; }

    /// <summary>The natural size in layout units.</summary>
    public Vector2 Size => new Vector2(Texture.Width, Texture.Height) / PixelsPerUnit;

    /// <summary>Where the atlas has put the picture.</summary>
    internal AtlasPlace Place { get; set; }

    internal static Sprite Load(string path, string file)
    {
        var facts = new SpriteFile();
        if (Path.GetExtension(file) == ".sprite")
        {
            using var reader = new ContentReader(File.ReadAllText(file), path + ".sprite");
            facts = reader.ReadPlain<SpriteFile>();
        }

        Texture texture = facts.picture ?? Assets.Load<Texture>(path) ?? throw new ContentException($"{path}.sprite has no picture.");
        return new Sprite(texture, facts.border, facts.pixelsPerUnit);
    }
}
