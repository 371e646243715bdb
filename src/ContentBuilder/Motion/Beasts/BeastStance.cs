using System;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What a four-legged body does at a moment, the same for all of them: ways in lengths of its leg, turns in degrees. Between two
/// of these everything is blended, and the legs are solved anew.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
internal record struct BeastStance
{
    /// <summary>Where the hips are against their place at rest; the chest follows by its own height.</summary>
    public Vector3 Hips;

    /// <summary>How much higher than the hips the chest has gone.</summary>
    public float Rise;

    /// <summary>Arches the back.</summary>
    public float Flex;

    /// <summary>Bends the back to the right.</summary>
    public float Bend;

    /// <summary>Turns the whole trunk about its length.</summary>
    public float Roll;

    public float Neck;
    public float NeckYaw;

    /// <summary>Pitch, yaw and roll against the neck's direction.</summary>
    public Vector3 Head;
    public float Jaw;
    public float Ears;
    public float Tail;
    public float TailYaw;
    public float TailCurl;

    public Vector3 FrontLeft;
    public Vector3 FrontRight;
    public Vector3 HindLeft;
    public Vector3 HindRight;

    /// <summary>How far the lower legs lean ahead, in the order of the legs above, and how far the paws tip over.</summary>
    public Vector4 Lean;
    public Vector4 Pitch;

    public static BeastStance Blend(BeastStance from, BeastStance to, float share)
    {
        // A stance is nothing but numbers, so both can be mixed as two rows of them.
        Span<float> a = MemoryMarshal.Cast<BeastStance, float>(new Span<BeastStance>(ref from));
        Span<float> b = MemoryMarshal.Cast<BeastStance, float>(new Span<BeastStance>(ref to));
        for (int i = 0; i < a.Length; i++)
        {
            a[i] += (b[i] - a[i]) * share;
        }

        return from;
    }

    /// <summary>Gives how far each leg is stretched, in the order above.</summary>
    public readonly Vector4 Apply(RigPose pose, BeastPlan plan)
    {
        Quaternion rolled = Turn.Z(Roll);
        PutTrunk(pose, plan, rolled);
        pose.Turn("neck", rolled * Turn.Y(Bend + NeckYaw) * Turn.X(Neck + plan.Carriage));
        pose.Turn("head", rolled * Turn.Y(Bend + NeckYaw + Head.Y) * Turn.X(Head.X + (plan.Carriage * 0.5f)) * Turn.Z(Head.Z));
        pose.Turn("jaw", pose.GetRotation("head") * Turn.X(Jaw + plan.Gape));
        for (int i = 1; i < plan.Tail.Length; i++)
        {
            float share = (float)i / plan.Tail.Length;
            Quaternion bent = Turn.Y((TailYaw * (0.5f + share)) - (Bend * share))
                * Turn.X((Tail + (TailCurl * (i - 1))) * plan.TailLift);
            pose.Turn($"tail{i}", pose.GetRotation("hips") * bent);
        }

        foreach ((string side, float x) in new[] { ("L", -1f), ("R", 1f) })
        {
            pose.Turn("ear" + side, pose.GetRotation("head") * Turn.Y(x * Ears * 0.4f) * Turn.X(-Ears));
        }

        return new Vector4(
            PutLeg(pose, plan, "L", true, FrontLeft, Lean.X, Pitch.X, rolled),
            PutLeg(pose, plan, "R", true, FrontRight, Lean.Y, Pitch.Y, rolled),
            PutLeg(pose, plan, "L", false, HindLeft, Lean.Z, Pitch.Z, rolled),
            PutLeg(pose, plan, "R", false, HindRight, Lean.W, Pitch.W, rolled));
    }

    /// <summary>Looks for the pitch at which the chest has its height.</summary>
    private readonly void PutTrunk(RigPose pose, BeastPlan plan, Quaternion rolled)
    {
        float height = pose.Rig.At("chest").Y + ((Hips.Y + Rise) * plan.Leg), pitch = 0f;
        for (int round = 0; round < 4; round++)
        {
            pose.Place("hips", pose.Rig.At("hips") + (Hips * plan.Leg));
            pose.Turn("hips", rolled * Turn.X(pitch - (Flex * 0.9f)));
            pose.Turn("spine", rolled * Turn.Y(Bend * 0.5f) * Turn.X(pitch));
            pose.Turn("chest", rolled * Turn.Y(Bend) * Turn.X(pitch + (Flex * 0.75f)));
            pitch += (pose.GetPosition("chest").Y - height) / (plan.Chest.X - plan.Hips.X) / Turn.Radians;
        }
    }

    /// <summary>The shoulder blade swings along with its leg; the rest is solved from the knuckles up.</summary>
    private static float PutLeg(RigPose pose, BeastPlan plan, string side, bool isFront, Vector3 shift, float lean, float pitch,
        Quaternion rolled)
    {
        (string upper, string lower, string end, string foot) = isFront
            ? ("arm" + side, "forearm" + side, "wrist" + side, "paw" + side)
            : ("thigh" + side, "shin" + side, "hock" + side, "toes" + side);
        Vector3 home = pose.Rig.At(foot), knuckle = home + (shift * plan.Leg);

        // A paw that tips over stands on its toes.
        knuckle.Y += MathF.Max(0f, MathF.Sin(MathF.Min(pitch, 80f) * Turn.Radians)) * plan.Paw.Z * 0.55f
            * Turn.Ramp(0.12f, 0f, shift.Y);
        if (isFront)
        {
            pose.Turn("blade" + side, pose.GetRotation("chest") * Turn.X(Math.Clamp(shift.Z * -30f, -16f, 18f)));
        }

        Quaternion leaning = rolled * Turn.X(lean);
        Vector3 joint = knuckle - Vector3.Transform(home - pose.Rig.At(end), leaning);
        Vector3 pole = Vector3.Transform(isFront ? -Vector3.UnitZ : new Vector3(0f, 0.2f, 1f), rolled);
        float stretch = pose.Reach(upper, lower, end, joint, pole, isFront ? -Vector3.UnitZ : Vector3.UnitZ);
        pose.Turn(end, leaning);
        pose.Turn(foot, rolled * Turn.X(pitch));
        return stretch;
    }
}
