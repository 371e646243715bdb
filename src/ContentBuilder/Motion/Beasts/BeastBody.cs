/*
 * Builds the skinned shape of an animal at rest, with y as height, z running from tail to head and
 * left at negative x. Add lays trunk, skull, chin, tail and legs into the one Shape; ears, eyes,
 * crest and spikes are put onto the same Shape by separate calls. AddLine makes tubes from the
 * plan's rings and asks Weigh which bones carry the trunk, as Crest does for its tufts. IsFar
 * gives tubes, legs and paws fewer corners and drops small spikes, but leaves the bones as they
 * are.
 */
using System;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Makes the shape of a four-legged animal from its plan.</summary>
internal sealed class BeastBody
{
    /// <summary>
    /// Half an outline, from one edge of the sole over the top to the other. Both ends have y = 0,
    /// so the side that closes it lies flat on the ground.
    /// </summary>
    private static readonly Vector2[] s_paw = [new(1f, 0f), new(0.95f, 0.55f), new(0.5f, 1f), new(-0.5f, 1f), new(-0.95f, 0.55f),
        new(-1f, 0f)];
    /// <summary>
    /// In the order of _line: Weigh uses one index for the place and its bone.
    /// </summary>
    private static readonly string[] s_lineBones = ["hips", "spine", "chest", "neck", "head"];

    /// <summary>
    /// AddLine draws three numbers for each corner, charred or not, so Heat alone doesn't shift the
    /// tints. Another draw, or lines added in another order, would change those that follow.
    /// </summary>
    private readonly Dice _dice = new(7);
    private readonly Vector2[] _line;

    public BeastBody(BeastPlan plan, Rig rig, bool isFar)
    {
        Plan = plan;
        Rig = rig;
        IsFar = isFar;
        _line = [plan.Hips, plan.Spine, plan.Chest, plan.Neck, plan.Head];
    }

    public BeastPlan Plan { get; }

    public Rig Rig { get; }

    public Shape Shape { get; } = new();

    public bool IsFar { get; }

    /// <summary>All that every animal has.</summary>
    public void Add()
    {
        SkinWeight head = SkinWeight.Of(Rig["head"]), jaw = SkinWeight.Of(Rig["jaw"]);

        // A corner lies on top, never a side: with an even number of colours one flank would be darker.
        AddLine(Plan.Trunk, IsFar ? 6 : 10, Weigh, GetTrunkColor);
        AddLine(Plan.Skull, IsFar ? 5 : 8, _ => head, (_, ring) => ring.Color ?? Plan.Fur);
        AddLine(Plan.Chin, IsFar ? 4 : 6, _ => jaw,
            (side, ring) => side is 0 or 1 && !IsFar ? Plan.Mouth : ring.Color ?? Plan.Light);
        AddTail();
        AddLegs("L", -1f);
        AddLegs("R", 1f);
    }

    /// <summary>The two bones of the back that move a place most.</summary>
    public SkinWeight Weigh(Vector2 at)
    {
        // Along counts joints and the way between them: 1.25 is a quarter of the way from spine to
        // chest.
        float best = float.MaxValue, along = 0f;
        for (int i = 0; i + 1 < _line.Length; i++)
        {
            Vector2 way = _line[i + 1] - _line[i];
            float share = Vector2.Dot(at - _line[i], way) / way.LengthSquared();
            // A segment ends at its joints. Only the first may run on backwards and the last
            // onwards, so that rump and snout are measured against the line itself and not its end
            // point.
            share = Math.Clamp(share, i == 0 ? -1f : 0f, i == _line.Length - 2 ? 2f : 1f);
            float distance = Vector2.DistanceSquared(at, _line[i] + (way * share));
            if (distance < best)
            {
                (best, along) = (distance, i + share);
            }
        }

        // For along = 1.25 the joint is 1, and the ramp from 0.5 to 1.5 is three quarters of the
        // way from hips to spine. At 2.5, where the joint changes from 2 to 3, either choice gives
        // the chest alone, so the weights don't jump there.
        int joint = Math.Clamp((int)MathF.Round(along), 1, _line.Length - 1);
        return SkinWeight.Of(Rig[s_lineBones[joint]], Turn.Ramp(joint - 0.5f, joint + 0.5f, along), Rig[s_lineBones[joint - 1]]);
    }

