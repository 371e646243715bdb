/*
 * Keeps a current and a target alpha for the image. Show sets both, so the plate appears at once;
 * Hide lowers only the target, and OnLate closes the gap frame by frame.
 */
using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The plate behind a fading text. Its image is there at once and fades out by itself.</summary>
public sealed class BackgroundUpdater : Component
{
    public float changeSpeed = 5f;

    private Image? image;
    private float initialAlpha;
    private float targetAlpha;

    public void Show()
    {
        targetAlpha = initialAlpha;
        SetAlpha(initialAlpha);
    }

    public void Hide() => targetAlpha = 0f;

    protected override void OnStarted()
    {
        image = Entity.Get<Image>();
        // Read before the image is made clear, or Show would bring back 0.
        initialAlpha = image == null ? 0f : image.Color.A;
        SetAlpha(0f);
    }

    protected override void OnLate()
    {
        if (image != null)
        {
            // A share of the gap that is left: at speed 5, a frame of 0.02 s closes a tenth. The
            // limit of 1 keeps a long frame from overshooting.
            float share = Math.Clamp(Time.RealFrame * changeSpeed, 0f, 1f);
            SetAlpha(image.Color.A + ((targetAlpha - image.Color.A) * share));
        }
    }

    private void SetAlpha(float alpha)
    {
        if (image != null)
        {
            image.Color = image.Color with { A = alpha };
        }
    }
}
