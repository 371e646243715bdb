using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// How people get over things with a rifle in the right hand. The postures are those of a place that stays where it is, so that
/// hands and feet stand on the wall; the body goes along z evenly, from the beginning of the clip to its end.
/// </summary>
internal static class FighterMoves
{
    public const float VaultTime = 1.15f;
    public const float LeapTime = 0.9f;

    /// <summary>Metres over a wall as high as those that people fight behind, whose middle is at 0.</summary>
    private const float VaultWay = 1.8f;
    private const float LeapWay = 2f;

    private static readonly FollowThrough s_vault = MakeVault();
    private static readonly FollowThrough s_leap = MakeLeap();

    private static readonly ArmedStance s_aside = new()
    {
        Place = new(0.24f, 1.13f, 0.24f), Turned = Turn.Of(new Vector3(-42f, -8f, -20f)),
    };

    /// <summary>The left hand on the wall, the right foot after it, the left leg through between them.</summary>
    public static void Vault(RigPose pose, float share)
    {
        float free = Turn.Ramp(0.02f, 0.16f, share) * Turn.Ramp(0.92f, 0.7f, share);
        Apply(pose, s_vault[share], (share - 0.5f) * VaultWay, free);
    }

    /// <summary>Off with the left foot, down on the right one.</summary>
    public static void Leap(RigPose pose, float share) => Apply(pose, s_leap[share], (share - 0.5f) * LeapWay, 0f);

    private static void Apply(RigPose pose, Stance stance, float way, float free)
    {
        var body = new Vector3(0f, 0f, way);
        Stance legs = stance with
        {
            Hips = stance.Hips - body,
            LeftFoot = stance.LeftFoot with { Place = stance.LeftFoot.Place - body },
            RightFoot = stance.RightFoot with { Place = stance.RightFoot.Place - body },
        };
        ArmedStance hands = s_aside with
        {
            Trunk = stance.Trunk, Head = stance.Head, LeftFree = free,
            FreeLeft = stance.LeftHand with { Palm = stance.LeftHand.Palm - body },
        };
        hands.Apply(pose, legs);
    }

    private static Stance At(
        Vector3 hips, Vector3 turn, float trunk, float head, (Vector3 Place, float Pitch) left, (Vector3 Place, float Pitch) right)
    {
        return new Stance
        {
            Hips = hips, HipsTurn = turn, Trunk = new(trunk, 0f, 0f), Head = new(head, 0f, 0f),
            LeftFoot = new StanceFoot(left.Place, left.Pitch, -4f), RightFoot = new StanceFoot(right.Place, right.Pitch, 8f),
            LeftHand = new StanceHand(new(-0.30f, 1.04f, -0.02f), new(-0.3f, -0.1f, 1f), new(1f, 0f, 0.3f), new(-1f, 0.3f, -0.6f)) { Grip = 0.1f },
        };
    }

    private static FollowThrough MakeVault()
    {
        Stance comes = At(new(0f, 0.84f, -0.88f), new(4f, 0f, 0f), 12f, 4f, (new(-0.10f, 0f, -0.62f), 0f), (new(0.11f, 0.04f, -1.15f), 40f));
        Stance off = At(new(0.02f, 0.90f, -0.52f), new(10f, 0f, 0f), 24f, 6f, (new(-0.10f, 0f, -0.62f), 26f), (new(0.16f, 0.72f, -0.36f), 10f));
        Stance up = At(new(0.02f, 1.30f, -0.20f), new(18f, 0f, -6f), 30f, 4f, (new(-0.12f, 0.50f, -0.52f), 50f), (new(0.17f, 1.0f, -0.06f), 0f));
        Stance over = At(new(0.03f, 1.46f, 0.10f), new(14f, 0f, -8f), 26f, 8f, (new(-0.12f, 1.10f, 0.16f), 10f), (new(0.17f, 1.0f, -0.06f), 14f));
        Stance down = At(new(0.02f, 1.16f, 0.44f), new(6f, 0f, -2f), 16f, 12f, (new(-0.11f, 0.38f, 0.66f), 8f), (new(0.16f, 0.98f, 0.02f), 46f));
        Stance lands = At(new(0f, 0.76f, 0.66f), new(10f, 0f, 0f), 24f, 4f, (new(-0.11f, 0f, 0.72f), 0f), (new(0.14f, 0.62f, 0.42f), 40f));
        Stance goes = At(new(0f, 0.83f, 0.92f), new(5f, 0f, 0f), 12f, 4f, (new(-0.11f, 0f, 0.72f), 18f), (new(0.11f, 0f, 1.14f), 0f));
        return new FollowThrough(VaultTime, false, 2.6f,
            (0f, comes), (0.20f, off), (0.40f, up), (0.60f, over), (0.80f, down), (0.94f, lands), (VaultTime, goes));
    }

    private static FollowThrough MakeLeap()
    {
        Stance comes = At(new(0f, 0.80f, -0.98f), new(6f, 0f, 0f), 18f, 4f, (new(-0.10f, 0f, -0.85f), 0f), (new(0.11f, 0.05f, -1.3f), 40f));
        Stance off = At(new(0f, 0.94f, -0.5f), new(2f, 0f, 0f), 8f, 6f, (new(-0.10f, 0.04f, -0.85f), 50f), (new(0.12f, 0.45f, -0.2f), 0f));
        Stance flies = At(new(0f, 1.12f, 0.05f), new(0f, 0f, 0f), 12f, 14f, (new(-0.11f, 0.45f, -0.35f), 40f), (new(0.12f, 0.42f, 0.45f), 0f));
        Stance lands = At(new(0f, 0.66f, 0.66f), new(14f, 0f, 0f), 28f, 2f, (new(-0.11f, 0.10f, 0.42f), 30f), (new(0.12f, 0f, 0.82f), 0f));
        Stance goes = At(new(0f, 0.82f, 1f), new(5f, 0f, 0f), 12f, 4f, (new(-0.10f, 0f, 1.2f), 0f), (new(0.12f, 0f, 0.82f), 26f));
        return new FollowThrough(LeapTime, false, 2.6f, (0f, comes), (0.2f, off), (0.44f, flies), (0.66f, lands), (LeapTime, goes));
    }
}
