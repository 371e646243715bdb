using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A label on the world map that appears while the walker is near.</summary>
public sealed class GlobalMapUI : Component
{
    [Authored] private float alphaChangeSpeed = 4f;

    private CanvasGroup group = null!;

    public IEnumerator<Wait> SetAlpha(float alpha)
    {
        while (MathF.Abs(group.Alpha - alpha) > 0.001f)
        {
            group.Alpha += (alpha - group.Alpha) * MathF.Min(1f, alphaChangeSpeed * Time.Frame);
            yield return Wait.NextFrame;
        }
    }

    protected override void OnStarted()
    {
        group = Entity.GetInChildren<CanvasGroup>()!;
        group.Alpha = 0f;
    }

    protected override void OnTriggerEntered(Collider other) => Fade(other, 1f);

    protected override void OnTriggerLeft(Collider other) => Fade(other, 0f);

    private void Fade(Collider other, float alpha)
    {
        if (other.Entity.GetInParents<GlobalMapCharacter>() != null)
        {
            StopAllRoutines();
            StartRoutine(SetAlpha(alpha));
        }
    }
}
