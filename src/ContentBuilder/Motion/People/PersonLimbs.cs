/*
 * Describes a person's body as simple solids, joints and hit components in a LimbSet for the given
 * rig. Make sets up hips, chest and head, then calls AddSide for left and right with opposite
 * signs of x; AddFlesh adds the components to one bone at a time. Limbs take their positions from
 * the rig, but the boxes of hips and chest are fixed numbers and must be changed by hand if the
 * rig's proportions change.
 */
using System;
using System.Globalization;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Eleven limbs for all people, 88 kg, each of which can be hit. Whom that hurts is told by the person's mind.</summary>
internal static class PersonLimbs
{
    /// <summary>
    /// The numbers given to AddBody add up to 84.6: 48 for hips, chest and head, and 18.3 for each
    /// side. The hips are the one body without a joint or hinge.
    /// </summary>
    public static LimbSet Make(Rig rig)
    {
        var limbs = new LimbSet(rig, 1.5f, "Friendly");
        limbs.AddBody("hips", 15f);
        limbs.AddBox("hips", new Vector3(-0.17f, 0.80f, -0.12f), new Vector3(0.17f, 1.04f, 0.12f));
        AddFlesh(limbs, "hips", 1f);
        limbs.AddBody("chest", 27f);
        limbs.AddBox("chest", new Vector3(-0.20f, 1.08f, -0.13f), new Vector3(0.20f, 1.44f, 0.13f));
        limbs.AddJoint("chest", Vector3.UnitY, 25f, 28f, 20f, 12f);
        AddFlesh(limbs, "chest", 1f);
        limbs.AddBody("head", 6f);
        limbs.AddRod("head", rig.At("head") + new Vector3(0f, 0.33f, 0.01f), 0.12f);
        limbs.AddJoint("head", Vector3.UnitY, 45f, 35f, 28f);
        AddFlesh(limbs, "head", 1.7f);
        AddSide(limbs, rig, "L", -1f);
        AddSide(limbs, rig, "R", 1f);
        return limbs;
    }

    private static void AddSide(LimbSet limbs, Rig rig, string side, float x)
    {
        Vector3 elbow = rig.At("forearm" + side), hand = rig.At("hand" + side), ankle = rig.At("foot" + side);
        limbs.AddBody("arm" + side, 2.8f);
        limbs.AddRod("arm" + side, elbow, 0.065f);
        limbs.AddJoint("arm" + side, elbow - rig.At("arm" + side), 40f, 80f, 60f);
        limbs.AddBody("forearm" + side, 2f);
        // Runs past the wrist, 0.05 outwards and 0.09 down, to take in the hand, which gets no
        // solid of its own.
        limbs.AddRod("forearm" + side, hand + new Vector3(x * 0.05f, -0.09f, 0f), 0.05f);
        limbs.AddHinge("forearm" + side, Vector3.Cross(hand - elbow, Vector3.UnitZ) * x, -125f, 3f);
        limbs.AddBody("thigh" + side, 9f);
        limbs.AddRod("thigh" + side, rig.At("shin" + side), 0.085f);
        limbs.AddJoint("thigh" + side, -Vector3.UnitY, 18f, 42f, 30f, -28f);
        limbs.AddBody("shin" + side, 4.5f);
        limbs.AddRod("shin" + side, ankle, 0.065f);
        // The foot gets a box and hit components here, but no body or joint.
        limbs.AddBox("foot" + side, ankle + new Vector3(-0.05f, -0.09f, -0.07f), ankle + new Vector3(0.05f, 0.02f, 0.20f));
        limbs.AddHinge("shin" + side, Vector3.UnitX, -3f, 95f);
        foreach (string bone in (ReadOnlySpan<string>)["arm", "forearm", "thigh", "shin", "foot"])
        {
            AddFlesh(limbs, bone + side, 0.75f);
        }
    }

    /// <summary>A blast hurts people as a whole, so their limbs don't feel it.</summary>
    private static void AddFlesh(LimbSet limbs, string bone, float damage)
    {
        // In a culture with decimal commas 0.75 would be written as 0,75, and that comma would
        // break up the list of properties below.
        string share = damage.ToString(CultureInfo.InvariantCulture);
        limbs.AddComponent(bone, $"$type: \"HitBox\", damageMultiplyer: {share}, explosionMultiplier: 0, {LimbSet.HarmOfFlames}");
        limbs.AddComponent(bone, "$type: \"SFXHitManager\", prefabs: [\"Effects/HitFlesh\"]");
        if (bone is "hips" or "chest")
        {
            limbs.AddComponent(bone, "$type: \"Flamable\", minFireAmount: 40, fire: \"Effects/BurningLimb\", burningDamage: 7");
        }
    }
}
