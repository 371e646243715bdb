/*
 * Builds the skinned mesh of a bird in its rest pose, wings spread, from the plan's measures and
 * the rig's joints. Make adds trunk, head and tail once and wings, quills and legs for each side,
 * all into one shared shape. Points are written in the measures of a crow and pass through At,
 * which scales them; those taken from the rig or from BirdRig.GetQuill are scaled already. With
 * isFar set, the same parts are made of fewer triangles and the eyes are left out.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A bird with open wings. Each wing has three parts that lie one upon the other when it is closed.</summary>
internal sealed class BirdBody(BirdPlan plan, Rig rig, bool isFar)
{
    /// <summary>
    /// Each Add method appends to this shape, and Make returns it, not a copy. Call Make once for
    /// each instance, or the bird is in there twice.
    /// </summary>
    private readonly Shape _shape = new();

    public Shape Make()
    {
        AddTrunk();
        AddHead();
        AddTail();
        foreach ((string side, float x) in new[] { ("L", -1f), ("R", 1f) })
        {
            AddWing(side, x);
            AddQuills(side, x);
            AddLeg(side);
        }

        return _shape;
    }

    private SkinWeight Of(string bone) => SkinWeight.Of(rig[bone]);

    /// <summary>
    /// Serves for offsets and radii as well as for points, since it only multiplies.
    /// </summary>
    private Vector3 At(float x, float y, float z) => new Vector3(x, y, z) * plan.Scale;

    /// <summary>
    /// Skins the body as a tube of rings, from the root of the tail to the face, closed by a point
    /// at either end.
    /// </summary>
    private void AddTrunk()
    {
        SkinWeight trunk = Of("trunk"), head = Of("head");
        float skull = plan.HeadSize, plump = plan.Plumpness;
        // The order must run from back to front, as each ring is joined to the one before. Rings
        // near the tail and neck joints are weighted to two bones, so the skin bends there instead
        // of breaking.
        ReadOnlySpan<(float Z, float Y, float Width, float Height, SkinWeight Weight)> rings =
        [
            (-0.16f, 0.192f, 0.02f, 0.016f, SkinWeight.Of(rig["tail"], 0.5f, rig["trunk"])),
            (-0.10f, 0.192f, 0.046f * plump, 0.045f * plump, trunk),
            (-0.03f, 0.193f, 0.060f * plump, 0.063f * plump, trunk),
            (0.035f, 0.202f, 0.058f * plump, 0.064f * plump, trunk),
            (0.08f, 0.226f, 0.043f * plump, 0.05f * plump, SkinWeight.Of(rig["trunk"], 0.4f, rig["neck"])),
            (0.115f, 0.256f, 0.036f * skull, 0.038f * skull, SkinWeight.Of(rig["neck"], 0.3f, rig["head"])),
            (0.145f, 0.264f, 0.034f * skull, 0.034f * skull, head),
            (0.168f, 0.258f, 0.018f * skull, 0.02f * skull, head),
        ];
        int sides = isFar ? 5 : 8;
        SkinPoint[] former = [];
        for (int i = 0; i < rings.Length; i++)
        {
            (float z, float y, float width, float height, SkinWeight weight) = rings[i];
            // The upright axis leans back by 0.3 of the height, so the rings are tilted, not
            // vertical.
            SkinPoint[] ring = SkinPoint.Ring(At(0f, y, z), At(width, 0f, 0f), At(0f, height, -height * 0.3f), sides,
                _ => weight);
            // The first ring has nothing behind it to be joined to, so it is closed to a point at
            // its own centre.
            if (i == 0)
            {
                _shape.Close(ring, At(0f, y, z), weight, plan.Back);
            }
            else
            {
                // The colour changes to the breast from the fourth ring on. The first half of the
                // sides is back, the rest is underside: four and four of 8, but two and three of
                // 5, as the division drops the remainder.
                Vector3 below = i >= 3 ? plan.Breast : plan.Belly;
                _shape.Bridge(former, ring, side => side < sides / 2 ? plan.Back : below);
            }

            former = ring;
        }

        // After the loop, former holds the foremost ring, which is still open.
        _shape.Close(former, At(0f, 0.255f, 0.172f), head, plan.Breast);
    }

    private void AddHead()
    {
        // The halves hang on different bones, so turning the jaw opens the beak. With up positive
        // the ridge lies above the edge, with up negative below it: for a crow 0.0136 up and
        // 0.0109 down.
        AddBeak(0.259f, 0.5f, 0.008f, Of("head"));
        AddBeak(0.249f, -0.4f, -0.002f, Of("jaw"));
        foreach (float x in isFar ? [] : new[] { -1f, 1f })
        {
            _shape.Block(At(x * 0.0265f * plan.HeadSize, 0.271f, 0.152f), At(0.008f, 0.011f, 0.011f), Of("head"),
                Tones.Hex(0x0A0A0A));
        }
    }

    private void AddBeak(float y, float up, float end, SkinWeight weight)
    {
        SkinPoint[] root =
        [
            new(At(-0.013f, y, 0.165f), weight), new(At(0f, y + (plan.BeakHeight * up * 1.6f), 0.163f), weight),
            new(At(0.013f, y, 0.165f), weight),
        ];
        _shape.Close(root, At(0f, 0.245f + end, 0.165f + plan.BeakLength), weight, plan.Beak);
    }

    /// <summary>Like a fan that isn't quite open.</summary>
    private void AddTail()
    {
        SkinWeight tail = Of("tail");
        // A crow's tail of 0.17 ends at -0.31; the outer tips stop 0.02 sooner, which rounds the
        // fan.
        float end = -0.14f - plan.TailLength;
        SkinPoint left = new(At(-0.022f, 0.194f, -0.12f), tail), right = new(At(0.022f, 0.194f, -0.12f), tail);
        SkinPoint[] tips =
        [
            new(At(-0.052f, 0.186f, end + 0.02f), tail), new(At(-0.018f, 0.192f, end), tail), new(At(0.018f, 0.192f, end), tail),
            new(At(0.052f, 0.186f, end + 0.02f), tail),
        ];
        // Outer feathers are a little darker, so the flat fan still shows its parts.
        _shape.Triangle(left, tips[0], tips[1], plan.Wing, 0.85f);
        _shape.Triangle(left, tips[1], tips[2], plan.Wing);
        _shape.Triangle(left, tips[2], right, plan.Wing);
        _shape.Triangle(right, tips[2], tips[3], plan.Wing, 0.85f);
    }

    private void AddWing(string side, float x)
    {
        // The plates overlap, 0.08 to 0.085 and 0.163 to 0.175, so no gap opens when the wing
        // bends at a joint.
        AddPlate(0f, 0.085f, -0.13f, -0.14f, Of("wing" + side));
        AddPlate(0.08f, 0.175f, -0.14f, -0.135f, Of("elbow" + side));
        AddPlate(0.163f, 0.232f, -0.115f, -0.055f, Of("hand" + side));

        void AddPlate(float from, float to, float backFrom, float backTo, SkinWeight weight)
        {
            SkinPoint Point(float along, float y, float z)
            {
                // Only the way along the wing is stretched by WingLength; its depth and thickness
                // stay. The start at 0.045 is the wing joint of BirdRig.
                return new SkinPoint(At(x * (0.045f + (along * plan.WingLength)), 0.228f + y, 0.05f + z), weight);
            }

            SkinPoint[] edge = [Point(from, 0f, 0.02f), Point(to, 0f, 0.022f)],
                ridge = [Point(from, 0.014f, -0.03f), Point(to, 0.013f, -0.03f)];
            // The tip lies 0.012 behind the middle of the rear edge, so each plate ends in a point
            // between its two corners.
            SkinPoint tip = Point((from + to) / 2f, -0.004f, ((backFrom + backTo) / 2f) - 0.012f);
            _shape.Strip(edge, ridge, plan.Back);
            _shape.Triangle(ridge[0], ridge[1], tip, plan.Wing);
            _shape.Triangle(ridge[0], tip, Point(from, -0.004f, backFrom), plan.Wing, 0.9f);
            _shape.Triangle(ridge[1], Point(to, -0.004f, backTo), tip, plan.Wing, 0.9f);
        }
    }

    /// <summary>The long feathers, spread like fingers.</summary>
    private void AddQuills(string side, float x)
    {
        // From afar every other feather is left out. Steps of two take 0, 2 and 4, so the first
        // and last remain and the wing keeps its outline; an even number of Quills would lose the
        // last.
        for (int i = 0; i < BirdRig.Quills; i += isFar ? 2 : 1)
        {
            (Vector3 root, Vector3 along) = BirdRig.GetQuill(plan, x, i);
            // Level and at a right angle to the feather. The far ones are wider, to fill the space
            // of those left out.
            Vector3 across = Turn.Normal(new Vector3(-along.Z, 0f, along.X)) * ((isFar ? 0.05f : 0.029f) * plan.Scale);
            SkinWeight weight = Of($"quill{i}{side}");
            SkinPoint left = new(root + (along * 0.55f) + across, weight), right = new(root + (along * 0.6f) - across, weight);
            // Alternate shades keep neighbours apart to the eye; from afar only even numbers are
            // left, so all are at full shade.
            float shade = i % 2 == 0 ? 1f : 0.86f;
            _shape.Triangle(new SkinPoint(root, weight), left, right, plan.Wing, shade);
            _shape.Triangle(left, new SkinPoint(root + along, weight), right, plan.Wing, shade);
        }
    }

    private void AddLeg(string side)
    {
        int thigh = rig["thigh" + side], shin = rig["shin" + side];
        Vector3 hip = rig.At("thigh" + side), knee = rig.At("shin" + side), ankle = rig.At("foot" + side);
        float scale = plan.Scale, width = plan.Scale * plan.LegWidth;
        // The knee's radius averages scale and leg width, as a go-between from the feathered thigh
        // to the shin, which goes by leg width alone. Its weight is shared by both bones for a
        // smooth bend.
        _shape.Limb(
            plan.Belly, isFar ? 3 : 4, Vector3.UnitX, (hip, 0.024f * scale, 0.03f * scale, SkinWeight.Of(thigh)),
            (knee, 0.007f * (scale + width), 0.007f * (scale + width), SkinWeight.Of(thigh, 0.5f, shin)));
        _shape.Limb(
            plan.Legs, 3, Vector3.UnitX, (knee, 0.006f * width, 0.006f * width, SkinWeight.Of(shin)),
            (ankle, 0.0055f * width, 0.0055f * width, SkinWeight.Of(shin)));
        SkinWeight foot = Of("foot" + side);
        // Three toes ahead and one behind; from afar only the middle one.
        foreach (float angle in isFar ? [0f] : new[] { -28f, 0f, 28f, 180f })
        {
            // The tip drops 0.009 below an ankle that stands at 0.012, so toes end just above the
            // ground. The hind toe is shorter.
            Vector3 way = Vector3.Transform(At(0f, -0.009f, angle > 90f ? 0.026f : 0.04f), Turn.Y(angle));
            Vector3 across = Vector3.Transform(At(0.005f * plan.LegWidth, 0f, 0f), Turn.Y(angle));
            _shape.Triangle(new SkinPoint(ankle + across, foot), new SkinPoint(ankle - across, foot),
                new SkinPoint(ankle + way, foot), plan.Legs);
        }
    }
}
