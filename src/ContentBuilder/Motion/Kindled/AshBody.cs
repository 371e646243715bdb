/*
 * Builds the mesh of a burnt body, standing over a heap of ash, from the bones of a rig. Make is
 * the way in: it adds trunk, skull, limbs, rags and splinters to one shape, dusts that shape by
 * the direction of its facets, and lets Charring break it along the heat that GetHeat gives. A
 * second instance then adds heap, cinders and flakes to the broken shape, so these are neither
 * dusted nor cracked. The parts share the shape, its Glow switch and the dice, so their order
 * matters: Glow must go back to 0 after a glowing part, and a draw shifts those after it.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What is left of somebody: a shell of char with a fire in the breast, ash on all that faces up, and behind it splinters that no
/// longer touch the body. From afar it has fewer sides, and thicker limbs.
/// </summary>
internal sealed class AshBody
{
    /// <summary>
    /// Also a mark: Dust recolours just the facets whose paint equals this value exactly. A part
    /// painted in a slightly different ash would miss its dust.
    /// </summary>
    private static readonly Vector3 s_ash = Tones.Hex(0x4E4743);
    private static readonly Vector3 s_char = Tones.Hex(0x2A2524);
    private static readonly Vector3 s_pale = Tones.Hex(0x857C74);
    private static readonly Vector3 s_cloth = Tones.Hex(0x262020);
    private static readonly Vector3 s_hollow = Tones.Hex(0x090707);
    private static readonly Vector3 s_spark = Tones.Hex(0xFFC060);

    private readonly Shape _shape = new() { Variety = 0f };
    /// <summary>
    /// Starts from a fixed number and is drawn from in the order of the calls in Make. One more
    /// draw in AddRags changes the later rags, the splinters and the dust too.
    /// </summary>
    private readonly Dice _dice = new(23);
    private readonly Rig _rig;
    private readonly bool _isFar;

    private AshBody(Rig rig, bool isFar)
    {
        _rig = rig;
        _isFar = isFar;
    }

    /// <summary>
    /// Dust has to follow the last body part, because it sees only facets that are already there,
    /// and it comes before the breaking so that Charring gets the final colours. The second AshBody
    /// brings fresh dice, so the look of the heap does not depend on how many draws the body took.
    /// </summary>
    public static Shape Make(Rig rig, bool isFar)
    {
        var body = new AshBody(rig, isFar);
        body.AddTrunk();
        body.AddSkull();
        body.AddSide("L", -1f);
        body.AddSide("R", 1f);
        body.AddRags();
        body.AddSplinters();
        body.Dust();
        Shape burnt = Charring.Break(body._shape, GetHeat);
        return new AshBody(rig, isFar).AddHeapAndFlakes(burnt);
    }

    /// <summary>Hottest in the hollow of the breast; a crack runs over the skull, others down the arms.</summary>
    private static float GetHeat(Vector3 at)
    {
        // Each source loses heat evenly with distance: the breast reaches zero after about 0.23 m,
        // the skull after 0.09 m, the elbows after 0.12 m. A point 0.1 m from the middle of the
        // breast gets 0.95 - 0.42 = 0.53.
        float breast = 0.95f - (Vector3.Distance(at, new Vector3(0f, 1.34f, 0.12f)) * 4.2f);
        float skull = 0.36f - (Vector3.Distance(at, new Vector3(0.05f, 1.87f, 0.08f)) * 4f);
        // Dropping the sign of X lets one point serve both elbows. The skull's point keeps its
        // sign, so that its crack lies on one side.
        float elbows = 0.42f - (Vector3.Distance(at with { X = MathF.Abs(at.X) }, new Vector3(0.42f, 1.14f, 0f)) * 3.4f);
        // The strongest source wins and they don't add up. Far from all three the result is below
        // zero.
        return MathF.Max(breast, MathF.Max(skull, elbows));
    }

    private SkinWeight Of(string bone) => SkinWeight.Of(_rig[bone]);

    private SkinWeight Between(string first, float share, string second) => SkinWeight.Of(_rig[first], share, _rig[second]);

    /// <summary>Like a lantern: almost no waist, and a breast that has fallen in over its fire.</summary>
    private void AddTrunk()
    {
        // AddBand reckons the front from the number of sides, so its half widths must be looked at
        // again when these counts change.
        int sides = _isFar ? 6 : 12;
        (float Y, float Width, float Depth, float Hollow, SkinWeight Weight)[] rings =
        [
            (0.78f, 0.09f, 0.07f, 0f, Of("hips")), (0.88f, 0.15f, 0.105f, 0f, Of("hips")),
            (0.98f, 0.115f, 0.082f, 0f, Between("hips", 0.6f, "spine")), (1.08f, 0.085f, 0.068f, 0f, Of("spine")),
            (1.17f, 0.12f, 0.095f, 0.2f, Between("spine", 0.5f, "chest")), (1.26f, 0.16f, 0.125f, 0.85f, Of("chest")),
            (1.36f, 0.178f, 0.135f, 1f, Of("chest")), (1.44f, 0.184f, 0.125f, 0.6f, Of("chest")), (1.50f, 0.168f, 0.10f, 0f, Of("chest")),
            (1.555f, 0.072f, 0.058f, 0f, Between("chest", 0.5f, "neck")), (1.66f, 0.042f, 0.044f, 0f, Of("neck")),
        ];
        SkinPoint[]? former = null;
        for (int i = 0; i < rings.Length; i++)
        {
            (float y, float width, float depth, float hollow, SkinWeight weight) = rings[i];
            SkinPoint[] ring = SkinPoint.Ring(new Vector3(0f, y, -0.01f), new Vector3(width, 0f, 0f), new Vector3(0f, 0f, -depth), sides,
                _ => weight);
            for (int side = 0; side < sides; side++)
            {
                Vector3 at = ring[side].At;
                // Only the front of a ring is pushed in, towards its middle at Z -0.01. In the
                // ring at 1.36, with depth 0.135 and hollow 1, a point at the very front goes
                // three quarters of the way, from Z 0.125 to 0.024; points less than 0.7 of the
                // depth ahead stay.
                float cave = hollow * 0.75f * Turn.Ramp(0.7f, 0.95f, (at.Z + 0.01f) / depth);
                ring[side] = ring[side] with { At = at with { Z = float.Lerp(at.Z, -0.01f, cave) } };
            }

            if (former is null)
            {
                // The lowest ring has no ring before it to be joined to, so it is closed with a
                // point at its own height.
                _shape.Close(ring, new Vector3(0f, y, 0f), weight, s_char);
            }
            else
            {
                // Bands 5 to 8 join the rings from 1.17 to 1.50, where the breast is hollow. The
                // numbers are places in the table above, so a ring added below them moves the
                // fire.
                AddBand(former, ring, i is > 4 and < 9);
            }

            former = ring;
        }

        for (int rib = 0; rib < (_isFar ? 0 : 5); rib++)
        {
            // The ribs close over the fire; one has broken off on the right.
            float y = 1.215f + (rib * 0.053f), wide = 0.105f + (rib * 0.008f);
            foreach (float x in new[] { -1f, 1f })
            {
                // On rib 2 the second point lies 0.075 from the middle, so an end at 0.07 leaves a
                // stump. The other ribs go on to 0.016 and leave a narrow gap between left and
                // right.
                float end = rib == 2 && x > 0f ? 0.07f : 0.016f;
                _shape.Limb(s_ash, 4, Vector3.UnitY, (new Vector3(x * wide, y + 0.03f, 0.075f), 0.017f, 0.014f, Of("chest")),
                    (new Vector3(x * wide * 0.62f, y + 0.012f, 0.122f), 0.015f, 0.012f, Of("chest")),
                    (new Vector3(x * end, y - 0.012f, 0.126f), 0.005f, 0.005f, Of("chest")));
            }
        }
    }

    /// <summary>The sides in the middle of the front lie in the hollow and glow.</summary>
    private void AddBand(SkinPoint[] from, SkinPoint[] to, bool isHollow)
    {
        // Rings start at the side and pass the back first, so the front is at three quarters. With
        // 12 sides the middle is 9 and sides 7 to 10 burn; with 6 it is 4.5 and only side 4 does.
        float middle = from.Length * 0.75f, half = _isFar ? 1f : 2f;
        bool IsFire(int side) => isHollow && MathF.Abs(side + 0.5f - middle) < half;
        // Two passes share the band: a null colour leaves a side out, and what the first pass
        // leaves out the second fills with embers. Using the same test in both keeps the surface
        // free of gaps and double faces.
        _shape.Bridge(from, to, side => IsFire(side) ? null : s_ash);
        _shape.Glow = 1f;
        _shape.Bridge(Heat(from), Heat(to), side => IsFire(side) ? Charring.Ember : null);
        _shape.Glow = 0f;

        // White in the depth, dark red where it meets the ribs.
        static SkinPoint[] Heat(SkinPoint[] ring) => Array.ConvertAll(ring, point =>
        {
            // Full heat lies within 0.02 m of this point and none beyond 0.13 m, so the tint runs
            // from (0.85, 0.85, 0.6) down to (0.3, 0.22, 0.1). The tint goes into a new array; the
            // ring itself is used again for the next band and must keep its own.
            float far = (point.At - new Vector3(0f, 1.33f, 0.03f)).Length();
            float heat = Turn.Ramp(0.13f, 0.02f, far);
            return point with { Tint = new Vector3(0.3f + (0.55f * heat), 0.22f + (0.63f * heat), 0.1f + (0.5f * heat)) };
        });
    }

    /// <summary>Long and bowed, with two holes in which something still glows, and a jaw that has come loose.</summary>
    private void AddSkull()
    {
        // Whatever hangs on the jaw bone, the lower teeth included, moves apart from the skull
        // when the mouth opens.
        SkinWeight head = Of("head"), jaw = Of("jaw");
        _shape.Limb(s_ash, _isFar ? 5 : 10, Vector3.UnitX, (new Vector3(0f, 1.665f, 0.05f), 0.043f, 0.05f, head),
            (new Vector3(0f, 1.71f, 0.052f), 0.055f, 0.084f, head), (new Vector3(0f, 1.755f, 0.045f), 0.074f, 0.098f, head),
            (new Vector3(0f, 1.80f, 0.032f), 0.072f, 0.102f, head), (new Vector3(0f, 1.85f, 0.015f), 0.086f, 0.116f, head),
            (new Vector3(0f, 1.90f, -0.002f), 0.078f, 0.104f, head), (new Vector3(0f, 1.937f, -0.015f), 0.044f, 0.062f, head));

        // The mouth is a hole down to the fire.
        AddHole(new Vector3(0f, 1.672f, 0.125f), new Vector2(0.027f, 0.052f), 0f, head);
        AddGlow(new Vector3(0f, 1.655f, 0.126f), new Vector3(0.018f, 0.042f, 0.006f), head, Charring.Ember * 0.8f);
        foreach (float x in new[] { -1f, 1f })
        {
            // Two halves, one for each side, run down from the skull and meet at the chin, where X
            // is 0.
            _shape.Limb(s_char, _isFar ? 3 : 5, Vector3.UnitZ, (new Vector3(x * 0.058f, 1.715f, 0.045f), 0.02f, 0.014f, jaw),
                (new Vector3(x * 0.052f, 1.64f, 0.07f), 0.02f, 0.012f, jaw), (new Vector3(x * 0.03f, 1.585f, 0.118f), 0.018f, 0.012f, jaw),
                (new Vector3(0f, 1.575f, 0.135f), 0.014f, 0.016f, jaw));
            AddHole(new Vector3(x * 0.034f, 1.79f, 0.128f), new Vector2(0.024f, 0.031f), x * 20f, head);
            // The left eye is a third larger than the right, so the face is not even.
            float size = x < 0f ? 0.012f : 0.009f;
            AddGlow(new Vector3(x * 0.032f, 1.787f, 0.13f), new Vector3(size, size, 0.008f), head, s_spark);

            // Brow and cheek stand out over the holes.
            _shape.Limb(s_ash, 4, Vector3.UnitY, (new Vector3(x * 0.006f, 1.815f, 0.136f), 0.010f, 0.012f, head),
                (new Vector3(x * 0.045f, 1.832f, 0.122f), 0.012f, 0.014f, head), (new Vector3(x * 0.078f, 1.80f, 0.07f), 0.006f, 0.01f, head));
            _shape.Limb(s_ash, 4, Vector3.UnitY, (new Vector3(x * 0.026f, 1.742f, 0.134f), 0.007f, 0.009f, head),
                (new Vector3(x * 0.062f, 1.755f, 0.106f), 0.011f, 0.012f, head), (new Vector3(x * 0.078f, 1.77f, 0.05f), 0.006f, 0.008f, head));
            for (int tooth = 0; tooth < (_isFar ? 0 : 3); tooth++)
            {
                // The step back grows with the square: 0, 0.004 and 0.016 m. So the row of teeth
                // bends round the mouth; the lower row bends twice as much.
                float aside = x * (0.007f + (tooth * 0.012f)), back = tooth * tooth * 0.004f;
                AddSpike(new Vector3(aside, 1.722f, 0.136f - back), new Vector3(aside, 1.69f + (tooth * 0.005f), 0.137f - back), 0.0065f,
                    head, s_pale);
                AddSpike(new Vector3(aside, 1.585f + (tooth * 0.006f), 0.138f - (back * 2f)),
                    new Vector3(aside, 1.615f + (tooth * 0.006f), 0.139f - (back * 2f)), 0.006f, jaw, s_pale);
            }
        }
    }

    /// <summary>A dark opening in the face, turned by so many degrees.</summary>
    private void AddHole(Vector3 at, Vector2 size, float roll, SkinWeight weight)
    {
        // Nothing is cut out of the skull: a short dark tube stands 4 mm proud of the given point
        // and runs 35 mm back. Its far end leans to the middle of the head, for an eye at X 0.034
        // to 0.0255.
        Vector3 back = new(-at.X * 0.25f, 0f, -0.035f);
        _shape.Limb(s_hollow, _isFar ? 4 : 7, Vector3.Transform(Vector3.UnitX, Turn.Z(roll)), (at + back, size.X, size.Y, weight),
            (at + new Vector3(0f, 0f, 0.004f), size.X, size.Y, weight));
    }

    private void AddSide(string side, float x)
    {
        // The top of the thigh is shared with the hips, so the joint bends softly when the leg
        // swings.
        AddLimb("thigh" + side, "shin" + side, "foot" + side, 0.07f, 0.045f, 0.03f, Between("thigh" + side, 0.6f, "hips"));
        AddArm(side);
        Vector3 ankle = _rig.At("foot" + side);
        foreach ((Vector3 tip, float width) in new[] { (new Vector3(0f, 0f, 0.20f), 0.042f), (new Vector3(x * 0.06f, 0f, 0.10f), 0.036f),
            (new Vector3(0f, 0f, -0.11f), 0.034f) })
        {
            // Only X counts from the ankle. Height and Z of the tip are set outright, so toes and
            // heel end on the ground at 0 whatever the height of the ankle.
            AddSpike(ankle, new Vector3(ankle.X + tip.X, 0f, tip.Z), width, Of("foot" + side), s_char);
        }
    }

    /// <summary>The forearm is in pieces, which hang on a thread of fire; the claws are longer than any hand.</summary>
    private void AddArm(string side)
    {
        Vector3 shoulder = _rig.At("arm" + side), elbow = _rig.At("forearm" + side), wrist = _rig.At("hand" + side);
        SkinWeight upper = Of("arm" + side), lower = Of("forearm" + side), hand = Of("hand" + side), fingers = Of("fingers" + side);
        int sides = _isFar ? 4 : 6;
        float thick = _isFar ? 1.5f : 1f;
        _shape.Limb(s_ash, sides, Vector3.UnitZ, (shoulder, 0.052f * thick, 0.052f * thick, Between("arm" + side, 0.6f, "collar" + side)),
            (Vector3.Lerp(shoulder, elbow, 0.45f), 0.042f * thick, 0.042f * thick, upper), (elbow, 0.034f * thick, 0.034f * thick, upper));
        // The thread runs unbroken from elbow to wrist and is thinner than the pieces of char
        // around it, so it shows only in the gaps between them.
        _shape.Glow = 1f;
        _shape.Limb(Charring.Ember * 0.85f, 3, Vector3.UnitZ, (elbow, 0.014f * thick, 0.014f * thick, lower),
            (wrist, 0.010f * thick, 0.010f * thick, lower));
        _shape.Glow = 0f;
        // Shares of the way from elbow to wrist. The gaps at 0 to 0.05, 0.36 to 0.42 and 0.68 to
        // 0.74 bare the thread; pieces that touched would hide it.
        foreach ((float from, float to, float radius) in new[] { (0.05f, 0.36f, 0.036f), (0.42f, 0.68f, 0.032f), (0.74f, 1f, 0.027f) })
        {
            Vector3 start = Vector3.Lerp(elbow, wrist, from), end = Vector3.Lerp(elbow, wrist, to);
            _shape.Limb(s_ash, sides, Vector3.UnitZ, (start, radius * 0.85f * thick, radius * thick, lower),
                (Vector3.Lerp(start, end, 0.5f), radius * 1.1f * thick, radius * 1.1f * thick, lower),
                (end, radius * 0.8f * thick, radius * 0.9f * thick, lower));
        }

        Vector3 along = Turn.Normal(wrist - elbow);
        for (int claw = 0; claw < (_isFar ? 2 : 5); claw++)
        {
            // Runs from -1 to 1 over five claws, which gives lengths of 0.22, 0.28, 0.30, 0.28 and
            // 0.22 m. From afar there are two, at -0.5 and 0.5, both 0.28 m long.
            float across = _isFar ? claw - 0.5f : (claw - 2f) / 2f, length = 0.30f - (0.08f * across * across);
            Vector3 knuckle = wrist + (along * 0.085f) + new Vector3(0f, 0f, across * 0.036f);
            Vector3 joint = knuckle + (along * length * 0.42f) + new Vector3(0f, 0f, across * 0.02f);
            float width = _isFar ? 0.018f : 0.0105f;
            // Wrist and knuckle follow the hand, joint and tip the fingers, so a closing grip
            // bends the claw beyond the knuckle.
            _shape.Limb(s_char, 3, Vector3.UnitZ, (wrist, width * 1.2f, width * 1.2f, hand), (knuckle, width * 1.15f, width * 1.15f, hand),
                (joint, width, width, fingers), (knuckle + (along * length) + new Vector3(0f, 0f, across * 0.012f), 0.002f, 0.002f, fingers));
        }
    }

    private void AddLimb(string upper, string lower, string end, float top, float joint, float thin, SkinWeight first)
    {
        // Bones give the places, so the leg fits whatever rig is passed in. From afar the thin
        // spots gain most: the thigh goes from 0.07 to 0.091, the ankle from 0.03 to 0.057.
        Vector3 start = _rig.At(upper), middle = _rig.At(lower), last = _rig.At(end);
        (top, joint, thin) = _isFar ? (top * 1.3f, joint * 1.6f, thin * 1.9f) : (top, joint, thin);
        _shape.Limb(s_ash, _isFar ? 4 : 6, Vector3.UnitX, (start, top, top, first),
            (Vector3.Lerp(start, middle, 0.45f), top * 0.85f, top * 0.85f, Of(upper)), (middle, joint, joint, Between(upper, 0.5f, lower)),
            (Vector3.Lerp(middle, last, 0.35f), joint * 0.95f, joint * 0.95f, Of(lower)), (last, thin, thin, Between(lower, 0.5f, end)));
    }

    /// <summary>Strips of a coat, from the waist and the shoulders, longer behind.</summary>
    private void AddRags()
    {
        int strips = _isFar ? 7 : 15;
        for (int i = 0; i < strips; i++)
        {
            // Angle 0 points straight back and the strips end at 160 degrees on both sides, which
            // leaves 40 degrees open in front. The value behind falls from 1 at the back to 0.03
            // at the foremost strips.
            float angle = float.Lerp(-160f, 160f, i / (strips - 1f)) * Turn.Radians, behind = 0.5f + (0.5f * MathF.Cos(angle));
            var way = new Vector3(MathF.Sin(angle), 0f, -MathF.Cos(angle));
            float length = float.Lerp(0.28f, 0.72f, behind) * _dice.Range(0.55f, 1.1f);
            // Strips within about 53 degrees of the back follow the tail bone, five of the
            // fifteen; the others follow the thigh on their side, so that a stepping leg takes its
            // cloth along.
            string hem = behind > 0.8f ? "tail" : way.X < 0f ? "thighL" : "thighR";
            // The longest strip possible, 0.72 * 1.1 = 0.79 m, ends about 0.05 m above the ground.
            AddStrip(new Vector3(way.X * 0.12f, 1.06f, way.Z * 0.092f), new Vector3(way.X * 0.2f, 0.84f, way.Z * 0.17f),
                new Vector3(way.X * (0.21f + (0.12f * length)), 0.84f - length, (way.Z * 0.22f) - (0.12f * behind)), _isFar ? 0.07f : 0.036f,
                Between("hips", 0.5f, "spine"), Between(hem, 0.5f, "hips"));
        }

        for (int i = 0; i < (_isFar ? 3 : 7); i++)
        {
            // The divisor is the number of strips less one, so the last lands on 0.17. Change it
            // together with the count in the loop.
            float x = float.Lerp(-0.17f, 0.17f, i / (_isFar ? 2f : 6f));
            AddStrip(new Vector3(x, 1.515f, -0.06f), new Vector3(x * 1.1f, 1.30f, -0.16f),
                new Vector3(x * 1.2f, 0.86f + (0.22f * _dice.Next()), -0.2f - (0.06f * _dice.Next())), _isFar ? 0.08f : 0.038f, Of("chest"),
                Between("chest", 0.6f, "spine"));
        }
    }

    /// <summary>The ash shape seems to be blown away from behind: splinters stand off skull, shoulders and back.</summary>
    private void AddSplinters()
    {
        for (int i = 0; i < (_isFar ? 5 : 26); i++)
        {
            // Every third splinter belongs to the skull, the rest to shoulders and back, and each
            // follows the bone it stands off from.
            bool isSkull = i % 3 == 0;
            float x = _dice.Range(-1f, 1f), far = _dice.Next();
            Vector3 root = isSkull ? new Vector3(x * 0.07f, _dice.Range(1.80f, 1.96f), -0.09f)
                : new Vector3(x * 0.22f, _dice.Range(1.38f, 1.54f), -0.1f);
            Vector3 way = Turn.Normal(new Vector3(x * 0.5f, 0.75f, -0.8f));
            // Squaring keeps most splinters close to the body: a draw of 0.5 puts one 0.075 m
            // away, not 0.13, and the farthest are at 0.24.
            Vector3 from = root + (way * (0.02f + (0.22f * far * far)));
            // The farther away, the shorter and thinner: from 0.13 m down to 0.05. Those painted
            // ash are dusted later like the body.
            float length = (0.13f - (0.08f * far)) * (_isFar ? 2f : 1f);
            AddSpike(from, from + (way * length), 0.024f - (0.012f * far), Of(isSkull ? "head" : "chest"), far > 0.6f ? s_ash : s_char);
        }
    }

    /// <summary>Ash lies on whatever faces up; below, the char shows.</summary>
    private void Dust()
    {
        // Going through by reference is what makes the new colours stay in the shape; a copy of
        // the facet would be lost.
        foreach (ref Facet facet in _shape.Facets)
        {
            if (facet.Paint != s_ash)
            {
                continue;
            }

            // The faces of bodies look inwards.
            float up = -Turn.Normal(Vector3.Cross(facet.B.Position - facet.A.Position, facet.C.Position - facet.A.Position)).Y;
            // A facet is pale once it tilts more than about 12 degrees upwards, char from about 6
            // degrees downwards, and upright faces between keep the ash.
            Vector3 color = up > 0.2f ? s_pale : up < -0.1f ? s_char : s_ash;
            // One draw serves all three corners, so a facet has a single flat shade and differs
            // from its neighbours.
            facet.A.Color = facet.B.Color = facet.C.Color = facet.Paint = color * _dice.Vary(0.12f);
        }
    }

    /// <summary>
    /// Works on the shape it is given, not on _shape, and returns that same object.
    /// </summary>
    private Shape AddHeapAndFlakes(Shape body)
    {
        SkinWeight heap = Of("heap");
        // Heights in the heap count from here and not from the 0 on which the feet stand.
        float ground = -AshRig.HeapDepth;
        SkinPoint[]? former = null;
        foreach ((float height, float radius) in new[] { (-0.1f, 1.0f), (0.02f, 0.82f), (0.09f, 0.62f), (0.16f, 0.4f), (0.22f, 0.18f) })
        {
            SkinPoint[] ring = SkinPoint.Ring(new Vector3(0f, ground + height, 0f), new Vector3(radius, 0f, 0f), new Vector3(0f, 0f, -radius),
                _isFar ? 7 : 15, _ => heap);
            // The points are shaken before the bands are built, and both bands beside a ring use
            // the same points, so no cracks open. The outer rim lies at -0.1 and moves by 0.025 at
            // most, so it stays below the heap's ground and hides the open underside.
            for (int i = 0; i < ring.Length; i++)
            {
                Vector3 at = ring[i].At;
                ring[i] = ring[i] with { At = new Vector3(at.X * _dice.Vary(0.1f), at.Y + _dice.Range(-0.025f, 0.025f), at.Z * _dice.Vary(0.1f)) };
            }

            if (former is not null)
            {
                body.Bridge(former, ring, _ => Tones.Mix(s_char, s_ash, _dice.Next()) * 1.1f);
            }

            former = ring;
        }

        body.Close(former!, new Vector3(0f, ground + 0.24f, 0f), heap, s_ash);
        for (int i = 0; i < (_isFar ? 6 : 34); i++)
        {
            // Cinders that still glow, and ends of charred bone.
            float angle = i * 2.4f, far = 0.1f + (0.62f * _dice.Next());
            // The height sinks with the distance, as the heap does. At 0.4 m it is 0.136, against
            // 0.16 for the ring there, so pieces lie a little sunken and don't float.
            var at = new Vector3(MathF.Cos(angle) * far, ground + 0.24f - (0.26f * far), MathF.Sin(angle) * far);
            bool isHot = i % 2 == 0;
            body.Glow = isHot ? 1f : 0f;
            // Even pieces are small hot lumps of uneven size and brightness, odd ones long, dark
            // and tilted. The angle, in radians above, only scatters the turns here: 216 degrees
            // from one piece to the next.
            body.Block(at, isHot ? new Vector3(0.055f, 0.05f, 0.05f) * _dice.Range(0.5f, 1.3f) : new Vector3(0.035f, 0.03f, 0.17f), heap, isHot ? Charring.Ember * _dice.Range(0.5f, 1f) : s_char, 0.6f,
                Turn.Y(angle * 90f) * Turn.X(isHot ? 10f : -38f));
        }

        for (int i = 0; i < (_isFar ? 0 : AshRig.Flakes); i++)
        {
            // A flake has a bone to itself, so it can drift alone. The rig must have bones from
            // flake0 up to one less than AshRig.Flakes.
            SkinWeight weight = Of($"flake{i}");
            Vector3 middle = _rig.At($"flake{i}");
            float size = _dice.Range(0.012f, 0.03f);
            SkinPoint At(float x, float y, float z) => new(middle + (new Vector3(x, y, z) * size), weight);
            body.Glow = i % 3 == 0 ? 1f : 0f;
            body.Triangle(At(1f, 0f, 0f), At(-0.6f, 0.8f, 0f), At(-0.4f, -0.6f, 0.7f), i % 3 == 0 ? Charring.Ember : i % 3 == 1 ? s_pale : s_char);
        }

        // The last cinder or flake may have left the glow on, and whatever the caller adds next
        // would shine.
        body.Glow = 0f;
        return body;
    }

    /// <summary>A torn strip of cloth that ends in two points.</summary>
    private void AddStrip(Vector3 from, Vector3 over, Vector3 tip, float half, SkinWeight first, SkinWeight second)
    {
        // Square to both the strip and the direction out from the body, so the cloth lies flat
        // around it. The added 0.001 keeps that direction from being zero for a start on the
        // middle axis.
        Vector3 side = Turn.Normal(Vector3.Cross(tip - from, new Vector3(from.X, 0f, from.Z + 0.001f))) * half;
        Vector3 color = _dice.Next() < 0.3f ? s_char : s_cloth;
        // The strip is half as wide again at the bend as at the top. One point ends at the tip,
        // the other 65 to 95 percent of the way there, which makes the hem ragged.
        SkinPoint a = new(from - side, first), b = new(from + side, first), c = new(over - (side * 1.5f), second),
            d = new(over + (side * 1.5f), second), end = new(tip - (side * 0.9f), second),
            other = new(Vector3.Lerp(over, tip, _dice.Range(0.65f, 0.95f)) + (side * 1.2f), second);
        _shape.Triangle(a, c, b, color);
        _shape.Triangle(b, c, d, color);
        _shape.Triangle(c, end, d, color, 0.85f);
        _shape.Triangle(d, end, other, color, 0.85f);
    }

    private void AddSpike(Vector3 at, Vector3 tip, float width, SkinWeight weight, Vector3 color)
    {
        Vector3 along = Turn.Normal(tip - at);
        // The cross product with X shrinks to nothing for a spike that lies along X, so such
        // spikes are measured against Y.
        Vector3 side = Turn.Normal(Vector3.Cross(along, MathF.Abs(along.X) > 0.8f ? Vector3.UnitY : Vector3.UnitX)) * width;
        Vector3 other = Turn.Normal(Vector3.Cross(along, side)) * width;
        // The three corners stand equally far from the middle, since 0.6 and 0.8 make a length of
        // 1. All share one weight, so a spike never bends.
        _shape.Close([new(at + side, weight), new(at - (side * 0.6f) + (other * 0.8f), weight),
            new(at - (side * 0.6f) - (other * 0.8f), weight)], tip, weight, color);
    }

    private void AddGlow(Vector3 at, Vector3 size, SkinWeight weight, Vector3 color)
    {
        // Expects the glow to be off on entry and leaves it off. From afar the block is half as
        // large again, so that eyes and mouth can still be seen.
        _shape.Glow = 1f;
        _shape.Block(at, size * (_isFar ? 1.5f : 1f), weight, color);
        _shape.Glow = 0f;
    }
}
