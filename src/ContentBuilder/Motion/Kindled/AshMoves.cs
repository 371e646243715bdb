using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What the ash shape does besides walking. Times are seconds.</summary>
internal static class AshMoves
{
    public const float SinkTime = 1f;
    public const float RiseTime = 1.1f;
    public const float DieTime = 2.4f;

    private static readonly AshStance s_base = new();

    /// <summary>Below the ground, folded, arms over its head.</summary>
    private static readonly AshStance s_gone = s_base with
    {
        Hips = new(0f, -1.45f, 0f), Bow = 30f, Left = new(150f, 4f, 20f), Right = new(158f, 4f, 14f),
    };

    /// <summary>Taller than it ever stands, claws spread above somebody.</summary>
    private static readonly AshStance s_towering = s_base with
    {
        Hips = new(0f, 0.885f, -0.05f), Bow = -6f, Head = new(14f, 0f, 9f), Jaw = 34f,
        Left = new(118f, 52f, 46f, 0f), Right = new(128f, 46f, 40f, 0f),
    };

    /// <summary>6 s: it hangs there and sways. Twice the head jerks aside, as if by a string, and sinks back.</summary>
    public static AshStance Stand(float time)
    {
        float slow = Turn.Sine(time / 6f), other = Turn.Sine((time / 3f) + 0.3f);
        float left = Turn.Ramp(1.9f, 1.98f, time) * Turn.Ramp(3.1f, 2.3f, time);
        float right = Turn.Ramp(4.2f, 4.27f, time) * Turn.Ramp(5.6f, 4.9f, time);
        return s_base with
        {
            Hips = new(0.02f * slow, 0.87f, 0f),
            Bow = 10f + (2f * other),
            Twist = 4f * slow,
            Head = new Vector3(30f + (4f * other), 0f, 5f * other) + (left * new Vector3(-20f, -34f, -26f))
                + (right * new Vector3(-26f, 22f, 34f)),
            Jaw = 4f + (5f * (1f + other)) + (16f * (left + right)),
            Left = new(-6f + (3f * slow), 9f, 14f, 0.15f + (0.5f * left)),
            Right = new(-4f - (3f * slow), 9f, 18f, 0.15f + (0.5f * right)),
        };
    }

    /// <summary>3 s: it has heard something, and the head turns farther than a head can.</summary>
    public static AshStance Listen(float time)
    {
        AshStance Towards(float yaw, float roll) => s_base with
        {
            Bow = 2f, Twist = yaw * 0.14f, Head = new(2f, yaw, roll), Jaw = 12f, Left = new(10f, 14f, 40f, 0.5f),
        };
        return AshStance.At(time, (0f, s_base), (0.12f, Towards(-62f, -20f)), (0.9f, Towards(-66f, -24f)), (1.02f, Towards(108f, 28f)),
            (2.1f, Towards(112f, 34f)), (3f, s_base));
    }

    /// <summary>1 s: both arms rise and rake down. They hit at 0.46 s.</summary>
    public static AshStance Rake(float time)
    {
        AshStance down = s_base with
        {
            Hips = new(0f, 0.76f, 0.24f), Bow = 42f, Head = new(-4f, 0f, 0f), Jaw = 36f, Step = 0.36f,
            Left = new(58f, -4f, 12f, 0.7f), Right = new(64f, -4f, 10f, 0.7f),
        };
        return AshStance.At(time, (0f, s_base), (0.30f, s_towering), (0.37f, s_towering), (0.47f, down),
            (0.62f, down with { Left = new(30f, -2f, 16f, 1f), Right = new(34f, -2f, 14f, 1f) }), (1f, s_base));
    }

    /// <summary>1 s: one arm swings round from behind and tears across. It hits at 0.46 s.</summary>
    public static AshStance Tear(float time)
    {
        AshStance back = s_base with
        {
            Hips = new(0f, 0.84f, -0.08f), Bow = 4f, Twist = 46f, Head = new(8f, -30f, -18f), Jaw = 24f,
            Left = new(40f, 20f, 60f, 0.4f), Right = new(-20f, 84f, 34f, 0f),
        };
        AshStance across = s_base with
        {
            Hips = new(0f, 0.78f, 0.26f), Bow = 24f, Twist = -40f, Head = new(4f, 30f, 14f), Jaw = 38f, Step = 0.32f,
            Left = new(-40f, 24f, 20f, 0.4f), Right = new(86f, -22f, 6f, 0.5f),
        };
        return AshStance.At(time, (0f, s_base), (0.30f, back), (0.36f, back), (0.46f, across),
            (0.60f, across with { Twist = -52f, Right = new(70f, -46f, 20f, 1f) }), (1f, s_base));
    }

    /// <summary>0.5 s: whatever hits it takes a piece along.</summary>
    public static AshStance Flinch(float time, float side)
    {
        AshStance hit = s_base with
        {
            Hips = new(-0.04f * side, 0.83f, -0.12f), Bow = -20f, Twist = 24f * side, Head = new(-16f, -20f * side, 26f * side),
            Jaw = 26f, Left = new(30f, 34f, 44f, 0f), Right = new(24f, 36f, 50f, 0f),
        };
        return AshStance.At(time, (0f, s_base), (0.07f, hit), (0.14f, hit), (0.5f, s_base));
    }

