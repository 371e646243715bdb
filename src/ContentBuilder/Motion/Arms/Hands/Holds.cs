using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Holds that many weapons share. What differs is where the thing lies and how thick it is.</summary>
internal static class Holds
{
    /// <summary>The right hand round a pistol grip, its index finger on the trigger. The pitch is that of the grip.</summary>
    public static Hold Grip(Vector3 middle, Vector3 trigger, Vector3 thumb, float thickness = 0.0135f, float pitch = 17f)
    {
        return new Hold
        {
            Middle = middle, Fingers = new(-0.22f, -0.28f, 0.93f), Palm = new(-0.95f, 0f, -0.20f), Depth = 0.017f + thickness,
            Along = 0.066f, ThumbTip = thumb, ThumbPole = new(-0.5f, 1f, -0.1f), IndexTip = trigger, Fan = 0.5f,
            Solids =
            [
                new(middle - new Vector3(0f, 0.002f, 0f), new(thickness, 0.058f, 0.0215f), 0.008f, pitch),
                new(new(0f, 0.030f, 0.02f), new(thickness + 0.0015f, 0.030f, 0.085f), 0.003f),
            ],
        };
    }

    /// <summary>The left hand laid over the right one, round a pistol's grip.</summary>
    public static Hold Second(Vector3 middle, Vector3 thumb)
    {
        return new Hold
        {
            Side = -1f, Middle = middle, Fingers = new(0.45f, -0.14f, 0.88f), Palm = new(0.90f, 0f, -0.42f), Depth = 0.041f, Along = 0.060f,
            ThumbTip = thumb, ThumbPole = new(-0.7f, 1f, 0f), Fan = 1f,
            Solids = [new(middle + new Vector3(0.002f, 0.003f, 0f), new(0.027f, 0.048f, 0.036f), 0.016f, 10f)],
        };
    }

    /// <summary>The right hand round the thin neck of a stock, from below: else its wrist would fill the view over the barrel.</summary>
    public static Hold Neck(Vector3 trigger, Vector3 thumb, float shift = 0f)
    {
        return new Hold
        {
            Middle = new(0f, -0.010f, -0.070f), Fingers = new(-0.42f, 0.20f, 0.88f), Palm = new(-0.86f, -0.05f, -0.50f), Depth = 0.034f,
            Along = 0.070f, Shift = shift, ThumbTip = thumb, ThumbPole = new(0f, 1f, -0.1f), IndexTip = trigger,
            Solids =
            [
                new(new(0f, 0f, -0.065f), new(0.0170f, 0.0200f, 0.060f), 0.012f, -14f),
                new(new(0f, 0.016f, 0.03f), new(0.0210f, 0.023f, 0.048f), 0.004f),
            ],
        };
    }

    /// <summary>The left hand below a fore-end, by the middle and half the size of that.</summary>
    public static Hold Below(Vector3 middle, Vector3 half)
    {
        return new Hold
        {
            Side = -1f, Middle = middle - new Vector3(0f, 0.0065f, 0f), Fingers = new(0.72f, -0.06f, 0.66f), Palm = new(0.10f, 1f, -0.10f),
            Depth = 0.0145f + half.Y, Along = 0.054f, ThumbTip = new(-half.X - 0.0105f, middle.Y + 0.003f, middle.Z + 0.045f),
            ThumbPole = new(-1f, -0.2f, 0.2f), Solids = [new(middle, half, 0.010f)],
        };
    }

    /// <summary>The left hand carries a magazine from the left and below, while that is in its well.</summary>
    public static Hold Carry(Vector3 middle, Vector3 half, float pitch)
    {
        return new Hold
        {
            Side = -1f, Middle = middle, Fingers = new(0.60f, 0.30f, 0.74f), Palm = new(0.82f, 0.20f, -0.52f), Depth = 0.020f + half.X,
            Along = 0.070f, ThumbTip = middle + new Vector3(-half.X - 0.006f, 0.035f, -half.Z + 0.002f), ThumbPole = new(-1f, 0.3f, -0.5f),
            Solids = [new(middle + new Vector3(0f, 0.02f, 0f), half, 0.006f, pitch)],
        };
    }

    /// <summary>
    /// A fist round an upright handle, by the middle of the hand and half the handle's size. The thumb lies over the fingers'
    /// tips.
    /// </summary>
    public static Hold Handle(Vector3 middle, Vector3 half, float side = 1f)
    {
        return new Hold
        {
            Side = side, Middle = middle, Fingers = new(0.50f * side, 0f, 0.87f), Palm = new(-0.87f * side, 0f, 0.50f),
            Depth = 0.017f + half.X, Along = 0.076f, ThumbTip = middle + new Vector3(-(half.X + 0.022f) * side, 0.020f, 0.030f),
            ThumbPole = new(-1.3f * side, 1.1f, 0.6f), ThumbWay = new(-0.7f * side, 0.9f, 1.5f),
            Solids = [new(middle with { Y = middle.Y + 0.008f }, half, half.X * 0.72f)],
        };
    }
}
