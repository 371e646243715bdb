using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A wolf: its bones and its shape. The back is dark, the belly light, the eyes glow.</summary>
internal sealed class Wolf : IContentMaker
{
    private static readonly Vector3 s_fur = Tones.Hex(0x5D5C58);
    private static readonly Vector3 s_dark = Tones.Hex(0x3B3A3B);
    private static readonly Vector3 s_light = Tones.Hex(0x8B8272);
    private static readonly Vector3 s_eyes = Tones.Hex(0xF0863E);
    private static readonly Vector3 s_mouth = Tones.Hex(0xA8402F);
    private static readonly Vector3 s_teeth = Tones.Hex(0xD8CFB8);
    private static readonly Vector3 s_nose = Tones.Hex(0x222426);

    public void Make(ContentOutput output)
    {
        Rig rig = MakeRig();
        output.Write("Beasts/Wolf.glb", new RigWriter(rig).Add("Body", MakeBody(rig)).ToBytes());
        output.Write("Beasts/Wolf.object", BoneTemplate.Write("Wolf", "Beasts/Wolf", "Motion/Beast", rig, WolfLimbs.Make(rig)));
    }

    /// <summary>Its clips need the same bones.</summary>
    public static Rig MakeRig()
    {
        var rig = new Rig();
        rig.Add("root", null, 0f, 0f, 0f);
        rig.Add("hips", "root", 0f, 0.68f, -0.38f);
        rig.Add("spine", "hips", 0f, 0.70f, -0.12f);
        rig.Add("chest", "spine", 0f, 0.69f, 0.13f);
        rig.Add("neck", "chest", 0f, 0.74f, 0.36f);
        rig.Add("head", "neck", 0f, 0.90f, 0.58f);
        rig.Add("jaw", "head", 0f, 0.865f, 0.62f);
        rig.Add("tail1", "hips", 0f, 0.71f, -0.52f);
        rig.Add("tail2", "tail1", 0f, 0.56f, -0.70f);
        foreach ((string side, float x) in new[] { ("L", -1f), ("R", 1f) })
        {
            rig.Add("arm" + side, "chest", x * 0.11f, 0.60f, 0.30f);
            rig.Add("forearm" + side, "arm" + side, x * 0.115f, 0.42f, 0.18f);
            rig.Add("wrist" + side, "forearm" + side, x * 0.11f, 0.15f, 0.25f);
            rig.Add("thigh" + side, "hips", x * 0.10f, 0.63f, -0.36f);
            rig.Add("shin" + side, "thigh" + side, x * 0.11f, 0.43f, -0.22f);
            rig.Add("hock" + side, "shin" + side, x * 0.105f, 0.23f, -0.46f);
        }

        return rig;
    }

    private static Shape MakeBody(Rig rig)
    {
        var shape = new Shape();
        AddTrunk(shape, rig);
        AddMane(shape, rig);
        AddHead(shape, rig);
        AddTail(shape, rig);
        AddLegs(shape, rig, -1f);
        AddLegs(shape, rig, 1f);
        return shape;
    }

    private static void AddTrunk(Shape shape, Rig rig)
    {
        int hips = rig["hips"], spine = rig["spine"], chest = rig["chest"], neck = rig["neck"], head = rig["head"];
        (float Y, float Z, float Width, float Height, float Lean, SkinWeight Weight)[] rings =
        [
            (0.66f, -0.55f, 0.06f, 0.08f, 0f, SkinWeight.Of(hips)),
            (0.65f, -0.47f, 0.115f, 0.13f, 0f, SkinWeight.Of(hips)),
            (0.65f, -0.33f, 0.13f, 0.145f, 0f, SkinWeight.Of(hips, 0.85f, spine)),
            (0.67f, -0.12f, 0.115f, 0.125f, 0f, SkinWeight.Of(hips, 0.3f, spine)),
            (0.655f, 0.08f, 0.14f, 0.17f, 0f, SkinWeight.Of(spine, 0.45f, chest)),
            (0.655f, 0.24f, 0.15f, 0.195f, 0f, SkinWeight.Of(chest)),
            (0.70f, 0.37f, 0.125f, 0.18f, -0.35f, SkinWeight.Of(chest, 0.6f, neck)),
            (0.80f, 0.47f, 0.10f, 0.145f, -0.8f, SkinWeight.Of(neck)),
            (0.885f, 0.56f, 0.088f, 0.11f, -0.7f, SkinWeight.Of(neck, 0.4f, head)),
        ];
        SkinPoint[]? former = null;
        foreach ((float y, float z, float width, float height, float lean, SkinWeight weight) in rings)
        {
            Vector3 up = Turn.Normal(new Vector3(0f, 1f, lean));
            SkinPoint[] ring = SkinPoint.Ring(new Vector3(0f, y, z), new Vector3(width * 1.13f, 0f, 0f), up * (height * 1.1f), 8,
                _ => weight);
            if (former is null)
            {
                shape.Close(ring, new Vector3(0f, y, z), weight, s_fur);
            }
            else
            {
                shape.Bridge(former, ring, side => side is 1 or 2 ? s_dark : side is 5 or 6 ? s_light : s_fur);
            }

            former = ring;
        }

        shape.Close(former!, new Vector3(0f, 0.885f, 0.56f), SkinWeight.Of(head), s_fur);
    }

