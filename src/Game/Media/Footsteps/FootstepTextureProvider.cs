using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// For a surface that blends up to four textures: its material's "_Control" says in red, green, blue and alpha how much there
/// is of "_Splat0" to "_Splat3". For makers of levels: see PartsYard.
/// </summary>
public sealed class FootstepTextureProvider : Component
{
    private readonly Texture?[] textures = new Texture?[4];
    private Texture? controlTexture;

    /// <summary>The strongest texture at the place of a hit.</summary>
    public Texture? GetTextureAtPosition(in CastHit hit)
    {
        if (controlTexture == null)
        {
            return null;
        }

        Vector2 place = hit.TextureCoordinate;
        int column = Math.Clamp((int)(place.X * controlTexture.Width), 0, controlTexture.Width - 1);
        int row = Math.Clamp((int)(place.Y * controlTexture.Height), 0, controlTexture.Height - 1);
        ReadOnlySpan<byte> weights = controlTexture.Pixels.Slice(((row * controlTexture.Width) + column) * 4, 4);
        int strongest = 0;
        for (int i = 1; i < weights.Length; i++)
        {
            if (weights[i] > weights[strongest])
            {
                strongest = i;
            }
        }

        return textures[strongest];
    }

    protected override void OnCreated()
    {
        if (Entity.Get<MeshRenderer>()?.GetMaterial() is not { } material)
        {
            return;
        }

        controlTexture = material.GetTexture("_Control");
        for (int i = 0; i < textures.Length; i++)
        {
            textures[i] = material.GetTexture($"_Splat{i}");
        }
    }
}
