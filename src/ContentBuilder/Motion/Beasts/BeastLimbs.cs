/*
 * Gives an animal the boxes, rods and joints with which it is hit and falls, all taken from its
 * plan and the rig at rest. A plan without mass gets one box on the hips and is done. Otherwise
 * Make adds trunk, neck and head, and AddSide the legs of each side, where every bone with a body
 * takes a share of the mass. AddFlesh then hangs the components for hits on each bone, as text.
 */
using System;
using System.Globalization;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Eleven limbs of a four-legged body, each of which can be hit. Paws, jaw and tail hang on them and keep their pose. Those without
/// a mass of their own in the plan are small, and fall as one piece.
/// </summary>
internal static class BeastLimbs
{
    private const float SmallMass = 1f;

    /// <summary>What throws a small one over, in newton seconds. What fells a wolf would send it through walls.</summary>
    private const float SmallPush = 4f;

    public static LimbSet Make(BeastPlan plan, Rig rig)
    {
        // 1 for a leg of 0.61, the length at which the radii of the legs hold as written.
        float size = plan.Leg / 0.61f;
        float length = plan.Skull[^1].Z - plan.Trunk[0].Z;
        var limbs = new LimbSet(rig, MathF.Max(0.5f, length * 1.05f), "Enemy");
        if (plan.Mass == 0f)
        {
            limbs.AddBody("hips", SmallMass);
            (Vector3 low, Vector3 high) = GetBox(plan, plan.Trunk[0].Z, plan.Skull[^1].Z, 0.95f);
            limbs.AddBox("hips", low, high);
            AddFlesh(limbs, plan, "hips", 1f);
            return limbs;
        }

        // The trunk is cut in two behind the ribs.
        float middle = (plan.Spine.X + plan.Chest.X) / 2f;
        // The shares of the mass make 1: 0.24, 0.34 and 0.13 here and 0.145 for each side. To keep
        // the plan's mass, what one gains another must lose.
        limbs.AddBody("hips", plan.Mass * 0.24f);
        AddTrunk("hips", plan.Trunk[0].Z + 0.03f, middle - 0.06f);
        limbs.AddBody("chest", plan.Mass * 0.34f);
        // Starts 0.02 ahead of where the hips' box ends, so the two don't overlap.
        AddTrunk("chest", middle - 0.04f, plan.Neck.X + 0.02f);
        limbs.AddJoint("chest", Vector3.UnitZ, 18f, 24f, 26f);

        Vector3 head = rig.At("head");
        BodyRing skull = plan.Skull[1], snout = plan.Skull[^1];
        limbs.AddBody("neck", plan.Mass * 0.13f);
        limbs.AddRod("neck", head, plan.Trunk[^2].Height * 0.6f);
        limbs.AddJoint("neck", head - rig.At("neck"), 30f, 60f, 48f);
        // The head gets a rod and flesh, but no body or joint of its own; wrists and hocks are
        // treated alike.
        limbs.AddRod("head", new Vector3(0f, snout.Y, snout.Z + 0.02f), skull.Width * 0.65f);
        AddFlesh(limbs, plan, "neck", 1f);
        AddFlesh(limbs, plan, "head", plan.HeadDamage);
        AddSide(limbs, plan, rig, "L", size);
        AddSide(limbs, plan, rig, "R", size);
        return limbs;

        void AddTrunk(string bone, float from, float to)
        {
            (Vector3 low, Vector3 high) = GetBox(plan, from, to, 0.76f);
            limbs.AddBox(bone, low, high);
            AddFlesh(limbs, plan, bone, 1f);
        }
    }

    private static void AddSide(LimbSet limbs, BeastPlan plan, Rig rig, string side, float size)
    {
        Vector3 elbow = rig.At("forearm" + side), wrist = rig.At("wrist" + side);
        Vector3 knee = rig.At("shin" + side), hock = rig.At("hock" + side);
        AddLeg("arm", 0.035f, elbow, 0.055f);
        limbs.AddJoint("arm" + side, elbow - rig.At("arm" + side), 12f, 50f, 18f);
        AddLeg("forearm", 0.025f, wrist, 0.04f);
        AddFoot("wrist", wrist, 0.04f);
        // Elbow and knee fold opposite ways, so the wide side of the range is negative here and
        // positive at the shin.
        limbs.AddHinge("forearm" + side, Vector3.UnitX, -100f, 25f);
        AddLeg("thigh", 0.05f, knee, 0.07f);
        limbs.AddJoint("thigh" + side, knee - rig.At("thigh" + side), 12f, 50f, 18f);
        AddLeg("shin", 0.035f, hock, 0.045f);
        AddFoot("hock", hock, 0.06f);
        limbs.AddHinge("shin" + side, Vector3.UnitX, -40f, 75f);

        void AddLeg(string bone, float share, Vector3 end, float radius)
        {
            limbs.AddBody(bone + side, plan.Mass * share);
            limbs.AddRod(bone + side, end, radius * size);
            AddFlesh(limbs, plan, bone + side, 0.75f);
        }

        void AddFoot(string bone, Vector3 joint, float ahead)
        {
            limbs.AddRod(bone + side, joint with { Y = 0.01f, Z = joint.Z + (ahead * size) }, 0.035f * size);
            AddFlesh(limbs, plan, bone + side, 0.75f);
        }
    }

    /// <summary>Round the rings of a stretch, a little inside.</summary>
    private static (Vector3 Low, Vector3 High) GetBox(BeastPlan plan, float from, float to, float share)
    {
        // At least one ring must lie in the stretch, or low keeps its huge starting value. Rings
        // give only width and height: from and to bound the box as they are, even beyond the last
        // ring, as with the head of a small animal.
        float width = 0f, low = float.MaxValue, high = 0f;
        foreach (BodyRing ring in plan.Trunk)
        {
            if (ring.Z >= from && ring.Z <= to)
            {
                width = MathF.Max(width, ring.Width * share);
                low = MathF.Min(low, ring.Y - (ring.Height * share));
                high = MathF.Max(high, ring.Y + (ring.Height * share));
            }
        }

        return (new Vector3(-width, low, from), new Vector3(width, high, to));
    }

    private static void AddFlesh(LimbSet limbs, BeastPlan plan, string bone, float damage)
    {
        // In a culture with a decimal comma, 0.75 would become 0,75 and split the value in the
        // text.
        string share = damage.ToString(CultureInfo.InvariantCulture);
        string push = plan.Mass == 0f ? $"lastPush: {SmallPush}, " : "";
        limbs.AddComponent(bone,
            $"$type: \"AnimalHitBox\", damageScaller: {share}, {push}explosionDamageScaler: 0.15, {LimbSet.HarmOfFlames}");
        limbs.AddComponent(bone, $"$type: \"SFXHitManager\", prefabs: [\"Effects/{(plan.Heat is null ? "HitFlesh" : "HitAsh")}\"]");
        // Legs, at 0.75, don't get this, nor does an animal with heat; a head does when HeadDamage
        // is at least 1.
        if (damage >= 1f && plan.Heat is null)
        {
            limbs.AddComponent(bone, "$type: \"Flamable\", minFireAmount: 40, fire: \"Effects/BurningLimb\", burningDamage: 5");
        }
    }
}
