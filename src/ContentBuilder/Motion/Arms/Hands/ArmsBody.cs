/*
 * Builds both arms of the player as one skinned mesh and writes it with its skeleton to a single
 * glb file. Make takes the left arm, then the right; it sets _x first, because Side and the Add
 * methods read it to choose bones and mirror offsets. Those methods take bone positions from the
 * resting rig and describe each limb as rings along z, which Loft joins into a skin with normals
 * and closed ends. All triangles gather in _shape, and their bone numbers come from the same _rig
 * that is written out.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Coat sleeves with a sheepskin cuff, gloves without fingertips, and hands: the same for every weapon. Their colours are darker
/// and greyer than on the player himself, because he holds them into the sun.
/// </summary>
internal sealed class ArmsBody : IContentMaker
{
    public const string File = "Weapons/Arms";

    private static readonly Vector3 s_skin = Tones.Hex(0x9C7361);
    private static readonly Vector3 s_knuckle = Tones.Hex(0x8C5F50);
    private static readonly Vector3 s_nail = Tones.Hex(0xAC8878);
    private static readonly Vector3 s_glove = Tones.Hex(0x393634);
    private static readonly Vector3 s_hem = Tones.Hex(0x504A45);
    private static readonly Vector3 s_sleeve = Tones.Hex(0x434F47);
    private static readonly Vector3 s_fold = Tones.Hex(0x36413A);
    private static readonly Vector3 s_wool = Tones.Hex(0xB0A58F);
    /// <summary>
    /// Also a switch: Loft treats a shape whose first ring has this colour as wool, with turned
    /// rings and uneven shades. Start the cuff with another colour and it becomes smooth.
    /// </summary>
    private static readonly Vector3 s_darkWool = Tones.Hex(0x8B806C);
    private static readonly Vector3 s_brass = Tones.Hex(0x8E7038);
    private static readonly Vector3 s_strap = Tones.Hex(0x4C4037);

    private readonly Rig _rig = ArmsRig.Make();
    /// <summary>
    /// Gathers the triangles of both arms. Nothing here empties it, so use one instance for one
    /// call of Make.
    /// </summary>
    private readonly Shape _shape = new();

    /// <summary>The arm in turn: −1 the left one.</summary>
    private float _x;

    /// <summary>
    /// The ending ArmsRig gives its bone names, so "hand" + Side finds the hand of the arm in turn.
    /// </summary>
    private string Side => _x < 0f ? "L" : "R";

    public void Make(ContentOutput output)
    {
        foreach (float x in new[] { -1f, 1f })
        {
            _x = x;
            AddSleeve();
            AddGlove();
            for (int finger = 0; finger < ArmsRig.Fingers.Count; finger++)
            {
                AddFinger(finger);
            }

            AddThumb();
        }

        output.Write(File + ".glb", new RigWriter(_rig).Add("Arms", _shape, softness: 0.62f).ToBytes());
    }

    private static Vector3 Z(float z) => new(0f, 0f, z);

    /// <summary>It hangs a little below the arm and has folds towards the cuff, which is thick and uneven.</summary>
    private void AddSleeve()
    {
        int arm = _rig["arm" + Side], forearm = _rig["forearm" + Side];
        Vector3 shoulder = _rig.At("arm" + Side), elbow = _rig.At("forearm" + Side), wrist = _rig.At("hand" + Side);
        SkinWeight lower = SkinWeight.Of(forearm);
        // The share of the upper arm falls from 0.92 through 0.5 to 0.08 between 0.06 before and
        // 0.06 behind the elbow, which spreads the bend over 0.12 instead of creasing one ring.
        // Further on wide and narrow rings alternate, and the strips that start at a narrow one
        // are darker: the folds.
        Loft(10,
            (shoulder, 0.062f, 0.066f, SkinWeight.Of(arm), s_sleeve),
            (elbow - Z(0.06f), 0.058f, 0.064f, SkinWeight.Of(arm, 0.92f, forearm), s_sleeve),
            (elbow, 0.060f, 0.068f, SkinWeight.Of(arm, 0.5f, forearm), s_sleeve),
            (elbow + Z(0.06f), 0.056f, 0.061f, SkinWeight.Of(arm, 0.08f, forearm), s_sleeve),
            (elbow + Z(0.105f), 0.051f, 0.056f, lower, s_sleeve),
            (elbow + Z(0.125f), 0.0475f, 0.052f, lower, s_fold),
            (elbow + Z(0.142f), 0.0500f, 0.0545f, lower, s_sleeve),
            (elbow + Z(0.160f), 0.0455f, 0.0495f, lower, s_fold),
            (elbow + Z(0.176f), 0.0475f, 0.0515f, lower, s_sleeve),
            (elbow + Z(0.192f), 0.0440f, 0.0480f, lower, s_sleeve));
        // The first ring is narrower than the sleeve there and hides inside it, so no gap shows.
        // The last one goes back from 0.030 to 0.040 before the wrist and makes a hollow mouth, in
        // which the glove's beginning at 0.052 disappears.
        Loft(12,
            (wrist - Z(0.080f), 0.0430f, 0.0470f, lower, s_darkWool),
            (wrist - Z(0.078f), 0.0535f, 0.0575f, lower, s_wool),
            (wrist - Z(0.058f), 0.0570f, 0.0605f, lower, s_wool),
            (wrist - Z(0.036f), 0.0535f, 0.0570f, lower, s_wool),
            (wrist - Z(0.030f), 0.0420f, 0.0455f, lower, s_darkWool),
            (wrist - Z(0.040f), 0.0300f, 0.0330f, lower, s_darkWool));
    }

    /// <summary>Wrist with a strap, ball of the thumb, back with its knuckles.</summary>
    private void AddGlove()
    {
        int forearm = _rig["forearm" + Side], hand = _rig["hand" + Side];
        Vector3 wrist = _rig.At("hand" + Side);
        // Palms face each other, so towards the palm is -x on the right arm and +x on the left. A
        // negative toPalm lies on the back of the hand.
        Vector3 In(float toPalm, float y, float z) => wrist + new Vector3(-_x * toPalm, y, z);
        SkinWeight upper = SkinWeight.Of(forearm, 0.85f, hand), middle = SkinWeight.Of(forearm, 0.4f, hand), whole = SkinWeight.Of(hand);
        Loft(12,
            (In(0f, 0f, -0.052f), 0.0240f, 0.0290f, SkinWeight.Of(forearm), s_hem),
            (In(0f, 0f, -0.044f), 0.0250f, 0.0300f, SkinWeight.Of(forearm), s_glove),
            (In(0f, 0f, -0.0270f), 0.0218f, 0.0278f, upper, s_strap),
            (In(0f, 0f, -0.0265f), 0.0238f, 0.0298f, upper, s_strap),
            (In(0f, 0f, -0.0085f), 0.0222f, 0.0288f, middle, s_strap),
            (In(0f, 0f, -0.0080f), 0.0200f, 0.0270f, middle, s_glove),
            (In(0.001f, 0f, 0.014f), 0.0205f, 0.0315f, whole, s_glove),
            (In(0.001f, -0.001f, 0.042f), 0.0200f, 0.0385f, whole, s_glove),
            (In(0f, -0.001f, 0.068f), 0.0178f, 0.0425f, whole, s_glove),
            (In(0f, 0f, 0.088f), 0.0155f, 0.0430f, whole, s_glove),
            (In(0.001f, 0f, 0.101f), 0.0105f, 0.0400f, whole, s_glove));
        // The buckle sits midway between strap rings that weigh 0.85 and 0.4 on the forearm; its
        // 0.6 keeps it on the strap when the wrist bends.
        _shape.Block(In(-0.0245f, 0.004f, -0.0175f), new(0.005f, 0.011f, 0.013f), SkinWeight.Of(forearm, 0.6f, hand), s_brass, 0.8f);
    }

    private void AddFinger(int finger)
    {
        string name = ArmsRig.Fingers[finger];
        (_, float[] links, float r) = ArmsRig.Sizes[finger];
        (float a, float b, float c) = (links[0], links[1], links[2]);
        int hand = _rig["hand" + Side];
        int one = _rig[$"{name}1{Side}"], two = _rig[$"{name}2{Side}"], three = _rig[$"{name}3{Side}"];
        Vector3 root = _rig.At($"{name}1{Side}");
        SkinWeight tip = SkinWeight.Of(three);
        // Rings must go forward along z. For the index finger the joints lie at 0.044 and 0.071
        // and the tip at 0.0935; the bends take 0.009 and 0.007 to either side of a joint, so a
        // middle link of 0.016 or less would make rings cross. The rings at 0.58 and 0.585 of the
        // first link nearly coincide, and the drop from 1.20 to 0.98 of the radius is the cut edge
        // of the glove.
        Loft(7,
            (root - Z(0.020f), r * 1.10f, r * 1.12f, SkinWeight.Of(hand), s_glove),
            (root, r * 1.28f, r * 1.16f, SkinWeight.Of(hand, 0.5f, one), s_glove),
            (root + Z(a * 0.45f), r * 1.20f, r * 1.16f, SkinWeight.Of(one), s_hem),
            (root + Z(a * 0.58f), r * 1.20f, r * 1.16f, SkinWeight.Of(one), s_hem),
            (root + Z(a * 0.585f), r * 0.98f, r * 0.98f, SkinWeight.Of(one), s_skin),
            (root + Z(a - 0.009f), r, r, SkinWeight.Of(one, 0.94f, two), s_knuckle),
            (root + Z(a), r * 1.09f, r * 1.04f, SkinWeight.Of(one, 0.5f, two), s_knuckle),
            (root + Z(a + 0.009f), r * 0.98f, r * 0.98f, SkinWeight.Of(one, 0.06f, two), s_skin),
            (root + Z(a + b - 0.007f), r * 0.94f, r * 0.95f, SkinWeight.Of(two, 0.94f, three), s_skin),
            (root + Z(a + b), r * 0.98f, r * 0.96f, SkinWeight.Of(two, 0.5f, three), s_skin),
            (root + Z(a + b + 0.007f), r * 0.92f, r * 0.93f, SkinWeight.Of(two, 0.06f, three), s_skin),
            (root + Z(a + b + (c * 0.62f)), r * 0.90f, r * 0.92f, tip, s_skin),
            (root + Z(a + b + (c * 0.82f)), r * 0.78f, r * 0.82f, tip, s_knuckle),
            (root + Z(a + b + (c * 0.94f)), r * 0.54f, r * 0.58f, tip, s_knuckle),
            (root + Z(a + b + c), r * 0.20f, r * 0.22f, tip, s_knuckle));
        // The palm is towards -_x, so +_x puts the nail on the back of the finger. It hangs on the
        // last bone alone and stays stiff.
        AddNail(root + new Vector3(_x * r * 0.72f, 0f, a + b + (c * 0.60f)), new(r * 0.42f, r * 1.15f, c * 0.50f), tip);
    }

    private void AddThumb()
    {
        int hand = _rig["hand" + Side], one = _rig["thumb1" + Side], two = _rig["thumb2" + Side], three = _rig["thumb3" + Side];
        (float a, float b, float c) = (ArmsRig.ThumbLinks[0], ArmsRig.ThumbLinks[1], ArmsRig.ThumbLinks[2]);
        Vector3 root = _rig.At("thumb1" + Side), wrist = _rig.At("hand" + Side);
        const float R = 0.0108f;
        SkinWeight tip = SkinWeight.Of(three);

        // The ball of the thumb stays with the hand, hides where the thumb turns and takes the hand's light, or it looks sewn on.
        Vector3 ball = root + new Vector3(_x * -0.001f, -0.0095f, 0.002f);
        // Dividing by float.MaxValue wipes out z, so the normals point straight out from the
        // wrist's axis as the palm's roughly do. A corner 0.010 across and 0.020 up gives (0.5,
        // 0.5, 0) before it is made one long.
        Loft(7, corner => Turn.Normal((corner - wrist) / new Vector3(0.020f, 0.040f, float.MaxValue)),
            (ball - Z(0.022f), 0.0050f, 0.0070f, SkinWeight.Of(hand), s_glove),
            (ball - Z(0.012f), 0.0100f, 0.0120f, SkinWeight.Of(hand), s_glove),
            (ball + Z(0.002f), 0.0130f, 0.0155f, SkinWeight.Of(hand), s_glove),
            (ball + Z(0.016f), 0.0128f, 0.0145f, SkinWeight.Of(hand, 0.7f, one), s_glove),
            (ball + Z(0.030f), 0.0060f, 0.0070f, SkinWeight.Of(hand, 0.7f, one), s_glove));
        // The two rings at the glove's edge share the weight 0.7, so that cloth and skin move
        // together there when the joint bends.
        Loft(7,
            (root - Z(0.004f), 0.0110f, 0.0115f, SkinWeight.Of(hand), s_glove),
            (root + Z(0.008f), 0.0142f, 0.0146f, SkinWeight.Of(hand, 0.4f, one), s_glove),
            (root + Z(a * 0.55f), 0.0140f, 0.0142f, SkinWeight.Of(one), s_glove),
            (root + Z(a * 0.86f), 0.0134f, 0.0132f, SkinWeight.Of(one), s_hem),
            (root + Z(a * 0.97f), 0.0134f, 0.0130f, SkinWeight.Of(one, 0.7f, two), s_hem),
            (root + Z(a * 0.975f), R * 1.06f, R * 1.04f, SkinWeight.Of(one, 0.7f, two), s_knuckle),
            (root + Z(a + 0.006f), R * 1.02f, R, SkinWeight.Of(one, 0.2f, two), s_skin),
            (root + Z(a + b - 0.008f), R * 0.95f, R * 0.97f, SkinWeight.Of(two, 0.92f, three), s_knuckle),
            (root + Z(a + b), R * 1.06f, R * 1.02f, SkinWeight.Of(two, 0.5f, three), s_knuckle),
            (root + Z(a + b + 0.008f), R * 0.98f, R, SkinWeight.Of(two, 0.08f, three), s_skin),
            (root + Z(a + b + (c * 0.62f)), R * 0.94f, R * 0.98f, tip, s_skin),
            (root + Z(a + b + (c * 0.82f)), R * 0.78f, R * 0.84f, tip, s_knuckle),
            (root + Z(a + b + (c * 0.94f)), R * 0.54f, R * 0.60f, tip, s_knuckle),
            (root + Z(a + b + c), R * 0.20f, R * 0.24f, tip, s_knuckle));
        AddNail(root + new Vector3(_x * R * 0.74f, 0f, a + b + (c * 0.58f)), new(R * 0.42f, R * 1.25f, c * 0.52f), tip);
    }

    private void AddNail(Vector3 middle, Vector3 size, SkinWeight weight)
    {
        // The tilt changes its sign with the arm, which keeps the two hands mirror images.
        _shape.Block(middle, size, weight, s_nail, 1f, Turn.Y(_x * 7f));
    }

    private void Loft(int sides, params ReadOnlySpan<(Vector3 At, float Width, float Depth, SkinWeight Weight, Vector3 Color)> rings)
    {
        Loft(sides, null, rings);
    }

    /// <summary>
    /// Rings along the arm: the width is across the palm, the depth from the little finger to the thumb. A strip has the colour of
    /// its start. Round things look round because their corners know which way is out.
    /// </summary>
    private void Loft(int sides, Func<Vector3, Vector3>? outward,
        params ReadOnlySpan<(Vector3 At, float Width, float Depth, SkinWeight Weight, Vector3 Color)> rings)
    {
        SkinPoint[]? former = null;
        // The seed comes from the shape itself, so each run gives the same wool, and both cuffs
        // match because they start at the same z. At least one ring is needed.
        var dice = new Dice((int)(rings[0].At.Z * 1000f) + rings.Length);

        // Its rings are turned by half a side each, and no two triangles make a square: tufts, where squares would be a chequer.
        bool isWool = rings[0].Color == s_darkWool;
        float Vary() => isWool ? 1f - (0.04f * dice.Below(3)) : 1f;
        for (int i = 0; i < rings.Length; i++)
        {
            (Vector3 at, float width, float depth, SkinWeight weight, _) = rings[i];

            // Where a shape grows thinner, its surface looks ahead.
            (Vector3 before, float wider, _, _, Vector3 color) = rings[Math.Max(i - 1, 0)];
            // From 0.056 to 0.051 wide over 0.045 the slope is 0.11, so the heart lies 0.0057
            // behind the ring and the normals lean forward. The first ring is compared with itself
            // and one that goes back has a negative step; both get 0, which also avoids dividing
            // by zero. The limits tame near-upright steps such as the strap's edge, where the
            // slope would be -4.
            float step = at.Z - before.Z, slope = step > 1e-5f ? Math.Clamp((wider - width) / step, -1.2f, 1.6f) : 0f;
            Vector3 heart = at - Z(slope * width);
            SkinPoint[] ring = Array.ConvertAll(
                SkinPoint.Ring(at, new Vector3(width, 0f, 0f), new Vector3(0f, depth, 0f), sides, _ => weight, isWool ? i * 0.5f : 0.5f),
                point => point with { Normal = outward?.Invoke(point.At) ?? Turn.Normal(point.At - heart) });
            if (former is null)
            {
                Close(ring, at, weight, rings[0].Color, -1f);
            }
            else
            {
                for (int k = 0; k < sides; k++)
                {
                    int next = (k + 1) % sides;
                    // Two triangles fill the gap between neighbouring corners of both rings, and
                    // next wraps to 0 to close the tube. Each draws its own shade.
                    _shape.Triangle(former[k], ring[k], former[next], color, Vary());
                    _shape.Triangle(former[next], ring[k], ring[next], color, Vary());
                }
            }

            former = ring;
        }

        Close(former!, rings[^1].At, rings[^1].Weight, rings[^1].Color, 1f);
    }

    private void Close(SkinPoint[] ring, Vector3 tip, SkinWeight weight, Vector3 color, float way)
    {
        // The middle looks straight along z while the corners keep their sideways normals, so a
        // flat end is shaded as if it were rounded.
        var end = new SkinPoint(tip, weight) { Normal = Z(way) };
        for (int i = 0; i < ring.Length; i++)
        {
            _shape.Triangle(ring[i], end, ring[(i + 1) % ring.Length], color);
        }
    }
}