    /// <summary>The legs give way, and the shell comes down into a heap of ash, which the ground takes.</summary>
    public static AshStance Sink(float time)
    {
        AshStance kneeling = s_base with
        {
            Hips = new(0f, 0.34f, 0f), Bow = 26f, Head = new(8f, 0f, 12f), Jaw = 26f, Heap = 1f, Left = new(40f, 30f, 30f),
            Right = new(50f, 30f, 24f),
        };
        return AshStance.At(time, (0f, s_base), (0.34f, kneeling), (0.76f, s_gone with { Heap = 1f }), (SinkTime, s_gone));
    }

    /// <summary>First the heap, then claws, then all of it, up and up; whom it has come for has this moment.</summary>
    public static AshStance Rise(float time)
    {
        return AshStance.At(time, (0f, s_gone with { Heap = 0.4f }), (0.1f, s_gone with { Heap = 1f }),
            (0.5f, s_towering with { Hips = new(0f, 0.62f, 0f), Bow = 20f, Heap = 1f }), (0.74f, s_towering with { Heap = 0.7f }),
            (0.86f, s_towering), (RiseTime, s_base));
    }

    /// <summary>It burns up from inside, breaks down on its knees and runs out into a heap, on which the skull stays.</summary>
    public static AshStance Die(float time)
    {
        AshStance struck = s_base with
        {
            Hips = new(0f, 0.85f, -0.1f), Bow = -26f, Head = new(-44f, 0f, 8f), Jaw = 44f, Left = new(20f, 70f, 30f, 0f),
            Right = new(10f, 76f, 24f, 0f),
        };
        AshStance kneeling = s_base with
        {
            Hips = new(0f, 0.36f, -0.06f), Bow = 4f, Head = new(-34f, 20f, -20f), Jaw = 40f, Heap = 0.7f,
            Left = new(96f, 26f, 26f, 0f), Right = new(128f, 22f, 20f, 0f),
        };
        return AshStance.At(time, (0f, s_base), (0.14f, struck), (0.5f, struck), (0.95f, kneeling), (1.2f, kneeling with { Heap = 1f }),
            (2.2f, s_gone with { Heap = 1f }));
    }

    /// <summary>The skull sinks no deeper than the heap lets it.</summary>
    public static void KeepSkull(RigPose pose, float time)
    {
        var rest = new Vector3(0.12f, 0.17f, 0.3f);
        float share = Turn.Ramp(1.3f, 1.9f, time);
        Vector3 head = pose.GetPosition("head");
        pose.Place("head", Vector3.Lerp(head, rest with { Y = MathF.Max(rest.Y, head.Y) }, share));
        pose.Turn("head", Quaternion.Slerp(pose.GetRotation("head"), Turn.Y(24f) * Turn.X(-34f) * Turn.Z(-28f), share));
        pose.Turn("jaw", pose.GetRotation("head") * Turn.X(float.Lerp(40f, 12f, share)));
    }

    /// <summary>It drags itself along with the legs of a tired man. In haste the trunk leans far ahead, one arm reaches out.</summary>
    public static void Walk(RigPose pose, Gait gait, float cycle, float haste)
    {
        gait.Apply(pose, cycle);
        float step = Turn.Cosine(cycle), lurch = Turn.Sine(cycle + 0.1f);
        new AshStance
        {
            Bow = 12f + (10f * haste) + (3f * lurch),
            Twist = step * -7f,
            Head = new(float.Lerp(32f, 2f, haste), 6f * step, (9f * lurch) + (haste * 10f)),
            Jaw = 6f + (18f * haste) + (4f * lurch),
            Left = new((step * 12f) - (haste * 40f), 10f + (8f * haste), 14f, 0.2f),
            Right = new((step * -12f) + (haste * 66f), 10f, 16f + (16f * haste), 0.2f - (0.2f * haste)),
        }.ApplyTrunk(pose);
    }

    /// <summary>Flakes come off the chest and drift up; at the end of their way they are back inside.</summary>
    public static void Shed(RigPose pose, float cycle, float force)
    {
        Vector3 chest = pose.GetPosition("chest");
        for (int i = 0; i < AshRig.Flakes; i++)
        {
            float life = Turn.Fraction(cycle + (i / (float)AshRig.Flakes)), angle = (i * 2.4f) + (life * 2.2f);
            float isOut = Turn.Ramp(0f, 0.08f, life) * Turn.Ramp(1f, 0.97f, life), away = (0.12f + (0.3f * life)) * force * isOut;
            pose.Place($"flake{i}", chest + new Vector3(
                MathF.Cos(angle) * away, (life * 0.95f * isOut) - 0.2f, (MathF.Sin(angle) * away) - (0.12f * life * force)));
            pose.Turn($"flake{i}", Turn.Y(life * 360f) * Turn.X(life * 540f));
        }
    }
}
