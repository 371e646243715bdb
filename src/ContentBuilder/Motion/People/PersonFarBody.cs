/*
 * Builds a coarse person as one Shape. Make stacks six-sided rings from the hem to the crown and
 * bridges neighbours, then adds hat brim and pack, and for both sides the limbs, hands and feet.
 * Trunk and head stand at fixed heights while the limbs start from the rig's joints, so both must
 * fit the same build. Rings at a bend share their weight between two bones.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// For the distance: the same bones and colours with a sixth of the triangles. It can't be told apart from 12 m
/// on.
/// </summary>
internal static class PersonFarBody
{
    public static Shape Make(Rig rig, PersonLook look)
    {
        var shape = new Shape();
        SkinWeight hips = SkinWeight.Of(rig["hips"]), chest = SkinWeight.Of(rig["chest"]), head = SkinWeight.Of(rig["head"]);
        SkinPoint[] Ring(float y, float x, float z, Func<Vector3, SkinWeight> weigh) => SkinPoint.Ring(y, x, z, 0f, 6, weigh);

        // A long coat ends 0.14 lower and hangs half on the thigh of its side, so the skirt goes
        // with the legs. A point with X at exactly 0 counts as right.
        SkinPoint[] hem = look.HasLongCoat
            ? Ring(0.70f, 0.25f, 0.20f, at => SkinWeight.Of(rig[at.X < 0f ? "thighL" : "thighR"], 0.5f, rig["hips"]))
            : Ring(0.84f, 0.25f, 0.20f, _ => hips);
        SkinPoint[] waist = Ring(1f, 0.215f, 0.165f, _ => SkinWeight.Of(rig["hips"], 0.5f, rig["spine"]));
        SkinPoint[] shoulders = Ring(1.33f, 0.26f, 0.185f, _ => chest);
        SkinPoint[] collar = Ring(1.46f, 0.10f, 0.10f, _ => chest);
        // The centre stays at 0.84 for both coats: flat under a short one, a hollow 0.14 deep
        // under a long one.
        shape.Close(hem, new Vector3(0f, 0.84f, 0f), hips, look.Coat, 0.6f);
        shape.Bridge(hem, waist, look.Coat);
        shape.Bridge(waist, shoulders, look.Coat);
        shape.Bridge(shoulders, collar, look.HasScarf ? look.Scarf : look.Coat);

        Vector3 cover = look.Headgear switch
        {
            Headgear.None => look.Hair,
            Headgear.Helmet => look.Metal,
            Headgear.Hood => look.Coat,
            _ => look.Hat,
        };
        SkinPoint[] chin = Ring(1.48f, 0.085f, 0.09f, _ => head);
        SkinPoint[] jaw = Ring(1.56f, 0.137f, 0.142f, _ => head);
        SkinPoint[] brow = Ring(1.75f, 0.137f, 0.148f, _ => head);
        SkinPoint[] crown = Ring(1.87f, 0.075f, 0.08f, _ => head);
        shape.Bridge(chin, jaw, look.Beard == Beard.Full ? look.Hair : look.Skin);
        shape.Bridge(jaw, brow, look.Skin);
        shape.Bridge(brow, crown, cover);
        shape.Close(crown, new Vector3(0f, 1.885f, 0f), head, cover);
        if (look.Headgear == Headgear.Hat)
        {
            // The brim is a shallow cone of its own, wider than the head ring of 0.137, with its
            // tip hidden inside the head.
            shape.Close(Ring(1.745f, 0.24f, 0.26f, _ => head), new Vector3(0f, 1.79f, 0f), head, look.Hat);
        }

        if (look.HasPack)
        {
            shape.Block(new Vector3(0f, 1.24f, -0.26f), new Vector3(0.34f, 0.46f, 0.2f), chest, look.Pack);
        }

        foreach (string side in new[] { "L", "R" })
        {
            AddLimb(shape, rig, look.Coat, "arm" + side, "forearm" + side, "hand" + side, 0.105f, 0.10f, 0.08f);
            AddLimb(shape, rig, look.Trousers, "thigh" + side, "shin" + side, "foot" + side, 0.13f, 0.12f, 0.095f);
            float outward = side == "L" ? -0.03f : 0.03f;
            shape.Block(rig.At("hand" + side) + new Vector3(outward, -0.06f, 0f), new Vector3(0.07f, 0.13f, 0.09f),
                SkinWeight.Of(rig["hand" + side]), look.Skin);
            shape.Block(rig.At("foot" + side) + new Vector3(0f, -0.01f, 0.07f), new Vector3(0.12f, 0.16f, 0.29f),
                SkinWeight.Of(rig["foot" + side]), look.Boots, 0.7f);
        }

        return shape;
    }

    private static void AddLimb(Shape shape, Rig rig, Vector3 color, string upper, string lower, string end, float top,
        float joint, float tip)
    {
        Vector3 start = rig.At(upper), stop = rig.At(end);
        Vector3 along = Turn.Normal(stop - start);
        // Takes from Z its part along the limb, which leaves a direction square to it. The limb
        // must not point straight along Z, or nothing is left to normalise. For a limb straight
        // down, u is Z and v is -X.
        Vector3 u = Turn.Normal(Vector3.UnitZ - (along * Vector3.Dot(Vector3.UnitZ, along)));
        Vector3 v = Vector3.Cross(along, u);
        SkinPoint[] Ring(Vector3 at, float radius, SkinWeight weight) => SkinPoint.Ring(at, u * radius, v * radius, 4,
            _ => weight);

        SkinPoint[] a = Ring(start, top, SkinWeight.Of(rig[upper]));
        // The three rings share u and v, so their corners line up and the limb doesn't twist at
        // the joint.
        SkinPoint[] b = Ring(rig.At(lower), joint, SkinWeight.Of(rig[upper], 0.5f, rig[lower]));
        SkinPoint[] c = Ring(stop, tip, SkinWeight.Of(rig[lower]));
        shape.Bridge(a, b, color);
        shape.Bridge(b, c, color);
    }
}
