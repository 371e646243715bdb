/*
 * Builds the props of a sawmill in code: the mill with its wheel and lamps, the saw blade, stacks,
 * a heap, floating logs, a boardwalk and stumps. MakeAll calls one method per prop, which starts a
 * Shape from a fixed seed, adds the geometry, bakes the light where wanted, and returns a Part
 * with the collision boxes it needs. Mill hands one shape on through AddRoof, AddFrame and
 * AddCarriage. These share the size constants and also the shape's current Material and Variety,
 * so their order matters. Baking comes after the geometry that it shades.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A mill by the water with its great saw, and all that it feeds on and makes.</summary>
internal sealed class MillWorks : PropFamily
{
    /// <summary>
    /// Long and Wide are half sizes, measured from the middle: the mill is 15 m by 7.4 m.
    /// </summary>
    private const float Long = 7.5f;
    private const float Wide = 3.7f;
    private const float Floor = 0.32f;
    private const float Eaves = 4.1f;
    private const float Ridge = 6.9f;
    /// <summary>
    /// Five bays need six posts, 3 m apart; GetPost places them.
    /// </summary>
    private const int Bays = 5;

    /// <summary>
    /// Props adapt this with their own values. Reach goes with the size of the prop: 4 for the
    /// mill, 1 for the log stack, 0.8 for the boards.
    /// </summary>
    private static readonly SkyRays s_light = new() { Count = 40, Reach = 2f, Ground = 0f, Least = 0.25f, Inwards = 0.3f };
    private static readonly Vector3 s_boards = Tones.Hex(0x8B6A4C);
    private static readonly Vector3 s_roof = Tones.Hex(0x7A4E3E);

    /// <summary>They hang from the beams between two posts.</summary>
    private static readonly Vector3 s_sawLamp = V(1.5f, 3.35f, 1.9f);
    /// <summary>
    /// Both x are typed in and equal GetPost(3) = 1.5 and GetPost(1) = -4.5, where AddFrame lays
    /// crossbeams. With another Long or Bays the lamps have to move too, or their ropes end in the
    /// air.
    /// </summary>
    private static readonly Vector3 s_benchLamp = V(-4.5f, 3.35f, 0.2f);

    /// <summary>
    /// These are the names given to the parts, not those of the methods: Sawdust makes
    /// "SawdustHeap".
    /// </summary>
    protected override string[] Lying => ["LogStack", "BoardStack", "SawdustHeap", "Boardwalk"];

    protected override Part[] MakeAll() =>
    [
        Mill(), SawBlade(), LogStack(), BoardStack(), Sawdust(), FloatingLogs(), Boardwalk(), Stump("Stump1", 320), Stump("Stump2", 321),
    ];

    /// <summary>A toothed disc in the xy plane round 0.</summary>
    public static void AddBlade(Shape shape, float radius, int teeth, float thickness)
    {
        (string material, float variety) = (shape.Material, shape.Variety);
        (shape.Material, shape.Variety) = ("Solid", 0.02f);
        Vector3 steel = Tones.Hex(0x6C7579), edge = Tones.Hex(0x98A0A2), hub = Tones.Hex(0x555C60);
        for (int i = 0; i < teeth; i++)
        {
            // A step is one tooth and may be a fraction; reach is a share of the radius. With 30
            // teeth a step is 12 degrees, so a tip at i + 0.15 lies 1.8 degrees past the start of
            // its tooth, which makes one flank steep and the other long.
            Vector3 On(float step, float reach) =>
                V(MathF.Cos(step * MathF.Tau / teeth) * radius * reach, MathF.Sin(step * MathF.Tau / teeth) * radius * reach, 0f);

            // Polished in rings, it shines in two opposite wedges.
            float shine = 0.9f + (0.22f * MathF.Abs(MathF.Sin((i * MathF.Tau / teeth) + 0.6f)));
            foreach (int face in (ReadOnlySpan<int>)[-1, 1])
            {
                Vector3 aside = V(0f, 0f, face * thickness / 2f);
                // Teeth take the outer tenth, the polished ring goes from 0.9 in to 0.3, and the
                // hub fills the rest. With a radius of 1.45 the teeth start at 1.305 and the hub
                // ends at 0.435. Since b and c are the next tooth's a and d, the wedges join
                // without gaps.
                Vector3 a = On(i, 0.9f) + aside, b = On(i + 1f, 0.9f) + aside, c = On(i + 1f, 0.3f) + aside, d = On(i, 0.3f) + aside;
                Face(a, b, On(i + 0.15f, 1f) + aside, edge);
                Face(d, b, a, steel * shine * 0.92f);
                Face(d, c, b, steel * shine * 0.92f);
                Face(aside, c, d, hub);
                void Face(Vector3 p, Vector3 q, Vector3 r, Vector3 color) => shape.Triangle(p, face > 0 ? q : r, face > 0 ? r : q, color);
            }
        }

        // The axle sticks out on both sides whatever the thickness. It still uses the blade's
        // material and variety; the caller's come back only after it.
        shape.Tube(V(0f, 0f, -0.12f), V(0f, 0f, 0.12f), radius * 0.13f, radius * 0.13f, 8, Palette.DarkIron * 1.2f, true, true);
        (shape.Material, shape.Variety) = (material, variety);
    }

    private static Vector3 V(float x, float y, float z) => new(x, y, z);

    /// <summary>
    /// Its open front looks along z; the wheel turns beyond its right end, in the water. The blade is a prop of its own, which a
    /// level hangs where <see cref="SawBlade"/> says.
    /// </summary>
    private static Part Mill()
    {
        var shape = new Shape(310) { Variety = 0.07f, Material = Shape.BoardMaterial };
        var back = new Wall(V(0f, 0f, -Wide), 180f, new Patch(-Long, Long, -0.6f, Eaves), 0.1f,
            new Patch(-5f, -3.6f, 1.5f, 2.7f), new Patch(3.2f, 4.6f, 1.5f, 2.7f));
        var left = new Wall(V(-Long, 0f, 0f), -90f, new Patch(-Wide, Wide, -0.6f, Eaves), 0.1f);
        // The opening lets the axle of the wheel through, which enters 1.05 up.
        var right = new Wall(V(Long, 0f, 0f), 90f, new Patch(-Wide, Wide, -0.6f, Eaves), 0.1f, new Patch(-0.6f, 0.6f, 0.4f, 2f));
        // The gables follow the roof, 0.08 lower so that no board pokes through: 6.82 in the
        // middle, 4.02 at the corners. Abs makes both slopes alike, whichever way a wall counts
        // its z.
        float Top(float z) => Ridge - (MathF.Abs(z) * (Ridge - Eaves) / Wide) - 0.08f;
        BoardWalls.Add(shape, back, _ => Eaves, s_boards, 0.36f);
        BoardWalls.Add(shape, left, Top, s_boards, 0.36f);
        BoardWalls.Add(shape, right, Top, s_boards, 0.36f);

        // From within the walls are brighter, of sawn wood.
        foreach (Wall wall in (ReadOnlySpan<Wall>)[back, left, right])
        {
            BoardWalls.AddInner(shape, wall, Tones.Hex(0xA07C56), Tones.Hex(0x7C5D41), 0.42f);
            wall.AddReveals(shape, Palette.Timber);
        }

        foreach (int end in (ReadOnlySpan<int>)[-1, 1])
        {
            float x = end * (Long - 0.11f);
            // The wall areas end at the eaves, so a triangle closes each gable from within. The
            // sign of end also swaps the lower corners, so that both triangles face into the room.
            shape.Triangle(V(x, Eaves, -end * Wide), V(x, Eaves, end * Wide), V(x, Ridge, 0f), Tones.Hex(0x8F6E4C));
        }

        // AddRoof leaves the material at Wood, and AddFrame sets none of its own, so the frame has
        // to come after the roof.
        AddRoof(shape, 5, 1.3f);
        AddFrame(shape);
        AddCarriage(shape);
        // The bake waits until roof, frame and carriage are in, so that they darken what lies
        // beneath them.
        shape.BakeSky(s_light with { Reach = 4f, Bounce = 0.8f });
        shape.LightRoom(V(-Long, 0f, -Wide), V(Long, Ridge, Wide), 0.5f);

        // From afar plain walls and fewer, wider shingles do. Frame and carriage are left out, and
        // nothing is baked.
        var far = new Shape(311) { Variety = 0.03f, Material = "Wood" };
        foreach (Wall wall in (ReadOnlySpan<Wall>)[back, left, right])
        {
            wall.AddOuter(far, wall.Area, s_boards * 0.9f, 9f);
            wall.AddInner(far, wall.Area, s_boards * 0.9f, 9f);
        }

        AddRoof(far, 3, 4f);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The corners run the other way round than in the near gables, as these are seen from
            // outside.
            far.Triangle(V(side * Long, Eaves, side * Wide), V(side * Long, Eaves, side * -Wide), V(side * Long, Ridge, 0f), s_boards * 0.9f);
        }

        // Shelter takes text, so its numbers don't follow the constants: 15 is 2 * Long and 7.4 is
        // 2 * Wide. The boxes do follow them. Each wall gets a single box, right across its
        // openings; the last box is the carriage with its trunk.
        Part mill = new Part("Mill", shape) { FarShape = far, FarFrom = 60f }
            .Has("Shelter", "center: [0, 3, 0], size: [15, 5.9, 7.4], sky: 0.75, eyeGain: 1.15")
            .Solid(V(-Long, -0.6f, -Wide), V(Long, Floor, Wide))
            .Solid(V(-Long, Floor, -Wide - 0.1f), V(Long, Eaves, -Wide + 0.1f))
            .Solid(V(-Long - 0.1f, Floor, -Wide), V(-Long + 0.1f, Eaves, Wide))
            .Solid(V(Long - 0.1f, Floor, -Wide), V(Long + 0.1f, Eaves, Wide))
            .Solid(V(-4.4f, Floor, -0.95f), V(2.3f, 1.6f, 0.95f));
        for (int i = 0; i <= Bays; i++)
        {
            float x = GetPost(i);
            // 0.17 is the radius of the posts in AddFrame; change both together.
            mill.Solid(V(x - 0.17f, -0.6f, Wide - 0.17f), V(x + 0.17f, Eaves, Wide + 0.17f));
        }

        // The wheel's shape has its axle at 0, so Position sets the axle 0.9 outside the wall. The
        // paddles reach 2.49 from there, down to about -1.44. It is a part of its own and not
        // static, because it turns while the mill stands still.
        return mill.SoundsLike(Footing.Wood).With(
            new Part("Wheel", Wheel()) { Position = V(Long + 0.9f, 1.05f, 0f), IsStatic = false }
                .Has("zt_Spin", "RotationSpeed: [14, 0, 0]"),
            new Part("SawLamp") { Template = "Props/Lantern", Position = s_sawLamp },
            new Part("BenchLamp") { Template = "Props/Lantern", Position = s_benchLamp });
    }

    /// <summary>
    /// Takes 0 to Bays: 0 gives -7.5, 3 gives -7.5 + 3 * 15 / 5 = 1.5, and 5 gives 7.5. The product
    /// is a float before it is divided, so nothing is rounded down.
    /// </summary>
    private static float GetPost(int number) => -Long + (number * Long * 2f / Bays);

    private static void AddRoof(Shape shape, int rows, float width)
    {
        shape.Material = "Wood";
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            Vector3 foot = V(0f, Eaves - 0.45f, side * (Wide + 0.75f));
            // The vector leads from the foot to the ridge, 3.25 up and 4.45 back to z = 0, so that
            // both slopes meet at the same height.
            Roofs.AddShingles(shape, foot with { X = -Long - 0.6f }, foot with { X = Long + 0.6f }, V(0f, Ridge - foot.Y, -foot.Z), rows,
                width, s_roof);
        }
    }

    private static void AddFrame(Shape shape)
    {
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Block(V(0f, Eaves - 0.08f, side * Wide), V(Long * 2f, 0.26f, 0.23f), Palette.Timber);
        }

        shape.Board(V(-Long - 0.62f, Ridge + 0.06f, 0f), V(Long + 0.62f, Ridge + 0.06f, 0f), 0.3f, 0.1f, Palette.Timber);
        for (int i = 0; i <= Bays; i++)
        {
            float x = GetPost(i);
            Logs.Add(shape, V(x, -0.6f, Wide), V(x, Eaves - 0.2f, Wide), 0.17f, Logs.Bark * 1.2f, 6, false, false);
            shape.Block(V(x, Eaves + 0.05f, 0f), V(0.18f, 0.22f, Wide * 2f), Palette.Timber);
            shape.Block(V(x, (Eaves + Ridge) / 2f, 0f), V(0.16f, Ridge - Eaves, 0.16f), Palette.Timber);
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                // Braces reach 0.9 to both sides of a post, but not past the ends of the mill: the
                // post at -7.5 gets only the right one, as 8.4 is more than Long.
                if (MathF.Abs(x + (side * 0.9f)) < Long)
                {
                    shape.Board(V(x, Eaves - 1.1f, Wide), V(x + (side * 0.9f), Eaves - 0.15f, Wide), 0.12f, 0.12f, Palette.Timber);
                }
            }
        }

        foreach (Vector3 lamp in (ReadOnlySpan<Vector3>)[s_sawLamp, s_benchLamp])
        {
            shape.Board(lamp + V(0f, 0.29f, 0f), lamp with { Y = Eaves }, 0.02f, 0.02f, Palette.Rope);
        }

        const int Planks = 12;
        for (int i = 0; i < Planks; i++)
        {
            float z = -Wide + (i * Wide * 2f / Planks);
            // Only the tops can be seen, so the other sides are left out. The last plank ends at
            // the open front and keeps that side too.
            shape.Box(V(-Long, Floor - 0.12f, z), V(Long, Floor, z + (Wide * 2f / Planks)),
                Tones.Hex(0x8E7253) * shape.Dice.Vary(0.08f), i < Planks - 1 ? ~Sides.Top : ~(Sides.Top | Sides.Front), 3.8f);
        }
    }

    /// <summary>A trunk on its carriage, half cut through, and what drives the saw.</summary>
    private static void AddCarriage(Shape shape)
    {
        shape.Variety = 0.05f;
        shape.Material = "Metal";
        foreach (float z in (ReadOnlySpan<float>)[-0.75f, 0.05f])
        {
            shape.Block(V(0f, Floor + 0.07f, z), V(13.4f, 0.09f, 0.07f), Palette.Rust);
        }

        shape.Material = "Wood";
        shape.Block(V(-1.2f, Floor + 0.3f, -0.35f), V(6.2f, 0.16f, 1.1f), Palette.Timber * 1.1f);
        foreach (float x in (ReadOnlySpan<float>)[-3.6f, -1.2f, 1.2f])
        {
            shape.Block(V(x, Floor + 0.46f, -0.35f), V(0.2f, 0.2f, 1.1f), Palette.Wood);
        }

        // Its underside is at 1.3 - 0.46 = 0.84, slightly sunk into the bearers, whose tops are at
        // 0.88, so that no gap shows.
        Logs.Add(shape, V(-4.4f, Floor + 0.98f, -0.3f), V(2.1f, Floor + 0.98f, -0.3f), 0.46f, Logs.Bark * 1.15f, 9);
        shape.Variety = 0.02f;
        // The sawn face starts at x = 0.4, where the blade hangs, and runs to the trunk's end:
        // what has passed the saw is cut.
        shape.Quad(V(0.4f, Floor + 0.6f, 0.13f), V(2.1f, Floor + 0.6f, 0.13f), V(2.1f, Floor + 1.36f, 0.13f), V(0.4f, Floor + 1.36f, 0.13f),
            Logs.Sawn * 1.1f);
        foreach (float x in (ReadOnlySpan<float>)[-1.35f, 2.2f])
        {
            shape.Block(V(x, Floor + 0.55f, 0.75f), V(0.2f, 1.1f, 0.24f), Palette.Timber);
        }

        shape.Block(V(0.42f, Floor + 1.1f, 0.75f), V(3.75f, 0.2f, 0.26f), Palette.Timber * 1.1f);

        // The belt to the shaft under the roof, which comes from the wheel.
        shape.Material = "Metal";
        shape.Tube(V(-6.4f, Eaves - 0.3f, -1.6f), V(Long + 0.2f, Eaves - 0.3f, -1.6f), 0.07f, 0.07f, 6, Palette.Iron);
        foreach (float x in (ReadOnlySpan<float>)[0.9f, -4.6f])
        {
            shape.Tube(V(x - 0.12f, Eaves - 0.3f, -1.6f), V(x + 0.12f, Eaves - 0.3f, -1.6f), 0.5f, 0.5f, 10, Palette.Rust, true, true);
        }

        shape.Material = "Cloth";
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The two runs of the belt lead from the pulley at x = 0.9 down to the blade's axle.
            // Floor + 1.2 = 1.52 is the height at which the blade hangs, so these have to move
            // together.
            shape.Board(V(0.9f, Eaves - 0.3f + (side * 0.45f), -1.6f + (side * 0.2f)), V(0.7f, Floor + 1.2f, 0.7f + (side * 0.16f)), 0.16f,
                0.03f, Tones.Hex(0x4B3A2E));
        }

        // The whistle that ends each shift.
        shape.Material = "Metal";
        // At 0.2 inside the line of the posts it touches the inner face of the fourth one.
        Vector3 whistle = V(GetPost(3), Floor + 1.55f, Wide - 0.2f);
        shape.Tube(whistle, whistle + V(0f, 0.16f, 0f), 0.035f, 0.035f, 7, Palette.Brass, true, true);
        shape.Tube(whistle + V(0f, 0.19f, 0f), whistle + V(0f, 0.3f, 0f), 0.035f, 0.025f, 7, Palette.Brass, true, true);
        shape.Board(whistle + V(0f, -0.2f, 0f), whistle, 0.015f, 0.015f, Palette.Brass);

        // The bearing of the wheel outside.
        shape.Material = "Wood";
        shape.Variety = 0.07f;
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // Two struts meet just above the axle, which ends at 9.3, only 0.05 beyond them. They
            // belong to the mill's shape, so they don't turn with the wheel.
            shape.Board(V(Long + 1.75f, -2f, side * 0.7f), V(Long + 1.75f, 1.15f, 0f), 0.18f, 0.18f, Palette.Timber);
        }
    }

    /// <summary>It turns about x.</summary>
    private static Shape Wheel()
    {
        const float Radius = 2.35f, Half = 0.55f;
        const int Blades = 14;
        var shape = new Shape(322) { Variety = 0.07f, Material = "Wood" };
        shape.Tube(V(-1.2f, 0f, 0f), V(0.9f, 0f, 0f), 0.14f, 0.14f, 7, Palette.Timber, true, true);
        for (int i = 0; i < Blades; i++)
        {
            Vector3 On(float step, float reach, float x) => V(x, MathF.Sin(step * MathF.Tau / Blades) * Radius * reach,
                MathF.Cos(step * MathF.Tau / Blades) * Radius * reach);
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                float x = side * Half;
                // Each piece of the rim runs 1.02 steps, a little into the next, which hides the
                // joints.
                shape.Board(On(i, 0.94f, x), On(i + 1.02f, 0.94f, x), 0.09f, 0.24f, Palette.Wood * 0.92f);
                if (i % 2 == 0)
                {
                    shape.Board(On(i, 0.04f, x), On(i, 0.92f, x), 0.09f, 0.13f, Palette.Timber * 1.1f);
                }
            }

            Vector3 a = On(i, 0.8f, -Half), b = On(i, 0.8f, Half), c = On(i, 1.06f, Half), d = On(i, 1.06f, -Half);
            // Each paddle is drawn twice with its corners in opposite order, so that it can be
            // seen from both sides.
            shape.Quad(a, b, c, d, Palette.Boards * 0.95f);
            shape.Quad(b, a, d, c, Palette.Boards * 0.85f);
        }

        // The shape is centred on the axle, so ground at 0 would cut through the wheel's middle
        // and darken its lower half. At -100 it is out of reach.
        shape.BakeSky(s_light with { Ground = -100f, Least = 0.5f });
        return shape;
    }

    /// <summary>In the mill it hangs at (0.4, 1.52, 0.42) and turns about z.</summary>
    private static Part SawBlade()
    {
        var shape = new Shape(323);
        AddBlade(shape, 1.45f, 30, 0.03f);
        return new Part("SawBlade", shape) { IsStatic = false };
    }

    private static Part LogStack()
    {
        Shape shape = new(312) { Variety = 0.05f, Material = "Wood" }, far = new(312) { Variety = 0.05f, Material = "Wood" };
        Part stack = new Part("LogStack", shape) { FarShape = far, FarFrom = 27f };
        for (int row = 0; row < 4; row++)
        {
            // Rows hold 6, 5, 4 and 3 trunks, 0.52 apart. Each row starts half a step further in,
            // from -1.3, then -1.04, so its trunks lie in the gaps of the row below.
            float y = 0.24f + (row * 0.45f), half = (6 - row) * 0.26f;
            for (int i = 0; i < 6 - row; i++)
            {
                float z = (i - ((5 - row) / 2f)) * 0.52f, shift = shape.Dice.Range(-0.35f, 0.35f);
                Vector3 from = V(-3f + shift, y, z), to = V(3f + shift, y + shape.Dice.Range(-0.02f, 0.02f), z);
                float radius = shape.Dice.Range(0.24f, 0.28f);
                Logs.Add(shape, from, to, radius, Logs.Bark * 1.1f, 6);
                // The far trunk takes the same dice results as the near one, so that nothing jumps
                // when the shapes change over.
                Logs.AddFar(far, from, to, radius, Logs.Bark * 1.1f, 6);
            }

            stack.Solid(V(-3f, y - 0.44f, -half), V(3f, y + 0.24f, half));
        }

        foreach (float x in (ReadOnlySpan<float>)[-2f, 2f])
        {
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                foreach (Shape one in (ReadOnlySpan<Shape>)[shape, far])
                {
                    one.Board(V(x, -0.4f, side * 1.68f), V(x, 1.1f, side * 1.78f), 0.13f, 0.13f, Palette.Timber);
                }
            }
        }

        shape.BakeSky(s_light with { Reach = 1f, Least = 0.35f });
        far.BakeSky(s_light with { Reach = 1f, Least = 0.35f });
        return stack;
    }

    /// <summary>Planks that dry, with sticks between the layers: the palest thing in a yard.</summary>
    private static Part BoardStack()
    {
        const int Layers = 7;
        var shape = new Shape(313) { Variety = 0.07f, Material = "Wood" };
        for (int layer = 0; layer < Layers; layer++)
        {
            float y = 0.14f + (layer * 0.12f);
            for (int i = 0; i < 4; i++)
            {
                float shift = shape.Dice.Range(-0.1f, 0.1f), z = -0.6f + (i * 0.3f);
                // Boards in the middle of a covered layer don't need their tops. The outer ones
                // keep theirs, which show at the edge between the layers, and so does the whole
                // top layer.
                Sides hidden = Sides.Bottom | (layer < Layers - 1 && i is 1 or 2 ? Sides.Top : Sides.None);
                shape.Box(V(-1.9f + shift, y, z), V(1.9f + shift, y + 0.07f, z + 0.28f), Logs.Sawn * shape.Dice.Vary(0.08f), hidden);
            }

            foreach (float x in (ReadOnlySpan<float>)[-1.5f, 0f, 1.5f])
            {
                // A stick fills the 0.05 under its layer: with boards 0.07 thick that makes the
                // step of 0.12.
                shape.Block(V(x, y - 0.025f, 0f), V(0.07f, 0.05f, 1.24f), Palette.Timber, Sides.Top | Sides.Bottom);
            }
        }

        foreach (float x in (ReadOnlySpan<float>)[-1.3f, 1.3f])
        {
            shape.Block(V(x, 0.03f, 0f), V(0.18f, 0.16f, 1.4f), Palette.Timber);
        }

        shape.BakeSky(s_light with { Reach = 0.8f, Least = 0.45f });
        return new Part("BoardStack", shape).Solid(V(-1.95f, -0.1f, -0.62f), V(1.95f, 0.95f, 0.62f));
    }

    private static Part Sawdust()
    {
        var shape = new Shape(314) { Variety = 0.04f, Material = "Cloth" };
        shape.Lathe(Vector3.Zero, [new(1.9f, -0.1f), new(1.35f, 0.22f), new(0.75f, 0.75f), new(0.25f, 1.05f), new(0f, 1.12f)], 11,
            Tones.Hex(0xC79F69));
        shape.BakeSky(s_light with { Least = 0.6f });
        // The top of each box is about as wide as the heap at that height: 1.1 at 0.45 and 0.6 at
        // 0.85. The thin rim outside, out to 1.9, has no box.
        return new Part("SawdustHeap", shape).Solid(V(-1.1f, -0.2f, -1.1f), V(1.1f, 0.45f, 1.1f))
            .Solid(V(-0.6f, 0.4f, -0.6f), V(0.6f, 0.85f, 0.6f));
    }

    /// <summary>Trunks that wait in the water, whose surface is at 0.</summary>
    private static Part FloatingLogs()
    {
        var shape = new Shape(315) { Variety = 0.05f, Material = "Wood" };
        for (int i = 0; i < 6; i++)
        {
            float z = (i - 2.5f) * 0.62f, x = shape.Dice.Range(-0.7f, 0.7f), turn = shape.Dice.Range(-0.12f, 0.12f);
            // The ends move by turn in opposite directions, so the trunks drift slightly askew
            // round their middles.
            Logs.Add(shape, V(x - 2.6f, 0.05f, z - turn), V(x + 2.6f, 0.05f, z + turn), shape.Dice.Range(0.22f, 0.29f), Logs.Bark * 1.1f);
        }

        shape.BakeSky(s_light with { Least = 0.5f });
        return new Part("FloatingLogs", shape).Solid(V(-2.8f, -0.3f, -1.8f), V(2.8f, 0.25f, 1.8f));
    }

    /// <summary>2.2 m of planks over the mud, along z. Who walks through a settlement likes dry feet.</summary>
    private static Part Boardwalk()
    {
        const int BoardwalkArea = 4;
        var shape = new Shape(316) { Variety = 0.1f, Material = "Wood" };
        for (int i = 0; i < 7; i++)
        {
            float z = -1.1f + (i * 0.315f), shift = shape.Dice.Range(-0.08f, 0.08f), y = shape.Dice.Range(0.04f, 0.06f);
            shape.Box(V(-0.6f + shift, -0.1f, z), V(0.6f + shift, y, z + 0.28f), Tones.Hex(0xA48662), Sides.Bottom);
        }

        // The planks' tops vary from 0.04 to 0.06, while the box is flat at 0.05, so feet don't
        // catch. The navigation area is 0.2 longer than the box, so pieces laid end to end
        // overlap.
        return new Part("Boardwalk", shape).Solid(V(-0.6f, -0.2f, -1.1f), V(0.6f, 0.05f, 1.1f)).SoundsLike(Footing.Wood)
            .Has("NavigationArea", $"area: {BoardwalkArea}, cost: 0.4, size: [1.4, 1.2, 2.4]");
    }

    /// <summary>
    /// The seed alone sets the size, so two seeds give two different stumps.
    /// </summary>
    private static Part Stump(string name, int seed)
    {
        var shape = new Shape(seed) { Variety = 0.06f, Material = "Wood" };
        float radius = shape.Dice.Range(0.26f, 0.34f), high = shape.Dice.Range(0.35f, 0.5f);
        shape.Tube(V(0f, -0.2f, 0f), V(0f, high, 0f), radius * 1.3f, radius, 7, Logs.Bark * 0.8f, colorTo: Logs.Bark);
        // Two nearly flat cones close the top, the inner one paler. The tiny steps in height keep
        // it slightly domed.
        shape.Tube(V(0f, high, 0f), V(0f, high + 0.005f, 0f), radius, radius * 0.5f, 7, Logs.Cut * 0.9f);
        shape.Tube(V(0f, high + 0.005f, 0f), V(0f, high + 0.008f, 0f), radius * 0.5f, 0f, 7, Logs.Cut * 1.1f);
        return new Part(name, shape).SolidPillar(radius, high);
    }
}
