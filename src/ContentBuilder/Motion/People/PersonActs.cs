/*
 * Computes how a body stands at one moment of an act. Most methods turn a time or a share into a
 * Stance and touch nothing else; the caller applies it to a pose. TurnAbout, Talk and Fall start
 * from Idle, so a change there shifts them too. Aim writes straight into a RigPose instead,
 * because the weapon hangs on the posed chest and the hands on the weapon. Across all of them y
 * points up, z forwards and x to the person's right, and turns are in degrees.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What people do besides walking. Times are seconds.</summary>
internal static class PersonActs
{
    /// <summary>Breathes twice in four seconds and shifts its weight once.</summary>
    public static Stance Idle(float time)
    {
        // Sine counts in whole turns, so breath repeats every 2 s and sway every 4 s. Both are
        // back at their start after 4 s, the length of the clip, which keeps its ends together; a
        // new period has to divide 4 s as well.
        float breath = Turn.Sine(time / 2f), sway = Turn.Sine(time / 4f);
        return new Stance
        {
            Hips = new Vector3(0.018f * sway, 0.878f + (0.003f * breath), 0f),
            HipsTurn = new Vector3(0f, 3f, 1.2f * sway),
            Trunk = new Vector3(1.2f * breath, -2f + (1.5f * sway), -2.4f * sway),
            Head = new Vector3(1.5f - (0.8f * breath), 6f * Turn.Sine((time / 4f) + 0.2f), 0f),
            LeftHand = StanceHand.Hanging(-1f) with { Palm = new Vector3(-0.285f + (0.012f * sway), 0.79f + (0.006f * breath), 0.05f) },
            RightHand = StanceHand.Hanging(1f) with { Palm = new Vector3(0.285f + (0.012f * sway), 0.79f + (0.006f * breath), 0.03f) },
        };
    }

    /// <summary>
    /// Feet and palms are constant, so breathing moves the trunk and head alone and the hands don't
    /// slide. Hips at 0.53 set the height of the seat.
    /// </summary>
    public static Stance Sit(float time)
    {
        float breath = Turn.Sine(time / 2f);
        return new Stance
        {
            Hips = new Vector3(0f, 0.53f, -0.05f),
            HipsTurn = new Vector3(-6f, 0f, 0f),
            Trunk = new Vector3(16f + (1.2f * breath), 0f, 0f),
            Head = new Vector3(6f - breath, 10f * Turn.Sine(time / 4f), 0f),
            LeftFoot = new StanceFoot(new Vector3(-0.15f, 0f, 0.40f), 0f, -8f),
            RightFoot = new StanceFoot(new Vector3(0.16f, 0f, 0.34f), 0f, 12f),
            LeftHand = new StanceHand(new(-0.15f, 0.625f, 0.30f), new(0.15f, -0.35f, 1f), new(1f, 0f, -0.1f), new(-1f, -0.2f, -0.4f)),
            RightHand = new StanceHand(new(0.16f, 0.625f, 0.27f), new(-0.15f, -0.35f, 1f), new(-1f, 0f, -0.1f), new(1f, -0.2f, -0.4f)),
        };
    }

    /// <summary>Turns on the spot by so many degrees, seen from the body: the foot on that side steps first, the other one follows.</summary>
    public static Stance TurnAbout(float share, float degrees)
    {
        // Taken at time 0, where breath and sway are zero, so that the turn isn't mixed with idle
        // movement.
        Stance idle = Idle(0f);
        bool isRight = degrees > 0f;
        float body = degrees * share;
        // Gives a foot's place in the frame of the body, which has itself turned by degrees *
        // share. A foot that stands still on the ground must therefore turn backwards here by the
        // same angle.
        StanceFoot Step(StanceFoot foot, float from)
        {
            // Each step takes 0.45 of the clip. The first runs from 0.03 to 0.48 and the second
            // from 0.52 to 0.97, so one foot stays on the ground throughout.
            float done = Turn.Ramp(from, from + 0.45f, share);
            // For 45° at share 0.5 the body has turned 22.5°: the first foot is done and stands at
            // +22.5°, the other hasn't begun and stands at −22.5°. At share 1 both are back at 0°,
            // as in Idle.
            Vector3 place = Vector3.Transform(foot.Place, Turn.Y((degrees * done) - body));
            return foot with { Place = place + new Vector3(0f, 0.06f * MathF.Sin(done * MathF.PI), 0f), Yaw = foot.Yaw + (degrees * done) - body };
        }

        // The trunk runs ahead of the body by up to a quarter of the turn and the head by 1.6
        // times that, 11.25° and 18° for a turn of 45°. Both are zero at either end, so the clip
        // ends in the stance in which it began.
        float ahead = degrees * 0.25f * MathF.Sin(share * MathF.PI);
        return idle with
        {
            Hips = idle.Hips with { Y = 0.865f },
            Trunk = new Vector3(2f, ahead, 0f),
            Head = new Vector3(1f, ahead * 1.6f, 0f),
            LeftFoot = Step(idle.LeftFoot, isRight ? 0.52f : 0.03f),
            RightFoot = Step(idle.RightFoot, isRight ? 0.03f : 0.52f),
        };
    }

    /// <summary>Both hands rise into gestures and sink again.</summary>
    public static Stance Talk(float time)
    {
        Stance idle = Idle(time);
        // One wave takes 1 s, the other about 1.333 s, so the hands don't repeat the same gesture
        // each second.
        float slow = Turn.Sine(time), other = Turn.Sine((time / 1.333f) + 0.2f);
        // Hips and feet aren't set here and come from Idle, so the legs don't move when the
        // gesture blends in.
        Stance gesture = idle with
        {
            RightHand = new StanceHand(
                new(0.25f + (0.05f * slow), 1.08f + (0.05f * other), 0.33f + (0.03f * slow)),
                new(-0.15f + (0.2f * slow), 0.25f + (0.3f * other), 1f), new(-0.2f + (0.3f * slow), 1f, -0.1f), new(0.7f, -1f, -0.5f)),
            LeftHand = new StanceHand(new(-0.22f, 1f + (0.025f * slow), 0.27f), new(0.55f, 0.1f, 1f), new(-0.3f, 1f, 0f), new(-0.8f, -1f, -0.5f)),
            Head = new Vector3(2f + (4f * other), 8f * Turn.Sine(time / 4f), 3f * slow),
            Trunk = new Vector3(2f, 4f * slow, 0f),
        };
        // The weight rises over the first 0.5 s, holds until 3.4 s and is zero again at 4 s. Both
        // ends are thus pure Idle, and the waves above needn't close exactly on the clip's length.
        return Stance.Blend(idle, gesture, Turn.Ramp(0f, 0.5f, time) * (1f - Turn.Ramp(3.4f, 4f, time)));
    }

    /// <summary>
    /// The left foot stands in front at z 0.20 and the right one behind at −0.22. Feet and palms
    /// are fixed while breath moves hips and trunk.
    /// </summary>
    public static Stance Crouch(float time)
    {
        float breath = Turn.Sine(time / 2f);
        return new Stance
        {
            Hips = new Vector3(0f, 0.49f + (0.004f * breath), -0.05f),
            HipsTurn = new Vector3(14f, 12f, 0f),
            Trunk = new Vector3(16f + breath, -8f, 0f),
            Head = new Vector3(4f, 0f, 0f),
            LeftFoot = new StanceFoot(new Vector3(-0.13f, 0f, 0.20f), 0f, 0f),
            RightFoot = new StanceFoot(new Vector3(0.14f, 0f, -0.22f), 48f, 14f),
            LeftHand = new StanceHand(new(-0.16f, 0.66f, 0.33f), new(0.3f, -0.3f, 1f), new(1f, 0.3f, 0f), new(-1f, -0.3f, -0.6f)),
            RightHand = new StanceHand(new(0.20f, 0.60f, 0.22f), new(-0.2f, -0.6f, 1f), new(-1f, 0.3f, 0f), new(1f, -0.2f, -0.7f)),
        };
    }

    /// <summary>Hit, the knees give way, down on the back within 0.9 s. A ragdoll goes on from there.</summary>
    public static Stance Fall(float time)
    {
        // The stances below are key moments, each built from the one before. What a step doesn't
        // set is inherited, so an edit to an early one can reach the later ones.
        Stance idle = Idle(0f);
        // The left foot isn't listed and stays where Idle has it, while the right one steps back.
        Stance hit = idle with
        {
            Hips = new Vector3(0f, 0.84f, -0.07f),
            HipsTurn = new Vector3(-8f, 10f, 0f),
            Trunk = new Vector3(-16f, 14f, 4f),
            Head = new Vector3(-14f, 12f, 0f),
            LeftHand = new StanceHand(new(-0.42f, 1.15f, 0.18f), new(-0.5f, 0.2f, 0.6f), new(0.25f, 0f, 1f), new(-1f, -0.6f, -0.5f)),
            RightHand = new StanceHand(new(0.36f, 1.2f, 0.15f), new(0.5f, 0.2f, 0.6f), new(-0.25f, 0f, 1f), new(1f, -0.6f, -0.5f)),
            RightFoot = new StanceFoot(new Vector3(0.15f, 0f, -0.16f), 0f, 12f),
        };
        // Only palms and fingers of the hands change here; their other directions come from hit
        // and last until ground.
        Stance knees = hit with
        {
            Hips = new Vector3(0.02f, 0.50f, -0.26f),
            HipsTurn = new Vector3(-30f, 18f, 6f),
            Trunk = new Vector3(-4f, 6f, 10f),
            Head = new Vector3(-34f, 20f, 16f),
            LeftFoot = new StanceFoot(new Vector3(-0.14f, 0f, 0.14f), 20f, -10f),
            RightFoot = new StanceFoot(new Vector3(0.16f, 0f, 0.02f), 8f, 16f),
            LeftHand = hit.LeftHand with { Palm = new(-0.42f, 0.62f, -0.05f), Fingers = new(-0.4f, -0.6f, 0.2f) },
            RightHand = hit.RightHand with { Palm = new(0.40f, 0.50f, -0.25f), Fingers = new(0.4f, -0.8f, -0.2f) },
        };
        Stance ground = knees with
        {
            Hips = new Vector3(0.03f, 0.15f, -0.42f),
            HipsTurn = new Vector3(-52f, 16f, 3f),
            Trunk = new Vector3(2f, 0f, 3f),
            Head = new Vector3(-30f, 16f, 6f),
            LeftFoot = new StanceFoot(new Vector3(-0.17f, 0f, 0.22f), -8f, -20f),
            RightFoot = new StanceFoot(new Vector3(0.18f, 0f, 0.20f), -8f, 30f),
            LeftHand = knees.LeftHand with { Palm = new(-0.50f, 0.12f, -0.50f), Fingers = new(-1f, -0.3f, 0.1f) },
            RightHand = knees.RightHand with { Palm = new(0.52f, 0.06f, -0.62f), Fingers = new(1f, -0.2f, -0.1f) },
        };
        // Hips pitched by −86° lay the body almost flat on its back, at a height of 0.125. The
        // hands are given in full, since the directions kept from hit no longer fit.
        Stance lying = ground with
        {
            Hips = new Vector3(0.04f, 0.125f, -0.48f),
            HipsTurn = new Vector3(-86f, 18f, 2f),
            Trunk = new Vector3(0f, 0f, 2f),
            Head = new Vector3(-80f, 34f, 0f),
            LeftFoot = new StanceFoot(new Vector3(-0.20f, 0f, 0.27f), -45f, -35f),
            RightFoot = new StanceFoot(new Vector3(0.22f, 0.01f, 0.33f), -50f, 45f),
            LeftHand = new StanceHand(new(-0.56f, 0.055f, -0.72f), new(-1f, -0.05f, 0.3f), Vector3.UnitZ, new(-1f, 0f, -1f)),
            RightHand = new StanceHand(new(0.60f, 0.055f, -1.02f), new(0.7f, -0.05f, -0.7f), Vector3.UnitZ, new(1f, 0f, -1f)),
        };
        // The times rise, and the last one equals the 0.9 s that PersonClips gives the clip;
        // lengthening one means changing the other.
        return Stance.At(time, (0f, idle), (0.12f, hit), (0.42f, knees), (0.70f, ground), (0.90f, lying));
    }

    /// <summary>
    /// Aims a rifle. Across and up go from −1 to 1, 45° each; the muzzle points exactly there.
    /// </summary>
    public static void Aim(RigPose pose, float across, float up, float kick = 0f)
    {
        // Tangents put the target on a plane at distance 1. With across and up both 1 that is (1,
        // 1, 1), which gives a yaw of 45° but a pitch of only −35.3°. A value of ±2 would mean
        // 90°, where the tangent runs off.
        Vector3 direction = Turn.Normal(new Vector3(MathF.Tan(across * 45f * Turn.Radians), MathF.Tan(up * 45f * Turn.Radians), 1f));
        float yaw = MathF.Atan2(direction.X, direction.Z) / Turn.Radians;
        // Negative because a positive turn about x tips the muzzle down.
        float pitch = -MathF.Asin(direction.Y) / Turn.Radians;
        // Has to come first: the turns and reaches below replace what it leaves in the trunk, head
        // and arms.
        new Stance
        {
            Hips = new Vector3(0f, 0.855f, -0.01f),
            HipsTurn = new Vector3(3f, 28f + (yaw * 0.2f), 0f),
            LeftFoot = new StanceFoot(new Vector3(-0.13f, 0f, 0.19f), 0f, 5f),
            RightFoot = new StanceFoot(new Vector3(0.15f, 0f, -0.17f), 0f, 45f),
        }.Apply(pose);

        // The chest follows most of the yaw and the hips a fifth of it, with the spine halfway
        // between. At 45° that is 37° for the hips, 64.25° for the chest and about 50.6° for the
        // spine.
        float chestYaw = 26f + (yaw * 0.85f);
        pose.Turn("spine", Turn.Y(float.Lerp(28f + (yaw * 0.2f), chestYaw, 0.5f)) * Turn.X(4f + (pitch * 0.28f)));
        // A full kick leans the chest back by 3.5°.
        pose.Turn("chest", Turn.Y(chestYaw) * Turn.X(5f + (pitch * 0.62f) - (kick * 3.5f)));
        pose.Turn("neck", Turn.Y(float.Lerp(chestYaw, yaw, 0.5f)) * Turn.X((pitch * 0.7f) + 12f));
        pose.Turn("head", Turn.Y(yaw + 2f) * Turn.X((pitch * 0.95f) + 9f) * Turn.Z(-15f));

        // The butt lies in the right shoulder, the hands follow the weapon.
        Quaternion chest = pose.GetRotation("chest");
        // The right factor acts first, so the weapon is pitched and then yawed, which brings its z
        // axis exactly onto direction.
        Quaternion weapon = Turn.Y(yaw) * Turn.X(pitch);
        // The shoulder point is given as it lies in the rig at rest; less the chest's rest
        // position it becomes an offset that turns with the chest. It needs the chest's final
        // turn, hence its place after the calls above.
        Vector3 butt = pose.GetPosition("chest") + Vector3.Transform(new Vector3(0.135f, 1.425f, 0.125f) - pose.Rig.At("chest"), chest);
        // Works back from the butt to the weapon's origin. Kick 1 shifts the weapon 0.03 backwards
        // along its barrel.
        Vector3 origin = butt - Vector3.Transform(new Vector3(0f, -0.01f, -0.385f + (kick * 0.03f)), weapon);
        pose.Turn("weapon", weapon);
        pose.Place("weapon", origin);
        // At gives points and adds the origin; Way gives directions, which are only turned.
        Vector3 At(float x, float y, float z) => origin + Vector3.Transform(new Vector3(x, y, z), weapon);
        Vector3 Way(float x, float y, float z) => Vector3.Transform(new Vector3(x, y, z), weapon);
        // The last direction turns with the chest and not with the weapon, unlike the others. Side
        // 1 is the right hand, at z −0.125 on the weapon, and side −1 the left, further forward at
        // 0.13.
        Stance.Reach(pose, 1f, At(0.012f, -0.062f, -0.125f), Way(-0.1f, -0.25f, 1f), Way(-0.25f, 1f, 0.2f), Vector3.Transform(new Vector3(1f, -0.75f, -0.3f), chest));
        Stance.Reach(pose, -1f, At(-0.012f, -0.045f, 0.13f), Way(0.35f, 0.25f, 1f), Way(-1f, 0.25f, 0.2f), Vector3.Transform(new Vector3(-0.55f, -1f, 0f), chest));
        Stance.Close(pose, -1f, 0.84f);
        Stance.Close(pose, 1f, 0.84f);
        CoatTail.Hang(pose);
    }
}
