using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// What the spot lit by the beam beside it throws back: a dim lamp in front of whatever the beam hits. It lights a whole room.
/// </summary>
public sealed class BeamBounce : Component
{
    private const float Farthest = 9f;

    /// <summary>From the wall, in metres.</summary>
    private const float Distance = 0.7f;

    /// <summary>It needs no shadows.</summary>
    [Authored] private Light bounce = null!;

    /// <summary>The bounce's brightness where the wall is right before the beam.</summary>
    [Authored] private float brightest = 0.75f;

    protected override void OnLate()
    {
        bounce.Intensity = 0f;
        if (Physics.RayCast(
            Transform.Position, Transform.Forward, Farthest, out CastHit hit, Physics.SeenLayers, TriggerRule.Ignore))
        {
            bounce.Intensity = brightest / (1f + (hit.Distance * hit.Distance * 0.08f));
            bounce.Transform.Position = hit.Point + (hit.Normal * Distance);
        }
    }

    protected override void OnDisabled()
    {
        if (bounce != null)
        {
            bounce.Intensity = 0f;
        }
    }
}
