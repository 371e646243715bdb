using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A posture of the ash shape; angles are degrees. Between key postures all of it is blended.</summary>
internal sealed record AshStance
{
    /// <summary>How high ankles are above the sole.</summary>
    private const float Ankle = 0.09f;

    public Vector3 Hips { get; init; } = new(0f, 0.87f, 0f);

    /// <summary>How far it stoops.</summary>
    public float Bow { get; init; } = 9f;

    public float Twist { get; init; }

    /// <summary>Pitch, yaw and roll.</summary>
    public Vector3 Head { get; init; } = new(30f, 0f, 0f);

    public float Jaw { get; init; } = 4f;

    public AshArm Left { get; init; } = new(-6f, 9f, 14f);

    public AshArm Right { get; init; } = new(-4f, 9f, 18f);

    /// <summary>How far the left foot stands ahead.</summary>
    public float Step { get; init; } = 0.05f;

    /// <summary>0 while the heap of ash lies below the ground, 1 when it is there.</summary>
    public float Heap { get; init; }

    public static AshStance At(float time, params ReadOnlySpan<(float Time, AshStance Stance)> keys) => Turn.At(time, keys, Blend);

    public static AshStance Blend(AshStance a, AshStance b, float share)
    {
        return new AshStance
        {
            Hips = Vector3.Lerp(a.Hips, b.Hips, share),
            Bow = float.Lerp(a.Bow, b.Bow, share),
            Twist = float.Lerp(a.Twist, b.Twist, share),
            Head = Vector3.Lerp(a.Head, b.Head, share),
            Jaw = float.Lerp(a.Jaw, b.Jaw, share),
            Left = AshArm.Blend(a.Left, b.Left, share),
            Right = AshArm.Blend(a.Right, b.Right, share),
            Step = float.Lerp(a.Step, b.Step, share),
            Heap = float.Lerp(a.Heap, b.Heap, share),
        };
    }

    public void Apply(RigPose pose)
    {
        pose.Place("hips", Hips);
        pose.Turn("hips", Turn.X(Bow * 0.2f) * Turn.Y(Twist * -0.3f));
        foreach (float x in new[] { -1f, 1f })
        {
            // Feet stay where they are until the body has sunk so far that it takes them along.
            string side = x < 0f ? "L" : "R";
            var foot = new Vector3(x * 0.13f, MathF.Min(Ankle, Hips.Y - 0.3f), x < 0f ? Step : -0.06f);
            pose.Reach("thigh" + side, "shin" + side, "foot" + side, foot, new Vector3(x * 0.2f, 0f, 1f), Vector3.UnitZ);
            pose.Turn("foot" + side, Turn.Y(x * 8f));
        }

        ApplyTrunk(pose);
        CoatTail.Hang(pose);
        pose.Place("heap", new Vector3(0f, (Heap - 1f) * AshRig.HeapDepth, 0f));
    }

    /// <summary>All above the hips, over the gait of whoever walks.</summary>
    public void ApplyTrunk(RigPose pose)
    {
        pose.Turn("spine", Turn.Y(Twist * 0.4f) * Turn.X(Bow));
        pose.Turn("chest", Turn.Y(Twist) * Turn.X(Bow * 1.9f));
        pose.Turn("neck", Turn.Y(Twist + (Head.Y * 0.3f)) * Turn.X((Bow * 1.4f) + (Head.X * 0.5f)));
        pose.Turn("head", Turn.Y((Twist * 0.5f) + Head.Y) * Turn.X(Head.X) * Turn.Z(Head.Z));
        pose.Turn("jaw", pose.GetRotation("head") * Turn.X(Jaw));
        Left.Apply(pose, -1f);
        Right.Apply(pose, 1f);
    }
}
