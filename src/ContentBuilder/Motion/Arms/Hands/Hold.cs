using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// How a hand takes hold of something: where that lies in the palm, and on which solids the fingers close. Nobody sets finger
/// joints by hand: they bend until they touch. All is seen from the weapon.
/// </summary>
internal sealed record Hold
{
    /// <summary>1 for the right hand, −1 for the left.</summary>
    public float Side { get; init; } = 1f;

    /// <summary>The middle of what lies in the palm.</summary>
    public Vector3 Middle { get; init; }

    /// <summary>Where straight fingers would point.</summary>
    public Vector3 Fingers { get; init; } = Vector3.UnitZ;

    /// <summary>The direction in which the palm looks.</summary>
    public Vector3 Palm { get; init; }

    /// <summary>From the middle of the palm's bones to the middle of the thing.</summary>
    public float Depth { get; init; } = 0.032f;

    /// <summary>How far the thing lies from the wrist, along the fingers.</summary>
    public float Along { get; init; } = 0.070f;

    /// <summary>How far the thing lies from there towards the thumb.</summary>
    public float Shift { get; init; }

    public Vector3 ThumbTip { get; init; }

    /// <summary>Where the thumb's joints bulge to.</summary>
    public Vector3 ThumbPole { get; init; } = Vector3.UnitY;

    /// <summary>Where the thumb's first link points; none to go half its natural way.</summary>
    public Vector3? ThumbWay { get; init; }

    /// <summary>Where the index finger lies; none to close it like the others.</summary>
    public Vector3? IndexTip { get; init; }

    public float Fan { get; init; }

    public RoundBox[] Solids { get; init; } = [];

    /// <summary>The hand's place, seen from the weapon or one of its parts.</summary>
    public Spot Solve(string on = "weapon")
    {
        Quaternion hand = Turn.Between(Vector3.UnitZ, Vector3.UnitX, Fingers, Palm * -Side);
        Vector3 wrist = Middle - Vector3.Transform(new Vector3(-Side * Depth, Shift, Along), hand);
        var shape = new HandShape();
        for (int finger = 0; finger < 4; finger++)
        {
            if (finger == 0 && IndexTip is { } tip)
            {
                Point(shape, hand, wrist, tip);
            }
            else
            {
                Close(shape, finger, hand, wrist);
            }
        }

        PutThumb(shape, hand, wrist);
        return new Spot(on, wrist, hand, shape);
    }

    private float Touch(Vector3 point)
    {
        float nearest = 1f;
        foreach (RoundBox solid in Solids)
        {
            nearest = MathF.Min(nearest, solid.Distance(point));
        }

        return nearest;
    }

    /// <summary>All joints bend at once. A link that touches holds the joints before it; those after it go on.</summary>
    private void Close(HandShape shape, int finger, Quaternion hand, Vector3 wrist)
    {
        (Vector3 root, float[] links, float radius) = ArmsRig.Sizes[finger];
        ReadOnlySpan<float> rates = [1f, 1.05f, 0.6f], limits = [92f, 105f, 72f];
        float[] angles = [-16f, 0f, 0f];
        float spread = (1.5f - finger) * Fan;
        int held = 0;
        while (held < 3)
        {
            for (int joint = held; joint < 3; joint++)
            {
                angles[joint] = MathF.Min(angles[joint] + rates[joint], limits[joint]);
            }

            while (held < 3 && angles[held] >= limits[held])
            {
                held++;
            }

            Vector3 at = root * new Vector3(-Side, 1f, 1f);
            float bend = 0f;
            for (int link = 0; link < 3; link++)
            {
                bend += angles[link];
                Vector3 way = Vector3.Transform(Vector3.UnitZ, Turn.X(-spread) * Turn.Y(-Side * bend)) * links[link];
                for (float share = 0.35f; share < 1.01f; share += 0.216f)
                {
                    if (Touch(wrist + Vector3.Transform(at + (way * share), hand)) < radius * 0.92f)
                    {
                        held = Math.Max(held, link + 1);
                    }
                }

                at += way;
            }
        }

        shape.SetFinger(finger, Side, spread, angles[0], angles[1], angles[2]);
    }