    /// <summary>A jagged ridge along the back.</summary>
    private static void AddMane(Shape shape, Rig rig)
    {
        float[] heights = [0.785f, 0.785f, 0.785f, 0.81f, 0.845f, 0.875f, 0.935f];
        for (int i = 0; i < heights.Length; i++)
        {
            float z = -0.28f + (i * 0.115f), y = heights[i];
            SkinWeight weight = i < 2 ? SkinWeight.Of(rig["hips"], 0.5f, rig["spine"])
                : i < 4 ? SkinWeight.Of(rig["spine"], 0.5f, rig["chest"])
                : i < 6 ? SkinWeight.Of(rig["chest"], 0.5f, rig["neck"]) : SkinWeight.Of(rig["neck"]);
            SkinPoint left = new SkinPoint(new Vector3(-0.07f, y - 0.03f, z + 0.08f), weight);
            SkinPoint right = new SkinPoint(new Vector3(0.07f, y - 0.03f, z + 0.08f), weight);
            SkinPoint tip = new SkinPoint(new Vector3(0f, y + 0.034f, z - 0.085f), weight);
            SkinPoint back = new SkinPoint(new Vector3(0f, y - 0.04f, z - 0.05f), weight);
            shape.Triangle(left, right, tip, s_dark);
            shape.Triangle(left, back, tip, s_dark, 0.85f);
            shape.Triangle(right, back, tip, s_dark, 0.85f);
        }
    }

    private static void AddHead(Shape shape, Rig rig)
    {
        SkinWeight head = SkinWeight.Of(rig["head"]), jaw = SkinWeight.Of(rig["jaw"]);
        SkinPoint[] Ring(float y, float z, float width, float height)
        {
            return SkinPoint.Ring(new Vector3(0f, y, z), new Vector3(width, 0f, 0f), new Vector3(0f, height, 0f), 6, _ => head);
        }

        SkinPoint[] neck = Ring(0.90f, 0.53f, 0.085f, 0.085f);
        SkinPoint[] skull = Ring(0.915f, 0.62f, 0.095f, 0.088f);
        SkinPoint[] brow = Ring(0.905f, 0.69f, 0.075f, 0.07f);
        SkinPoint[] muzzle = Ring(0.885f, 0.74f, 0.048f, 0.042f);
        SkinPoint[] tip = Ring(0.875f, 0.88f, 0.034f, 0.03f);
        shape.Close(neck, new Vector3(0f, 0.9f, 0.53f), head, s_fur);
        shape.Bridge(neck, skull, s_fur);
        shape.Bridge(skull, brow, s_fur);
        shape.Bridge(brow, muzzle, s_light);
        shape.Bridge(muzzle, tip, s_light);
        shape.Close(tip, new Vector3(0f, 0.875f, 0.89f), head, s_nose);
        shape.Block(new Vector3(0f, 0.893f, 0.885f), new Vector3(0.04f, 0.028f, 0.03f), head, s_nose);
        shape.Block(new Vector3(0f, 0.835f, 0.74f), new Vector3(0.062f, 0.026f, 0.22f), jaw, s_light, 0.85f);
        shape.Block(new Vector3(0f, 0.85f, 0.74f), new Vector3(0.04f, 0.008f, 0.18f), jaw, s_mouth);
        foreach (float x in new[] { -1f, 1f })
        {
            shape.Block(new Vector3(x * 0.022f, 0.84f, 0.865f), new Vector3(0.01f, 0.034f, 0.012f), head, s_teeth, 0.5f,
                Turn.X(180f));
            shape.Block(new Vector3(x * 0.026f, 0.842f, 0.80f), new Vector3(0.009f, 0.022f, 0.012f), head, s_teeth, 0.5f,
                Turn.X(180f));
            shape.Block(new Vector3(x * 0.02f, 0.862f, 0.83f), new Vector3(0.009f, 0.028f, 0.01f), jaw, s_teeth, 0.4f);
            shape.Block(new Vector3(x * 0.062f, 0.925f, 0.705f), new Vector3(0.02f, 0.016f, 0.022f), head, s_eyes, 1f,
                Turn.Y(x * 30f));
            shape.Block(new Vector3(x * 0.06f, 0.943f, 0.70f), new Vector3(0.034f, 0.014f, 0.04f), head, s_dark, 1f,
                Turn.Z(x * 24f) * Turn.Y(x * 20f));
            SkinPoint inner = new SkinPoint(new Vector3(x * 0.035f, 0.975f, 0.62f), head);
            SkinPoint outer = new SkinPoint(new Vector3(x * 0.095f, 0.955f, 0.60f), head);
            SkinPoint top = new SkinPoint(new Vector3(x * 0.09f, 1.085f, 0.565f), head);
            SkinPoint back = new SkinPoint(new Vector3(x * 0.06f, 0.96f, 0.56f), head);
            shape.Triangle(inner, outer, top, s_dark);
            shape.Triangle(inner, back, top, s_dark);
            shape.Triangle(outer, back, top, s_fur);
        }
    }