    /// <summary>
    /// A pointed tuft of fur, a bristle or a tooth, from the skin to its tip. Small ones aren't seen from afar.
    /// </summary>
    public void Spike(Vector3 at, Vector3 tip, float width, SkinWeight weight, Vector3 color)
    {
        // The limit goes with the leg: at a leg of 0.5, whatever is shorter than 0.08 is left out.
        if (IsFar && Vector3.Distance(at, tip) < Plan.Leg * 0.16f)
        {
            return;
        }

        Vector3 along = Turn.Normal(tip - at);
        // Crossed with an axis that is nearly parallel, the product would have almost no length to
        // normalize, so a spike that points sideways takes Y instead of X.
        Vector3 side = Turn.Normal(Vector3.Cross(along, MathF.Abs(along.X) > 0.8f ? Vector3.UnitY : Vector3.UnitX)) * width;
        Vector3 other = Turn.Normal(Vector3.Cross(along, side)) * width;
        SkinPoint[] root =
            [new(at + side, weight), new(at - (side * 0.6f) + (other * 0.8f), weight),
                new(at - (side * 0.6f) - (other * 0.8f), weight)];
        Shape.Close(root, tip, weight, color);
    }

    /// <summary>Tufts or bristles along the back, the longest over the shoulders.</summary>
    public void Crest(float from, float to, int count, float width, float height)
    {
        for (int i = 0; i < count; i++)
        {
            // Each tuft stands in the middle of its slot: four of them at 0.125, 0.375, 0.625 and
            // 0.875 of the way. Even ones lean to positive x, odd ones to negative.
            float share = (i + 0.5f) / count, z = float.Lerp(from, to, share), turn = i % 2 == 0 ? 1f : -1f;
            // Finds the first ring ahead of z, so the trunk's rings must come in rising z, and
            // from and to belong inside the trunk.
            int ring = Math.Clamp(Array.FindIndex(Plan.Trunk, each => each.Z > z), 1, Plan.Trunk.Length - 1);
            BodyRing behind = Plan.Trunk[ring - 1], ahead = Plan.Trunk[ring];
            float top = float.Lerp(behind.Y + behind.Height, ahead.Y + ahead.Height, (z - behind.Z) / (ahead.Z - behind.Z));
            // Of five tufts the middle one has the full height. The second, at 0.3 of the way,
            // gets 0.91 × 0.8 = 0.73 of it, as odd ones are a fifth smaller.
            float size = height * (0.55f + (0.45f * MathF.Sin(MathF.PI * share))) * (0.9f + (0.1f * turn));
            Spike(
                new Vector3(0f, top - (width * 0.5f), z + (width * 0.3f)),
                new Vector3(turn * 0.12f * size, top + (size * 0.62f), z - (size * 0.95f)),
                width * 0.8f, Weigh(new Vector2(z, top)), Plan.Dark);
        }
    }

    /// <summary>An ear like a leaf, hollow in front.</summary>
    public void Ear(float x, Vector3 root, Vector3 tip, float width, Vector3 back, Vector3 inner)
    {
        SkinWeight ear = SkinWeight.Of(Rig[x < 0f ? "earL" : "earR"]);
        Vector3 outward = new(x * width, 0f, 0f);
        SkinPoint At(Vector3 at) => new(at, ear);
        SkinPoint front = At(root - (outward * 0.5f) + new Vector3(0f, 0f, width * 0.5f));
        SkinPoint side = At(root + (outward * 0.8f) + new Vector3(0f, -width * 0.4f, width * 0.2f));
        SkinPoint behind = At(root + new Vector3(0f, 0f, -width * 0.6f));
        SkinPoint middle = At(Vector3.Lerp(root, tip, 0.5f) + (outward * 0.55f)), top = At(tip);
        Shape.Triangle(front, side, middle, inner, 0.8f);
        Shape.Triangle(front, middle, top, inner, 0.9f);
        Shape.Triangle(side, behind, middle, back);
        Shape.Triangle(behind, top, middle, back);
        Shape.Triangle(front, behind, top, back, 0.92f);
    }

    /// <summary>An eye below a dark brow.</summary>
    public void Eye(float x, Vector3 at, float size, float angle)
    {
        SkinWeight head = SkinWeight.Of(Rig["head"]);
        // Glow belongs to the shape and not to the block, so it goes back to zero before the brow
        // is added.
        Shape.Glow = Plan.EyeGlow;
        Shape.Block(at, new Vector3(0.7f, 0.8f, 1.2f) * size, head, Plan.Eyes, 1f, Turn.Y(x * angle));
        Shape.Glow = 0f;
        Shape.Block(
            at + new Vector3(x * size * 0.05f, size * 0.75f, 0f), new Vector3(1.3f, 0.7f, 2.2f) * size, head, Plan.Dark, 1f,
            Turn.Z(x * 22f) * Turn.Y(x * angle) * Turn.X(14f));
    }

