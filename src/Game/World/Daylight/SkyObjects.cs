using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>What stands in the sky, and how it moves and shines through the day.</summary>
public sealed class SkyObjects
{
    private const string MoonColor = "_MoonColor";
    private const string StarColor = "_TintColor";

    /// <summary>
    /// The sun, whose light is the moon's at night. Its parent turns about its own x axis: by day from the first angle to the
    /// second, and back again at night.
    /// </summary>
    [Authored] private Light? sun;
    [Authored] private float startRotation = 100f;
    [Authored] private float endRotation = 100f;

    /// <summary>Turns about its z axis once a day, and once more in a month. The first mesh below it is the moon.</summary>
    [Authored] private Transform? moonRoot;

    /// <summary>Half the angle of the sun's disc, in radians.</summary>
    [Authored] private float normalSunSize = 0.093f;
    [Authored] private MeshRenderer? stars;
    [Authored] private ReflectionProbeController? probeController;

    /// <summary>Turns of the clouds in a day; a whole number, or they leap at midnight.</summary>
    [Authored] private float rotationSpeed = 5f;

    [Authored] private ColorCurve sourceColor = new();
    [Authored] private FloatCurve intensityOverTime = new();

    /// <summary>Of the flare on the sun's entity, over the hours 0 to 24; without any brightness it is off.</summary>
    [Authored] private Curve brightnesOfFlare = Curve.Constant(1f);

    /// <summary>How bright mirrored things are, compared with six o'clock.</summary>
    [Authored] private FloatCurve reflectionPowerOverTime = new();

    /// <summary>How bright the sky above is, and in which colour.</summary>
    [Authored] private FloatCurve exposureOverTime = new();
    [Authored] private ColorCurve tintOverTime = new();

    /// <summary>How much is seen of moon and stars at each hour, 0 to 1.</summary>
    [Authored] private Curve moonAlphaOverDay = Curve.Constant(1f);
    [Authored] private Curve starsAlphaOverTime = Curve.Constant(1f);

    private MeshRenderer? moon;

    public LensFlare? Flare => field == null ? field = sun!.Entity.Get<LensFlare>() : field;

    /// <summary>Shows a time of day, 0 to 1, at a share of the month.</summary>
    public void ApplySky(double time, double month)
    {
        TimeCounter? clock = TimeCounter.Instance;
        if (clock == null || sun == null)
        {
            return;
        }

        float share = (float)time;
        float hour = share * 24f;
        sun!.Transform.Parent!.LocalRotation = Angles.ToRotation(GetSunAngle(clock, hour), 0f, 0f);
        sun.Intensity = intensityOverTime.GetForTime(share, sun.Intensity);
        sun.Color = sourceColor.GetForTime(share, sun.Color);
        ApplyMoon(time, month, hour);
        ApplyFlare(hour);
        if (probeController != null)
        {
            probeController.SetIntensity(reflectionPowerOverTime.GetForTime(share, 1f));
        }

        if (Sky.Current.IfExists() is { } sky)
        {
            sky.Present.sun = sky.Present.zenith = Vector3.One;
            sky.Material.SetFloat(Sky.SunSize, clock.IsNightAt(hour) ? 0f : normalSunSize);
            sky.Material.SetFloat(Sky.Exposure, exposureOverTime.GetForTime(share, 1f));
            sky.Material.SetColor(Sky.Tint, tintOverTime.GetForTime(share, Color.White));
            sky.Material.SetFloat(Sky.Rotation, share * 360f * rotationSpeed);
        }

        if (stars != null)
        {
            Fade(stars.GetOwnMaterial(), StarColor, Math.Clamp(starsAlphaOverTime.Evaluate(hour), 0f, 1f));
        }
    }

    /// <summary>The hours after midnight count on from the middle of the night: day and night lie evenly round noon.</summary>
    private float GetSunAngle(TimeCounter clock, float hour)
    {
        if (!clock.IsNightAt(hour))
        {
            float day = Math.Clamp((hour - clock.DayStartTime) / clock.DayLength, 0f, 1f);
            return float.Lerp(startRotation, endRotation, day);
        }

        float elapsed = hour > clock.NightStartTime ? hour - clock.NightStartTime : hour + (clock.NightLength * 0.5f);
        return float.Lerp(endRotation, startRotation, Math.Clamp(elapsed / clock.NightLength, 0f, 1f));
    }

    private void ApplyMoon(double time, double month, float hour)
    {
        if (moonRoot == null)
        {
            return;
        }

        moonRoot.LocalRotation = Angles.ToRotation(0f, 0f, (float)((month * 360.0) + (time * 360.0)));
        if (moon == null)
        {
            moon = moonRoot.Entity.GetInChildren<MeshRenderer>();
        }

        if (moon != null && moon.GetMaterial() is { } material)
        {
            Fade(material, MoonColor, moonAlphaOverDay.Evaluate(hour));
        }
    }

    private void ApplyFlare(float hour)
    {
        if (Flare.IfExists() is not { } flare)
        {
            return;
        }

        flare.Brightness = brightnesOfFlare.Evaluate(hour);
        flare.Color = sun!.Color;
        flare.ComponentEnabled = flare.Brightness > 0f;
    }

    private static void Fade(Material material, string color, float alpha)
    {
        material.SetColor(color, material.GetColor(color).WithAlpha(alpha));
    }
}
