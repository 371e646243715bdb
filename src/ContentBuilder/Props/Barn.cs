/*
 * Builds the barn, what can be touched of it, and its hay lift, in metres from the middle of the
 * ground it stands on. MakeAll returns barn and lift as two parts, and the barn refers to the lift
 * by its template name. Make builds the outside twice, coarse for far away and fine for near, then
 * the inside, bakes the light and joins the fine outside with the inside. Openings and heaps are
 * described once, in fields that drawing and solids share. The field _isFar steers walls and
 * gates, so the order of these calls matters.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A barn of 10 × 7 m with a gate towards z. Hay lies on two lofts with a gap between them: a ladder leads to the right one,
/// a lift outside to the left one. Whoever wants to see the room below that one has to creep through a hole in its boards.
/// </summary>
internal sealed class Barn : PropFamily
{
    private const float Long = 5f;
    private const float Wide = 3.5f;

    /// <summary>Less lets the low sun into the corners, where it shines along a wall.</summary>
    private const float Thick = 0.22f;
    private const float Eaves = 4f;
    private const float Ridge = 7f;
    /// <summary>
    /// Rise of the roof per metre towards the ridge: 3 / 3.5, about 0.857. Roof, gables, rafters
    /// and the roof's solids have to follow it together.
    /// </summary>
    private const float Slope = (Ridge - Eaves) / Wide;
    private const float Loft = 2.95f;
    private const float Floor = 0.06f;

    /// <summary>From the middle to the edge of either loft.</summary>
    private const float Gap = 1.15f;

    /// <summary>The partition stands below the left loft.</summary>
    private const float PartitionX = -1.5f;
    /// <summary>
    /// The lift's deck reaches 0.93 m to either side, so its edge stops at -5.07, just short of the
    /// gable at -5 whose boards stand out by up to 0.03.
    /// </summary>
    private const float LiftX = -6f;

    private static readonly Vector3 s_boards = Tones.Hex(0x7C6650);
    private static readonly Vector3 s_roof = Tones.Hex(0x6F5648);
    private static readonly Vector3 s_red = Tones.Hex(0x8A4B3C);

    /// <summary>Loose hay: where each heap lies, how wide and how high it is.</summary>
    private static readonly (Vector3 Foot, float Radius, float Height)[] s_heaps =
    [
        (V(3.6f, Loft, -2f), 1.25f, 1f), (V(4f, Loft, 0.4f), 0.8f, 0.5f), (V(-3.9f, Loft, 2.4f), 0.95f, 0.7f),
        (V(-0.2f, Floor, -2.55f), 0.85f, 0.5f),
    ];

    /// <summary>
    /// Openings are left, right, low and high in the wall's own measures. This one begins at -0.5
    /// like the wall itself, so no piece of board is left below it as a sill.
    /// </summary>
    private static readonly Patch s_gate = new(-1.5f, 1.5f, -0.5f, 3f);
    /// <summary>
    /// The sill is level with the loft, where the lift stops. The opening reaches above the eaves,
    /// which works because the gable's boards run up to the roof.
    /// </summary>
    private static readonly Patch s_hatch = new(-0.85f, 0.85f, Loft, 4.95f);
    /// <summary>
    /// The partition is turned by 90 degrees, so its x runs against the barn's z: this hole lies
    /// between z 1.35 and 2.6. The broken ends in MakeInside are placed by hand and have to move
    /// with it.
    /// </summary>
    private static readonly Patch s_hole = new(-2.6f, -1.35f, -0.5f, 1.15f);

    private static readonly SkyRays s_light = new() { Count = 48, Ground = 0f, Least = 0.3f, Inwards = 0.25f };

    /// <summary>
    /// A wall stands on its outer face: its turn points its own z outwards, and the thickness goes
    /// inwards from there.
    /// </summary>
    private readonly Wall _front = new(new Vector3(0f, 0f, Wide), 0f, new Patch(-Long, Long, -0.5f, Eaves), Thick, s_gate);

    private readonly Wall _back = new(new Vector3(0f, 0f, -Wide), 180f, new Patch(-Long, Long, -0.5f, Eaves), Thick,
        new Patch(2.8f, 3.5f, 1.5f, 2.05f), new Patch(-0.3f, 0.4f, 2f, 2.6f), new Patch(-4f, -3.4f, 1.2f, 1.8f));

    private readonly Wall _left = new(new Vector3(-Long, 0f, 0f), -90f, new Patch(-Wide, Wide, -0.5f, Eaves), Thick, s_hatch);

    private readonly Wall _right = new(new Vector3(Long, 0f, 0f), 90f, new Patch(-Wide, Wide, -0.5f, Eaves), Thick,
        new Patch(-0.4f, 0.4f, 4.2f, 5.1f));

    /// <summary>Seen from the threshing floor.</summary>
    private readonly Wall _partition = new(new Vector3(PartitionX, 0f, 0f), 90f, new Patch(-Wide, Wide, Floor, Loft), 0.07f,
        s_hole);

    /// <summary>
    /// Set by MakeOutside and read by AddBoards and AddGates. It keeps its last value, which
    /// MakeInside relies on.
    /// </summary>
    private bool _isFar;

    protected override Part[] MakeAll() => [Make(), MakeLift()];

    private static Vector3 V(float x, float y, float z) => new(x, y, z);

    /// <summary>The gables reach into the roof, or the low sun shines in above them.</summary>
    private static float Top(float z) => Ridge - (MathF.Abs(z) * Slope) + 0.02f;

    private Part Make()
    {
        // The order counts: the near outside comes after the far one and so leaves _isFar false
        // for the inside. With the far one last, the inner walls and the partition would get
        // coarse boards 1 m wide.
        Shape far = MakeOutside(isFar: true), shape = MakeOutside(isFar: false), inside = MakeInside();
        // The inside is baked by itself and joins the shape only at the end, so that the rays and
        // the room light for the outside are not applied to it as well.
        inside.BakeSky(new SkyRays { Count = 96, Reach = 8f, Ground = 0f, Least = 0.75f, Bounce = 0.6f, Curve = 0.8f }, shape);
        shape.BakeSky(s_light);
        shape.LightRoom(V(-Long, Floor, -Wide), V(Long, Ridge, Wide), 0.6f);
        far.BakeSky(s_light);
        var solids = new Part("Solids").SoundsLike(Footing.Wood);
        // The two gables are missing here because AddSolids lays their boxes by hand.
        foreach (Wall wall in (ReadOnlySpan<Wall>)[_front, _back, _partition])
        {
            wall.AddSolids(solids, wall.Area);
        }

        AddSolids(solids);
        var hay = new Part("Hay").SoundsLike(Footing.Grass);
        foreach ((Vector3 foot, float radius, float height) in s_heaps)
        {
            AddHeapSolids(hay, foot, radius, height);
        }

        // The far shape has no inside, and the shelter is hidden from the same 45 m, so change
        // both numbers together. The lift's upper stop is Loft - 0.12 because its deck is 0.12
        // thick: its top then lies level with the loft.
        return new Part("Barn", shape.Add(inside)) { FarShape = far, FarFrom = 45f }
            .Has("Shelter", $"center: {Part.Write(V(0f, 3.4f, 0f))}, size: {Part.Write(V(Long * 2f, 6.5f, Wide * 2f))}, "
                + "sky: 0.7, eyeGain: 1.5, hiddenFrom: 45")
            .With(
                solids,
                hay,
                new Part("Ladder") { Template = "Props/Ladder", Position = V(Gap - 0.08f, 0f, -1.3f), Yaw = 270f },
                new Part("GateLamp") { Template = "Props/WallLamp", Position = V(3.7f, 2.2f, Wide + 0.03f) },
                new Part("Lift") { Template = "Props/HayLift", Position = V(LiftX, 0.03f, 0f) }.Has("MovingPlatform",
                    "PathWaypoints: \"#LiftPlaces\", PathType: \"Target\", MoveSpeed: 0.022, MoveInterpolationMode: \"Lerp\", "
                    + "MoveReturnDelay: 6, SoundStart: \"Sounds/Doors/WoodOpen\", SoundStop: \"Sounds/Doors/BoxClose\""),
                new Part("LiftPlaces").With(
                    new Part("1") { Position = V(LiftX, 0.03f, 0f) }, new Part("2") { Position = V(LiftX, Loft - 0.12f, 0f) }));
    }

    private void AddSolids(Part solids)
    {
        // The gables: up to the eaves around the hatch, and what people can touch above.
        solids.Solid(V(-Long, -0.5f, -Wide), V(-Long + Thick, Loft, Wide))
            .Solid(V(Long - Thick, -0.5f, -Wide), V(Long, 5.2f, Wide));
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // Beside the hatch the left gable goes on above the loft as two boxes, one from the
            // corner to either edge of the opening. Nothing solid lies between them, so the way
            // from the lift stays open.
            float low = side < 0 ? -Wide : s_hatch.Right, high = side < 0 ? s_hatch.Left : Wide;
            solids.Solid(V(-Long, Loft, low), V(-Long + Thick, 5.2f, high));
            solids.Solid(V(LiftX - 0.07f, -0.5f, (side * 1.07f) - 0.07f), V(LiftX + 0.07f, 5.6f, (side * 1.07f) + 0.07f));
            // For the left side these are -1.15 and -5, the larger first; the smaller has to be
            // the first corner of the box, hence Min and Max.
            float inner = side * Gap, outer = side * Long;
            solids.Solid(V(MathF.Min(inner, outer), Loft - 0.14f, -Wide), V(MathF.Max(inner, outer), Loft, Wide));
        }

        solids.Solid(V(-Long, -0.5f, -Wide), V(Long, Floor, Wide));
        // About 40.6 degrees. Tilted by that, a slab 5.2 m long covers some 3.95 m across, so with
        // its middle at 1.97 it reaches from the ridge to just short of the shingles' lower edge.
        float angle = MathF.Atan(Slope) * 180f / MathF.PI;
        Vector3 slab = V((Long * 2f) + 0.8f, 0.1f, 5.2f);
        solids.Solid(V(0f, Ridge - (1.97f * Slope), 1.97f), slab, V(angle, 0f, 0f))
            .Solid(V(0f, Ridge - (1.97f * Slope), -1.97f), slab, V(-angle, 0f, 0f));
    }

    private Shape MakeOutside(bool isFar)
    {
        _isFar = isFar;
        var shape = new Shape(130) { Variety = isFar ? 0.04f : 0.11f, Material = Shape.BoardMaterial };
        // Near by, only the outer faces are made here, since MakeInside adds the inner ones in a
        // lighter colour. The far shape has to bring both, as nothing else closes it from within.
        AddWalls(shape, isFar ? Sides.Front | Sides.Back : Sides.Front, s_boards);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // Half a metre outside the wall the roof is lower by half the slope, about 3.57 m, so
            // that the line from there to the ridge passes exactly over the eaves.
            Vector3 foot = V(0f, Eaves - (0.5f * Slope), side * (Wide + 0.5f));
            Roofs.AddShingles(shape, foot with { X = -Long - 0.45f }, foot with { X = Long + 0.45f },
                V(0f, Ridge - foot.Y, -foot.Z), isFar ? 3 : 7, isFar ? 3.6f : 0.9f, s_roof);
        }

        AddFrame(shape);
        AddGates(shape);
        return shape;
    }

    private void AddWalls(Shape shape, Sides face, Vector3 color)
    {
        // The inner face stands 0.22 m nearer to the ridge, where the roof is higher by 0.22 ×
        // 0.857. Without those 0.19 m a slit would stay open above the boards inside.
        float top = Eaves - 0.07f + (face == Sides.Back ? Thick * Slope : 0f);
        AddBoards(shape, _front, _ => top, color, face);
        AddBoards(shape, _back, _ => top, color, face);
        AddBoards(shape, _left, Top, color, face);
        AddBoards(shape, _right, Top, color, face);
    }

    /// <summary>Upright boards around the openings, each a little out of line, cut along the roof.</summary>
    private void AddBoards(Shape shape, Wall wall, Func<float, float> top, Vector3 color, Sides face) => wall.Within(shape, () =>
    {
        // The count is rounded and the width follows from it, so the boards always fill the wall:
        // 10 m / 0.36 gives 28 boards of 0.357 m.
        int count = (int)MathF.Round(wall.Area.Width / (_isFar ? 1f : 0.36f));
        for (int i = 0; i < count; i++)
        {
            float left = wall.Area.Left + (wall.Area.Width * i / count), right = left + (wall.Area.Width / count);
            float bulge = _isFar ? 0f : shape.Dice.Range(0f, 0.03f);
            Vector3 shade = color * shape.Dice.Vary(_isFar ? 0f : 0.1f);
            // Openings are cut out of a rectangle, so the board first takes the higher of its two
            // tops. The outermost board of a gable is 4.34 m high on one side and 4.02 m on the
            // other: it starts as 4.34, and the corners below are then lowered to the roof.
            var board = new Patch(left, right, wall.Area.Low, MathF.Max(top(left), top(right)));
            foreach (Patch piece in board.Without(wall.Openings))
            {
                Vector3 a = V(piece.Left, piece.Low, bulge), b = V(piece.Right, piece.Low, bulge);
                // The bulge is taken off again at the back, so the inner faces stay in one plane
                // however far a board stands out.
                Vector3 c = V(piece.Right, MathF.Min(piece.High, top(piece.Right)), bulge),
                    d = V(piece.Left, MathF.Min(piece.High, top(piece.Left)), bulge), back = V(0f, 0f, -wall.Thickness - bulge);
                int rows = piece.Height > 2.5f ? 2 : 1;
                if ((face & Sides.Front) != 0)
                {
                    shape.Quad(a, b, c, d, shade, 1, rows);

                    // Between boards it is dark: seen from the edge, a light side would be a dashed line.
                    shape.Quad(a + back, a, d, d + back, piece.Left > board.Left ? shade : shade * 0.25f);
                    shape.Quad(b, b + back, c + back, c, piece.Right < board.Right ? shade : shade * 0.25f);
                    // A piece that begins above the board's foot has an opening below it, and its
                    // underside shows there as the lintel.
                    if (piece.Low > board.Low)
                    {
                        shape.Quad(a + back, b + back, b, a, shade);
                    }

                    // A piece that ends below the board's top carries the sill of an opening.
                    if (piece.High < board.High)
                    {
                        shape.Quad(d, c, c + back, d + back, shade);
                    }
                }

                if ((face & Sides.Back) != 0)
                {
                    // The corners run the other way round than in front, which turns this face
                    // inwards.
                    shape.Quad(b + back, a + back, d + back, c + back, shade, 1, rows);
                }
            }
        }
    });

    private void AddFrame(Shape shape)
    {
        shape.Material = "Stone";
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Box(V(-Long - 0.1f, -0.6f, (side * Wide) - 0.09f), V(s_gate.Left, 0.24f, (side * Wide) + 0.1f),
                Palette.Stone * 0.85f, Sides.Bottom);
            shape.Box(V(s_gate.Right, -0.6f, (side * Wide) - 0.09f), V(Long + 0.1f, 0.24f, (side * Wide) + 0.1f),
                Palette.Stone * 0.85f, Sides.Bottom);
            shape.Box(V((side * Long) - 0.1f, -0.6f, -Wide), V((side * Long) + 0.1f, 0.24f, Wide),
                Palette.Stone * 0.85f, Sides.Bottom);
        }

        shape.Material = "Wood";
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            foreach (int end in (ReadOnlySpan<int>)[-1, 1])
            {
                shape.Block(V(side * Long, 2f, end * Wide), V(0.2f, 3.7f, 0.2f), Palette.Timber, Sides.Bottom);
                // Covers the edge of the roof at either end, from the shingles' foot to the ridge,
                // on the same slope as they have.
                shape.Board(V(side * (Long + 0.47f), Eaves - (0.5f * Slope), end * (Wide + 0.5f)), V(side * (Long + 0.47f),
                    Ridge + 0.03f, 0f), 0.06f, 0.2f, Palette.Timber * 1.1f);
            }

            shape.Block(V(0f, Eaves - 0.22f, side * (Wide + 0.03f)), V(Long * 2f, 0.16f, 0.12f), Palette.Timber);

            // The lift's posts, with the rope that runs up and down along them.
            shape.Block(V(LiftX, 2.5f, side * 1.07f), V(0.14f, 6.2f, 0.14f), Palette.Timber);
            shape.Board(V(LiftX, 5.5f, side * 1.07f), V(-Long, 5.5f, side * 0.95f), 0.1f, 0.12f, Palette.Timber);
            shape.Block(V(LiftX, 2.7f, side * 0.96f), V(0.025f, 5.2f, 0.025f), Palette.Rope);
        }

        shape.Block(V(LiftX, 5.56f, 0f), V(0.16f, 0.18f, 2.5f), Palette.Timber);
        shape.Board(V(-Long - 0.47f, Ridge + 0.06f, 0f), V(Long + 0.47f, Ridge + 0.06f, 0f), 0.3f, 0.1f, Palette.Timber);
        shape.Block(V(0f, 3.06f, Wide + 0.04f), V(3.4f, 0.16f, 0.1f), Palette.Timber);
    }

    /// <summary>Both leaves of the gate stand open against the wall.</summary>
    private void AddGates(Shape shape)
    {
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // A leaf is 1.46 m wide, just under half of the gate's 3 m. On the left, near and far
            // are negative and far is the smaller, so corners are sorted before they go into a
            // box.
            float near = side * 1.56f, far = side * 3.02f, low = 0.15f, high = 2.9f, z = Wide + 0.14f;
            int boards = _isFar ? 1 : 5;
            for (int i = 0; i < boards; i++)
            {
                // Each board fills 0.96 of its share, which leaves a gap of about 1 cm to the
                // next.
                float from = float.Lerp(near, far, i / (float)boards), to = float.Lerp(near, far, (i + 0.96f) / boards);
                shape.Box(V(MathF.Min(from, to), low, z - 0.025f), V(MathF.Max(from, to), high, z + 0.025f), s_red);
            }

            Vector3 brace = Tones.Hex(0xB5A58A);
            foreach (float y in (ReadOnlySpan<float>)[low + 0.12f, 1.5f, high - 0.12f])
            {
                shape.Block(V((near + far) / 2f, y, z + 0.045f), V(1.44f, 0.13f, 0.04f), brace);
            }

            float start = near + (side * 0.06f), end = far - (side * 0.06f);
            shape.Board(V(start, low + 0.2f, z + 0.04f), V(end, 1.44f, z + 0.04f), 0.035f, 0.12f, brace);
            shape.Board(V(start, 1.56f, z + 0.04f), V(end, high - 0.2f, z + 0.04f), 0.035f, 0.12f, brace);
        }
    }

    private Shape MakeInside()
    {
        var shape = new Shape(132) { Variety = 0.08f, Material = Shape.BoardMaterial };
        AddWalls(shape, Sides.Back, s_boards * V(1.65f, 1.45f, 1.2f));
        // Seen from both rooms, so it gets both faces. It ends just below the loft's boards.
        AddBoards(shape, _partition, _ => Loft - 0.06f, Palette.PaleWood * V(1.1f, 1f, 0.85f), Sides.Front | Sides.Back);
        shape.Material = "Wood";
        for (int i = 0; i < 14; i++)
        {
            float z = -Wide + (i * 0.5f);
            // Sides here names the faces to leave out, unlike in AddBoards, where it names those
            // to draw. The mask keeps the six bits of a box, so only the top remains.
            shape.Box(V(-Long, Floor - 0.1f, z), V(Long, Floor, z + 0.5f), Palette.Wood * V(1.4f, 1.25f, 1.05f),
                ~Sides.Top & (Sides)63, 1.6f);
        }

        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            for (int i = 0; i < 7; i++)
            {
                float from = side * Gap, to = side * (Long - Thick), x = float.Lerp(from, to, i / 7f),
                    next = float.Lerp(from, to, (i + 1) / 7f);
                shape.Box(V(MathF.Min(x, next), Loft - 0.05f, -Wide + Thick), V(MathF.Max(x, next), Loft, Wide - Thick),
                    Palette.Boards, Sides.Front | Sides.Back, 2.4f);
            }

            foreach (float z in (ReadOnlySpan<float>)[-3.2f, 0f, 3.2f])
            {
                shape.Block(V(side * (Gap + Long) / 2f, Loft - 0.13f, z), V(Long - Gap, 0.16f, 0.12f), Palette.Timber);
                // The middle posts end below the loft at 2.8 m. The outer ones go on to the eaves
                // at 4 m, where the rafters begin that only they carry.
                shape.Block(V(side * 1.5f, z == 0f ? 1.4f : 2f, z), V(0.16f, z == 0f ? 2.8f : 4f, 0.16f), Palette.Timber);
                if (z != 0f)
                {
                    shape.Board(V(side * 1.5f, Eaves, z), V(side * 1.5f, Ridge - 0.12f, 0f), 0.12f, 0.14f, Palette.Timber);
                }
            }

            // At 5.5 m the two rafters are about 3.1 m apart, so 3.2 m lets the beam end inside
            // them.
            shape.Block(V(side * 1.5f, 5.5f, 0f), V(0.1f, 0.14f, 3.2f), Palette.Timber);
            foreach (int end in (ReadOnlySpan<int>)[-1, 1])
            {
                float x = side * (Long - Thick - 0.07f);
                shape.Board(V(x, Eaves - 0.06f, end * Wide), V(x, Ridge - 0.06f, 0f), 0.16f, 0.14f, Palette.Timber);
            }
        }

        // Broken ends hang into the hole.
        foreach ((float z, float low) in (ReadOnlySpan<(float, float)>)[(1.55f, 0.98f), (2.38f, 1.02f)])
        {
            // For a low end of 0.98 the block reaches from 0.96 to 1.18, so its top hides behind
            // the boards that begin at 1.15 above the hole.
            shape.Block(V(PartitionX - 0.035f, (low + 1.16f) / 2f, z), V(0.06f, 1.2f - low, 0.24f), Palette.Boards * 0.9f);
        }

        AddHay(shape);
        return shape;
    }

    private static void AddHay(Shape shape)
    {
        shape.Material = "Straw";
        Vector3 straw = Tones.Hex(0xA98E52);
        foreach ((Vector3 foot, float radius, float height) in s_heaps)
        {
            // From the rim at the foot up to a point on the axis. AddHeapSolids follows the same
            // heap with boxes that are a little narrower.
            shape.Lathe(foot, [new(radius, 0f), new(radius * 0.92f, height * 0.35f), new(radius * 0.6f, height * 0.8f),
                new(0f, height)], 9, straw);
        }
    }

    /// <summary>In layers that are low enough to be stepped on.</summary>
    private static void AddHeapSolids(Part part, Vector3 foot, float radius, float height)
    {
        // A heap of 1 m gets 4 layers of 0.25 m, one of 0.5 m gets 2.
        int layers = (int)MathF.Ceiling(height / 0.28f);
        for (int i = 1; i <= layers; i++)
        {
            // The layers narrow like a dome. The factor 0.94 keeps the topmost from shrinking to
            // nothing: for a radius of 1.25 it is still 0.37 m from middle to edge.
            float share = 0.94f * i / layers, half = 0.86f * radius * MathF.Sqrt(1f - (share * share));
            part.Solid(foot + V(-half, height * (i - 1) / layers, -half), foot + V(half, height * share, half));
        }
    }

    /// <summary>Carries bales up to the hatch, and whoever steps on. Its own place is below its middle.</summary>
    private static Part MakeLift()
    {
        var shape = new Shape(131) { Variety = 0.09f, Material = "Wood" };
        for (int i = 0; i < 6; i++)
        {
            // The boards' top at 0.12 is also that of the solid below and the measure by which
            // Make sets the upper stop.
            shape.Box(V(-0.93f + (i * 0.31f), 0.07f, -0.93f), V(-0.64f + (i * 0.31f), 0.12f, 0.93f), Palette.Boards * 1.08f);
        }

        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Block(V(0f, 0.035f, side * 0.8f), V(1.86f, 0.07f, 0.12f), Palette.Timber);
            shape.Block(V(0f, 0.62f, side * 0.9f), V(0.1f, 1.1f, 0.07f), Palette.Timber);
            shape.Board(V(-0.85f, 0.12f, side * 0.9f), V(0f, 1.1f, side * 0.9f), 0.05f, 0.07f, Palette.Wood);
            shape.Board(V(0.85f, 0.12f, side * 0.9f), V(0f, 1.1f, side * 0.9f), 0.05f, 0.07f, Palette.Wood);
        }

        shape.BakeSky(new SkyRays { Count = 24, Reach = 1f, Ground = 0f, Least = 0.3f });
        // It must not be static, since it travels. Being kinematic and without gravity, it is
        // moved by the MovingPlatform that Make attaches and not by its weight or by pushes.
        return new Part("HayLift", shape) { IsStatic = false }
            .Has("RigidBody", "isKinematic: true, useGravity: false")
            .Solid(V(-0.93f, 0f, -0.93f), V(0.93f, 0.12f, 0.93f))
            .Has("AudioSource", "output: \"Sounds/Mixer#effects\", spatialBlend: 1, nearest: 2, farthest: 25");
    }
}
