/*
 * Builds the coarse skinned body that is shown for a person far off. Make stacks six-sided rings
 * for trunk and head at fixed heights, adds boxes for pack, hands and feet, and calls AddLimb for
 * each arm and leg, which takes its places from the rig. All of it goes into one SkinShape whose
 * corners are tied to bones by name, so a rig without one of those bones makes the lookup throw.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>For the distance: the same bones and colours with a sixth of the triangles. It can't be told apart from 12 m on.</summary>
internal static class PersonFarBody
{
    public static SkinShape Make(Rig rig, PersonLook look)
    {
        var shape = new SkinShape();
        SkinWeight hips = SkinWeight.Of(rig["hips"]), chest = SkinWeight.Of(rig["chest"]), head = SkinWeight.Of(rig["head"]);
        int[] Ring(float y, float x, float z, Func<Vector3, SkinWeight> weigh) => shape.Ring(y, x, z, 0f, 6, weigh);

        // A long coat's hem hangs at 0.70 and each corner follows the thigh of its own side by
        // half, so the cloth gives way to a stride; a short one ends at 0.84 and follows the hips
        // alone.
        int[] hem = look.HasLongCoat
            ? Ring(0.70f, 0.25f, 0.20f, at => SkinWeight.Of(rig[at.X < 0f ? "thighL" : "thighR"], 0.5f, rig["hips"]))
            : Ring(0.84f, 0.25f, 0.20f, _ => hips);
        int[] waist = Ring(1f, 0.215f, 0.165f, _ => SkinWeight.Of(rig["hips"], 0.5f, rig["spine"]));
        int[] shoulders = Ring(1.33f, 0.26f, 0.185f, _ => chest);
        int[] collar = Ring(1.46f, 0.10f, 0.10f, _ => chest);
        shape.Close(hem, new Vector3(0f, 0.84f, 0f), hips, PersonColors.Coat, 0.6f);
        shape.Bridge(hem, waist, PersonColors.Coat);
        shape.Bridge(waist, shoulders, PersonColors.Coat);
        shape.Bridge(shoulders, collar, look.HasScarf ? PersonColors.Scarf : PersonColors.Coat);

        int cover = look.Headgear switch
        {
            Headgear.None => PersonColors.Hair,
            Headgear.Helmet => PersonColors.Metal,
            Headgear.Hood => PersonColors.Coat,
            _ => PersonColors.Hat,
        };
        // The head is not bridged to the collar at 1.46, so it can turn without dragging scarf or
        // coat along.
        int[] chin = Ring(1.48f, 0.085f, 0.09f, _ => head);
        int[] jaw = Ring(1.56f, 0.137f, 0.142f, _ => head);
        int[] brow = Ring(1.75f, 0.137f, 0.148f, _ => head);
        int[] crown = Ring(1.87f, 0.075f, 0.08f, _ => head);
        shape.Bridge(chin, jaw, look.Beard == Beard.Full ? PersonColors.Hair : PersonColors.Skin);
        shape.Bridge(jaw, brow, PersonColors.Skin);
        shape.Bridge(brow, crown, cover);
        shape.Close(crown, new Vector3(0f, 1.885f, 0f), head, cover);
        if (look.Headgear == Headgear.Hat)
        {
            // The brim is a shallow cone wider than the brow, 0.24 against 0.137; its tip at 1.79
            // stays hidden under the crown at 1.87.
            shape.Close(Ring(1.745f, 0.24f, 0.26f, _ => head), new Vector3(0f, 1.79f, 0f), head, PersonColors.Hat);
        }

        if (look.HasPack)
        {
            shape.Box(new Vector3(0f, 1.24f, -0.26f), new Vector3(0.34f, 0.46f, 0.2f), chest, PersonColors.Pack);
        }

        foreach (string side in new[] { "L", "R" })
        {
            AddLimb(shape, rig, PersonColors.Coat, "arm" + side, "forearm" + side, "hand" + side, 0.105f, 0.10f, 0.08f);
            AddLimb(shape, rig, PersonColors.Trousers, "thigh" + side, "shin" + side, "foot" + side, 0.13f, 0.12f, 0.095f);
            float outward = side == "L" ? -0.03f : 0.03f;
            shape.Box(rig.At("hand" + side) + new Vector3(outward, -0.06f, 0f), new Vector3(0.07f, 0.13f, 0.09f), SkinWeight.Of(rig["hand" + side]), PersonColors.Skin);
            shape.Box(rig.At("foot" + side) + new Vector3(0f, -0.01f, 0.07f), new Vector3(0.12f, 0.16f, 0.29f), SkinWeight.Of(rig["foot" + side]), PersonColors.Boots, 0.7f);
        }

        return shape;
    }

    private static void AddLimb(SkinShape shape, Rig rig, int color, string upper, string lower, string end, float top, float joint, float tip)
    {
        Vector3 start = rig.At(upper), stop = rig.At(end);
        Vector3 along = Turn.Normal(stop - start);
        // Takes from z the part that runs along the limb, so that u and v are square to it; a limb
        // along z itself would leave nothing.
        Vector3 u = Turn.Normal(Vector3.UnitZ - (along * Vector3.Dot(Vector3.UnitZ, along)));
        Vector3 v = Vector3.Cross(along, u);
        int[] Ring(Vector3 at, float radius, SkinWeight weight) => shape.Ring(at, u * radius, v * radius, 4, _ => weight);

        int[] a = Ring(start, top, SkinWeight.Of(rig[upper]));
        int[] b = Ring(rig.At(lower), joint, SkinWeight.Of(rig[upper], 0.5f, rig[lower]));
        // The tip hangs on the lower bone alone, so a turning hand or foot does not twist the
        // sleeve or trouser leg.
        int[] c = Ring(stop, tip, SkinWeight.Of(rig[lower]));
        shape.Bridge(a, b, color);
        shape.Bridge(b, c, color);
    }
}
