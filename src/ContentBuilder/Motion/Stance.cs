using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A posture as goals for hips, trunk, feet and hands. Between key postures the goals are blended and solved anew for each
/// frame; joints of postures that differ much must not be blended.
/// </summary>
internal sealed record Stance
{
    public Vector3 Hips { get; init; } = new(0f, 0.885f, 0f);

    /// <summary>Pitch, yaw and roll in degrees, here and below.</summary>
    public Vector3 HipsTurn { get; init; }

    /// <summary>The whole bend of spine and chest against the hips.</summary>
    public Vector3 Trunk { get; init; }

    public Vector3 Head { get; init; }

    public StanceFoot LeftFoot { get; init; } = new(new Vector3(-0.13f, 0f, 0.02f), 0f, -8f);

    public StanceFoot RightFoot { get; init; } = new(new Vector3(0.13f, 0f, -0.03f), 0f, 12f);

    public StanceHand LeftHand { get; init; } = StanceHand.Hanging(-1f);

    public StanceHand RightHand { get; init; } = StanceHand.Hanging(1f);

    /// <summary>The posture at a time between keys.</summary>
    public static Stance At(float time, params ReadOnlySpan<(float Time, Stance Stance)> keys)
    {
        return Turn.At(time, keys, Blend);
    }

    public static Stance Blend(Stance a, Stance b, float share)
    {
        return new Stance
        {
            Hips = Vector3.Lerp(a.Hips, b.Hips, share),
            HipsTurn = Vector3.Lerp(a.HipsTurn, b.HipsTurn, share),
            Trunk = Vector3.Lerp(a.Trunk, b.Trunk, share),
            Head = Vector3.Lerp(a.Head, b.Head, share),
            LeftFoot = StanceFoot.Blend(a.LeftFoot, b.LeftFoot, share),
            RightFoot = StanceFoot.Blend(a.RightFoot, b.RightFoot, share),
            LeftHand = StanceHand.Blend(a.LeftHand, b.LeftHand, share),
            RightHand = StanceHand.Blend(a.RightHand, b.RightHand, share),
        };
    }

    /// <summary>Brings a hand to its goal. The shoulder gives way towards a far or high one.</summary>
    public static void Reach(RigPose pose, float x, Vector3 palm, Vector3 fingers, Vector3 thumb, Vector3 elbow)
    {
        string side = x < 0f ? "L" : "R";
        fingers = Turn.Normal(fingers);
        Quaternion chest = pose.GetRotation("chest");
        Vector3 way = Vector3.Transform(Turn.Normal(palm - pose.GetPosition("arm" + side)), Quaternion.Conjugate(chest));
        float rise = (MathF.Max(0f, way.Y) * 22f) + (MathF.Max(0f, way.Z) * 3f);
        pose.Turn("collar" + side, chest * Turn.Z(x * rise) * Turn.Y(-x * MathF.Max(0f, way.Z) * 12f));
        pose.Reach("arm" + side, "forearm" + side, "hand" + side, palm - (fingers * 0.05f), elbow, -Vector3.UnitZ);
        pose.Turn("hand" + side, Turn.Between(new Vector3(x * 0.5f, -0.866f, 0f), Vector3.UnitZ, fingers, thumb));
    }

    public void Apply(RigPose pose)
    {
        pose.Place("hips", Hips);
        pose.Turn("hips", Turn.Of(HipsTurn));
        pose.Turn("spine", Turn.Of(HipsTurn + (Trunk * 0.45f)));
        pose.Turn("chest", Turn.Of(HipsTurn + Trunk));
        pose.Turn("neck", Turn.Of(((HipsTurn + Trunk) * 0.5f) + (Head * 0.4f)));
        pose.Turn("head", Turn.Of(Head));
        Stand(pose, "L", LeftFoot);
        Stand(pose, "R", RightFoot);
        Quaternion chest = pose.GetRotation("chest");
        Reach(pose, -1f, LeftHand.Palm, LeftHand.Fingers, LeftHand.Thumb, Vector3.Transform(LeftHand.Elbow, chest));
        Reach(pose, 1f, RightHand.Palm, RightHand.Fingers, RightHand.Thumb, Vector3.Transform(RightHand.Elbow, chest));
        Close(pose, -1f, LeftHand.Grip);
        Close(pose, 1f, RightHand.Grip);
        CoatTail.Hang(pose);
    }

    /// <summary>Bends the fingers: 0 is a flat hand, 1 a fist.</summary>
    public static void Close(RigPose pose, float x, float grip)
    {
        string side = x < 0f ? "L" : "R";
        pose.Turn("fingers" + side, pose.GetRotation("hand" + side) * Turn.Z(-x * 95f * grip));
    }

    private void Stand(RigPose pose, string side, StanceFoot foot)
    {
        Quaternion heading = Turn.Y(foot.Yaw);
        Quaternion rotation = heading * Turn.X(foot.Pitch);
        var pivot = new Vector3(0f, 0f, foot.Pitch > 0f ? 0.12f : -0.08f);
        Vector3 ankle = foot.Place + Vector3.Transform(pivot, heading) + Vector3.Transform(new Vector3(0f, 0.09f, -0.01f) - pivot, rotation);
        Vector3 knee = Vector3.Transform(Vector3.UnitZ, Turn.Y(foot.Yaw * 0.8f)) + (Vector3.UnitY * 0.35f)
            + (Vector3.Transform(Vector3.UnitZ, Turn.Of(HipsTurn)) * 0.3f);
        pose.Reach("thigh" + side, "shin" + side, "foot" + side, ankle, knee, Vector3.UnitZ);
        pose.Turn("foot" + side, rotation);
        pose.Turn("toes" + side, foot.Pitch > 0f ? heading : rotation);
    }
}
