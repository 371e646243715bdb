/*
 * Builds the clips for lying down, sleeping and getting up, once for a bed and once for a mat.
 * LieDown and GetUp pass through the same stances in opposite order, and Sleep loops on the stance
 * where the one ends and the other begins, so the three can follow each other. The standing and
 * halfway stances come from SeatedActs. Some stance fields copy from fields above them, so their
 * order in the class matters.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// How people go to sleep and get up again. On a bed they sit down on its long side, from where the head lies to the left; onto a
/// mat they step, and lie down with their feet ahead.
/// </summary>
internal static class LyingActs
{
    /// <summary>How high bed and mat are, and how far the middle of the bed is behind who sits on its side.</summary>
    private const float Bed = 0.565f;
    private const float Mat = 0.085f;
    /// <summary>
    /// Negative because ahead is positive z: the feet of somebody who sits there are at 0.33 and
    /// 0.40.
    /// </summary>
    private const float Middle = -0.29f;

    /// <summary>
    /// The body lies along x, a quarter turn from s_onMat, so the feet are at x = 1 and their z
    /// counts from Middle. The hands lie across the body and are not mirrored, so they do not go
    /// through LifeHand.
    /// </summary>
    private static readonly Stance s_inBed = new()
    {
        Hips = new(0.05f, Bed + 0.115f, Middle),
        HipsTurn = new(-88f, 90f, 0f),
        Trunk = new(5f, 0f, 0f),
        Head = new(-70f, 97f, 0f),
        LeftFoot = new StanceFoot(new(1f, Bed, Middle + 0.13f), -78f, 80f),
        RightFoot = new StanceFoot(new(1f, Bed, Middle - 0.12f), -78f, 100f),
        LeftHand = new StanceHand(new(-0.04f, Bed + 0.265f, Middle + 0.04f), new(0.2f, 0f, -1f), new(-1f, 0f, -0.1f), new(-1f, -0.5f, -0.5f)),
        RightHand = new StanceHand(new(-0.13f, Bed + 0.275f, Middle - 0.03f), new(0.2f, 0f, 1f), new(-1f, 0f, 0.1f), new(1f, -0.5f, -0.5f)),
    };

    /// <summary>
    /// The feet and the right hand stay as in Seated. The hips rise from 0.545 to 0.68, and the
    /// left hand rests beside them, 4 cm above the bed.
    /// </summary>
    private static readonly Stance s_onBed = SeatedActs.Seated with
    {
        Hips = new(0f, Bed + 0.115f, -0.05f),
        LeftHand = LifeHand.Of(-1f, new(0.30f, Bed + 0.04f, 0.02f), new(0.3f, -0.2f, 1f), new(-1f, 0f, 0.3f), new(0.7f, 0.2f, -1f), 0.1f),
    };

    /// <summary>On one hand, with the legs on their way up.</summary>
    private static readonly Stance s_swing = s_onBed with
    {
        Hips = new(0.03f, Bed + 0.13f, -0.18f),
        HipsTurn = new(-38f, 48f, 0f),
        Trunk = new(16f, 0f, 0f),
        Head = new(-8f, 50f, 0f),
        LeftFoot = new StanceFoot(new(0.50f, Bed + 0.08f, 0.16f), -35f, 50f),
        RightFoot = new StanceFoot(new(0.62f, Bed + 0.04f, -0.08f), -35f, 60f),
        LeftHand = LifeHand.Of(-1f, new(0.36f, Bed + 0.04f, -0.05f), new(0.8f, -0.2f, 0.5f), new(0.2f, 0f, 1f), new(0.7f, 0.2f, -1f), 0.1f),
        RightHand = new StanceHand(new(0.28f, Bed + 0.34f, -0.06f), new(0.8f, -0.3f, 0.4f), new(-0.4f, 0.2f, 1f), new(1f, -0.4f, -0.4f)),
    };

    private static readonly Stance s_onMat = new()
    {
        Hips = new(0f, Mat + 0.115f, -0.04f),
        HipsTurn = new(-88f, 0f, 0f),
        Trunk = new(5f, 0f, 0f),
        Head = new(-70f, -9f, 0f),
        LeftFoot = new StanceFoot(new(-0.13f, Mat, 0.91f), -78f, -10f),
        RightFoot = new StanceFoot(new(0.13f, Mat, 0.90f), -78f, 12f),
        LeftHand = new StanceHand(new(-0.03f, Mat + 0.265f, -0.12f), new(1f, 0f, 0.2f), new(0.1f, 0f, -1f), new(-1f, -0.5f, -0.5f)),
        RightHand = new StanceHand(new(0.04f, Mat + 0.275f, -0.21f), new(-1f, 0f, 0.2f), new(-0.1f, 0f, -1f), new(1f, -0.5f, -0.5f)),
    };

    /// <summary>On the floor, knees up, leaning on both hands.</summary>
    private static readonly Stance s_low = new()
    {
        Hips = new(0f, Mat + 0.12f, 0f),
        HipsTurn = new(-24f, 0f, 0f),
        Trunk = new(24f, 0f, 0f),
        Head = new(4f, 0f, 0f),
        LeftFoot = new StanceFoot(new(-0.16f, 0.02f, 0.47f), 0f, -9f),
        RightFoot = new StanceFoot(new(0.15f, 0.02f, 0.42f), 0f, 12f),
        LeftHand = LifeHand.Of(-1f, new(0.30f, 0.05f, -0.20f), new(0.5f, -0.1f, -0.8f), new(-0.6f, 0f, -0.4f), new(0.5f, 0f, -1f), 0.05f),
        RightHand = LifeHand.Of(1f, new(0.30f, 0.05f, -0.20f), new(0.5f, -0.1f, -0.8f), new(-0.6f, 0f, -0.4f), new(0.5f, 0f, -1f), 0.05f),
    };

    /// <summary>
    /// On the mat s_low serves as both seat and swing, since the feet already point ahead and no
    /// legs have to be lifted round. It is also what Halfway compares with to choose the deeper
    /// crouch.
    /// </summary>
    public static IEnumerable<LifeAct> MakeAll() =>
    [
        LieDown("lie-down", s_onBed, s_swing, s_inBed), Sleep("lie", s_inBed), GetUp("get-up", s_onBed, s_swing, s_inBed),
        LieDown("lie-down-low", s_low, s_low, s_onMat), Sleep("lie-low", s_onMat), GetUp("get-up-low", s_low, s_low, s_onMat),
    ];

    /// <summary>Between standing and sitting, deeper than before a bench.</summary>
    private static Stance Halfway(Stance seated) => seated == s_low
        ? SeatedActs.Halfway() with
        {
            Hips = new(0f, 0.46f, 0.10f),
            HipsTurn = new(30f, 0f, 0f),
            LeftFoot = seated.LeftFoot,
            RightFoot = seated.RightFoot,
            RightHand = LifeHand.Of(1f, new(0.32f, 0.34f, 0.02f), new(0.1f, -1f, -0.2f), new(-0.3f, 0f, 1f), new(0.5f, 0.4f, -1f), 0.1f),
        }
        : SeatedActs.Halfway() with { Hips = new(0f, 0.76f, 0.12f) };

    /// <summary>
    /// The length stands in the act, in the movement and in the last key, and all three must change
    /// together. Lying is keyed at 3.7 and again at 4.6, so the clip ends on the stance that Sleep
    /// starts from.
    /// </summary>
    private static LifeAct LieDown(string name, Stance seated, Stance swing, Stance lying)
    {
        Stance up = SeatedActs.Standing();
        return new(name, 4.6f, false, new FollowThrough(4.6f, false, 1.5f,
            (0f, up), (0.3f, up with { Head = new(22f, -20f, 0f) }), (0.9f, Halfway(seated)), (1.5f, seated), (2.1f, seated),
            (2.8f, swing), (3.7f, lying), (4.6f, lying)));
    }

    private static LifeAct Sleep(string name, Stance lying)
    {
        // Added to the head's own turn, so it works for both beds: 97 becomes 73 on the bed, and
        // −9 becomes −33 on the mat.
        Stance aside = lying with { Head = lying.Head + new Vector3(2f, -24f, 0f) };
        return new(name, 24f, true, new FollowThrough(24f, true, 0.6f, (0f, lying), (10f, lying), (12f, aside), (22f, aside), (24f, lying)))
        {
            // 24 s hold five whole breaths of 4.8 s; the default would give seven.
            Breath = 4.8f,
        };
    }

    /// <summary>
    /// The head comes up first, by 30 degrees, before the hips move. The end is the same standing
    /// stance that LieDown starts from.
    /// </summary>
    private static LifeAct GetUp(string name, Stance seated, Stance swing, Stance lying)
    {
        Stance up = SeatedActs.Standing();
        return new(name, 4f, false, new FollowThrough(4f, false, 1.6f,
            (0f, lying), (0.4f, lying with { Head = lying.Head + new Vector3(30f, 0f, 0f) }), (1.1f, swing), (1.8f, seated), (2.3f, seated),
            (2.9f, Halfway(seated)), (3.4f, up), (4f, up)));
    }
}
