using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Lets fall before the player what nobody can reach any more, whatever it is needed for: what has got through the ground, as
/// thin things do that fall fast, and what blasts have thrown beyond the land or into the sky in old saves.
/// </summary>
public sealed class ThingRescue : Component
{
    /// <summary>Metres: above and below all that levels have.</summary>
    private const float Far = 100f;

    private NavigationBounds? level;

    protected override void OnStarted() => StartRoutine(Watch());

    /// <summary>One after the other: two in one place would push each other back through the floor.</summary>
    private IEnumerator<Wait> Watch()
    {
        while (true)
        {
            yield return Wait.Seconds(1f);
            yield return LevelChange.Settled;
            if (level == null)
            {
                level = Objects.FindFirst<NavigationBounds>();
            }

            if (PickUpManager.Instance.IfExists()?.FindItem(IsLost).IfExists() is { } lost)
            {
                Log.Warning($"{lost.Entity.Name} had got to {lost.Transform.Position}.", this);
                Player.Instance!.Throw(lost);
            }
        }
    }

    private bool IsLost(PickUpItem thing)
    {
        Vector3 place = thing.Transform.Position;
        return MathF.Abs(place.Y) > Far || (level != null && !level.Contains(place));
    }
}
