using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>The pane on which a detector shows where the air is bad; its texture's middle is its own.</summary>
internal sealed class ShimmerMaker : IContentMaker
{
    private const float Half = 0.6f;

    public void Make(ContentOutput output)
    {
        var shape = new Shape { Variety = 0f, TextureSize = 1f };
        Vector3 a = new(-Half, -Half, 0f), b = new(-Half, Half, 0f), c = new(Half, Half, 0f), d = new(Half, -Half, 0f);
        foreach ((Vector3 from, Vector3 over, Vector3 to) in (System.ReadOnlySpan<(Vector3, Vector3, Vector3)>)
            [(a, b, c), (a, c, d), (c, b, a), (d, c, a)])
        {
            shape.Triangle(from, over, to, Vector3.One);
        }

        output.Write("Models/Shimmer.glb", ModelWriter.Write("Shimmer", shape));
    }
}