    /// <summary>Looks for the joints that bring the index finger's tip to a place: coarsely, then finer and finer.</summary>
    private void Point(HandShape shape, Quaternion hand, Vector3 wrist, Vector3 target)
    {
        (Vector3 root, float[] links, float radius) = ArmsRig.Sizes[0];
        var best = new Vector3(0f, 30f, 30f);
        float least = float.MaxValue;
        for (float width = 24f; width > 0.6f; width *= 0.6f)
        {
            Vector3 middle = best;
            for (int i = 0; i < 125; i++)
            {
                Vector3 tried = middle + (new Vector3((i % 5) - 2, (i / 5 % 5) - 2, (i / 25) - 2) * (width / 2f));
                tried = Vector3.Clamp(tried, new Vector3(-22f, -20f, 2f), new Vector3(22f, 95f, 100f));
                float cost = Weigh(tried);
                if (cost < least)
                {
                    (least, best) = (cost, tried);
                }
            }
        }

        shape.SetFinger(0, Side, best.X, best.Y, best.Z, best.Z * 0.55f);

        // How far the tip is off, and how deep the finger would be inside the weapon.
        float Weigh(Vector3 angles)
        {
            Vector3 at = root * new Vector3(-Side, 1f, 1f);
            float inside = 0f, bend = angles.Y;
            for (int link = 0; link < 3; link++)
            {
                bend += link == 0 ? 0f : angles.Z * (link == 1 ? 1f : 0.55f);
                float length = links[link] - (link == 2 ? radius * 0.4f : 0f);
                Vector3 way = Vector3.Transform(Vector3.UnitZ, Turn.X(-angles.X) * Turn.Y(-Side * bend)) * length;
                inside += MathF.Max(0f, (radius * 0.8f) - Touch(wrist + Vector3.Transform(at + (way * 0.6f), hand)));
                at += way;
            }

            return Vector3.Distance(wrist + Vector3.Transform(at, hand), target) + (inside * 0.4f);
        }
    }

    /// <summary>The first link goes where it is told or half its natural way, the others bend so that the tip arrives.</summary>
    private void PutThumb(HandShape shape, Quaternion hand, Vector3 wrist)
    {
        Quaternion back = Quaternion.Conjugate(hand);
        Vector3 target = Vector3.Transform(ThumbTip - wrist, back), pole = Turn.Normal(Vector3.Transform(ThumbPole, back));
        Vector3 root = ArmsRig.ThumbRoot * new Vector3(-Side, 1f, 1f);
        (float a, float b, float c) = (ArmsRig.ThumbLinks[0], ArmsRig.ThumbLinks[1], ArmsRig.ThumbLinks[2]);
        Vector3 natural = Turn.Normal(new Vector3(-Side * 0.30f, 0.66f, 0.68f));
        Vector3 first = ThumbWay is { } told
            ? Turn.Normal(Vector3.Transform(told, back))
            : Turn.Normal(Vector3.Lerp(Turn.Normal(target - root), natural, 0.5f));
        Vector3 way = target - (root + (first * a));
        float distance = Math.Clamp(way.Length(), b * 0.6f, (b + c) * 0.995f);
        Vector3 direction = Turn.Normal(way);
        Vector3 bulge = Turn.Normal(pole - (direction * Vector3.Dot(pole, direction)));
        float cosine = Math.Clamp(((b * b) + (distance * distance) - (c * c)) / (2f * b * distance), -1f, 1f);
        Vector3 second = (direction * cosine) + (bulge * MathF.Sqrt(1f - (cosine * cosine)));
        Vector3 third = Turn.Normal((direction * distance) - (second * b));
        Quaternion former = Quaternion.Identity;
        int joint = HandShape.Thumb;
        foreach (Vector3 link in (ReadOnlySpan<Vector3>)[first, second, third])
        {
            Quaternion rotation = Turn.Between(Vector3.UnitZ, Vector3.UnitX * Side, link, pole);
            shape.Joints[joint++] = Quaternion.Normalize(Quaternion.Conjugate(former) * rotation);
            former = rotation;
        }
    }
}
