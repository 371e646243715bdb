using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A flicker over the whole view that comes up near a field that irradiates.</summary>
public sealed class RadiationEffect : Component
{
    private const float Near = 0.05f;

    /// <summary>Shown one after the other.</summary>
    [Authored] private List<Texture> images = new();

    /// <summary>Seconds for each of them.</summary>
    [Authored] private float changeDelay = 0.1f;
    [Authored] private float viisibleAlpha = 0.6f;

    /// <summary>The share of the remaining way that is made in a second.</summary>
    [Authored] private float transitionSpeed = 3f;

    private RawImage? image;

    private RawImage Image => image == null ? image = Entity.Get<RawImage>()! : image;

    public void Show()
    {
        StopAllRoutines();
        StartRoutine(ChangeAlpha(viisibleAlpha));
        StartRoutine(ChangeFrames());
    }

    public void Hide()
    {
        StopAllRoutines();
        StartRoutine(ChangeAlpha(0f));
    }

    /// <summary>Fades the effect in or out.</summary>
    private IEnumerator<Wait> ChangeAlpha(float target)
    {
        while (MathF.Abs(Image.Color.A - target) > Near)
        {
            float share = Math.Clamp(Time.Frame * transitionSpeed, 0f, 1f);
            Image.Color = Image.Color with { A = float.Lerp(Image.Color.A, target, share) };
            yield return Wait.NextFrame;
        }

        Image.Color = Image.Color with { A = target };
        Image.ComponentEnabled = target > 0.01f;
    }

    private IEnumerator<Wait> ChangeFrames()
    {
        Wait delay = Wait.Seconds(changeDelay);
        yield return Wait.NextFrame;
        for (int i = 0; images.Count > 0; i = (i + 1) % images.Count)
        {
            Image.Texture = images[i];
            yield return delay;
        }
    }
}
