using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// One hears who walks by, man or beast: each foot that comes down beside the <see cref="HeldFeet"/> sounds like what it comes
/// down on.
/// </summary>
public sealed class Footfalls : Component
{
    /// <summary>Metres from the player. Nobody hears a step from farther away.</summary>
    private const float Reach = 30f;

    /// <summary>Metres a second from which on somebody runs, and what steps are then to <see cref="FootStepManager"/>.</summary>
    private const float RunningSpeed = 2.5f;
    private const float Walk = 0.33f;
    private const float Run = 0.36f;

    /// <summary>Against those of a man in boots.</summary>
    [Authored] private float pitch = 1f;
    [Authored] private float volume = 1f;

    [Authored] private LayerMask ground = LayerMask.Of(0);
    [Authored] private MixerGroup? output;

    private HeldFeet? feet;
    private AudioSource? source;
    private Vector3 formerPlace;
    private double formerTime;

    protected override void OnEnabled()
    {
        feet = Entity.Get<HeldFeet>();
        if (feet != null)
        {
            feet.FootDown += Sound;
        }
    }

    protected override void OnDisabled()
    {
        if (feet != null)
        {
            feet.FootDown -= Sound;
        }
    }

    private void Sound(Vector3 place)
    {
        Player? player = Player.Instance;
        if (player == null || Vector3.DistanceSquared(place, player.Transform.Position) > Reach * Reach)
        {
            return;
        }

        if (source == null)
        {
            source = new Entity("Steps", Entity).Add<AudioSource>();
            (source.Output, source.SpatialBlend, source.Nearest, source.Farthest) = (output, 1f, 3f, Reach);
        }

        float speed = Vector3.Distance(place, formerPlace) / MathF.Max((float)(Time.Now - formerTime), 0.01f);
        (formerPlace, formerTime) = (place, Time.Now);
        source.Transform.Position = place;
        FootstepUtility.PlayFootStepOver(
            speed > RunningSpeed ? Run : Walk, place + (Vector3.UnitY * 0.1f), ground, source, new Vector2(pitch, volume));
    }
}
