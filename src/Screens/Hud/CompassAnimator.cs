/*
 * Starts a shake of the arrow's rotation once; the tween then repeats without any work per frame
 * here.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A needle that trembles for ever.</summary>
public sealed class CompassAnimator : Component
{
    private const float Period = 0.5f;
    private const float Strength = 10f;

    [Authored] private Transform arrow = null!;

    protected override void OnStarted() => Tweens.ShakeRotation(arrow, Period, Strength).Repeat(-1);
}
