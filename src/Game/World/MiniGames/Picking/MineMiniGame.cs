using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.MiniGames;

/// <summary>
/// A lock is picked against the clock. A ring wanders about the keyhole; as long as the pick points at its worn place, which lies
/// opposite its right axis, the lock gives way.
/// </summary>
public sealed class MineMiniGame : MiniGameScreen
{
    /// <summary>How long the open lock, or the broken pick, is still seen.</summary>
    [Authored] private float destroyDelay = 3f;

    /// <summary>Time left; the lock is lost at 0.</summary>
    [Authored] private Slider timeSlider = null!;

    /// <summary>The lock is open at its end.</summary>
    [Authored] private Slider progressSlider = null!;

    /// <summary>What the player moves. Both it and its parent rest at the same offset from their anchors.</summary>
    [Authored] private RectTransform knob = null!;
    [Authored] private RectTransform arrow = null!;

    /// <summary>Progress a second, by the factor of the curve.</summary>
    [Authored] private float speed = 10f;

    // Degrees a second.
    [Authored] private float arrowSpeed = 10f;
    [Authored] private float minSpeed = 40f;
    [Authored] private float maxSpeed = 120f;
    [Authored] private float minChangeSpeedDelay = 1f;
    [Authored] private float maxChangeSpeedDelay = 3f;

    /// <summary>The pick counts as at rest up to here.</summary>
    [Authored] private float shiftThreshold = 10f;
    [Authored] private float initialDelay = 2f;

    /// <summary>The factor of the progress by how far the pick points along the ring's right axis, from −1 to 1.</summary>
    [Authored] private Curve growScaleOwerDotProduct = Curve.Linear(0f, 2f, 0.3f, 0f);

    public bool IsPlaying { get; private set; }

    public RectTransform Knob => knob;

    /// <summary>How well the pick grips now: the factor of the progress.</summary>
    public float Grip { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public float Progress => progressSlider.Value / progressSlider.Max;

    public override void StartGame(Entity creator)
    {
        StopAllRoutines();
        StartRoutine(ChangeSpeed());
        StartRoutine(Play());
    }

    private IEnumerator<Wait> ChangeSpeed()
    {
        while (true)
        {
            float sign = Chance.Below(100) < 50 ? -1f : 1f;
            arrowSpeed = sign * Chance.Between(minSpeed, maxSpeed);
            yield return Wait.Seconds(Chance.Between(minChangeSpeedDelay, maxChangeSpeedDelay));
        }
    }

    private IEnumerator<Wait> Play()
    {
        yield return Wait.Seconds(initialDelay);
        IsPlaying = true;
        while (true)
        {
            timeSlider.Value -= Time.Frame;
            if (timeSlider.Value <= timeSlider.Min)
            {
                IsPlaying = false;
                Decide(onFailure);
                break;
            }

            arrow.LocalEulerAngles += new Vector3(0f, 0f, arrowSpeed * Time.Frame);
            Grip = MeasureGrip();
            progressSlider.Value += Grip * speed * Time.Frame;
            if (progressSlider.Value >= progressSlider.Max)
            {
                IsPlaying = false;
                Decide(onSuccess);
                break;
            }

            yield return Wait.NextFrame;
        }

        yield return Wait.Seconds(destroyDelay);
        End();
    }

    private float MeasureGrip()
    {
        Vector2 offset = knob.AnchoredPosition - ((RectTransform)knob.Parent!).AnchoredPosition;
        float length = offset.Length();
        if (length <= shiftThreshold)
        {
            return 0f;
        }

        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(arrow.LocalEulerAngles.Z));
        return growScaleOwerDotProduct.Evaluate(Vector2.Dot(offset / length, new Vector2(cos, sin)));
    }
}