    private static void AddTail(Shape shape, Rig rig)
    {
        int first = rig["tail1"], second = rig["tail2"];
        shape.Limb(
            s_dark, 6, Vector3.UnitX,
            (new Vector3(0f, 0.70f, -0.50f), 0.05f, 0.05f, SkinWeight.Of(rig["hips"], 0.5f, first)),
            (new Vector3(0f, 0.63f, -0.62f), 0.065f, 0.065f, SkinWeight.Of(first)),
            (new Vector3(0f, 0.54f, -0.73f), 0.07f, 0.07f, SkinWeight.Of(first, 0.4f, second)),
            (new Vector3(0f, 0.40f, -0.82f), 0.045f, 0.045f, SkinWeight.Of(second)),
            (new Vector3(0f, 0.30f, -0.86f), 0.008f, 0.008f, SkinWeight.Of(second)));
    }

    private static void AddLegs(Shape shape, Rig rig, float x)
    {
        string side = x < 0f ? "L" : "R";
        int arm = rig["arm" + side], forearm = rig["forearm" + side], wrist = rig["wrist" + side];
        Vector3 shoulder = rig.At("arm" + side), elbow = rig.At("forearm" + side), paw = rig.At("wrist" + side);
        shape.Limb(
            s_fur, 6, Vector3.UnitX,
            (shoulder + new Vector3(-x * 0.01f, 0.10f, -0.03f), 0.055f, 0.10f, SkinWeight.Of(rig["chest"], 0.6f, arm)),
            (shoulder + new Vector3(0f, -0.04f, -0.02f), 0.062f, 0.095f, SkinWeight.Of(arm)),
            (elbow + new Vector3(0f, 0.01f, 0.015f), 0.05f, 0.065f, SkinWeight.Of(arm, 0.5f, forearm)),
            (Vector3.Lerp(elbow, paw, 0.35f), 0.046f, 0.055f, SkinWeight.Of(forearm)),
            (paw, 0.036f, 0.039f, SkinWeight.Of(forearm, 0.5f, wrist)),
            (new Vector3(paw.X, 0.045f, paw.Z + 0.01f), 0.035f, 0.037f, SkinWeight.Of(wrist)));
        shape.Block(new Vector3(paw.X, 0.022f, paw.Z + 0.04f), new Vector3(0.088f, 0.05f, 0.13f), SkinWeight.Of(wrist), s_dark,
            0.75f);

        int thigh = rig["thigh" + side], shin = rig["shin" + side], hock = rig["hock" + side];
        Vector3 hip = rig.At("thigh" + side), knee = rig.At("shin" + side), heel = rig.At("hock" + side);
        shape.Limb(
            s_fur, 6, Vector3.UnitX,
            (hip + new Vector3(-x * 0.015f, 0.08f, -0.02f), 0.06f, 0.12f, SkinWeight.Of(rig["hips"], 0.6f, thigh)),
            (Vector3.Lerp(hip, knee, 0.4f), 0.062f, 0.115f, SkinWeight.Of(thigh)),
            (knee + new Vector3(0f, 0f, -0.015f), 0.05f, 0.07f, SkinWeight.Of(thigh, 0.5f, shin)),
            (Vector3.Lerp(knee, heel, 0.5f), 0.045f, 0.056f, SkinWeight.Of(shin)),
            (heel, 0.032f, 0.04f, SkinWeight.Of(shin, 0.5f, hock)),
            (new Vector3(heel.X, 0.05f, heel.Z + 0.05f), 0.033f, 0.036f, SkinWeight.Of(hock)));
        shape.Block(new Vector3(heel.X, 0.022f, heel.Z + 0.085f), new Vector3(0.084f, 0.05f, 0.13f), SkinWeight.Of(hock), s_dark,
            0.75f);
    }
}
