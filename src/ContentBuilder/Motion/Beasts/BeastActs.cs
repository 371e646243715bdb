/*
 * Sets a RigPose for a single moment and keeps nothing between calls, so moments may be asked for
 * in any order. Each act places the hips, turns the trunk from there to head and tail, and only
 * then puts the legs with PutLeg, which works back from where the paw should be to the joint above
 * it. Go gets its paws from PlanPaw, while Strike and Die draw their curves from Keys. Cycles and
 * waves count in whole turns, bends in degrees.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What the beast does: it stands, walks, trots, gallops, strikes and dies.</summary>
internal static class BeastActs
{
    /// <summary>From the last joint to the paw, at rest.</summary>
    private static readonly Vector3 s_frontPaw = new(0f, -0.15f, 0.03f);
    /// <summary>
    /// PutLeg takes this away from the paw's place to find the hock, so it has to fit the rig's
    /// proportions.
    /// </summary>
    private static readonly Vector3 s_hindPaw = new(0f, -0.23f, 0.065f);

    /// <summary>
    /// Seconds for one round of all four legs. The limits 1.8 and 4 are also those by which Go
    /// tells walk, trot and gallop; change them together, or the strides no longer fit the gait.
    /// </summary>
    public static float GetCycle(float speed) => speed < 1.8f ? 1f : speed < 4f ? 0.52f : 0.44f;

    public static void Go(RigPose pose, float cycle, float speed)
    {
        bool walks = speed < 1.8f, gallops = speed >= 4f;
        // The share of a cycle that each paw is down. With the touchdowns below, a walk at 0.62
        // has two or three paws down at any time. A trot at 0.42 moves diagonal pairs and floats
        // for 0.08 between them. A gallop at 0.24 floats from 0.36 to 0.50 and from 0.87 to 1.
        float grounded = walks ? 0.62f : gallops ? 0.24f : 0.42f;
        float lift = walks ? 0.07f : gallops ? 0.17f : 0.11f;

        // When hind left, hind right, front left and front right touch down.
        ReadOnlySpan<float> phases = walks ? [0f, 0.5f, 0.25f, 0.75f] : gallops ? [0f, 0.12f, 0.50f, 0.63f] : [0f, 0.5f, 0.5f, 0f];
        // Hips and chest take this with opposite signs, so the back bends and stretches once in
        // each gallop cycle: at 0.02 the hips get -15.3 degrees from it and the chest 12.75.
        float bend = gallops ? 17f * Turn.Cosine(cycle - 0.02f) : 0f;
        float rock = gallops ? 5f * Turn.Sine(cycle + 0.1f) : 0f;
        // A gallop sinks once a cycle, by 3.5 cm at 0.85. The other gaits sink twice, at 0.1 and
        // 0.6, once for each half of the stride.
        float bob = gallops ? -0.035f * Turn.Cosine(cycle - 0.85f) : -0.012f * Turn.Cosine((cycle - 0.1f) * 2f);
        float low = gallops ? 0.05f : walks ? 0f : 0.02f;
        // A factor that leaves the sideways swing to the walk and makes it zero in the others.
        float sway = walks ? 1f : 0f;
        pose.Place("hips", new Vector3(0f, 0.68f - low + bob, -0.38f + (gallops ? 0.05f * Turn.Cosine(cycle) : 0f)));
        pose.Turn("hips", Turn.X((-bend * 0.9f) + rock) * Turn.Z(sway * 3f * Turn.Sine(cycle)) * Turn.Y(sway * 4f * Turn.Cosine(cycle)));
        pose.Turn("spine", Turn.X(rock + (gallops ? 2f : 0f)));
        pose.Turn("chest", Turn.X((bend * 0.75f) + rock) * Turn.Z(sway * -3f * Turn.Sine(cycle)));
        pose.Turn("neck", Turn.X((gallops ? 26f : walks ? 16f : 14f) + (rock * 0.4f) + (sway * 3f * Turn.Cosine(cycle * 2f))));
        pose.Turn("head", Turn.X((gallops ? 10f : 8f) + (sway * 2f * Turn.Cosine((cycle * 2f) + 0.1f))));
        // Starts from the head's rotation, so the head must be turned first.
        pose.Turn("jaw", pose.GetRotation("head") * Turn.X(gallops ? 14f : 0f));
        pose.Turn("tail1", Turn.X(gallops ? -52f + (14f * Turn.Cosine(cycle)) : -14f) * Turn.Y(sway * 10f * Turn.Sine(cycle)));
        pose.Turn("tail2", Turn.X(gallops ? -62f + (20f * Turn.Cosine(cycle - 0.15f)) : -22f) * Turn.Y(sway * 16f * Turn.Sine(cycle - 0.15f)));
        for (int leg = 0; leg < 4; leg++)
        {
            // Legs count as hind left, hind right, front left, front right, the order of the
            // touchdowns above. Leg 2 is thus a front one and, being even, on the left.
            bool isFront = leg > 1;
            float x = (leg & 1) == 0 ? -1f : 1f;
            Vector3 home = isFront
                ? new Vector3(x * 0.10f, 0f, 0.28f + (gallops ? 0.03f : 0f))
                : new Vector3(x * 0.095f, 0f, -0.395f + (gallops ? 0.06f : 0f));
            PlanPaw(cycle - phases[leg], speed, grounded, lift, home, isFront, out Vector3 paw, out float tilt);
            PutLeg(pose, isFront, x, paw, tilt);
        }
    }

    public static void Stand(RigPose pose, float time)
    {
        // Breath takes 3 s, the look around 6 s and the tail 2 s, so the whole closes after 6 s; a
        // loop of another length needs a multiple of that.
        float breath = Turn.Sine(time / 3f);
        pose.Place("hips", new Vector3(0f, 0.675f + (0.003f * breath), -0.38f));
        pose.Turn("spine", Turn.X(0.5f * breath));
        pose.Turn("chest", Turn.X(0.8f * breath));
        pose.Turn("neck", Turn.X(4f + (2f * breath)) * Turn.Y(14f * Turn.Sine(time / 6f)));
        // Runs 0.03 of a turn, or 0.18 s, before the neck, so the head leads the look.
        pose.Turn("head", Turn.X(6f) * Turn.Y(24f * Turn.Sine((time / 6f) + 0.03f)));
        pose.Turn("tail1", Turn.X(-4f) * Turn.Y(6f * Turn.Sine(time / 2f)));
        pose.Turn("tail2", Turn.X(-10f) * Turn.Y(12f * Turn.Sine((time / 2f) - 0.1f)));
        foreach (float x in new[] { -1f, 1f })
        {
            PutLeg(pose, true, x, new Vector3(x * 0.10f, 0f, 0.28f), 0f);
            // Sets the left hind paw 6 cm before the right.
            PutLeg(pose, false, x, new Vector3(x * 0.10f, 0f, -0.395f - (x * 0.03f)), 0f);
        }
    }

    /// <summary>0.8 s: it crouches, leaps, and the teeth close at 0.36 s.</summary>
    public static void Strike(RigPose pose, float time)
    {
        float ahead = Keys(time, 0f, 0f, 0.20f, -0.14f, 0.36f, 0.26f, 0.46f, 0.24f, 0.8f, 0f);
        float height = Keys(time, 0f, 0f, 0.20f, -0.11f, 0.36f, 0.03f, 0.8f, 0f);
        float pitch = Keys(time, 0f, 0f, 0.20f, 7f, 0.34f, -13f, 0.8f, 0f);
        float step = Keys(time, 0f, 0f, 0.18f, 0f, 0.36f, 0.30f, 0.55f, 0.30f, 0.76f, 0f);
        // Two arcs for the front paws: 16 cm high at 0.27 s on the way out, 6 cm on the way back.
        // Their spans, 0.18 to 0.36 and 0.55 to 0.76, are those in which the step moves, so the
        // paws don't slide. The lower bound takes off the tiny negative sine at the end of an arc.
        float lift = (MathF.Max(0f, MathF.Sin(MathF.PI * Math.Clamp((time - 0.18f) / 0.18f, 0f, 1f))) * 0.16f)
            + (MathF.Max(0f, MathF.Sin(MathF.PI * Math.Clamp((time - 0.55f) / 0.21f, 0f, 1f))) * 0.06f);
        pose.Place("hips", new Vector3(0f, 0.68f + height, -0.38f + ahead));
        pose.Turn("hips", Turn.X(pitch));
        pose.Turn("spine", Turn.X(pitch * 1.1f));
        pose.Turn("chest", Turn.X(pitch * 0.9f));
        pose.Turn("neck", Turn.X(Keys(time, 0f, 12f, 0.20f, -14f, 0.36f, 34f, 0.48f, 30f, 0.8f, 12f)));
        pose.Turn("head", Turn.X(Keys(time, 0f, 8f, 0.20f, 4f, 0.33f, -14f, 0.38f, 14f, 0.5f, 22f, 0.8f, 8f))
            * Turn.Z(Keys(time, 0.36f, 0f, 0.46f, 14f, 0.56f, -10f, 0.7f, 0f)));
        pose.Turn("jaw", pose.GetRotation("head") * Turn.X(Keys(time, 0f, 0f, 0.18f, 12f, 0.31f, 40f, 0.37f, 0f, 0.5f, 4f, 0.8f, 0f)));
        pose.Turn("tail1", Turn.X(-30f));
        pose.Turn("tail2", Turn.X(-44f));
        foreach (float x in new[] { -1f, 1f })
        {
            // The left paw goes 5 cm further and to full height, the right to three quarters: 16
            // cm against 12 at the top.
            var front = new Vector3(x * 0.11f, lift * (x < 0f ? 1f : 0.75f), 0.28f + step + (x < 0f ? 0.05f : 0f));
            PutLeg(pose, true, x, front, Keys(time, 0f, 0f, 0.2f, -8f, 0.27f, 55f, 0.36f, -8f, 0.8f, 0f));
            PutLeg(pose, false, x, new Vector3(x * 0.11f, 0f, -0.39f + (x * 0.04f)), Keys(time, 0f, 0f, 0.2f, -8f, 0.36f, 38f, 0.8f, 0f));
        }
    }

    /// <summary>1.1 s: the legs give way and it rolls onto its side.</summary>
    public static void Die(RigPose pose, float time)
    {
        // Falls past its rest to 86 degrees, springs back to 81 and settles at 84. The height
        // below bounces at the same times, so both must be changed together.
        Quaternion rolled = Turn.Z(-Keys(time, 0f, 0f, 0.16f, 8f, 0.60f, 86f, 0.70f, 81f, 0.85f, 84f));
        float height = Keys(time, 0f, 0.68f, 0.18f, 0.63f, 0.60f, 0.165f, 0.70f, 0.18f, 0.85f, 0.155f);
        float fold = Keys(time, 0f, 0f, 0.35f, 0.25f, 0.75f, 0.1f, 1f, 0f);
        pose.Place("hips", new Vector3(Keys(time, 0f, 0f, 0.60f, 0.26f), height, -0.38f));
        pose.Turn("hips", rolled * Turn.X(Keys(time, 0f, 0f, 0.3f, -6f, 1f, -3f)));
        pose.Turn("spine", rolled);
        pose.Turn("chest", rolled * Turn.X(Keys(time, 0f, 0f, 0.35f, 16f, 0.8f, 4f)) * Turn.Y(Keys(time, 0f, 0f, 1f, -4f)));
        pose.Turn("neck", rolled * Turn.X(Keys(time, 0f, 10f, 0.25f, -16f, 0.6f, 30f, 1f, 32f)));
        pose.Turn("head", rolled * Turn.X(Keys(time, 0f, 8f, 0.25f, -20f, 0.7f, 26f, 1f, 20f)));
        pose.Turn("jaw", pose.GetRotation("head") * Turn.X(Keys(time, 0f, 0f, 0.2f, 30f, 0.8f, 10f)));
        pose.Turn("tail1", rolled * Turn.X(-10f));
        pose.Turn("tail2", rolled * Turn.X(-16f));
        // From 0.12 to 0.46 s the paws pass from the ground to the body; place and rotation share
        // this value, so they come loose together.
        float loose = Turn.Ramp(0.12f, 0.46f, time);
        for (int leg = 0; leg < 4; leg++)
        {
            bool isFront = leg > 1;
            float x = (leg & 1) == 0 ? -1f : 1f;
            string side = x < 0f ? "L" : "R";

            // The paw stays on the ground at first; then it belongs to the body and lies beside it.
            Vector3 home = isFront ? new Vector3(x * 0.10f, 0f, 0.28f) : new Vector3(x * 0.10f, 0f, -0.395f);
            // Needs the hips and chest already posed, as the paw hangs from the leg's upper joint.
            Vector3 hanging = pose.GetPosition((isFront ? "arm" : "thigh") + side)
                + Vector3.Transform(new Vector3(0f, -0.50f + (fold * 0.15f), (isFront ? 0.10f : 0.04f) + (x * 0.09f)), rolled);
            // Keeps paws above the ground. The right ones, on the side it falls to, may lie lower
            // than the left.
            hanging.Y = MathF.Max(hanging.Y, x > 0f ? 0.035f : 0.07f);
            Quaternion turned = Quaternion.Slerp(Quaternion.Identity, rolled * Turn.X(isFront ? 25f : 12f), loose);
            PutLeg(pose, isFront, x, Vector3.Lerp(home, hanging, loose), turned, rolled);
        }
    }

    /// <summary>Blends softly between pairs of time and value.</summary>
    private static float Keys(float time, params ReadOnlySpan<float> keys)
    {
        // Times must rise, and at least one pair is needed. Before the first time its value holds,
        // and after the last time the last one does.
        if (time <= keys[0])
        {
            return keys[1];
        }

        for (int i = 0; i + 3 < keys.Length; i += 2)
        {
            if (time <= keys[i + 2])
            {
                return float.Lerp(keys[i + 1], keys[i + 3], Turn.Ramp(keys[i], keys[i + 2], time));
            }
        }

        return keys[^1];
    }

    private static void PutLeg(RigPose pose, bool isFront, float x, Vector3 paw, float tilt)
    {
        PutLeg(pose, isFront, x, paw, Turn.X(tilt), Quaternion.Identity);
    }

    private static void PutLeg(RigPose pose, bool isFront, float x, Vector3 paw, Quaternion turned, Quaternion body)
    {
        string side = x < 0f ? "L" : "R";
        (string upper, string lower, string end) = isFront ? ("arm", "forearm", "wrist") : ("thigh", "shin", "hock");
        // Works back from the paw, so that a tilt turns the leg about the paw's place and not
        // about the joint. The end bone must then get this same rotation, or the paw misses its
        // place.
        Vector3 joint = paw - Vector3.Transform(isFront ? s_frontPaw : s_hindPaw, turned);
        // The side to which the middle joint bends: elbows backward, knees forward and a little
        // up. It turns with the body, so that the legs still bend rightly when the beast lies.
        Vector3 pole = Vector3.Transform(isFront ? -Vector3.UnitZ : new Vector3(0f, 0.2f, 1f), body);
        pose.Reach(upper + side, lower + side, end + side, joint, pole, isFront ? -Vector3.UnitZ : Vector3.UnitZ);
        pose.Turn(end + side, turned);
    }

    private static void PlanPaw(
        float phase, float speed, float grounded, float lift, Vector3 home, bool isFront, out Vector3 paw, out float tilt)
    {
        // The phase may come in negative, as 0.1 less a touchdown of 0.75 does, so it is first
        // brought into one cycle.
        phase = Turn.Fraction(phase);
        float cycle = GetCycle(speed);
        // How far the body travels while the paw is down: at 1 m/s, 1 s and 0.62 it is 0.62 m. The
        // paw goes back just as far under the body, from 0.31 before its middle to 0.31 behind,
        // and so stands still on the ground.
        float way = speed * cycle * grounded;
        float ahead = isFront ? 0.03f : 0.05f;
        float leaving = isFront ? 38f : 34f;
        if (phase < grounded)
        {
            float share = phase / grounded;
            paw = home + new Vector3(0f, 0f, (way * (0.5f - share)) + ahead);
            tilt = float.Lerp(-12f, leaving, Turn.Ramp(0.25f, 1f, share));
            return;
        }

        float flight = (phase - grounded) / (1f - grounded);
        float t2 = flight * flight, t3 = t2 * flight;
        // Half the ground's speed, measured over the flight. The curve below starts where the paw
        // left the ground and ends where it touches down, and at both ends it moves backward at
        // this rate, which softens the change between ground and air.
        float slope = speed * cycle * (1f - grounded) * 0.5f;
        float z = ((ahead - (way / 2f)) * ((2f * t3) - (3f * t2) + 1f)) + ((ahead + (way / 2f)) * ((3f * t2) - (2f * t3)))
            - (slope * (t3 - (2f * t2) + flight)) - (slope * (t3 - t2));
        // The power of 0.85 brings the highest point forward, to about 0.44 of the flight.
        paw = home + new Vector3(0f, lift * MathF.Pow(MathF.Sin(MathF.PI * MathF.Pow(flight, 0.85f)), 1.2f), z);
        float folded = isFront ? 85f : 60f;
        // Starts from the tilt at which the paw left, folds until 0.4 and is back at -12 by 0.95,
        // the tilt with which the time on the ground begins, so nothing jumps at either end.
        tilt = flight < 0.4f
            ? float.Lerp(leaving, folded, Turn.Ramp(0f, 0.4f, flight))
            : float.Lerp(folded, -12f, Turn.Ramp(0.4f, 0.95f, flight));
    }
}