    /// <summary>
    /// A ring's own colour wins over the pattern. Of ten corners, number 2 stands at 2.5 / 10 of a
    /// turn, straight up, and number 7 straight down: dark and light are numbered about these two,
    /// and the saddle adds a dark side on each flank.
    /// </summary>
    private Vector3 GetTrunkColor(int side, BodyRing ring)
    {
        if (ring.Color is { } own)
        {
            return own;
        }

        if (IsFar)
        {
            return side == 1 ? Plan.Dark : side == 4 ? Plan.Light : Plan.Fur;
        }

        bool isSaddle = side is 0 or 3 && ring.Z > Plan.Saddle.X && ring.Z < Plan.Saddle.Y;
        return side is 1 or 2 || isSaddle ? Plan.Dark : side is 6 or 7 ? Plan.Light : Plan.Fur;
    }

    /// <summary>
    /// A closed tube through rings that stand across their line, with a keel above and flanks that fall in below.
    /// </summary>
    private void AddLine(BodyRing[] rings, int sides, Func<Vector2, SkinWeight> weigh, Func<int, BodyRing, Vector3> getColor)
    {
        if (IsFar && rings.Length > 4)
        {
            // The last ring stays so that the length does: six rings leave 0, 2, 4 and 5.
            rings = rings.Where((ring, i) => i % 2 == 0 || i == rings.Length - 1).ToArray();
        }

        SkinPoint[] former = [];
        for (int i = 0; i < rings.Length; i++)
        {
            // The direction at a ring comes from both neighbours, at the ends from one. This takes
            // at least two rings at different places, or there is nothing to normalize.
            BodyRing ring = rings[i], behind = rings[Math.Max(i - 1, 0)], ahead = rings[Math.Min(i + 1, rings.Length - 1)];
            var along = Vector2.Normalize(new Vector2(ahead.Z - behind.Z, ahead.Y - behind.Y));
            var up = new Vector3(0f, along.X, -along.Y);
            var middle = new Vector3(0f, ring.Y, ring.Z);
            SkinWeight weight = weigh(new Vector2(ring.Z, ring.Y));
            var points = new SkinPoint[sides];
            for (int side = 0; side < sides; side++)
            {
                // Char breaks anyhow, not along lines.
                float wild = Plan.Heat is null ? 0f : 1f, place = (side + 0.5f + (wild * _dice.Range(-0.28f, 0.28f))) / sides;
                // Flanks are drawn in above and below the middle: 45 degrees up leaves 0.89 of the
                // width, 45 degrees down 0.84.
                float high = Turn.Sine(place), narrow = high > 0f ? 1f - (0.16f * high) : 1f + (0.22f * high);
                float x = Turn.Cosine(place) * ring.Width * narrow;
                points[side] = new SkinPoint(middle + new Vector3(x, 0f, wild * _dice.Range(-0.028f, 0.028f))
                    + (up * (high * ring.Height)), weight) { Tint = new Vector3(_dice.Range(0.92f, 1.06f)) };
            }

            if (i > 0)
            {
                Shape.Bridge(former, points, side => getColor(side, ring));
            }

            if (i == 0 || i == rings.Length - 1)
            {
                Shape.Close(points, middle, weight, getColor(0, ring));
            }

            former = points;
        }
    }

    private void AddTail()
    {
        int last = Plan.Tail.Length - 1;
        var rings = new (Vector3, float, float, SkinWeight)[last + 1];
        for (int i = 0; i <= last; i++)
        {
            // A ring at a joint is shared half and half by the bones that meet there. Five places
            // need the bones tail1 to tail4, and a radius each.
            SkinWeight weight = i == 0 ? SkinWeight.Of(Rig["hips"], 0.5f, Rig["tail1"])
                : i == last ? SkinWeight.Of(Rig[$"tail{i}"]) : SkinWeight.Of(Rig[$"tail{i}"], 0.5f, Rig[$"tail{i + 1}"]);
            rings[i] = (new Vector3(0f, Plan.Tail[i].Y, Plan.Tail[i].X), Plan.TailRadii[i], Plan.TailRadii[i], weight);
        }

        Shape.Limb(Plan.Dark, IsFar ? 4 : 6, Vector3.UnitX, rings);
    }

