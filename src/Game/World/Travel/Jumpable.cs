using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Hops on the spot for ever, with a rest after every few hops. To draw the eye. For makers of levels: see TravelYard.
/// </summary>
public sealed class Jumpable : Component
{
    private const float Rest = 0.5f;

    /// <summary>How high.</summary>
    [Authored] private float amount = 10f;
    [Authored] private int count = 5;

    /// <summary>Seconds for all hops.</summary>
    [Authored] private float duration = 3f;

    protected override void OnStarted()
    {
        float ground = Transform.LocalPosition.Y;
        float height = 0f;
        Tween hops = Tweens.Change(this, () => height, value => SetHeight(ground, height = value), count, duration);
        Tweens.Sequence(this).Append(hops.With(Ease.Linear)).Wait(Rest).Start().Repeat(-1);
    }

    /// <param name="hops">How many have been done; what lies behind the point says where in a hop it is.</param>
    private void SetHeight(float ground, float hops)
    {
        float share = hops - MathF.Floor(hops);
        Transform.LocalPosition = Transform.LocalPosition with { Y = ground + (4f * amount * share * (1f - share)) };
    }
}
