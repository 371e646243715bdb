using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <content>What is seen with the eye below the surface of water: not far, and all of it in the water's colour.</content>
public sealed partial class Drawing
{
    private const float Murk = 0.55f;
    private static readonly Vector3 s_waterTone = new(0.13f, 0.21f, 0.14f);

    /// <summary>Whether a place lies in water, as far as the level knows of any.</summary>
    public Func<Vector3, bool>? IsInWater { get; set; }

    private void Submerge(ref ViewBlock block, Vector3 eye)
    {
        if (IsInWater is null || !IsInWater(eye))
        {
            return;
        }

        // An overcast sky: it hides sun and stars, and all that stands on the shore.
        var tone = new Vector3(block.AmbientUp.X, block.AmbientUp.Y, block.AmbientUp.Z) * s_waterTone;
        block.Horizon = new Vector4(tone, 1f);
        block.Zenith = new Vector4(tone, 0f);
        block.Glow = new Vector4(0f, 0f, 0f, block.Glow.W);
        block.Clouds = new Vector4(-1f, 0.1f, 1f, block.Clouds.W);
        block.CloudLit = new Vector4(tone, 0f);
        block.Fog = new Vector4(0f, 0.05f, 0f, Murk);
        block.CloudDark = new Vector4(tone, 0f);
    }
}