    private void AddLegs(string side, float x)
    {
        int blade = Rig["blade" + side], arm = Rig["arm" + side], forearm = Rig["forearm" + side], wrist = Rig["wrist" + side];
        int thigh = Rig["thigh" + side], shin = Rig["shin" + side], hock = Rig["hock" + side];
        Vector3 inward = new(-x * Plan.FrontTrack * 0.25f, 0f, 0f);
        // Places must match FrontRadii one by one, and the far rings are indexes into both: 0, 1,
        // 3 and 6 are blade, arm, elbow and the end above the paw. Rings at joints share two
        // bones, which spreads the bend.
        AddLeg(
            Plan.FrontRadii, [0, 1, 3, 6],
            (At("blade") + inward, SkinWeight.Of(blade, 0.7f, Rig["chest"])),
            (At("arm") + (inward * 0.4f), SkinWeight.Of(blade, 0.55f, arm)),
            (Between("arm", "forearm", 0.5f), SkinWeight.Of(arm)), (At("forearm"), SkinWeight.Of(arm, 0.5f, forearm)),
            (Between("forearm", "wrist", 0.4f), SkinWeight.Of(forearm)), (At("wrist"), SkinWeight.Of(forearm, 0.5f, wrist)),
            (Between("wrist", "paw", 0.85f), SkinWeight.Of(wrist)));
        inward = new Vector3(-x * Plan.HindTrack * 0.3f, 0.02f * Plan.Leg, 0f);
        AddLeg(
            Plan.HindRadii, [0, 2, 4, 5],
            (At("thigh") + inward, SkinWeight.Of(thigh, 0.4f, Rig["hips"])),
            (Between("thigh", "shin", 0.45f), SkinWeight.Of(thigh)),
            (At("shin"), SkinWeight.Of(thigh, 0.5f, shin)), (Between("shin", "hock", 0.5f), SkinWeight.Of(shin)),
            (At("hock"), SkinWeight.Of(shin, 0.5f, hock)), (Between("hock", "toes", 0.85f), SkinWeight.Of(hock)));
        AddPaw(At("paw"), Rig["paw" + side], wrist);
        AddPaw(At("toes"), Rig["toes" + side], hock);

        Vector3 At(string bone) => Rig.At(bone + side);
        Vector3 Between(string from, string to, float share) => Vector3.Lerp(At(from), At(to), share);
    }

    /// <summary>From afar a leg has fewer rings, and is thicker: it would vanish between the points of the picture.</summary>
    private void AddLeg(Vector2[] radii, int[] farRings, params (Vector3 At, SkinWeight Weight)[] places)
    {
        float thickness = IsFar ? 1.4f : 1f;
        int[] used = IsFar ? farRings : Enumerable.Range(0, places.Length).ToArray();
        Shape.Limb(Plan.Fur, IsFar ? 3 : 7, Vector3.UnitX, used.Select(i =>
            (places[i].At, radii[i].X * thickness, radii[i].Y * thickness, places[i].Weight)).ToArray());
    }

    /// <summary>Flat below, so that it stands.</summary>
    private void AddPaw(Vector3 knuckle, int bone, int leg)
    {
        // Size holds half the width, the height and the length. The knuckle gives only x and z:
        // the sole is at y = 0, where the ground has to be.
        Vector3 size = Plan.Paw, color = Plan.Hooves ?? Plan.Dark;
        SkinWeight paw = SkinWeight.Of(bone);
        if (IsFar)
        {
            Vector3 middle = new(knuckle.X, size.Y * 0.5f, knuckle.Z + (size.Z * 0.2f));
            Shape.Block(middle, new Vector3(size.X * 2.2f, size.Y, size.Z), paw, color, 0.7f);
            return;
        }

        // Three cuts from back to front, placed by shares of the length from the knuckle. The heel
        // hangs partly on the leg's bone, so it gives when the paw bends.
        SkinPoint[] heel = Cut(-0.3f, 0.7f, 1.1f, SkinWeight.Of(bone, 0.7f, leg)), ball = Cut(0.2f, 1f, 1f, paw),
            tip = Cut(0.7f, 0.75f, 0.5f, paw);
        Shape.Close(heel, new Vector3(knuckle.X, size.Y * 0.5f, knuckle.Z - (size.Z * 0.3f)), paw, color);
        Shape.Bridge(heel, ball, color);
        Shape.Bridge(ball, tip, color);
        Shape.Close(tip, new Vector3(knuckle.X, size.Y * 0.2f, knuckle.Z + (size.Z * 0.75f)), paw, color);

        SkinPoint[] Cut(float ahead, float width, float height, SkinWeight weight) =>
            Array.ConvertAll(s_paw, point => new SkinPoint(
            new Vector3(knuckle.X + (point.X * width * size.X), point.Y * height * size.Y, knuckle.Z + (ahead * size.Z)),
            weight));
    }
}
