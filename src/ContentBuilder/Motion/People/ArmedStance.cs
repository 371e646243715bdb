using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A posture with a rifle: that leads, and both hands follow it unless they are needed elsewhere. Legs are mostly those of
/// somebody who stands, since what is done with a weapon lies over any steps.
/// </summary>
internal sealed record ArmedStance
{
    /// <summary>On the weapon, from its middle: the grip, the hand guard, and the box of rounds.</summary>
    public static readonly Vector3 Grip = new(0.012f, -0.062f, -0.125f);
    public static readonly Vector3 Guard = new(-0.012f, -0.045f, 0.13f);
    public static readonly Vector3 Magazine = new(-0.01f, -0.16f, 0.02f);

    /// <summary>Pitch, yaw and roll in degrees.</summary>
    public Vector3 Trunk { get; init; }

    public Vector3 Head { get; init; }

    /// <summary>The middle of the weapon and how it is turned, as if the chest were upright.</summary>
    public Vector3 Place { get; init; } = new(0.12f, 1.25f, 0.27f);

    public Quaternion Turned { get; init; } = Turn.Of(new Vector3(-8f, -20f, 0f));

    /// <summary>Where the left hand holds the weapon.</summary>
    public Vector3 Left { get; init; } = Guard;

    /// <summary>What else the hands do, and how much of them does it.</summary>
    public StanceHand FreeLeft { get; init; } = StanceHand.Hanging(-1f);

    public StanceHand FreeRight { get; init; } = StanceHand.Hanging(1f);

    public float LeftFree { get; init; }

    public float RightFree { get; init; }

    public static ArmedStance Blend(ArmedStance a, ArmedStance b, float share)
    {
        return new ArmedStance
        {
            Trunk = Vector3.Lerp(a.Trunk, b.Trunk, share),
            Head = Vector3.Lerp(a.Head, b.Head, share),
            Place = Vector3.Lerp(a.Place, b.Place, share),
            Turned = Quaternion.Slerp(a.Turned, b.Turned, share),
            Left = Vector3.Lerp(a.Left, b.Left, share),
            FreeLeft = StanceHand.Blend(a.FreeLeft, b.FreeLeft, share),
            FreeRight = StanceHand.Blend(a.FreeRight, b.FreeRight, share),
            LeftFree = float.Lerp(a.LeftFree, b.LeftFree, share),
            RightFree = float.Lerp(a.RightFree, b.RightFree, share),
        };
    }

    public void Apply(RigPose pose) => Apply(pose, PersonActs.Idle(0f) with { Hips = new Vector3(0f, 0.86f, 0f) });

    /// <summary>With the hips and legs of another posture.</summary>
    public void Apply(RigPose pose, Stance legs)
    {
        (legs with { Trunk = Trunk, Head = Head }).Apply(pose);
        Quaternion chest = pose.GetRotation("chest");
        Quaternion weapon = Quaternion.Normalize(chest * Turned);
        Vector3 middle = pose.GetPosition("chest") + Vector3.Transform(Place - pose.Rig.At("chest"), chest);
        pose.Turn("weapon", weapon);
        pose.Place("weapon", middle);
        Hold(1f, Grip, new(-0.1f, -0.25f, 1f), new(-0.25f, 1f, 0.2f), new(1f, -0.75f, -0.3f), FreeRight, RightFree);
        Hold(-1f, Left, new(0.35f, 0.25f, 1f), new(-1f, 0.25f, 0.2f), new(-0.7f, -1f, 0f), FreeLeft, LeftFree);
        CoatTail.Hang(pose);

        void Hold(float x, Vector3 at, Vector3 fingers, Vector3 thumb, Vector3 elbow, StanceHand free, float share)
        {
            var held = new StanceHand(middle + Vector3.Transform(at, weapon), Vector3.Transform(fingers, weapon),
                Vector3.Transform(thumb, weapon), elbow) { Grip = 0.84f };
            StanceHand hand = StanceHand.Blend(held, free, share);
            Stance.Reach(pose, x, hand.Palm, hand.Fingers, hand.Thumb, Vector3.Transform(hand.Elbow, chest));
            Stance.Close(pose, x, hand.Grip);
        }
    }
}
