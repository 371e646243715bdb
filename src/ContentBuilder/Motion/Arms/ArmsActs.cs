/*
 * Works out how the pistol and both hands are posed at a given moment. Hold, Walk, Aim, Draw,
 * PutAway, Fire and Reload return an ArmsGoals: they vary s_hold, s_aimed or s_down by record
 * copies, and the longer acts give timed copies to ArmsGoals.At to blend. Apply then writes such
 * goals to a RigPose: the weapon first, the hands from it, the fingers from the hands, and the
 * magazine last. Nothing is kept between calls, so times may be asked for in any order.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What the player's hands do with the pistol. Times are seconds.</summary>
internal static class ArmsActs
{
    /// <summary>The magazine's way out of the grip, its foot, and where it lies in the palm.</summary>
    private static readonly Vector3 s_magazineWay = Turn.Normal(new Vector3(0f, -1f, -0.28f));
    /// <summary>
    /// The foot is measured from the magazine's origin, the palm from the left hand's. PutMagazine
    /// and BringMagazine undo each other through this pair, so both must go on using the same
    /// values.
    /// </summary>
    private static readonly Vector3 s_magazineFoot = new(0f, -0.088f, -0.072f);
    private static readonly Vector3 s_palm = new(0.030f, 0.004f, 0.052f);
    /// <summary>
    /// Brings the magazine into the hand's axes: its upper end points along the fingers (z), its
    /// front away from the thumb (-y).
    /// </summary>
    private static readonly Quaternion s_inHand = Turn.Between(-s_magazineWay, Vector3.UnitZ, Vector3.UnitZ, -Vector3.UnitY);

    /// <summary>
    /// Takes the initial values of ArmsGoals as they are, so editing those moves this pose and the
    /// acts copied from it.
    /// </summary>
    private static readonly ArmsGoals s_hold = new();
    /// <summary>
    /// An x of 0 brings the weapon to the middle, and the default turn clears the record's own tilt
    /// of (-1, -3, 0).
    /// </summary>
    private static readonly ArmsGoals s_aimed = new() { Weapon = new Vector3(0f, -0.0625f, 0.44f), WeaponTurn = default };
    /// <summary>
    /// Draw starts from this pose and PutAway ends in it, so the two must go on sharing it.
    /// </summary>
    private static readonly ArmsGoals s_down = new()
    {
        Weapon = new Vector3(0.14f, -0.40f, 0.30f),
        WeaponTurn = new Vector3(48f, -18f, -12f),
        LeftOnWeapon = 0f,
        LeftWrist = new Vector3(-0.22f, -0.55f, 0.25f),
    };

    /// <summary>Held ready; breathes in six seconds.</summary>
    public static ArmsGoals Hold(float time)
    {
        return s_hold with
        {
            Weapon = s_hold.Weapon + new Vector3(0f, 0.0016f * Turn.Sine(time / 3f), 0f),
            WeaponTurn = s_hold.WeaponTurn + new Vector3(0.25f * Turn.Sine((time / 3f) + 0.2f), 0f, 0f),
        };
    }

    public static ArmsGoals Walk(float cycle, float speed)
    {
        // A speed of 3 gives the full sway, 0 gives s_hold itself, and nothing caps it: 6 doubles
        // it. The absolute sine dips twice while the plain one swings once to each side; at speed
        // 3 the weapon rides 0.004 to 0.013 low.
        float size = speed / 3f;
        return s_hold with
        {
            Weapon = s_hold.Weapon + (size * new Vector3(
                0.010f * Turn.Sine(cycle), (-0.009f * MathF.Abs(Turn.Sine(cycle))) - 0.004f, 0.004f * Turn.Cosine(cycle * 2f))),
            WeaponTurn = s_hold.WeaponTurn + (size * new Vector3(0.8f * Turn.Cosine(cycle * 2f), Turn.Sine(cycle), 1.6f * Turn.Sine(cycle))),
        };
    }

    public static ArmsGoals Aim(float time)
    {
        return s_aimed with { Weapon = s_aimed.Weapon + new Vector3(0f, 0.0006f * Turn.Sine(time / 3f), 0f) };
    }

    public static ArmsGoals Draw(float time)
    {
        // LeftOnWeapon is 0 up to 0.26, so the left hand follows its own wrist goal until then and
        // reaches the weapon by 0.45.
        ArmsGoals rising = s_hold with
        {
            LeftOnWeapon = 0f,
            Weapon = new Vector3(0.10f, -0.115f, 0.42f),
            WeaponTurn = new Vector3(-7f, 3f, -4f),
            LeftWrist = new Vector3(-0.10f, -0.28f, 0.28f),
        };
        return ArmsGoals.At(time, (0f, s_down), (0.26f, rising), (0.45f, s_hold));
    }

    public static ArmsGoals PutAway(float time)
    {
        ArmsGoals sinking = s_hold with
        {
            LeftOnWeapon = 0f,
            Weapon = new Vector3(0.10f, -0.14f, 0.41f),
            WeaponTurn = new Vector3(4f, -6f, -4f),
            LeftWrist = new Vector3(-0.16f, -0.36f, 0.27f),
        };
        return ArmsGoals.At(time, (0f, s_hold), (0.12f, sinking), (0.38f, s_down));
    }

    public static ArmsGoals Fire(float time, bool isAimed)
    {
        ArmsGoals still = isAimed ? s_aimed : s_hold;
        ArmsGoals pulled = still with { Trigger = 1f };
        // The slide is fully back at 0.055 and, as sinking leaves it at 0, shut again at 0.12,
        // while the trigger is still 0.4 pulled.
        ArmsGoals kick = pulled with
        {
            Weapon = still.Weapon + new Vector3(0f, 0.010f, -0.032f),
            WeaponTurn = still.WeaponTurn + new Vector3(isAimed ? -5f : -9f, 0.6f, 1.5f),
            Slide = 1f,
        };
        ArmsGoals sinking = still with
        {
            Weapon = still.Weapon + new Vector3(0f, 0.004f, -0.010f),
            WeaponTurn = still.WeaponTurn + new Vector3(-2.5f, 0f, 0.5f),
            Trigger = 0.4f,
        };
        return ArmsGoals.At(time, (0f, still), (0.02f, pulled), (0.055f, kick), (0.12f, sinking), (0.26f, still));
    }

    /// <summary>
    /// 1.5 s, at eye height so that it is seen: the magazine is out at 0.28, the new one in at 0.96, the thumb lets the slide
    /// go at 1.10.
    /// </summary>
    public static ArmsGoals Reload(float time)
    {
        // The copies below inherit this open slide as far as letGo; released is the first to clear
        // it.
        ArmsGoals empty = s_hold with { Slide = 1f };
        ArmsGoals lifted = empty with
        {
            Weapon = new Vector3(0.055f, 0.022f, 0.42f),
            WeaponTurn = new Vector3(-22f, -24f, -26f),
            LeftOnWeapon = 0f,
            LeftWrist = new Vector3(-0.09f, -0.17f, 0.32f),
            LeftFingers = new Vector3(0.3f, 0.6f, 0.8f),
            LeftThumb = new Vector3(-0.5f, 0.5f, -0.3f),
            Grip = 0.3f,
        };
        ArmsGoals dropping = lifted with { Magazine = 0.10f, LeftWrist = new Vector3(-0.14f, -0.36f, 0.24f) };
        ArmsGoals dropped = lifted with { Magazine = 0.34f, LeftWrist = new Vector3(-0.16f, -0.52f, 0.20f), Grip = 0.8f };
        // Follows dropped after 0.001 s, while the wrist is at its lowest. A slower blend would
        // show the magazine gliding from the line of the grip into the palm.
        ArmsGoals taken = dropped with { MagazineInHand = 1f, LeftFingers = new Vector3(0f, 1f, 0.3f), LeftThumb = new Vector3(-0.2f, 0f, -1f) };
        ArmsGoals pushed = lifted with { Weapon = lifted.Weapon + new Vector3(0f, 0.012f, 0f), WeaponTurn = lifted.WeaponTurn + new Vector3(-3f, 0f, 0f) };
        // At distance 0 the palm holds the magazine just where the weapon would, and Magazine is 0
        // through lifted, so letGo can hand it over without a jump.
        ArmsGoals inside = BringMagazine(pushed, 0f);
        ArmsGoals letGo = inside with { MagazineInHand = 0f };
        ArmsGoals released = letGo with
        {
            Slide = 0f,
            Weapon = letGo.Weapon + new Vector3(0f, -0.006f, 0.004f),
            WeaponTurn = letGo.WeaponTurn + new Vector3(5f, 4f, 6f),
            LeftWrist = letGo.LeftWrist + new Vector3(-0.01f, -0.03f, -0.02f),
        };
        // letGo stands twice, at 0.961 and 1.06, to keep the slide back until the 0.04 s in which
        // it runs forward.
        return ArmsGoals.At(
            time, (0f, empty), (0.20f, lifted), (0.34f, dropping), (0.48f, dropped), (0.481f, taken), (0.70f, BringMagazine(lifted, 0.125f)),
            (0.86f, BringMagazine(lifted, 0.06f)), (0.96f, inside), (0.961f, letGo), (1.06f, letGo), (1.10f, released), (1.16f, released), (1.5f, s_hold));
    }

    public static void Apply(RigPose pose, ArmsGoals goals)
    {
        Quaternion weapon = Turn.Of(goals.WeaponTurn);
        pose.Turn("weapon", weapon);
        pose.Place("weapon", goals.Weapon);
        pose.Place("slide", goals.Weapon + Vector3.Transform(new Vector3(0f, 0f, -goals.Slide * 0.05f), weapon));
        pose.Turn("trigger", weapon * Turn.X(goals.Trigger * 14f));
        Vector3 At(float x, float y, float z) => goals.Weapon + Vector3.Transform(new Vector3(x, y, z), weapon);
        Vector3 Way(float x, float y, float z) => Vector3.Transform(new Vector3(x, y, z), weapon);

        PutHand(pose, 1f, At(0.021f, -0.040f, -0.148f), Way(-0.10f, -0.10f, 1f), Way(-0.18f, 1f, 0.12f));
        // Needs the hand turned first, as Curl reads its rotation. Only the index follows Trigger,
        // from 30 to 36 and at its tip from 34 to 56.
        Curl(pose, 1f, 68f, 92f, float.Lerp(30f, 36f, goals.Trigger), float.Lerp(34f, 56f, goals.Trigger));

        float on = goals.LeftOnWeapon;
        PutHand(
            pose, -1f,
            Vector3.Lerp(goals.LeftWrist, At(-0.060f, -0.070f, -0.108f), on),
            Vector3.Lerp(goals.LeftFingers, Way(0.38f, 0.08f, 1f), on),
            Vector3.Lerp(goals.LeftThumb, Way(0.28f, 1f, 0.1f), on));
        Curl(pose, -1f, float.Lerp(20f, 72f, goals.Grip), float.Lerp(20f, 80f, goals.Grip), float.Lerp(18f, 66f, goals.Grip), float.Lerp(20f, 78f, goals.Grip));
        // Comes last because a magazine in the hand is placed from the finished position and
        // rotation of handL.
        PutMagazine(pose, goals, weapon);
    }

    private static void PutMagazine(RigPose pose, ArmsGoals goals, Quaternion weapon)
    {
        Vector3 place = goals.Weapon + Vector3.Transform(s_magazineWay * goals.Magazine, weapon);
        Quaternion rotation = weapon;
        if (goals.MagazineInHand > 0f)
        {
            Quaternion hand = pose.GetRotation("handL");
            Quaternion held = Quaternion.Normalize(hand * s_inHand);
            // The turned foot is taken off so that the foot, not the magazine's origin, meets the
            // palm.
            Vector3 inPalm = pose.GetPosition("handL") + Vector3.Transform(s_palm, hand) - Vector3.Transform(s_magazineFoot, held);
            place = Vector3.Lerp(place, inPalm, goals.MagazineInHand);
            rotation = Quaternion.Slerp(rotation, held, goals.MagazineInHand);
        }

        pose.Turn("magazine", rotation);
        pose.Place("magazine", place);
    }

    /// <summary>The left palm brings the magazine up along the grip.</summary>
    private static ArmsGoals BringMagazine(ArmsGoals goals, float distance)
    {
        Quaternion weapon = Turn.Of(goals.WeaponTurn);
        // Undoes s_inHand, so that hand * s_inHand in PutMagazine gives the weapon's rotation
        // again. Palm and foot cancel there too, which leaves the magazine at goals.Weapon plus
        // its way times distance, as long as the arm reaches the wrist goal: 0.06 is 6 cm short of
        // home.
        Quaternion hand = Quaternion.Normalize(weapon * Quaternion.Conjugate(s_inHand));
        return goals with
        {
            LeftOnWeapon = 0f,
            MagazineInHand = 1f,
            LeftFingers = Vector3.Transform(Vector3.UnitZ, hand),
            LeftThumb = Vector3.Transform(Vector3.UnitY, hand),
            LeftWrist = goals.Weapon + Vector3.Transform((s_magazineWay * distance) + s_magazineFoot, weapon) - Vector3.Transform(s_palm, hand),
            Grip = 0.62f,
        };
    }

    private static void PutHand(RigPose pose, float x, Vector3 wrist, Vector3 fingers, Vector3 thumb)
    {
        string side = x < 0f ? "L" : "R";
        pose.Reach("arm" + side, "forearm" + side, "hand" + side, wrist, new Vector3(x * 0.75f, -1f, -0.1f), -Vector3.UnitY);
        // Follows the reach so that fingers and thumb decide the hand's final rotation: z goes to
        // the fingers, y to the thumb.
        pose.Turn("hand" + side, Turn.Between(Vector3.UnitZ, Vector3.UnitY, fingers, thumb));
    }

    private static void Curl(RigPose pose, float x, float fingers, float fingertips, float index, float indextip)
    {
        string side = x < 0f ? "L" : "R";
        Quaternion hand = pose.GetRotation("hand" + side);
        pose.Turn("fingers" + side, hand * Turn.Y(-x * fingers));
        // Each bone is turned from the hand and not from the bone before it, so a tip needs the
        // sum: 68 and 92 make 160 on the right. The factor -x mirrors the bend for the left.
        pose.Turn("fingertips" + side, hand * Turn.Y(-x * (fingers + fingertips)));
        pose.Turn("index" + side, hand * Turn.Y(-x * index));
        pose.Turn("indextip" + side, hand * Turn.Y(-x * (index + indextip)));
        pose.Turn("thumb" + side, hand * Turn.Y(-x * 16f) * Turn.X(x > 0f ? 34f : 36f));
        pose.Turn("thumbtip" + side, hand * Turn.Y(-x * 16f) * Turn.X(x > 0f ? 48f : 50f));
    }
}
