/*
 * Computes the poses of a bird from a time or a share of a beat, and keeps nothing between calls,
 * so frames can be sampled in any order. The public methods reduce each movement to a few angles
 * and hand them to Sit, which plants the feet and folds the wings, or to Fly, which spreads them
 * and lets the legs trail or reach. Both place and turn the trunk first, because later steps build
 * on it. Turns are given with the body's own turn included, so a bone that should follow the body
 * needs it as a factor.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Sitting, singing, pecking and flying: for all birds the same, at their own pace. Times are seconds.</summary>
internal sealed class BirdMoves(BirdPlan plan)
{
    /// <summary>
    /// One yaw for each 0.75 s of the perch, in degrees. The first and last are equal, so the head
    /// rests across the seam of the loop.
    /// </summary>
    private static readonly float[] s_glances = [0f, 34f, 34f, -18f, -52f, -8f, 24f, 0f];
    /// <summary>
    /// Goes with the yaws index by index, so both need eight entries, the number that Perch wraps
    /// at.
    /// </summary>
    private static readonly float[] s_tilts = [0f, 0f, 16f, 0f, -10f, 8f, 0f, 0f];

    /// <summary>6 s: the head turns in jerks, as birds do.</summary>
    public void Perch(RigPose pose, float time)
    {
        // At 1.6 s now is 2 and before is 1. At 0 s before wraps to 7, and at 6 s now wraps to 0.
        int now = (int)(time / 0.75f) % 8, before = (now + 7) % 8;
        // The head turns within the first 0.14 s of each step and then holds still. The dip is a
        // single bob, at its deepest at 3.1 s and gone 0.16 s to either side.
        float share = Turn.Ramp(0f, 0.14f, time % 0.75f), dip = MathF.Max(0f, 1f - (MathF.Abs(time - 3.1f) / 0.16f));
        var head = new Vector3(4f, float.Lerp(s_glances[before], s_glances[now], share),
            float.Lerp(s_tilts[before], s_tilts[now], share));
        Sit(pose, -26f + (14f * dip) + Turn.Sine(time), 0f, head, 0f, -8f + (22f * dip));
    }

    /// <summary>2 s: the throat swells, the beak opens with each note.</summary>
    public void Sing(RigPose pose, float time)
    {
        // Fades in and out at the ends, so pitch and tail start and finish at the -26 and -8 of a
        // perching bird and the clips join without a jump.
        float on = Turn.Ramp(0f, 0.25f, time) * Turn.Ramp(2f, 1.75f, time),
            note = on * MathF.Pow(MathF.Abs(Turn.Sine(time * 2.5f)), 0.6f);
        Sit(pose, -26f - (12f * on), -16f * on, new Vector3(-22f * on, 10f * Turn.Sine(time * 0.5f) * on, 0f), 26f * note,
            -8f + (8f * note));
    }

    /// <summary>2 s: it picks something from the ground, twice, and looks up.</summary>
    public void Peck(RigPose pose, float time)
    {
        float first = Turn.Ramp(0.1f, 0.35f, time) * Turn.Ramp(0.6f, 0.45f, time);
        // The first peck is over at 0.6 s and the second starts at 0.65 s, so the sum never
        // exceeds one and the Lerp below stays in range.
        float down = first + (Turn.Ramp(0.65f, 0.8f, time) * Turn.Ramp(1.15f, 0.95f, time));
        float glance = Turn.Ramp(1.2f, 1.3f, time) * Turn.Ramp(2f, 1.8f, time) * 30f;
        Sit(pose, float.Lerp(-26f, 34f, down), 50f * down, new Vector3(30f * down, glance, 0f), 14f * down, 10f * down);
    }

    /// <summary>A pass of flying on: beats, then a glide. Banks to the left at −1, to the right at 1.</summary>
    public void Cruise(RigPose pose, float time, float length, float bank)
    {
        float beating = length * (plan.Bounds ? 0.6f : 0.55f), soft = plan.Beat * 0.6f;
        // Zero at both ends, so the loop closes within the glide. A crow's pass of 3.33 s beats
        // for the first 1.83 s and takes 0.2 s to ease in and out.
        float strength = Turn.Ramp(0f, soft, time) * Turn.Ramp(beating, beating - soft, time);
        WingPose glide = plan.Bounds ? new WingPose(0.25f, -30f, -20f, -10f, 30f, 0f)
            : new WingPose(1f, 9f + (2f * Turn.Sine(time)), 3f, 14f, 6f, 0f);
        float rise = (plan.Bounds ? 0.12f : 0.05f) * Turn.Sine((time / length) - 0.2f);
        // The body bobs against the beat only as far as the wings are beating, and not in the
        // glide.
        float bob = -0.016f * Turn.Cosine((time / plan.Beat) + 0.05f) * strength;
        WingPose wings = WingPose.Blend(glide, WingPose.Beat(time / plan.Beat, 38f), strength);
        Fly(pose, wings, -4f - (4f * Turn.Cosine((time / length) - 0.2f)), bank, rise + bob, 62f, -2f);
    }

    /// <summary>A beat of rising from the ground.</summary>
    public void Rise(RigPose pose, float share) =>
        Fly(pose, WingPose.Beat(share, 58f), -30f, 0f, -0.03f * Turn.Cosine(share), 40f, 10f);

    /// <summary>A beat of braking before a perch: upright, the tail down, the feet ahead.</summary>
    public void Brake(RigPose pose, float share)
    {
        // The negative leg angle makes Fly swing the feet ahead instead of behind.
        Fly(pose, WingPose.Beat(share, 42f) with { Sweep = -16f }, -52f, 0f, -0.02f * Turn.Cosine(share), -26f, 26f);
    }

    /// <summary>
    /// Angles are in degrees; pitch is of the whole body, and neck is added to what the neck takes
    /// from it.
    /// </summary>
    private void Sit(RigPose pose, float pitch, float neck, Vector3 head, float beak, float tail)
    {
        Quaternion body = Turn.X(pitch);
        pose.Place("trunk", pose.Rig.At("trunk") + (new Vector3(0f, 0f, 0.01f) * plan.Scale));
        pose.Turn("trunk", body);
        // The neck takes 0.4 of the head's yaw and half of the body's pitch, which spreads the
        // bend; the head then gets its own turn, free of the body, and so stays level when the
        // body tips.
        pose.Turn("neck", Turn.Y(head.Y * 0.4f) * Turn.X((pitch * 0.5f) + neck));
        pose.Turn("head", Turn.Of(head));
        // Reads the head's turn, so it has to come after it.
        pose.Turn("jaw", pose.GetRotation("head") * Turn.X(beak));
        pose.Turn("tail", body * Turn.X(tail));
        foreach ((string side, float x) in new[] { ("L", -1f), ("R", 1f) })
        {
            Close(pose, side, x, body);
            // The feet are held at their places in the rig while the trunk moves, so the knees
            // take up the difference and the feet don't slide.
            pose.Reach("thigh" + side, "shin" + side, "foot" + side, pose.Rig.At("foot" + side), Vector3.UnitZ, Vector3.UnitZ);
            pose.Turn("foot" + side, Quaternion.Identity);
        }
    }

    /// <summary>Lays the parts of a wing one upon the other along the flank.</summary>
    private void Close(RigPose pose, string side, float x, Quaternion body)
    {
        // Needs the trunk already placed for this frame, as Sit does.
        Vector3 middle = pose.GetPosition("trunk");
        Quaternion hanging = body * Turn.Z(x * -68f);
        float wide = plan.Plumpness;
        Put("wing", new Vector3(x * 0.030f * wide, 0.050f * wide, 0.055f), hanging * Turn.Y(x * 6f));
        Put("elbow", new Vector3(x * 0.043f * wide, 0.030f * wide, 0.045f), hanging * Turn.Y(x * 10f));
        Put("hand", new Vector3(x * 0.054f * wide, 0.018f * wide, -0.01f), hanging);
        for (int i = 0; i < BirdRig.Quills; i++)
        {
            float share = i / (BirdRig.Quills - 1f);
            var way = new Vector3(-x * 0.13f, float.Lerp(-0.10f, 0.06f, share), -1f);
            // Turns the feather from the direction it was built in to one along the flank, nearly
            // straight back; share spreads the five a little so they don't coincide.
            Quaternion along = Turn.Between(BirdRig.GetQuill(plan, x, i).Along, Vector3.UnitY, way, new Vector3(x, 0.35f, 0f));
            Put($"quill{i}", new Vector3(x * (0.056f + (0.004f * share)) * wide, float.Lerp(0.004f, 0.030f, share) * wide,
                -0.035f), body * along);
        }

        void Put(string bone, Vector3 at, Quaternion turned)
        {
            // Offsets are in the body's own axes and a crow's measures, so they are scaled, then
            // turned with the body, then added to the trunk.
            pose.Place(bone + side, middle + Vector3.Transform(at * plan.Scale, body));
            pose.Turn(bone + side, turned);
        }
    }

    /// <summary>
    /// Poses a bird in the air. Pitch, legs and tail are degrees, bank is -1 to 1, and rise is in a
    /// crow's measure.
    /// </summary>
    private void Fly(RigPose pose, WingPose wings, float pitch, float bank, float rise, float legs, float tail)
    {
        Quaternion body = Turn.Y(bank * 8f) * Turn.Z(bank * -34f) * Turn.X(pitch);
        pose.Place("trunk", pose.Rig.At("trunk") + new Vector3(0f, rise * plan.Scale, 0f));
        pose.Turn("trunk", body);
        pose.Turn("neck", Turn.Y(bank * 12f) * Turn.Z(bank * -14f) * Turn.X((pitch * 0.4f) + 12f));
        pose.Turn("head", Turn.Y(bank * 18f) * Turn.Z(bank * -6f) * Turn.X(4f));
        pose.Turn("tail", body * Turn.Z(bank * 12f) * Turn.X(tail));
        float shut = 1f - wings.Open;
        foreach ((string side, float x) in new[] { ("L", -1f), ("R", 1f) })
        {
            // Height and sweep change sign with the side; twist doesn't, as it turns about the
            // axis the mirror leaves alone.
            Quaternion Raised(float height, float swept, float twist) =>
                body * Turn.Z(x * height) * Turn.Y(x * swept) * Turn.X(twist);
            pose.Turn("wing" + side, Raised(wings.Arm, (wings.Sweep + (shut * 50f)) * 0.5f, wings.Twist * 0.5f));
            pose.Turn("elbow" + side, Raised(wings.Arm + (wings.Elbow * 0.5f), wings.Sweep * -0.3f, wings.Twist));
            pose.Turn("hand" + side, Raised((wings.Arm * 0.6f) + wings.Hand, wings.Sweep + (shut * 70f), wings.Twist));
            for (int i = 0; i < BirdRig.Quills; i++)
            {
                // The fan closes when the wing gives way.
                float closed = (6f + (14f * shut)) * MathF.Min(1f, shut * 10f);
                // An open wing leaves the fan as built. With Open at 0.25 each feather turns 16.5
                // degrees more than the one before, so the last turns 66 towards the first, which
                // stays. Needs the hand's turn, set above.
                pose.Turn($"quill{i}{side}", pose.GetRotation("hand" + side) * Turn.Y(-x * i * closed));
            }

            pose.Turn("thigh" + side, body * Turn.X(legs));
            // The sign of legs picks the pose: 62 trails, with the shin at 86 and the foot at 90,
            // while -26 reaches ahead, with the shin at -56.
            pose.Turn("shin" + side, body * Turn.X(legs > 0f ? legs + 24f : legs - 30f));
            pose.Turn("foot" + side, body * Turn.X(legs > 0f ? 90f : legs));
        }
    }
}
