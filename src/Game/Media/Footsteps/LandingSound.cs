using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The player comes down after a jump: one hears the ground, and his weight with all that he carries.</summary>
public sealed class LandingSound : Component
{
    /// <summary>Softer ones, of <see cref="PlayerEventHandler.FallImpact"/>, are steps: down a stair, over a stone.</summary>
    private const float Softest = 0.03f;

    /// <summary>From here on it can't be louder.</summary>
    private const float Hardest = 0.15f;

    [Authored] private AudioClip[] clips = [];

    private PlayerEventHandler events = null!;
    private AudioSource? source;

    protected override void OnCreated()
    {
        events = Entity.GetInParents<PlayerEventHandler>()!;
        source = Entity.Get<AudioSource>();
    }

    protected override void OnEnabled() => events.FallImpact.Send += Land;

    protected override void OnDisabled() => events.FallImpact.Send = (events.FallImpact.Send - Land)!;

    private void Land(float impact)
    {
        if (impact < Softest || source == null || Player.Instance.IfExists() is not { } player)
        {
            return;
        }

        const float Run = 0.36f;
        FootstepUtility.PlayFootStepSound(player.FPController.Terrain, Run, player.Transform.Position, source);
        source.PlayOnce(clips[Chance.Effects.Below(clips.Length)], 0.4f + (0.6f * MathF.Min(1f, impact / Hardest)));
    }
}
