/*
 * Builds a house on stilts from a few measures that its user sets, as a near shape, a simpler far
 * shape and a set of solids. Make first lays out the four walls with their openings, and all three
 * are made from that same list, so a window or door moves everywhere at once. The near shape grows
 * step by step, with the current material carried from one step to the next, and is baked when
 * complete. Furnish then hangs the solids, door, lamp and smoke on the finished part.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// One room of boards on stilts, with a porch and stairs towards z. The door is on the left, the stove's pipe comes up in the
/// left corner behind. High walls have a second row of windows below the roof.
/// </summary>
internal sealed class StiltHouse(string name, int seed)
{
    /// <summary>
    /// Half the depth of the room, as Wide is half the width; Porch is a full depth, added in front
    /// of it.
    /// </summary>
    private const float Deep = 2.2f;
    private const float Thick = 0.16f;
    private const float Porch = 1.4f;
    /// <summary>
    /// The room's height does not follow Walls: with high walls the ceiling stays 2.5 above the
    /// floor, and the upper windows, from 3.2 on, lie above it.
    /// </summary>
    private const float Room = 2.5f;
    private const float Gable = 1.65f;

    /// <summary>How far the door's middle is from the left corner.</summary>
    private const float DoorPlace = 1.05f;

    /// <summary>
    /// "Pane" has to stay the name of the material that AddWindow sets.
    /// </summary>
    private static readonly SkyRays s_light = new()
    {
        Count = 48, Reach = 2.5f, Ground = 0f, Least = 0.25f, Inwards = 0.25f, OpenMaterials = ["Pane"],
    };

    private static readonly float[] s_rails = [0.5f, 0.95f];
    private static readonly Vector3 s_frame = Tones.Hex(0xB9A98A);

    /// <summary>Half the width.</summary>
    public float Wide { get; init; }

    /// <summary>Its height above the ground.</summary>
    public float Floor { get; init; }

    /// <summary>
    /// From the floor to the eaves. Above 4, MakeWalls adds the upper row of windows.
    /// </summary>
    public float Walls { get; init; } = 2.6f;

    public Vector3 Paint { get; init; }

    public Vector3 Shingles { get; init; }

    public Vector3 Shutters { get; init; }

    private float Eaves => Floor + Walls;

    private float Ridge => Eaves + Gable;

    private float Edge => Deep + Porch;

    /// <summary>
    /// Counted from the left corner at −Wide: a house with Wide = 3 has its door at −1.95.
    /// </summary>
    private float DoorX => DoorPlace - Wide;

    /// <summary>
    /// Rounded up, so that no step rises more than 0.2: a floor at 1.5 gives 7.5, thus 8 steps and
    /// a Run of 2.32.
    /// </summary>
    private int Steps => (int)MathF.Ceiling(Floor / 0.2f);

    private float Run => Steps * 0.29f;

    public Part Make()
    {
        Wall[] walls = MakeWalls();
        var shape = new Shape(seed) { Variety = 0.06f, Material = Shape.BoardMaterial };
        // The roof line over a gable, less 0.06. It is the same for z and −z, so it serves both
        // gables whichever way their walls are turned.
        float Top(float z) => Ridge - (MathF.Abs(z) * Gable / Deep) - 0.06f;
        for (int i = 0; i < walls.Length; i++)
        {
            // Relies on the order in MakeWalls: the first two walls are front and back and end
            // level at the eaves, the others follow the roof line.
            BoardWalls.Add(shape, walls[i], i < 2 ? _ => Eaves : Top, Paint, 0.36f);
        }

        AddRoom(shape, walls);
        foreach (Wall wall in walls)
        {
            foreach (Patch window in wall.Openings)
            {
                // The door begins exactly at Floor and windows begin above it, which is how they
                // are told apart here and in MakeFar.
                if (window.Low > Floor)
                {
                    wall.Within(shape, () => AddWindow(shape, window));
                }
            }
        }

        AddStilts(shape);
        AddPorch(shape);
        AddRoof(shape, 4, 0.95f);
        // Light comes after all the geometry, because parts added later would neither cast shade
        // nor receive it.
        shape.BakeSky(s_light);
        shape.LightRoom(V(-Wide, Floor - 0.1f, -Deep), V(Wide, Floor + Room, Deep), 0.6f);
        return Furnish(new Part(name, shape) { FarShape = MakeFar(walls), FarFrom = 36f }, walls);
    }

    private static Vector3 V(float x, float y, float z) => new(x, y, z);

    /// <summary>Front, back and both gables.</summary>
    private Wall[] MakeWalls()
    {
        // A patch is left, right, low, high. The front window is measured from the right corner,
        // away from the door on the left; the back shares its list with the gables.
        List<Patch> front = [new(Wide - 1.6f, Wide - 0.6f, Floor + 0.9f, Floor + 1.85f)], side = [new(-0.5f, 0.5f, Floor + 0.9f, Floor + 1.85f)];
        if (Walls > 4f)
        {
            front.Add(new Patch(-0.5f, 0.5f, Floor + 3.2f, Floor + 4.1f));
            side.Add(new Patch(-0.45f, 0.45f, Floor + 3.2f, Floor + 4.1f));
        }

        const float Half = Doors.OpeningWidth / 2f;
        var door = new Patch(DoorX - Half, DoorX + Half, Floor, Floor + Doors.OpeningHeight);
        var along = new Patch(-Wide, Wide, Floor - 0.1f, Eaves);
        var across = new Patch(-Deep, Deep, Floor - 0.1f, Eaves);
        // Front and back must stay first, as Make goes by the index. The front is not turned, so
        // DoorX can be used in its patch as it is.
        return
        [
            new Wall(V(0f, 0f, Deep), 0f, along, Thick, [.. front, door]), new Wall(V(0f, 0f, -Deep), 180f, along, Thick, [.. side]),
            new Wall(V(-Wide, 0f, 0f), -90f, across, Thick, [.. side]), new Wall(V(Wide, 0f, 0f), 90f, across, Thick, [.. side]),
        ];
    }

    private void AddRoom(Shape shape, Wall[] walls)
    {
        Vector3 color = Tones.Hex(0xB59670);
        foreach (Wall wall in walls)
        {
            // Half the wall's length less one thickness, so that the lining ends at the inner
            // faces of the neighbouring walls.
            float inner = wall.Area.Right - Thick;
            wall.AddInner(shape, new Patch(-inner, inner, Floor, Floor + Room), color, 1.7f);
            wall.AddReveals(shape, s_frame * 0.8f);
        }

        const int Planks = 8;
        for (int i = 0; i < Planks; i++)
        {
            float z = -Deep + (i * Deep * 2f / Planks);
            // The sides named are left out, so ~Sides.Top keeps only the top of each plank. The
            // thin box that follows gives the whole floor one underside.
            shape.Box(V(-Wide, Floor - 0.08f, z), V(Wide, Floor, z + (Deep * 2f / Planks)), Palette.Boards * 1.15f,
                ~Sides.Top, 1.8f);
        }

        shape.Material = "Wood";
        shape.Box(V(-Wide, Floor - 0.09f, -Deep), V(Wide, Floor - 0.08f, Deep), Palette.Timber, ~Sides.Bottom);
        float high = Floor + Room;
        shape.Quad(V(-Wide, high, -Deep), V(Wide, high, -Deep), V(Wide, high, Deep), V(-Wide, high, Deep), color * 0.8f, 3, 3);
        foreach (float x in (ReadOnlySpan<float>)[-0.55f, 0.55f])
        {
            shape.Block(V(x * Wide, high - 0.07f, 0f), V(0.14f, 0.14f, (Deep - Thick) * 2f), Palette.Timber, Sides.Front | Sides.Back | Sides.Top);
        }
    }

    /// <summary>Its pane is seen from outside only: from the room one looks out freely.</summary>
    private void AddWindow(Shape shape, Patch hole)
    {
        (shape.Material, shape.Variety) = ("Pane", 0f);
        Wall.Front(shape, hole, -0.05f, Palette.Lamp, 100f);
        (shape.Material, shape.Variety) = ("Wood", 0.05f);
        float x = (hole.Left + hole.Right) / 2f, y = (hole.Low + hole.High) / 2f, shutter = hole.Width * 0.48f;
        const Sides hidden = Sides.Back | Sides.Top | Sides.Bottom;
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Block(V(x + (side * hole.Width / 2f), y, 0.02f), V(0.08f, hole.Height + 0.12f, 0.12f), s_frame, hidden);
            shape.Block(V(x, y + (side * hole.Height / 2f), 0.02f), V(hole.Width + 0.1f, 0.08f, 0.14f), s_frame, Sides.Back | Sides.Left | Sides.Right);
            // The shutter stands just clear of the frame: for a hole 1 wide it is 0.48 wide with
            // its middle at 0.79, so it begins at 0.55, where the frame ends at 0.54.
            shape.Block(V(x + (side * ((hole.Width + shutter) / 2f + 0.05f)), y, 0.05f), V(shutter, hole.Height + 0.04f, 0.04f), Shutters,
                hidden);
        }

        // The bars keep both front and back, since they are seen from the room as well.
        shape.Block(V(x, y, -0.03f), V(0.04f, hole.Height, 0.05f), s_frame, ~(Sides.Front | Sides.Back));
        shape.Block(V(x, y + (hole.Height * 0.12f), -0.03f), V(hole.Width, 0.04f, 0.05f), s_frame, ~(Sides.Front | Sides.Back));
    }

    /// <summary>
    /// Sets no material itself and goes on with the "Wood" that AddRoom and AddWindow leave behind,
    /// so it has to come after them.
    /// </summary>
    private void AddStilts(Shape shape)
    {
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            float x = side * (Wide - 0.1f);
            foreach (float z in (ReadOnlySpan<float>)[-Deep + 0.15f, Deep - 0.1f, Edge - 0.1f])
            {
                // Only the posts at the porch's edge pass Deep. They rise to 2.35 above the floor,
                // just under the tin's lower face, which is at about 2.364 there. All of them go
                // down to −2.4, to meet ground that falls away.
                Logs.Add(shape, V(x, -2.4f, z), V(x, z > Deep ? Floor + 2.35f : Floor - 0.07f, z), 0.12f, Logs.Bark * 1.1f, 6, false, false);
            }

            // One beam carries room and porch: its middle at 0.7 and length of 5.8 take it from
            // −2.2 to 3.6, which is Edge.
            shape.Block(V(x, Floor - 0.17f, Porch / 2f), V(0.16f, 0.18f, (Deep * 2f) + Porch), Palette.Timber);
            shape.Board(V(x, 0.1f, -Deep + 0.2f), V(x, Floor - 0.2f, Deep - 0.2f), 0.07f, 0.12f, Palette.Wood);
            foreach (int end in (ReadOnlySpan<int>)[-1, 1])
            {
                shape.Block(V(side * Wide, (Floor + Eaves) / 2f, end * Deep), V(0.17f, Walls, 0.17f), s_frame * 0.72f);
            }
        }
    }

    private void AddPorch(Shape shape)
    {
        const int Planks = 5;
        shape.Block(V(0f, Floor - 0.17f, Edge - 0.1f), V(Wide * 2f, 0.18f, 0.14f), Palette.Timber);
        for (int i = 0; i < Planks; i++)
        {
            shape.Box(V(-Wide, Floor - 0.06f, Deep + (i * Porch / Planks)), V(Wide, Floor, Deep + ((i + 1f) * Porch / Planks)),
                Palette.Boards * 1.08f, Sides.Back);
        }

        // The stairs reach 0.5 to either side of DoorX, so a railing that begins at 0.6 leaves
        // them open.
        float rail = DoorX + 0.6f;
        foreach (float y in s_rails)
        {
            shape.Block(V((rail + Wide) / 2f, Floor + y, Edge - 0.08f), V(Wide - rail, 0.09f, 0.06f), Palette.Wood * 1.1f);
        }

        float down = Run / Steps;
        for (int i = 0; i < Steps; i++)
        {
            // The extra 0.3 keeps the lowest step off the ground: with a floor at 1.5 and 8 steps,
            // each drops about 0.181 and the last lies at 0.054.
            float y = Floor - ((i + 1) * Floor / (Steps + 0.3f)), z = Edge + (i * down);
            shape.Box(V(DoorX - 0.5f, y - 0.05f, z), V(DoorX + 0.5f, y, z + down + 0.02f), Palette.Boards);
        }

        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Board(V(DoorX + (side * 0.5f), Floor - 0.1f, Edge - 0.05f), V(DoorX + (side * 0.5f), -0.1f, Edge + Run + 0.1f), 0.06f, 0.2f,
                Palette.Timber);
        }

        // Above it hangs patched tin.
        const int Sheets = 5;
        float low = Floor + 2.3f, width = ((Wide * 2f) + 0.4f) / Sheets;
        for (int i = 0; i < Sheets; i++)
        {
            float left = -Wide - 0.2f + (i * width), right = left + width;
            Vector3 tin = Vector3.Lerp(Tones.Hex(0x7F8A84), Palette.Rust, shape.Dice.Next()) * shape.Dice.Vary(0.08f);
            shape.Material = "Metal";
            shape.Quad(V(right, low, Edge + 0.3f), V(left, low, Edge + 0.3f), V(left, low + 0.4f, Deep), V(right, low + 0.4f, Deep), tin);
            shape.Material = "Wood";
            // The underside is a quad of its own with its corners the other way round, 0.03 lower,
            // so that the tin shows wood from the porch.
            shape.Quad(V(left, low - 0.03f, Edge + 0.3f), V(right, low - 0.03f, Edge + 0.3f), V(right, low + 0.37f, Deep),
                V(left, low + 0.37f, Deep), Palette.Timber);
        }

        shape.Block(V(rail + 0.04f, Floor + 0.5f, Edge - 0.08f), V(0.08f, 1f, 0.08f), Palette.Timber);
    }

    /// <summary>
    /// Serves both shapes: the near one asks for four rows, the far one for two, and with no more
    /// than two the boards along gables and ridge are left out.
    /// </summary>
    private void AddRoof(Shape shape, int rows, float width)
    {
        shape.Material = "Wood";
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            Vector3 foot = V(0f, Eaves - 0.28f, side * (Deep + 0.38f));
            // The way up leads from the foot to the ridge at z = 0, so the two slopes meet there.
            Roofs.AddShingles(shape, foot with { X = -Wide - 0.4f }, foot with { X = Wide + 0.4f }, V(0f, Ridge - foot.Y, -foot.Z), rows, width,
                Shingles);
            if (rows > 2)
            {
                foreach (int end in (ReadOnlySpan<int>)[-1, 1])
                {
                    shape.Board(foot with { X = end * (Wide + 0.42f) }, V(end * (Wide + 0.42f), Ridge + 0.03f, 0f), 0.06f, 0.2f, s_frame * 0.7f);
                }
            }
        }

        if (rows > 2)
        {
            shape.Board(V(-Wide - 0.44f, Ridge + 0.05f, 0f), V(Wide + 0.44f, Ridge + 0.05f, 0f), 0.24f, 0.08f, Palette.Timber);
        }

        // Furnish repeats 0.62 and 0.55 for the smoke, which has to move with the pipe.
        Vector3 pipe = V(0.62f - Wide, 0f, 0.55f - Deep);
        shape.Tube(pipe with { Y = Floor + 0.86f }, pipe with { Y = Ridge + 0.45f }, 0.1f, 0.1f, 7, Palette.DarkIron * 1.3f);
        // The cap begins 0.07 above the pipe's end, which leaves a gap, and the smoke starts just
        // over its tip.
        shape.Tube(pipe with { Y = Ridge + 0.52f }, pipe with { Y = Ridge + 0.68f }, 0.18f, 0.02f, 7, Palette.Rust, true);
    }

    private Shape MakeFar(Wall[] walls)
    {
        var far = new Shape(seed) { Variety = 0.03f, Material = "Wood" };
        Vector3 paint = Paint * 0.92f;
        far.Box(V(-Wide, Floor - 0.1f, -Deep), V(Wide, Eaves, Deep), paint, Sides.Top);
        far.Box(V(-Wide, Floor - 0.15f, Deep), V(Wide, Floor, Edge), Palette.Boards);
        AddRoof(far, 2, 3f);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // Multiplying z by side as well swaps the first two corners on one gable, so both
            // triangles face outwards.
            far.Triangle(V(side * Wide, Eaves, side * Deep), V(side * Wide, Eaves, side * -Deep), V(side * Wide, Ridge, 0f), paint);
            foreach (float z in (ReadOnlySpan<float>)[-Deep, Edge])
            {
                far.Board(V(side * (Wide - 0.1f), -1.5f, z), V(side * (Wide - 0.1f), Floor, z), 0.22f, 0.22f, Logs.Bark);
            }
        }

        foreach (Wall wall in walls)
        {
            foreach (Patch hole in wall.Openings)
            {
                bool isWindow = hole.Low > Floor;
                wall.Within(far, () =>
                {
                    if (isWindow)
                    {
                        AddWindow(far, hole);
                    }

                    far.Material = isWindow ? "Pane" : "Wood";
                    // The far walls have no holes, so the pane that AddWindow sets at −0.05 is
                    // buried in the box. This one lies 0.03 in front of it, and for the door it is
                    // a plain dark patch.
                    Wall.Front(far, hole, 0.03f, isWindow ? Palette.Lamp : Shutters * 0.7f, 100f);
                });
            }
        }

        return far;
    }

    private Part Furnish(Part house, Wall[] walls)
    {
        var solids = new Part("Walls").SoundsLike(Footing.Wood);
        foreach (Wall wall in walls)
        {
            wall.AddSolids(solids, wall.Area, hasGlass: true);
        }

        // The first box is the floor of room and porch, the second fills everything from the
        // ceiling to a little above the eaves.
        solids.Solid(V(-Wide, Floor - 0.3f, -Deep), V(Wide, Floor, Edge)).Solid(V(-Wide, Floor + Room, -Deep), V(Wide, Eaves + 0.4f, Deep))
            .Bars(V(DoorX + 0.6f, Floor, Edge - 0.12f), V(Wide, Floor + 1f, Edge));
        foreach (float y in s_rails)
        {
            // Has the measures of the rails in AddPorch, 0.09 high and 0.06 deep, and must change
            // with them.
            solids.Slat(V(DoorX + 0.6f, Floor + y - 0.045f, Edge - 0.11f), V(Wide, Floor + y + 0.045f, Edge - 0.05f));
        }

        solids.Slat(V(DoorX + 0.6f, Floor, Edge - 0.12f), V(DoorX + 0.68f, Floor + 1f, Edge - 0.04f));

        // The stairs are solid as one smooth ramp, not step by step. With a floor at 1.5 and a Run
        // of 2.32 it tilts by about 32.9 degrees, and lowering its middle by 0.06 makes up for
        // half its thickness, so its top runs from the porch's edge to the ground.
        float slope = MathF.Atan2(Floor, Run) * 180f / MathF.PI;
        solids.Solid(V(DoorX, (Floor / 2f) - 0.06f, Edge + (Run / 2f)), V(1f, 0.1f, MathF.Sqrt((Floor * Floor) + (Run * Run)) + 0.1f),
            V(slope, 0f, 0f));
        // The door stands in the middle of the wall's thickness and at the height of the floor, in
        // the opening that MakeWalls cut around DoorX.
        return house
            .Has("Shelter", $"center: {Part.Write(V(0f, Floor + (Room / 2f), 0f))}, "
                + $"size: {Part.Write(V(Wide * 2f, Room + 0.1f, Deep * 2f))}, sky: 0.65, eyeGain: 1.5, hiddenFrom: 13")
            .With(
                solids,
                new Part("HouseDoor") { Template = "Props/Door", Position = V(DoorX, Floor, Deep - (Thick / 2f)) },
                new Part("PorchLamp") { Template = "Props/WallLamp", Position = V(DoorX + 0.95f, Floor + 1.75f, Deep + 0.04f) },
                new Part("Smoke") { Position = V(0.62f - Wide, Ridge + 0.7f, 0.55f - Deep) }
                    .Has("Particles", "effect: \"Effects/ChimneySmoke\", warmUp: 12, farthest: 120"));
    }
}
