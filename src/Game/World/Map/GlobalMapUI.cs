using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A label on the world map that shows clearly while the walker is near.</summary>
public sealed class GlobalMapUI : Component
{
    /// <summary>Metres round the middle of a place in which one points at its model, and not yet at the road before it.</summary>
    [Authored] private float modelRadius = 1.6f;

    [Authored] private float alphaChangeSpeed = 4f;

    /// <summary>How much of it is there while he isn't.</summary>
    [Authored] private float farAlpha;

    /// <summary>On the screen, over this place of the map.</summary>
    [Authored] private RectTransform? label;

    private CanvasGroup group = null!;

    public IEnumerator<Wait> SetAlpha(float alpha)
    {
        while (MathF.Abs(group.Alpha - alpha) > 0.001f)
        {
            group.Alpha += (alpha - group.Alpha) * MathF.Min(1f, alphaChangeSpeed * Time.Frame);
            yield return Wait.NextFrame;
        }
    }

    /// <summary>Whether the name or the model lies under a point of the window, through which this line of sight goes.</summary>
    internal bool IsPointedAt(Vector2 point, Vector3 eye, Vector3 direction)
    {
        float distance = Vector3.Cross(Transform.Position - eye, direction).Length();
        return distance < modelRadius || (label != null && label.ContainsScreenPoint(point));
    }

    protected override void OnStarted()
    {
        group = Entity.GetInChildren<CanvasGroup>()!;
        group.Alpha = farAlpha;
    }

    protected override void OnLate()
    {
        Camera? eye = GlobalMapCamera.Instance.IfExists()?.Camera;
        if (label != null && eye != null && group.Alpha > 0f)
        {
            label.Position = new Vector3(eye.WorldToWindow(Transform.Position), 0f);
        }
    }

    protected override void OnTriggerEntered(Collider other) => Fade(other, 1f);

    protected override void OnTriggerLeft(Collider other) => Fade(other, farAlpha);

    private void Fade(Collider other, float alpha)
    {
        if (other.Entity.GetInParents<GlobalMapCharacter>() != null)
        {
            StopAllRoutines();
            StartRoutine(SetAlpha(alpha));
        }
    }
}
