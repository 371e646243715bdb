using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Brings back what has got through the ground, as thin things do that fall fast, and lays it at the player's feet: it would fall
/// for ever, whatever it is needed for.
/// </summary>
public sealed class ThingRescue : Component
{
    /// <summary>Metres: below all that levels have.</summary>
    private const float Bottom = -100f;

    /// <summary>Metres over his feet.</summary>
    private const float Height = 0.5f;

    private static readonly Predicate<PickUpItem> s_isLost = static thing => thing.Transform.Position.Y < Bottom;

    protected override void OnStarted() => StartRoutine(Watch());

    /// <summary>One after the other: two in one place would push each other back through the floor.</summary>
    private IEnumerator<Wait> Watch()
    {
        while (true)
        {
            yield return Wait.Seconds(1f);
            yield return LevelChange.Settled;
            if (PickUpManager.Instance.IfExists()?.FindItem(s_isLost).IfExists() is { } lost)
            {
                Log.Warning($"{lost.Entity.Name} had fallen to {lost.Transform.Position}.", this);
                lost.Transform.Position = Transform.Position + (Vector3.UnitY * Height);
                if (lost.Body != null)
                {
                    lost.Body.Velocity = Vector3.Zero;
                }
            }
        }
    }
}
