using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Changes the picture as the player comes nearer, so that he feels a field before it hurts him.</summary>
public sealed class Unease : Component
{
    /// <summary>Metres from which on nothing is felt.</summary>
    [Authored] private float reach = 10f;

    /// <summary>In the middle; see <see cref="EffectVolume"/>.</summary>
    [Authored] private float vignette = 0.5f;
    [Authored] private float fringes;

    /// <summary>How often a second it swells; 0 for an even one.</summary>
    [Authored] private float beat;

    private EffectVolume volume = null!;

    protected override void OnCreated()
    {
        volume = Entity.Add<EffectVolume>();
        volume.ComponentEnabled = false;
    }

    protected override void OnFrame()
    {
        Player? player = Player.Instance;
        float away = player == null ? reach : Vector3.Distance(player.Transform.Position, Transform.Position);
        volume.ComponentEnabled = away < reach;
        if (away < reach)
        {
            float nearness = 1f - (away / reach), swell = 0.8f + (0.2f * MathF.Sin((float)Time.Now * beat * MathF.Tau));
            volume.Vignette = vignette * nearness * swell;
            volume.Fringes = fringes * nearness * nearness * swell;
        }
    }
}
