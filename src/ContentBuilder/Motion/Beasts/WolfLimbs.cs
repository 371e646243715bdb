/*
 * Builds the jointed bodies that stand in for a wolf's skeleton in physics. Make goes from the
 * hips outward to chest and neck, then AddSide adds four limbs for each side, and each limb gets
 * its body before its shapes and its joint. Sizes along a limb come from the rig's joints, but the
 * boxes and radii are fixed numbers fitted to the wolf's measures.
 */
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Eleven limbs, 45 kg. Paws, jaw and tail hang on them and keep their pose.</summary>
internal static class WolfLimbs
{
    /// <summary>
    /// The shares add up to one: 0.24 + 0.34 + 0.13 for the trunk and neck, and twice 0.145 for the
    /// legs. Raise one and another must fall, or the wolf no longer weighs this much.
    /// </summary>
    private const float Mass = 45f;

    public static LimbSet Make(Rig rig)
    {
        var limbs = new LimbSet(rig, 1.5f, "Enemy");
        limbs.AddBody("hips", Mass * 0.24f);
        limbs.AddBox("hips", new Vector3(-0.11f, 0.53f, -0.52f), new Vector3(0.11f, 0.77f, -0.12f));
        limbs.AddBody("chest", Mass * 0.34f);
        limbs.AddBox("chest", new Vector3(-0.125f, 0.49f, -0.04f), new Vector3(0.125f, 0.82f, 0.38f));
        limbs.AddJoint("chest", Vector3.UnitZ, 18f, 24f, 26f);
        Vector3 head = rig.At("head");
        limbs.AddBody("neck", Mass * 0.13f);
        limbs.AddRod("neck", head, 0.09f);
        // The axis runs along the neck itself, from its joint to the head's, so it follows a
        // changed plan.
        limbs.AddJoint("neck", head - rig.At("neck"), 30f, 60f, 48f);
        // The head gets a shape but no body or joint of its own.
        limbs.AddRod("head", new Vector3(0f, 0.875f, 0.88f), 0.065f);
        AddSide(limbs, rig, "L");
        AddSide(limbs, rig, "R");
        return limbs;
    }

    private static void AddSide(LimbSet limbs, Rig rig, string side)
    {
        Vector3 elbow = rig.At("forearm" + side), wrist = rig.At("wrist" + side);
        Vector3 knee = rig.At("shin" + side), hock = rig.At("hock" + side);
        limbs.AddBody("arm" + side, Mass * 0.035f);
        limbs.AddRod("arm" + side, elbow, 0.055f);
        limbs.AddJoint("arm" + side, elbow - rig.At("arm" + side), 12f, 50f, 18f);
        limbs.AddBody("forearm" + side, Mass * 0.025f);
        limbs.AddRod("forearm" + side, wrist, 0.04f);
        // The wrist, like the hock below, has a shape only; it ends at Y 0.01, just above the
        // ground, whatever the height of the joint.
        limbs.AddRod("wrist" + side, wrist with { Y = 0.01f, Z = wrist.Z + 0.04f }, 0.035f);
        // Elbow and knee fold in opposite directions, so the wide side of the range is negative
        // here and positive at the shin.
        limbs.AddHinge("forearm" + side, Vector3.UnitX, -100f, 25f);
        limbs.AddBody("thigh" + side, Mass * 0.05f);
        limbs.AddRod("thigh" + side, knee, 0.07f);
        limbs.AddJoint("thigh" + side, knee - rig.At("thigh" + side), 12f, 50f, 18f);
        limbs.AddBody("shin" + side, Mass * 0.035f);
        limbs.AddRod("shin" + side, hock, 0.045f);
        limbs.AddRod("hock" + side, hock with { Y = 0.01f, Z = hock.Z + 0.06f }, 0.035f);
        limbs.AddHinge("shin" + side, Vector3.UnitX, -40f, 75f);
    }
}
