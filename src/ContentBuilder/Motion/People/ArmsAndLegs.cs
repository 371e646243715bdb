/*
 * Adds sleeves, hands, trouser legs and boots to the shape of one figure, each point weighted to
 * bones so that the rig can bend them. Add goes through both sides with x as −1 for left and 1 for
 * right; x picks the bones and mirrors the positions. Arms, legs and shafts are tubes along three
 * joints, where 0 is the first joint, 1 the middle one and 2 the last. Hands and boots are rings
 * of points, each bridged to the next. Nothing is returned, since the parts gather in the figure.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Arms with sleeves and hands, legs with trousers and boots.</summary>
internal sealed class ArmsAndLegs(Figure figure)
{
    /// <summary>Half an outline of a boot, from the sole to the instep.</summary>
    private static readonly Vector2[] s_boot =
        [new(-1.04f, 0f), new(-1.02f, 0.026f), new(-0.62f, 1f), new(0.62f, 1f), new(1.02f, 0.026f), new(1.04f, 0f)];

    private PersonLook Look => figure.Look;

    public void Add()
    {
        foreach (float x in new[] { -1f, 1f })
        {
            AddArm(x);
            AddHand(x);
            AddLeg(x);
            AddBoot(x);
        }
    }

    private static SkinWeight Of(int bone) => SkinWeight.Of(bone);

    /// <summary>
    /// The order from trunk to tip matters, because the tubes count their sections along it. Places
    /// come from the rig and not from a pose.
    /// </summary>
    private Vector3[] GetJoints(float x, string upper, string lower, string end)
    {
        string side = Figure.Side(x);
        return [figure.Rig.At(upper + side), figure.Rig.At(lower + side), figure.Rig.At(end + side)];
    }

    private void AddArm(float x)
    {
        int collar = figure.Bone("collar", x), arm = figure.Bone("arm", x), fore = figure.Bone("forearm", x);
        Vector3[] joints = GetJoints(x, "arm", "forearm", "hand");
        // A waistcoat or an apron leaves the shirt's sleeves to be seen, and these are slimmer:
        // limbs of 1.12 give 1.21 in a jacket but 1.10 in a shirt.
        bool isCoat = Look.Coat is not (Coat.Waistcoat or Coat.Apron), isRolled = Look.Has(Wear.RolledSleeves);
        Vector3 color = isCoat ? Look.Cloth : Look.Shirt;
        float fat = Look.Limbs * (isCoat ? 1.08f : 0.98f);
        // Around the elbow at 1.0 the arm's share falls from 0.92 over 0.5 to 0.06, so that the
        // sleeve bends over a stretch and not at a single ring.
        SkinPoint[][] sleeve = figure.Tube(
            band => GetCover(band) ?? color, Vector3.UnitZ, 0.07f, joints,
            (-0.11f, 0.046f * fat, SkinWeight.Of(arm, 0.45f, collar)),
            (0.05f, 0.073f * fat, SkinWeight.Of(arm, 0.75f, collar)),
            (0.36f, 0.071f * fat, Of(arm)),
            (0.82f, 0.062f * fat, SkinWeight.Of(arm, 0.92f, fore)),
            (1.0f, 0.068f * fat, SkinWeight.Of(arm, 0.5f, fore)),
            (1.2f, 0.062f * fat, SkinWeight.Of(arm, 0.06f, fore)),
            (isRolled ? 1.34f : 1.62f, 0.058f * fat, Of(fore)),
            (isRolled ? 1.42f : 1.93f, (isRolled ? 0.063f : 0.046f) * MathF.Sqrt(fat), Of(fore)));

        // The arm begins inside the trunk, so that no gap opens when it rises.
        SkinPoint[] root = SkinPoint.Ring(
            new Vector3(x * 0.095f, 1.362f, -0.004f), new Vector3(0f, 0f, 0.078f * fat),
            new Vector3(-0.03f, -x * 0.062f * fat, 0f), 6,
            _ => SkinWeight.Of(collar, 0.6f, figure.Chest), 0f);
        figure.Shape.Bridge(root, sleeve[0], color);
        if (isRolled)
        {
            // The bare forearm starts at 1.36, inside the sleeve that ends at 1.42, so the overlap
            // hides its open end. A rolled sleeve has no cuff, hence the return.
            figure.Tube(Look.Skin, Vector3.UnitZ, 0f, joints, (1.36f, 0.052f, Of(fore)), (1.6f, 0.047f, Of(fore)),
                (1.97f, 0.036f, Of(fore)));
            return;
        }

        // Wide enough that no corner of the sleeve comes through.
        float cuff = (Look.Has(Wear.FurCuffs) ? 0.064f : 0.057f) * MathF.Sqrt(fat);
        Vector3 trim = Look.Has(Wear.FurCuffs) ? Look.Fur : isCoat ? Look.Trim : color;
        SkinPoint[][] band = figure.Tube(trim, Vector3.UnitZ, 0f, joints, (1.82f, cuff, Of(fore)),
            (1.96f, cuff * 1.04f, Of(fore)));
        Vector3 along = Turn.Normal(joints[2] - joints[1]);
        // The cuff is wider than the wrist; closing it towards a point 12 mm before the joint
        // keeps anyone from looking up the sleeve.
        figure.Shape.Close(band[1], joints[2] - (along * 0.012f), Of(fore), Look.Shirt, 0.6f);
    }

    /// <summary>Under cloth a sleeve has the cloth's colour: where a raised arm comes through, nobody sees it.</summary>
    private Vector3? GetCover(int band)
    {
        // A shawl goes before a cape if both are worn. With null, AddArm falls back to the
        // sleeve's own colour.
        return Look.Has(Wear.Shawl) && band < 3 ? Look.Scarf : Look.Has(Wear.Cape) && band < 2 ? Look.Blanket : null;
    }

    /// <summary>A palm, four fingers of two joints, a thumb. The back of the hand looks outwards.</summary>
    private void AddHand(float x)
    {
        Vector3 wrist = GetJoints(x, "arm", "forearm", "hand")[2];
        // The four fingers share one bone and so close together, while the thumb belongs to the
        // hand and keeps its place against the palm.
        SkinWeight hand = Of(figure.Bone("hand", x)), fingers = Of(figure.Bone("fingers", x));
        AddSlab(hand, (0.012f, 0f, 0f, 0.019f, 0.030f), (0f, -0.04f, 0.002f, 0.023f, 0.044f),
            (-0.002f, -0.083f, 0.001f, 0.019f, 0.043f));
        ReadOnlySpan<float> lengths = [0.94f, 1.05f, 1f, 0.84f];
        for (int finger = 0; finger < 4; finger++)
        {
            // From front to back the fingers lie at 0.0315, 0.011, −0.0095 and −0.030, the first
            // one next to the thumb.
            float z = 0.0315f - (finger * 0.0205f), length = lengths[finger];
            AddSlab(
                fingers, (-0.001f, -0.078f, z, 0.0125f, 0.0100f),
                (-0.009f, -0.078f - (0.038f * length), z * 1.03f, 0.0115f, 0.0093f),
                (-0.027f, -0.078f - (0.066f * length), z * 0.98f, 0.0088f, 0.0078f));
        }

        AddSlab(hand, (-0.004f, -0.022f, 0.032f, 0.015f, 0.014f), (-0.012f, -0.057f, 0.058f, 0.0135f, 0.0125f),
            (-0.021f, -0.085f, 0.064f, 0.010f, 0.009f));

        // Joins sections, measured from the wrist, into a four-cornered bar and caps the far end
        // only. It needs at least one section, because the cap is made from the last ring.
        void AddSlab(SkinWeight weight, params ReadOnlySpan<(float X, float Y, float Z, float Thick, float Wide)> sections)
        {
            Vector3 color = Look.Has(Wear.Gloves) ? Look.Gloves : Look.Skin;
            SkinPoint[]? former = null;
            foreach ((float sx, float sy, float sz, float thick, float wide) in sections)
            {
                var ring = new SkinPoint[4];
                for (int i = 0; i < 4; i++)
                {
                    // Corners go round in the same order in each ring, so that equal indices lie
                    // opposite each other when bridged. Only X is mirrored.
                    var local = new Vector3((sx + (i is 0 or 1 ? thick : -thick)) * x, sy, sz + (i is 0 or 3 ? wide : -wide));
                    // In these numbers the fingers point straight down; the turn by 30 degrees
                    // swings them outwards on either side.
                    Vector3 at = wrist + Vector3.Transform(local * 1.1f, Turn.Z(x * 30f));
                    // The first ring stays with the hand whatever weight was asked for, so a
                    // finger keeps its root on the palm when its bone turns.
                    ring[i] = new SkinPoint(at, former is null ? hand : weight);
                }

                if (former is not null)
                {
                    figure.Shape.Bridge(former, ring, color);
                }

                former = ring;
            }

            figure.Shape.Triangle(former![0], former[1], former[2], color, 0.95f);
            figure.Shape.Triangle(former[0], former[2], former[3], color, 0.95f);
        }
    }

    private void AddLeg(float x)
    {
        int thigh = figure.Bone("thigh", x), shin = figure.Bone("shin", x), foot = figure.Bone("foot", x);
        Vector3[] joints = GetJoints(x, "thigh", "shin", "foot");
        float fat = Look.Limbs;
        bool hasShoes = Look.Has(Wear.Shoes);
        // The upper bands of the legs take the coat's colour, so that a thigh that comes through a
        // skirt or long coat doesn't show: two bands under a long coat, four under a dress.
        int covered = Look.Coat switch { Coat.Dress => 4, Coat.Long => 2, _ => 0 };
        figure.Tube(
            band => band < covered ? Look.Cloth : Look.Trousers, Vector3.UnitX, 0.11f, joints,
            (-0.06f, 0.094f * fat, SkinWeight.Of(thigh, 0.45f, figure.Hips)),
            (0.28f, 0.104f * fat, Of(thigh)),
            (0.80f, 0.088f * fat, SkinWeight.Of(thigh, 0.92f, shin)),
            (1.0f, 0.092f * fat, SkinWeight.Of(thigh, 0.5f, shin)),
            (1.2f, 0.082f * fat, SkinWeight.Of(thigh, 0.08f, shin)),
            (1.50f, 0.094f * MathF.Sqrt(fat), Of(shin)),
            (hasShoes ? 1.86f : 1.60f, hasShoes ? 0.082f : 0.078f, Of(shin)));
        // Over shoes the trousers hang down to 1.86 and hide the top of the shaft, which starts at
        // 1.80.
        if (hasShoes)
        {
            figure.Tube(Look.Boots, Vector3.UnitX, 0f, joints, (1.80f, 0.066f, SkinWeight.Of(shin, 0.7f, foot)),
                (2f, 0.062f, Of(foot)));
            return;
        }

        // Here the trousers are tucked in: they end at 1.60 with 0.078, just inside the shaft's
        // 0.080 at 1.61. Neither of these sizes grows with the limbs, so thick legs still fit.
        figure.Tube(
            Look.Boots, Vector3.UnitX, 0.02f, joints, (1.50f, 0.086f, Of(shin)), (1.56f, 0.090f, Of(shin)),
            (1.61f, 0.080f, Of(shin)),
            (1.84f, 0.066f, SkinWeight.Of(shin, 0.7f, foot)), (2f, 0.062f, Of(foot)));
    }

    /// <summary>Heel, arch, instep, ball and tip on a dark sole.</summary>
    private void AddBoot(float x)
    {
        int foot = figure.Bone("foot", x), toes = figure.Bone("toes", x);
        float middle = figure.Rig.At("foot" + Figure.Side(x)).X, splay = x * 0.012f;
        // Sections must run from heel to tip, as neighbours are bridged and the two outermost
        // closed. The one at the ball is shared by foot and toes, and there the boot bends.
        SkinPoint[][] sections =
        [
            Cut(-0.092f, 0.042f, 0.10f, 0f, Of(foot)), Cut(-0.03f, 0.054f, 0.128f, 0f, Of(foot)),
            Cut(0.045f, 0.056f, 0.108f, splay * 0.4f, Of(foot)),
            Cut(0.125f, 0.062f, 0.08f, splay, SkinWeight.Of(foot, 0.5f, toes)), Cut(0.205f, 0.044f, 0.055f, splay, Of(toes)),
        ];
        for (int i = 0; i + 1 < sections.Length; i++)
        {
            // Side 5 leads from the last point back to the first, under the foot, and gets no
            // colour. Sides 0 and 4 are the edges of the sole, 1 to 3 the upper.
            figure.Shape.Bridge(sections[i], sections[i + 1],
                side => side == 5 ? null : side is 1 or 2 or 3 ? Look.Boots : PersonTones.Sole);
        }

        figure.Shape.Close(sections[0], new Vector3(middle, 0.05f, -0.1f), Of(foot), Look.Boots);
        figure.Shape.Close(sections[^1], new Vector3(middle + splay, 0.028f, 0.222f), Of(toes), Look.Boots, 1.05f);

        SkinPoint[] Cut(float z, float half, float height, float drift, SkinWeight weight)
        {
            // X of the outline is a share of the half width. Y is in metres, but 1 stands for the
            // height of this section: with 0.10 the instep lies at 0.10, the sole's edge still at
            // 0.026.
            return Array.ConvertAll(s_boot, point => new SkinPoint(
                new Vector3(middle + drift + (point.X * half), point.Y >= 1f ? height : point.Y, z), weight));
        }
    }
}
