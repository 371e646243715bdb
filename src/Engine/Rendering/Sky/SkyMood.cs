using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// The light and colours of an hour and its weather. All colours are light, not as on the screen, and may be above 1. As it
/// is made, it is a clear noon.
/// </summary>
public sealed class SkyMood : DataAsset
{
    /// <summary>Multiplied with the colour and intensity of the sun's light, which is the moon's at night.</summary>
    public Vector3 sun = new(2.9f, 2.7f, 2.35f);

    /// <summary>What comes from above into the shade.</summary>
    public Vector3 ambientUp = new(0.40f, 0.52f, 0.70f);

    /// <summary>What the ground throws back.</summary>
    public Vector3 ambientDown = new(0.24f, 0.23f, 0.16f);

    /// <summary>The sky near the ground, and the fog.</summary>
    public Vector3 horizon = new(0.56f, 0.70f, 0.82f);

    public Vector3 zenith = new(0.11f, 0.27f, 0.58f);

    /// <summary>What sky and fog gain towards the sun.</summary>
    public Vector3 glow = new(0.40f, 0.36f, 0.28f);

    public Vector3 cloudLit = new(1.6f, 1.55f, 1.45f);
    public Vector3 cloudDark = new(0.58f, 0.68f, 0.82f);

    /// <summary>From which value of the noise on there are clouds, how soft their edges are, and how dense they get.</summary>
    public Vector3 clouds = new(0.5f, 0.16f, 0.92f);

    /// <summary>How much fog there is at the ground, how fast it thins with height, and how much there is everywhere; for each metre.</summary>
    public Vector3 fog = new(0.0012f, 0.05f, 0.001f);

    /// <summary>From where on haze thickens, and where it hides everything; in metres. There is none while both are 0.</summary>
    public Vector2 haze;

    /// <summary>How far plants and smoke lean to the east and north, and how restless they are.</summary>
    public Vector3 wind = new(0f, 0f, 0.22f);

    public float exposure = 0.6f;

    /// <summary>0 by day; at 1 windows and lamps are fully lit.</summary>
    public float lamps;

    public float saturation = 1.12f;

    /// <summary>Added to dark tones as they are on the screen.</summary>
    public Vector3 shadowTone = new(0f, 0.004f, 0.012f);

    /// <summary>How much the corners of the picture darken.</summary>
    public float vignette = 0.35f;

    /// <summary>Takes on what lies between two moods: 0 is the first, 1 the second.</summary>
    public void SetBetween(SkyMood a, SkyMood b, float share)
    {
        share = Math.Clamp(share, 0f, 1f);
        sun = Vector3.Lerp(a.sun, b.sun, share);
        ambientUp = Vector3.Lerp(a.ambientUp, b.ambientUp, share);
        ambientDown = Vector3.Lerp(a.ambientDown, b.ambientDown, share);
        horizon = Vector3.Lerp(a.horizon, b.horizon, share);
        zenith = Vector3.Lerp(a.zenith, b.zenith, share);
        glow = Vector3.Lerp(a.glow, b.glow, share);
        cloudLit = Vector3.Lerp(a.cloudLit, b.cloudLit, share);
        cloudDark = Vector3.Lerp(a.cloudDark, b.cloudDark, share);
        clouds = Vector3.Lerp(a.clouds, b.clouds, share);
        fog = Vector3.Lerp(a.fog, b.fog, share);
        haze = Vector2.Lerp(a.haze, b.haze, share);
        wind = Vector3.Lerp(a.wind, b.wind, share);
        exposure = float.Lerp(a.exposure, b.exposure, share);
        lamps = float.Lerp(a.lamps, b.lamps, share);
        saturation = float.Lerp(a.saturation, b.saturation, share);
        shadowTone = Vector3.Lerp(a.shadowTone, b.shadowTone, share);
        vignette = float.Lerp(a.vignette, b.vignette, share);
    }
}
