using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The clock of a level under the open sky: sun, moon, stars, shade and fog follow it through the day.</summary>
public sealed class TimeController : TimeCounter
{
    [Authored] private SkyObjects sunParameters = new();

    /// <summary>What comes from the sky into the shade.</summary>
    [Authored] private ColorCurve ambientColors = new();

    /// <summary>Of the fog, and so of the sky above the horizon.</summary>
    [Authored] private ColorCurve fogColor = new();

    /// <summary>How much fog there is at the ground, for each metre.</summary>
    [Authored] private FloatCurve fogDensity = new();

    /// <summary>From where on haze thickens, and where it hides everything, in metres.</summary>
    [Authored] private FloatCurve fogStart = new();
    [Authored] private FloatCurve fogEnd = new();

    /// <summary>Clouds and all else that has no curve here or among the sky's objects.</summary>
    [Authored] private MoodCurve moods = new();

    private bool locked;

    /// <summary>Shows a time of day, 0 to 1, whatever the clock says.</summary>
    public void ApplyEnvironment(float time)
    {
        Sky? sky = Sky.Current;
        if (sky != null)
        {
            moods.Show(sky.Present, time);
        }

        sunParameters.ApplySky(time, NormalizedTimeOfMounth);
        if (sky != null)
        {
            ApplyAir(sky.Present, time);
        }
    }

    protected override void OnFrame()
    {
        if (locked)
        {
            return;
        }

        base.OnFrame();
        ApplyEnvironment((float)NormalizedTimeOfDay);
    }

    private void ApplyAir(SkyMood air, float time)
    {
        air.ambientUp = ambientColors.GetForTime(time, Color.FromLight(air.ambientUp)).ToLight();
        air.horizon = fogColor.GetForTime(time, Color.FromLight(air.horizon)).ToLight();
        air.fog.X = fogDensity.GetForTime(time, air.fog.X);
        air.haze.X = fogStart.GetForTime(time, air.haze.X);
        air.haze.Y = fogEnd.GetForTime(time, air.haze.Y);
    }

    /// <summary>
    /// Holds the clock and its sky still until it is disposed. They aren't counted: the first to go sets the clock free.
    /// </summary>
    public sealed class Locker : IDisposable
    {
        private readonly TimeController controller;

        public Locker(TimeController controller)
        {
            this.controller = controller;
            controller.locked = true;
        }

        public void Dispose() => controller.locked = false;
    }
}
