using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Embers that rise from a burning back, each on a bone of its own: they need no other clips than the body's.</summary>
internal static class Sparks
{
    public const int Count = 8;

    public static Shape AddTo(Shape body, Rig rig)
    {
        body.Glow = 1f;
        for (int i = 0; i < Count; i++)
        {
            SkinWeight weight = SkinWeight.Of(rig[$"spark{i}"]);
            Vector3 at = rig.At($"spark{i}");
            float size = 0.007f + (0.004f * (i % 3));
            SkinPoint At(float x, float y, float z) => new(at + (new Vector3(x, y, z) * size), weight);
            body.Triangle(At(1f, 0f, 0f), At(-1f, 1f, 0f), At(0f, -1f, 1f), Charring.Ember);
        }

        return body;
    }

    /// <summary>Sparks rise as often as goes into a clip without a seam, and stay behind a body that runs.</summary>
    public static void Place(RigPose pose, float share, float seconds, float speed)
    {
        float times = MathF.Max(1f, MathF.Round(seconds / 1.4f)), life = seconds / times;
        for (int i = 0; i < Count; i++)
        {
            float age = Turn.Fraction((share * times) + ((float)i / Count)), swing = (i * 2.4f) + (age * 4f);
            float free = Turn.Ramp(0f, 0.1f, age) * Turn.Ramp(1f, 0.96f, age),
                rise = (0.1f + (age * 0.75f)) * (speed > 2f ? 0.6f : 1f);
            Vector3 from = Vector3.Lerp(pose.GetPosition("hips"), pose.GetPosition("neck"), i * 0.37f % 1f);
            var way = new Vector3(MathF.Sin(swing) * 0.1f, rise, (MathF.Cos(swing) * 0.06f) - (speed * age * life * 0.35f));
            pose.Place($"spark{i}", from + (way * free));
            pose.Turn($"spark{i}", Turn.Y(age * 700f) * Turn.X(age * 500f));
        }
    }
}
