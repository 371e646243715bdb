/*
 * Runs five endless routines, one for each property of the wind, which set random values on the
 * WindZone and turn this object. Each frame the sound follows the zone's strength through a
 * smoothed copy, so that a sudden change of the wind isn't a jump in volume or pitch. The object
 * needs both an AudioSource and a WindZone, which are fetched before the routines start because
 * these write to the zone.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Gives a level a restless wind. Direction, strength, turbulence and gusts each take a new value at their own times; how strong
/// it blows is heard, too.
/// </summary>
public sealed class WindController : Component
{
    /// <summary>The share of a change that is still to be heard after a second.</summary>
    private const float Sluggishness = 0.1f;

    /// <summary>By the strength as a share of the greatest one.</summary>
    [Authored] private Curve pitchOverMain = Curve.Linear(0f, 0.9f, 1f, 1.1f);
    [Authored] private Curve volumeOverMain = Curve.Linear(0f, 0f, 1f, 1f);

    [Authored] private float minDirectionChangeTime = 10f;

    /// <summary>Seconds, too, in spite of its name.</summary>
    [Authored] private float maxDirectionChangeSpeed = 60f;

    [Authored] private float minMainChangeTime = 10f;
    [Authored] private float maxMainChangeTime = 60f;
    [Authored] private float minMain = 0.2f;
    [Authored] private float maxMain = 1.5f;

    [Authored] private float minTurbulenceChangeTime = 10f;
    [Authored] private float maxTurbulenceChangeTime = 60f;
    [Authored] private float minTurbulence = 0.2f;
    [Authored] private float maxTurbulence = 1.5f;

    [Authored] private float minFrequencyChangeTime = 10f;
    [Authored] private float maxFrequencyChangeTime = 60f;
    [Authored] private float minFrequency = 0.005f;
    [Authored] private float maxFrequency = 0.03f;

    [Authored] private float minMagnitudeChangeTime = 10f;
    [Authored] private float maxMagnitudeChangeTime = 60f;
    [Authored] private float minMagnitude = 0.005f;
    [Authored] private float maxMagnitude = 0.03f;

    private AudioSource windSound = null!;
    private WindZone zone = null!;
    /// <summary>
    /// The smoothed strength, in the units of the zone's Main; it trails behind the real one.
    /// </summary>
    private float heard;

    protected override void OnStarted()
    {
        windSound = Entity.Get<AudioSource>()!;
        zone = Entity.Get<WindZone>()!;
        StartRoutine(DirectionUpdate());
        StartRoutine(UpdateMain());
        StartRoutine(UpdateTurbulence());
        StartRoutine(UpdateFrequency());
        StartRoutine(UpdateMagnitude());
        heard = zone.Main;
    }

    protected override void OnFrame()
    {
        // The power makes the smoothing independent of the frame rate: two frames of half a second
        // leave 0.316 * 0.316, about 0.1, just as one of a second does. If the strength drops from
        // 1.5 to 0.5, 0.6 is heard a second later.
        heard = float.Lerp(zone.Main, heard, MathF.Pow(Sluggishness, Time.Frame));
        // The curves take a share of maxMain, which therefore has to be above zero. With the
        // defaults, 0.75 of 1.5 is 0.5 and gives volume 0.5 and pitch 1.
        windSound.Volume = volumeOverMain.Evaluate(heard / maxMain);
        windSound.Pitch = pitchOverMain.Evaluate(heard / maxMain);
    }

    /// <summary>
    /// Changes first and waits afterwards, drawing a new wait each round. The times are passed by
    /// value when the routine starts, so later edits of those fields don't reach it, whereas the
    /// lambdas read their value ranges anew at each change.
    /// </summary>
    private static IEnumerator<Wait> Repeat(Action change, float minTime, float maxTime)
    {
        while (true)
        {
            change();
            yield return Wait.Seconds(Between(minTime, maxTime));
        }
    }

    private static float Between(float from, float to) => Chance.Effects.Between(from, to);

    private IEnumerator<Wait> DirectionUpdate() => Repeat(
        () => Transform.Rotation = Angles.ToRotation(0f, Between(0f, 360f), 0f), minDirectionChangeTime, maxDirectionChangeSpeed);

    private IEnumerator<Wait> UpdateMain() => Repeat(
        () => zone.Main = Between(minMain, maxMain), minMainChangeTime, maxMainChangeTime);

    private IEnumerator<Wait> UpdateTurbulence() => Repeat(
        () => zone.Turbulence = Between(minTurbulence, maxTurbulence), minTurbulenceChangeTime, maxTurbulenceChangeTime);

    private IEnumerator<Wait> UpdateFrequency() => Repeat(
        () => zone.PulseFrequency = Between(minFrequency, maxFrequency), minFrequencyChangeTime, maxFrequencyChangeTime);

    private IEnumerator<Wait> UpdateMagnitude() => Repeat(
        () => zone.PulseMagnitude = Between(minMagnitude, maxMagnitude), minMagnitudeChangeTime, maxMagnitudeChangeTime);
}
