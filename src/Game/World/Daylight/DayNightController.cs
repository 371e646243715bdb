using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A sun that goes round by itself, for scenes without the game clock. For makers of levels: see PartsYard.</summary>
public sealed class DayNightController : Component
{
    private const float SunriseBegins = 0.23f;
    private const float SunriseEnds = 0.25f;
    private const float SunsetBegins = 0.73f;
    private const float SunsetEnds = 0.75f;
    private const float FadeSpeed = 50f;

    [Authored] private Light? sun;

    /// <summary>Real seconds.</summary>
    [Authored] private float secondsInFullDay = 120f;

    /// <summary>0 at midnight, 0.5 at noon.</summary>
    [Authored] private float currentTimeOfDay;
    [Authored] private float timeMultiplier = 1f;

    private float sunInitialIntensity;

    /// <summary>Puts the sun where it belongs at this time, and dims it outside the day.</summary>
    public void UpdateSun()
    {
        sun!.Transform.LocalRotation = Angles.ToRotation((currentTimeOfDay * 360f) - 90f, 170f, 0f);
        float share = currentTimeOfDay switch
        {
            <= SunriseBegins or >= SunsetEnds => 0f,
            <= SunriseEnds => Math.Clamp((currentTimeOfDay - SunriseBegins) * FadeSpeed, 0f, 1f),
            < SunsetBegins => 1f,
            _ => 1f - Math.Clamp((currentTimeOfDay - SunsetBegins) * FadeSpeed, 0f, 1f),
        };
        sun.Intensity = share * sunInitialIntensity;
    }

    protected override void OnStarted() => sunInitialIntensity = sun!.Intensity;

    protected override void OnFrame()
    {
        UpdateSun();
        currentTimeOfDay += Time.Frame / secondsInFullDay * timeMultiplier;
        if (currentTimeOfDay >= 1f)
        {
            currentTimeOfDay = 0f;
        }
    }
}
