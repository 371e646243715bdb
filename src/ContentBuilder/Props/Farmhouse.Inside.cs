/*
 * Builds the inside of the farmhouse: room walls, floors, ceilings, the partition upstairs,
 * stairs, rail and chimney, along with the solids that match them. MakeInside runs the drawing
 * steps on two shapes, one for the large surfaces and one for the fittings, then bakes sky light
 * into both and merges them. AddInsideSolids repeats the layout as boxes for collision, from the
 * same constants, holes and partition, so the two sides have to change together. Drawing steps set
 * Material and Variety on the shape before they add faces, which makes their order matter. A grid
 * of 10 or more gives a coarse version with fewer boards.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

internal sealed partial class Farmhouse
{
    /// <summary>
    /// The chimney stands against the inner face of the wall at -Long, which is why its boxes name
    /// Sides.Left among the sides they don't need.
    /// </summary>
    private const float ChimneyLow = -Long + Thick;
    private const float ChimneyBack = -1.95f;
    private const float PartitionX = 1.85f;
    private const float PartitionDoor = 1.6f;
    private const float Panelling = 0.9f;

    /// <summary>
    /// Left and Right run along x, Low and High along z; the floors and the ground floor's ceiling
    /// are cut from this patch.
    /// </summary>
    private static readonly Patch s_floor = new(-InnerLong, InnerLong, -InnerWide, InnerWide);

    /// <summary>The grid is the longest side of a patch of wall: without a fine one, light can't fade along it.</summary>
    private Shape MakeInside(float grid, Shape cellar)
    {
        // Separate shapes let the fittings be baked with their own Inwards value, and against the
        // walls.
        var shape = new Shape(31) { Variety = 0.03f };
        var fittings = new Shape(33) { Variety = 0.03f };
        AddRoomWalls(shape, fittings, grid);
        AddFloor(shape, Ground, s_cellarHole, Tones.Hex(0x946C46), grid);
        AddFloor(shape, Upper, s_upperHole, Tones.Hex(0x96704A), grid);
        AddCeiling(shape, GroundCeiling, s_upperHole, grid);
        AddUpperCeiling(shape, grid);
        AddStairsWalls(shape, grid);
        AddPartition(shape, grid);
        AddBeams(fittings, grid);
        AddRail(fittings);
        AddFlight(fittings, StairsFoot, Ground, 10, 0.285f, 0.27f);
        AddSoffit(shape, grid);
        shape.Material = "Stone";
        // A darker core, set 0.02 behind the faces of the stones below, so that it shows in the
        // joints between them.
        shape.Box(V(ChimneyLow, Ground, ChimneyBack + 0.02f), V(ChimneyLow + 0.8f, UpperCeiling, ChimneyBack + 0.8f),
            Palette.Stone * 0.6f, Sides.Left | Sides.Top | Sides.Bottom);
        for (int i = 0; i < 11; i++)
        {
            // Rows are 0.5 apart but 0.485 high, which leaves a joint of 0.015.
            float low = Ground + (i * 0.5f);
            shape.Box(V(ChimneyLow, low, ChimneyBack), V(ChimneyLow + 0.82f, low + 0.485f, ChimneyBack + 0.82f),
                Palette.Stone * shape.Dice.Range(0.85f, 1.05f),
                Sides.Left | Sides.Top | Sides.Bottom, grid);
        }

        float inwards = grid < 10f ? s_inRooms.Inwards : 0.3f;
        // Baking comes after the last face is added and before the merge. The walls are baked
        // against the cellar alone, the fittings against walls and cellar; merged earlier, both
        // would get one setting.
        shape.BakeSky(s_inRooms with { Inwards = inwards }, cellar);
        fittings.BakeSky(s_inRooms with { Inwards = 0.2f }, shape, cellar);
        return shape.Add(fittings);
    }

    private void AddRoomWalls(Shape shape, Shape fittings, float grid)
    {
        Vector3 plaster = Tones.Hex(0xD8C194);
        foreach (Wall wall in Walls)
        {
            // Half the length of the wall inside the room, with the thickness of the neighbouring
            // wall taken off. The patches run from -edge to edge, so a wall's area has to be
            // centred on zero.
            float edge = wall.Area.Right - Thick;
            shape.Material = "Plaster";
            shape.Variety = 0f;
            // Plaster starts where the panelling ends, and nothing is drawn between GroundCeiling
            // and Upper, where the floor lies.
            wall.AddInner(shape, new Patch(-edge, edge, Ground + Panelling, GroundCeiling), plaster, grid);
            bool isGable = wall == _left || wall == _right;
            wall.AddInner(shape, new Patch(-edge, edge, Upper, SlopeLow), plaster * 1.02f, grid);
            if (isGable)
            {
                // A gable goes on above SlopeLow as a trapezium that narrows to the flat ceiling.
                // With an edge of 3 and a grid of 0.5 it gets 12 parts; a grid of 100 gives 0,
                // which Max raises to 1.
                int parts = Math.Max(1, (int)(edge * 2f / grid));
                wall.Within(shape, () => shape.Quad(V(edge, SlopeLow, -Thick), V(-edge, SlopeLow, -Thick),
                    V(-SlopeWide, UpperCeiling, -Thick), V(SlopeWide, UpperCeiling, -Thick), plaster, parts));
            }

            shape.Variety = 0.03f;
            fittings.Material = "Wood";
            AddPanelling(shape, fittings, wall, edge, grid);
            wall.AddReveals(fittings, Palette.PaleWood);
            foreach (Patch window in wall.Openings)
            {
                // The front door gets reveals like the other openings, but no inner frame from
                // here.
                if (window != s_frontDoor)
                {
                    wall.Within(fittings, () => AddInnerFrame(fittings, window));
                }
            }
        }
    }

    /// <summary>Upright boards up to the height of a chair's back, with a rail on top.</summary>
    private static void AddPanelling(Shape shape, Shape fittings, Wall wall, float edge, float grid)
    {
        Vector3 color = Tones.Hex(0x946D47);
        float width = grid < 10f ? 0.28f : 3f;
        shape.Material = Shape.BoardMaterial;
        wall.Within(shape, () =>
        {
            foreach (Patch strip in new Patch(-edge, edge, Ground, Ground + Panelling).Without(wall.Openings))
            {
                // The count is rounded and the strip shared out evenly, so boards fill it without
                // a remainder: a strip 1 wide gives 1 / 0.28 = 3.57, thus 4 boards of 0.25. Max
                // keeps one board for a narrow strip.
                int boards = Math.Max(1, (int)MathF.Round(strip.Width / width));
                for (int i = 0; i < boards; i++)
                {
                    float left = strip.Left + (strip.Width * i / boards), right = strip.Left + (strip.Width * (i + 1) / boards);
                    Wall.Back(shape, new Patch(left, right, strip.Low, strip.High), -Thick - 0.03f, color * shape.Dice.Range(0.8f, 1f), 1f);
                }
            }
        });
        shape.Material = "Wood";
        wall.Within(fittings, () =>
        {
            foreach (Patch strip in new Patch(-edge, edge, Ground + Panelling - 0.03f,
                Ground + Panelling + 0.04f).Without(wall.Openings))
            {
                // The rail stands out 0.07 from the wall, against 0.03 for the boards, and
                // overlaps their top by 0.03, so it covers the line where boards and plaster meet.
                fittings.Box(V(strip.Left, strip.Low, -Thick - 0.07f), V(strip.Right, strip.High, -Thick), Palette.Timber,
                    Sides.Front, MathF.Max(1f, grid));
            }
        });
    }

    private static void AddInnerFrame(Shape shape, Patch window)
    {
        Vector3 color = Palette.PaleWood;
        (float left, float right, float low, float high) = window;
        // Local z falls towards the room, with the wall's inner face at -Thick, so the frame
        // stands out 0.05 and the sill another 0.08.
        const float Back = -Thick - 0.05f;
        shape.Box(V(left - 0.12f, low - 0.08f, Back - 0.08f), V(right + 0.12f, low, -Thick), color, Sides.Front);
        shape.Box(V(left - 0.1f, high, Back), V(right + 0.1f, high + 0.1f, -Thick), color, Sides.Front);
        shape.Box(V(left - 0.1f, low, Back), V(left, high, -Thick), color, Sides.Front | Sides.Top | Sides.Bottom);
        shape.Box(V(right, low, Back), V(right + 0.1f, high, -Thick), color, Sides.Front | Sides.Top | Sides.Bottom);
    }

    private static void AddFloor(Shape shape, float y, Patch hole, Vector3 color, float grid)
    {
        shape.Material = Shape.BoardMaterial;
        int boards = grid < 10f ? 25 : 1;
        for (int i = 0; i < boards; i++)
        {
            float low = float.Lerp(s_floor.Low, s_floor.High, i / (float)boards),
                high = float.Lerp(s_floor.Low, s_floor.High, (i + 1) / (float)boards);
            // Drawn once per board, before the hole cuts it, so that the pieces on both sides of
            // the hole keep the same shade.
            Vector3 shade = color * shape.Dice.Range(0.8f, 1.12f);
            foreach (Patch piece in new Patch(s_floor.Left, s_floor.Right, low, high).Without([hole]))
            {
                Lie(shape, piece, y, shade, grid * 1.4f);
            }
        }

        shape.Material = "Wood";

        // The edge of the hole for the stairs.
        float under = y - 0.25f;
        // The corners go round in the order that turns the four faces towards the inside of the
        // hole; the reverse order would turn them away from whoever is on the stairs. Their height
        // of 0.25 equals the thickness of the floor in AddInsideSolids.
        ReadOnlySpan<Vector2> around = [new(hole.Left, hole.Low), new(hole.Right, hole.Low), new(hole.Right, hole.High),
            new(hole.Left, hole.High)];
        for (int i = 0; i < 4; i++)
        {
            Vector2 from = around[i], to = around[(i + 1) % 4];
            shape.Quad(V(from.X, under, from.Y), V(to.X, under, to.Y), V(to.X, y, to.Y), V(from.X, y, from.Y),
                Palette.Timber * 0.9f);
        }
    }

    /// <summary>A patch of floor; low and high run along z.</summary>
    private static void Lie(Shape shape, Patch piece, float y, Vector3 color, float grid)
    {
        // Corners run counter-clockwise as seen from above, so the face looks up. Hang uses the
        // opposite order to look down.
        shape.Quad(V(piece.Left, y, piece.High), V(piece.Right, y, piece.High), V(piece.Right, y, piece.Low),
            V(piece.Left, y, piece.Low), color, Shape.Divide(piece.Width, grid),
            Shape.Divide(piece.Height, grid));
    }

    /// <summary>A patch of ceiling, out of boards along x.</summary>
    private static void Hang(Shape shape, Patch piece, float y, Vector3 color, float grid)
    {
        // The grid sets how many boards there are across z, so a hole that splits a ceiling gives
        // each piece its own count and width of boards.
        int boards = Shape.Divide(piece.Height, grid);
        for (int i = 0; i < boards; i++)
        {
            float low = float.Lerp(piece.Low, piece.High, i / (float)boards),
                high = float.Lerp(piece.Low, piece.High, (i + 1) / (float)boards);
            Vector3 shade = color * shape.Dice.Range(0.9f, 1.06f);
            shape.Quad(V(piece.Left, y, low), V(piece.Right, y, low), V(piece.Right, y, high), V(piece.Left, y, high), shade,
                Shape.Divide(piece.Width, grid));
        }
    }

    private static void AddCeiling(Shape shape, float y, Patch hole, float grid)
    {
        shape.Material = "Wood";
        // The ceiling must be cut by the same hole as the floor above it, or it would close off
        // the stairs.
        foreach (Patch piece in s_floor.Without([hole]))
        {
            Hang(shape, piece, y, Tones.Hex(0x8D7558), grid * 1.2f);
        }

    }

    private static void AddBeams(Shape shape, float grid)
    {
        shape.Material = "Wood";
        // Beams run the whole depth of the room and aren't cut by s_upperHole, so a new x has to
        // be chosen clear of the stairs.
        foreach (float x in (ReadOnlySpan<float>)[-3.9f, -2.4f, 1.6f, 2.75f, 3.9f])
        {
            shape.Box(V(x - 0.09f, GroundCeiling - 0.2f, -InnerWide), V(x + 0.09f, GroundCeiling, InnerWide), Palette.Timber,
                Sides.Top | Sides.Front | Sides.Back,
                MathF.Max(0.9f, grid));
        }
    }

    // Below the roof the ceiling is flat in the middle and slopes down to the walls. Nearer to the roof, the low sun would shine
    // into the edges.
    private const float SlopeLow = Eaves + ((RoofFoot - InnerWide) * RoofSlope) - 0.32f;
    /// <summary>
    /// Going inwards from the wall at SlopeLow with the slope of the roof, this is the z at which
    /// the ceiling reaches UpperCeiling. The sloping part therefore stays parallel to the roof,
    /// 0.32 below it measured upright.
    /// </summary>
    private const float SlopeWide = InnerWide - ((UpperCeiling - SlopeLow) / RoofSlope);

    private static void AddUpperCeiling(Shape shape, float grid)
    {
        shape.Material = "Wood";
        Vector3 color = Tones.Hex(0x94805F);
        Hang(shape, new Patch(-InnerLong, InnerLong, -SlopeWide, SlopeWide), UpperCeiling, color, grid * 1.2f);
        int parts = Shape.Divide(InnerLong * 2f, grid * 1.2f);
        shape.Quad(V(-InnerLong, UpperCeiling, SlopeWide), V(InnerLong, UpperCeiling, SlopeWide),
            V(InnerLong, SlopeLow, InnerWide), V(-InnerLong, SlopeLow, InnerWide), color, parts);
        // Starts from the other end in x than the slope above, because the mirrored side needs the
        // reverse order of corners to face into the room.
        shape.Quad(V(InnerLong, UpperCeiling, -SlopeWide), V(-InnerLong, UpperCeiling, -SlopeWide),
            V(-InnerLong, SlopeLow, -InnerWide), V(InnerLong, SlopeLow, -InnerWide), color, parts);
    }

    /// <summary>Two walls between which the stairs lie, on the ground floor.</summary>
    private static void AddStairsWalls(Shape shape, float grid)
    {
        shape.Material = "Plaster";
        // The walls are 0.1 thick and lie outside StairsLow and StairsHigh, which leaves the full
        // width between them to the steps.
        foreach (float low in (ReadOnlySpan<float>)[StairsLow - 0.1f, StairsHigh])
        {
            shape.Variety = 0f;
            shape.Box(V(StairsWallEnd, Ground, low), V(StairsFoot, GroundCeiling, low + 0.1f), Tones.Hex(0xD8C194),
                Sides.Bottom | Sides.Top, grid);
            shape.Variety = 0.03f;
            shape.Material = "Wood";
            foreach (float x in (ReadOnlySpan<float>)[StairsWallEnd - 0.06f, StairsFoot])
            {
                // Posts cap the ends of the wall and stand out 0.02 on both of its faces.
                shape.Box(V(x, Ground, low - 0.02f), V(x + 0.08f, GroundCeiling, low + 0.12f), Palette.Timber,
                    Sides.Top | Sides.Bottom, MathF.Max(0.9f, grid));
            }

            // Puts plaster back for the second wall and for the piece over the way to the cellar
            // stairs.
            shape.Material = "Plaster";
        }

        shape.Box(V(StairsWallEnd + 0.01f, Ground + Doors.OpeningHeight, StairsLow),
            V(CellarStairsTop, GroundCeiling, StairsHigh), Tones.Hex(0xD8C194), Sides.Top | Sides.Front | Sides.Back, grid);
    }

    /// <summary>The wall between the landing and the bedroom.</summary>
    private static Wall MakePartition()
    {
        // AddPartition draws this wall and AddInsideSolids makes it solid, so both get the same
        // doorway. The area stops at SlopeWide; what lies below the slopes is handled by each
        // caller.
        var door = new Patch(-PartitionDoor - (Doors.OpeningWidth / 2f), -PartitionDoor + (Doors.OpeningWidth / 2f), Upper,
            Upper + Doors.OpeningHeight);
        return new Wall(V(PartitionX + (Thick / 2f), 0f, 0f), 90f, new Patch(-SlopeWide, SlopeWide, Upper, UpperCeiling), Thick,
            door);
    }

    private static void AddPartition(Shape shape, float grid)
    {
        Wall wall = MakePartition();
        Vector3 color = Tones.Hex(0xAE8C60);
        shape.Material = Shape.BoardMaterial;
        shape.Variety = 0.1f;
        // Steps of SlopeWide / 8 give 16 boards. The 0.01 keeps rounding errors in the running sum
        // from starting a seventeenth.
        for (float left = -SlopeWide; left < SlopeWide - 0.01f; left += SlopeWide / 8f)
        {
            var strip = new Patch(left, left + (SlopeWide / 8f), Upper, UpperCeiling);
            wall.AddOuter(shape, strip, color, grid * 1.5f);
            wall.AddInner(shape, strip, color, grid * 1.5f);
        }

        shape.Variety = 0.03f;
        shape.Material = "Wood";
        wall.AddReveals(shape, color * 0.9f);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The part of the wall below the slopes of the roof.
            wall.Within(shape, () =>
            {
                foreach (float z in (ReadOnlySpan<float>)[0f, -Thick])
                {
                    Vector3 a = V(side * SlopeWide, Upper, z), b = V(side * InnerWide, Upper, z),
                        c = V(side * InnerWide, SlopeLow, z), d = V(side * SlopeWide, UpperCeiling, z);
                    // Mirroring to the other side and looking from the other face each reverse the
                    // order of corners, so the two cancel out. Side 1 at z = 0 keeps a, b, c, d;
                    // side 1 at -Thick and side -1 at 0 are turned; side -1 at -Thick is not.
                    bool isTurned = side > 0 == (z < 0f);
                    shape.Quad(isTurned ? b : a, isTurned ? a : b, isTurned ? d : c, isTurned ? c : d, color, 1, Shape.Divide(2f, grid));
                }
            });
        }
    }

    private static void AddRail(Shape shape)
    {
        shape.Material = "Wood";
        (float left, float right, float low, float high) = s_upperHole;
        // Three sides of the hole get a rail, 0.05 outside its edge. The left one stays open,
        // since the stairs rise towards −x and one steps off there.
        foreach ((Vector3 from, Vector3 to) in (ReadOnlySpan<(Vector3, Vector3)>)
        [
            (V(left, Upper, high + 0.05f), V(right + 0.05f, Upper, high + 0.05f)),
                (V(right + 0.05f, Upper, high + 0.05f), V(right + 0.05f, Upper, low - 0.05f)),
            (V(right + 0.05f, Upper, low - 0.05f), V(left, Upper, low - 0.05f)),
        ])
        {
            Vector3 up = Vector3.UnitY;
            shape.Board(from + (up * 0.95f), to + (up * 0.95f), 0.07f, 0.06f, Palette.Timber);
            // The number of gaps, not of posts: a length of 2.2 gives 10 gaps of 0.22, and the
            // loop sets 11 posts, with a thick one at either end.
            int posts = (int)MathF.Round(Vector3.Distance(from, to) / 0.22f);
            for (int i = 0; i <= posts; i++)
            {
                Vector3 foot = Vector3.Lerp(from, to, i / (float)posts);
                bool isThick = i == 0 || i == posts;
                shape.Board(foot, foot + (up * (isThick ? 1.05f : 0.94f)), isThick ? 0.08f : 0.03f, isThick ? 0.08f : 0.03f,
                    isThick ? Palette.Timber : Palette.Wood);
            }
        }
    }

    /// <summary>Steps that rise towards −x; the last riser is the edge of the floor above.</summary>
    private static void AddFlight(Shape shape, float start, float floor, int risers, float rise, float run)
    {
        shape.Material = "Wood";
        // Draws one step fewer than there are risers: 10 risers of 0.285 give 9 steps, the last at
        // 2.565, and the floor at 2.85 takes the final rise.
        for (int i = 1; i < risers; i++)
        {
            float top = floor + (i * rise);
            shape.Box(V(start - (i * run), top - 0.045f, StairsLow), V(start - ((i - 1) * run) + 0.03f, top, StairsHigh),
                Palette.Boards, Sides.Front | Sides.Back);
            // The block under a tread reaches down to 0.04 below the top of the step before, which
            // is inside that tread's 0.045, so no gap shows between them.
            shape.Box(V(start - (i * run), top - rise - 0.04f, StairsLow), V(start - ((i - 1) * run), top - 0.045f, StairsHigh),
                Palette.Wood * 0.9f, Sides.Front | Sides.Back | Sides.Top);
        }
    }

    /// <summary>
    /// Plaster below the upper flight: from the cellar stairs its steps would look like those that one goes down.
    /// </summary>
    private static void AddSoffit(Shape shape, float grid)
    {
        // Starts one run behind the foot and climbs by the flight's own 0.285 per 0.27. Below the
        // back edge of a step it lies at 0.06 under the previous tread's top, where the step's
        // block ends at 0.04, so the steps stay hidden. Other stairs measures need to be entered
        // here too.
        const float Foot = StairsFoot - 0.27f, Low = Ground - 0.06f, Top = Low + ((Foot - StairsTop) * 0.285f / 0.27f);
        shape.Material = "Plaster";
        shape.Variety = 0f;
        shape.Quad(V(StairsTop, Top, StairsLow), V(Foot, Low, StairsLow), V(Foot, Low, StairsHigh),
            V(StairsTop, Top, StairsHigh), Tones.Hex(0xA8987A), Shape.Divide(3.5f, grid), Shape.Divide(StairsHigh - StairsLow, grid));
        shape.Variety = 0.03f;
    }

    private static void AddFlightSolids(Part part, float start, float floor, int risers, float rise, float run)
    {
        for (int i = 1; i < risers; i++)
        {
            float top = floor + (i * rise);
            // One box per step, from the underside of AddFlight's block to the top of the tread,
            // without the 0.03 by which the tread overhangs.
            part.Solid(V(start - (i * run), top - rise - 0.04f, StairsLow), V(start - ((i - 1) * run), top, StairsHigh));
        }
    }

    private static void AddInsideSolids(Part solids, Part wood)
    {
        foreach ((float y, Patch hole) in (ReadOnlySpan<(float, Patch)>)[(Ground, s_cellarHole), (Upper, s_upperHole)])
        {
            // Goes out to Long and Wide, beyond the visible floor, so the solid floor runs on
            // under the walls and leaves no gap along them.
            foreach (Patch piece in new Patch(-Long, Long, -Wide, Wide).Without([hole]))
            {
                wood.Solid(V(piece.Left, y - 0.25f, piece.Low), V(piece.Right, y, piece.High));
            }
        }

        // Has to repeat the numbers that MakeInside gives to AddFlight.
        AddFlightSolids(wood, StairsFoot, Ground, 10, 0.285f, 0.27f);
        foreach (float low in (ReadOnlySpan<float>)[StairsLow - 0.1f, StairsHigh])
        {
            solids.Solid(V(StairsWallEnd, Ground, low), V(StairsFoot, GroundCeiling, low + 0.1f));
        }

        solids.Solid(V(StairsWallEnd, Ground + Doors.OpeningHeight, StairsLow), V(CellarStairsTop, GroundCeiling, StairsHigh));

        Wall partition = MakePartition();
        // Wider than the partition's own area: InnerWide takes in the parts below the slopes,
        // which AddPartition draws separately.
        partition.AddSolids(solids, new Patch(-InnerWide, InnerWide, Upper, UpperCeiling));
        solids.Solid(V(-Long, UpperCeiling, -SlopeWide), V(Long, UpperCeiling + 0.1f, SlopeWide));
        (float left, float right, float hollow, float high) = s_upperHole;
        // These three match the sides that AddRail draws, as plain boxes 1 high, so nobody slips
        // between the posts; hollow is the Low of the hole.
        solids.Solid(V(left, Upper, high), V(right + 0.1f, Upper + 1f, high + 0.08f));
        solids.Solid(V(left, Upper, hollow - 0.08f), V(right + 0.1f, Upper + 1f, hollow));
        solids.Solid(V(right, Upper, hollow), V(right + 0.08f, Upper + 1f, high));
    }
}
