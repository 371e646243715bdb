using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Darkens and brightens the whole view, in real time, by tinting the image that shows it.</summary>
public sealed class FadeController : Component
{
    public Color fadeColor = Color.Black;
    public Color normalColor = Color.White;

    /// <summary>The share of the remaining way that is made in a second.</summary>
    public float fadeChangeSpeed = 0.5f;

    private readonly List<IColorReplacer> replacers = new();
    private float fadeLevel;
    private float targetFadeLevel;
    private RawImage? rawImage;

    /// <summary>0 is the usual colour, 1 the fade colour. A change shows at once.</summary>
    public float FadeLevel
    {
        get => fadeLevel;
        set
        {
            fadeLevel = targetFadeLevel = Math.Clamp(value, 0f, 1f);
            UpdateColor();
        }
    }

    /// <summary>Where the level moves from now on.</summary>
    public float TargetFadeLevel
    {
        get => targetFadeLevel;
        set => targetFadeLevel = Math.Clamp(value, 0f, 1f);
    }

    public void AddReplacer(IColorReplacer replacer)
    {
        if (!replacers.Contains(replacer))
        {
            replacers.Add(replacer);
        }
    }

    public void RemoveReplacer(IColorReplacer replacer) => replacers.Remove(replacer);

    protected override void OnEnabled() => UpdateManager.RegisterUpdateHandler(UpdateColor);

    protected override void OnStarted() => rawImage = Entity.Get<RawImage>();

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(UpdateColor);

    private void UpdateColor()
    {
        fadeLevel += (targetFadeLevel - fadeLevel) * Math.Clamp(Time.RealFrame * fadeChangeSpeed, 0f, 1f);
        replacers.RemoveAll(static replacer => !replacer.Exists());
        Color shown = replacers.Count == 0 || GlobalMapController.IsGlobalMapLevel ? normalColor : replacers[^1].Color;
        if (rawImage != null)
        {
            rawImage.Color = Color.Lerp(shown, fadeColor, fadeLevel);
        }
    }
}
