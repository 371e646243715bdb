/*
 * Builds the farmhouse as seen from outside, once in detail and once coarsely for the distance,
 * and the simple boxes that stand in for it as solids. MakeOutside sets _isFar, which the methods
 * it calls read to choose how many pieces they make; walls, porch, roof and chimney go into one
 * shape, timbers and windows into a second, and the window bars into the field _bars. The light of
 * the sky is baked before the two shapes are joined. MakeLitWindows and AddOutsideSolids are
 * called on their own by Make and do not depend on _isFar. Measures shared by mesh and solids are
 * written in both places and have to be changed together.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

internal sealed partial class Farmhouse
{
    /// <summary>
    /// The bars of the windows are thinner than a point of the shadow map: now one would be there, now not, as the sun goes on.
    /// So they throw no shadow.
    /// </summary>
    private readonly Shape _bars = new(6) { Variety = 0.045f, Material = "Wood" };

    /// <summary>From afar: wide boards and shingles, and nothing that is smaller than a window frame.</summary>
    private Shape MakeOutside(bool isFar)
    {
        // Has to be set before the first Add method runs, since they read it instead of taking a
        // parameter.
        _isFar = isFar;
        // The pieces draw their sizes and shades from the shape's dice one after another, so a new
        // draw in an early method also changes what the later ones get.
        var shape = new Shape(4) { Variety = 0.045f };
        AddFoundation(shape);
        AddPlaster(shape);
        AddBoards(shape);
        AddPorch(shape);
        AddRoof(shape);
        AddChimney(shape);

        // What lies on the walls would otherwise darken whole patches whose corners it covers.
        var fittings = new Shape(5) { Variety = 0.045f };
        AddTimbers(fittings);
        AddWindows(fittings);
        var rays = new SkyRays { Count = 48, Reach = 4.5f, Ground = 0f, Least = 0.1f, OpenMaterials = ["Pane"] };
        shape.BakeSky(rays);
        // The walls are handed over here, so they count when the fittings are baked, while the
        // fittings did not count for the walls. This must come before Add, which makes one shape
        // of both.
        fittings.BakeSky(rays with { Inwards = 0.3f }, shape);
        if (!isFar)
        {
            // AddWindows fills _bars in the near pass only, so they are baked there and not a
            // second time in the far pass. As _bars is a field, another near pass on the same
            // house would add the bars twice.
            _bars.BakeSky(rays with { Inwards = 0.3f }, shape, fittings);
        }

        return shape.Add(fittings);
    }

    /// <summary>
    /// Lays one row of stones, then turns it by 90° for the next side. Even sides run along x and
    /// lie Wide from the middle, odd ones run along z and lie Long from it. The extra 0.12 carries
    /// a row past the corner, about as far as the neighbouring row sticks out.
    /// </summary>
    private void AddFoundation(Shape shape)
    {
        shape.Material = "Stone";
        for (int side = 0; side < 4; side++)
        {
            float half = (side % 2 == 0 ? Long : Wide) + 0.12f, away = side % 2 == 0 ? Wide : Long;
            // Rounding down makes stones a little wider than 0.95: a long side of 10.24 m gets 10
            // of 1.024 m, a short one of 8.24 m gets 8 of 1.03 m.
            int count = _isFar ? 2 : (int)(half * 2f / 0.95f);
            shape.Within(Vector3.Zero, side * 90f, () =>
            {
                for (int i = 0; i < count; i++)
                {
                    float left = -half + (half * 2f * i / count), right = -half + (half * 2f * (i + 1) / count);
                    // The stones reach 1.2 m below zero, so that the land may fall away beside the
                    // house. Top, front and shade are drawn separately for each stone; the back
                    // and the bottom are left out, as nobody sees them.
                    shape.Box(V(left, -1.2f, away - 0.1f),
                        V(right - 0.02f, Ground + shape.Dice.Range(-0.03f, 0.03f), away + shape.Dice.Range(0.1f, 0.17f)),
                        Palette.Stone * shape.Dice.Range(0.82f, 1.1f), Sides.Bottom | Sides.Back);
                }
            });
        }
    }

    private void AddPlaster(Shape shape)
    {
        shape.Material = "Plaster";
        foreach (Wall wall in Walls)
        {
            // The plaster ends at GroundCeiling, where the boards of AddBoards take over.
            wall.AddOuter(shape, wall.Area with { High = GroundCeiling }, Palette.Plaster, _isFar ? 4f : 1.2f);
        }
    }

    /// <summary>The upper storey is covered with upright boards, up into the gables.</summary>
    private void AddBoards(Shape shape)
    {
        shape.Material = "Wood";
        foreach (Wall wall in Walls)
        {
            // The ridge runs along x, so only the walls at the two ends of x rise into a gable.
            bool isGable = wall == _left || wall == _right;
            // Boards stand out by up to 0.1, so a wall's boards must run 0.1 past the corner to
            // meet those of the next wall.
            float edge = wall.Area.Right + 0.1f;
            if (!_isFar)
            {
                AddBacking(shape, wall, isGable);
            }

            wall.Within(shape, () =>
            {
                // Without leaves the rectangles round the openings, so a wall's boards come in
                // several strips. Windows of the ground floor lie below GroundCeiling and cut
                // nothing away.
                foreach (Patch strip in new Patch(-edge, edge, GroundCeiling, Eaves).Without(wall.Openings))
                {
                    // Rounds to the nearest count, so 1 m of strip gets 2 boards near by. From
                    // afar 0.7 m would round to 0; the minimum of 1 keeps such a strip covered and
                    // the divisions below valid.
                    int boards = Math.Max(1, (int)MathF.Round(strip.Width / (_isFar ? 1.6f : 0.45f)));
                    for (int i = 0; i < boards; i++)
                    {
                        // The 0.015 taken off at the right is the seam to the next board.
                        float left = strip.Left + (strip.Width * i / boards),
                            right = strip.Left + (strip.Width * (i + 1) / boards) - 0.015f;
                        // Just strips that end at the eaves may grow up to the roof; one below a
                        // window must stop at the sill. A gable window ends at 5.05, so the strip
                        // above it is only 0.05 high, yet counts as a top strip and fills the
                        // gable there.
                        bool isTop = strip.High >= Eaves - 0.01f;
                        // Boards that start at the bottom of the storey hang down unevenly by up
                        // to 0.1. Those above a window start exactly at its edge, or they would
                        // hang into the opening.
                        AddUprightBoard(shape, left, right,
                            strip.Low - (strip.Low > GroundCeiling ? 0f : shape.Dice.Range(0f, 0.1f)),
                            isGable && isTop ? RoofAt(left) : strip.High, isGable && isTop ? RoofAt(right) : strip.High);
                    }
                }
            });
        }
    }

    /// <summary>Keeps the sun from shining into the rooms through the seams between the boards.</summary>
    private static void AddBacking(Shape shape, Wall wall, bool isGable)
    {
        Vector3 color = Palette.Timber * 0.6f;
        // Lies on the wall's own surface, behind the boards, and is dark so that a seam looks like
        // a shadow.
        wall.AddOuter(shape, wall.Area with { Low = GroundCeiling }, color, 100f);
        if (isGable)
        {
            // AddOuter covers the wall's rectangle only, which ends at the eaves. The triangle
            // closes the gable above it, up to 8.248 at the middle.
            wall.Within(shape, () => shape.Triangle(V(-Wide, Eaves, 0f), V(Wide, Eaves, 0f), V(0f, RoofAt(0f), 0f), color));
        }
    }

    /// <summary>
    /// Height that a gable may reach at a distance from the middle, 0.05 below the slope of the
    /// roof so that no board pokes through the shingles. At 0 it is 5.1 + 4.1 × 0.78 − 0.05 =
    /// 8.248; at the wall's edge, 4 m out, it is 5.128.
    /// </summary>
    private static float RoofAt(float across) => Eaves + ((RoofFoot - MathF.Abs(across)) * RoofSlope) - 0.05f;

    /// <summary>
    /// Makes one board with a slanted top if the two heights differ. It has no top face, because
    /// roof, frame or the next strip meets it there. Corners are listed anticlockwise as seen from
    /// outside; keep that order when adding faces.
    /// </summary>
    private void AddUprightBoard(Shape shape, float left, float right, float low, float highLeft, float highRight)
    {
        float front = shape.Dice.Range(0.05f, 0.1f);
        Vector3 color = Palette.Boards * shape.Dice.Range(0.8f, 1.12f);
        // A straight top from left to right would cut off the peak: a board starting at −0.2 is
        // 8.092 high there, but the gable reaches 8.248 at 0. The test against Eaves keeps the
        // point away from boards that end at or below the eaves.
        if (left < 0f && right > 0f && highLeft > Eaves)
        {
            // In a gable, the board below the ridge has a point.
            shape.Triangle(V(left, highLeft, front), V(right, highRight, front), V(0f, RoofAt(0f), front), color);
        }

        shape.Quad(V(left, low, front), V(right, low, front), V(right, highRight, front), V(left, highLeft, front), color);
        // From afar the front is enough; the narrow sides and the lower end could not be made out.
        if (_isFar)
        {
            return;
        }

        shape.Quad(V(right, low, front), V(right, low, 0f), V(right, highRight, 0f), V(right, highRight, front), color * 0.9f);
        shape.Quad(V(left, low, 0f), V(left, low, front), V(left, highLeft, front), V(left, highLeft, 0f), color * 0.9f);
        shape.Quad(V(left, low, 0f), V(right, low, 0f), V(right, low, front), V(left, low, front), color * 0.7f);
    }

    private void AddTimbers(Shape shape)
    {
        shape.Material = "Wood";
        Vector3 color = Palette.Timber;
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            foreach (int end in (ReadOnlySpan<int>)[-1, 1])
            {
                // The corner posts are placed in the house's own coordinates, since each belongs
                // to two walls. They stick out 0.14 on both.
                shape.Box(V((side * Long) - 0.14f, Ground, (end * Wide) - 0.14f),
                    V((side * Long) + 0.14f, GroundCeiling, (end * Wide) + 0.14f), color, Sides.Top | Sides.Bottom);
            }
        }

        foreach (Wall wall in Walls)
        {
            float edge = wall.Area.Right;
            wall.Within(shape, () =>
            {
                // This beam hides the joint between plaster and boards. It runs from 2.89 to 3.17
                // and stands out 0.17, so the uneven lower ends of the boards, at 2.95 to 3.05 and
                // at most 0.1 out, vanish behind it.
                shape.Box(V(-edge - 0.2f, GroundCeiling - 0.16f, 0f), V(edge + 0.2f, GroundCeiling + 0.12f, 0.17f), color,
                    Sides.Back);
                // Only the front door reaches down to the sill, so the front gets two pieces, from
                // −5 to −0.55 and from 0.55 to 5, and the other walls one.
                foreach (Patch sill in new Patch(-edge, edge, Ground, Ground + 0.18f).Without(wall.Openings))
                {
                    shape.Box(V(sill.Left, sill.Low, 0f), V(sill.Right, sill.High, 0.1f), color, Sides.Back | Sides.Bottom);
                }

                // Posts are not cut by openings, so their places must keep clear of them. On the
                // front, 1.5 lies between the door's edge at 0.55 and the window's at 2.44.
                float[] posts = wall == _front || wall == _back ? [-1.5f, 1.5f] : [0f];
                foreach (float x in posts)
                {
                    shape.Box(V(x - 0.09f, Ground, 0f), V(x + 0.09f, GroundCeiling, 0.08f), color,
                        Sides.Back | Sides.Top | Sides.Bottom);
                }

                foreach (int side in (ReadOnlySpan<int>)[-1, 1])
                {
                    // The braces lean inwards as they rise. On the front they end at 3.95, clear
                    // of the window that ends at 3.36; a window moved outwards would run into
                    // them.
                    shape.Board(V(side * (edge - 0.2f), Ground + 0.2f, 0.03f),
                        V(side * (edge - 1.05f), GroundCeiling - 0.2f, 0.03f), 0.14f, 0.08f, color);
                }
            });
        }
    }

    private void AddWindows(Shape shape)
    {
        foreach (Wall wall in Walls)
        {
            foreach (Patch window in wall.Openings)
            {
                // Patches are compared by their values. The front door is an opening like the
                // others but gets no pane, as a real door is hung there.
                if (window != s_frontDoor)
                {
                    // Windows above GroundCeiling, those of the upper floor, have shutters. The
                    // height also tells AddWindow that the frame stands on boards and not on
                    // plaster.
                    wall.Within(shape, () => AddWindow(shape, window, window.Low > GroundCeiling));
                    if (!_isFar)
                    {
                        wall.Within(_bars, () => AddBars(window));
                    }
                }
            }
        }
    }

    /// <summary>They hang before the dark panes, so that a level can have nobody at home. At the desk a lamp always burns.</summary>
    private Part MakeLitWindows()
    {
        var shape = new Shape { Material = "Pane", Variety = 0f };
        foreach (Wall wall in Walls)
        {
            foreach (Patch window in wall.Openings)
            {
                if (window != s_frontDoor)
                {
                    // At −0.025 the bright pane hangs just before the dark one at −0.05 and still
                    // within the depth of the bars.
                    wall.Within(shape, () => Wall.Front(shape, window, -0.025f, Palette.Lamp, 100f));
                }
            }
        }

        return new Part("LitWindows", shape) { IsStatic = false };
    }

    /// <summary>
    /// Adds pane, frame and shutters in the wall's coordinates, where z = 0 is the outer surface
    /// and negative z lies in the opening. It leaves the material at "Wood", with the variety its
    /// caller's shape was made with.
    /// </summary>
    private void AddWindow(Shape shape, Patch window, bool hasShutters)
    {
        (float left, float right, float low, float high) = window;
        Vector3 frame = Palette.PaleWood * 0.88f;

        // Panes are seen from outside only: from the room one looks out freely.
        shape.Material = "Pane";
        shape.Variety = 0f;
        // s_deskWindow is equal by value to one small window of the front, at −2.9. If that window
        // is moved, both have to be changed, or no pane is lit here.
        Wall.Front(shape, window, -0.05f, window == s_deskWindow ? Palette.Lamp : s_darkPane, 100f);
        shape.Variety = 0.045f;
        shape.Material = "Wood";
        if (_isFar)
        {
            // The frame is a larger rectangle minus the window, laid flat at 0.15 so that it stays
            // before the boards, which reach 0.1.
            foreach (Patch side in new Patch(left - 0.09f, right + 0.09f, low - 0.1f, high + 0.1f).Without([window]))
            {
                Wall.Front(shape, side, 0.15f, frame, 100f);
            }

            if (hasShutters)
            {
                Wall.Front(shape, new Patch(left - 0.55f, left - 0.09f, low, high), 0.15f, Palette.Shutter, 100f);
                Wall.Front(shape, new Patch(right + 0.09f, right + 0.55f, low, high), 0.15f, Palette.Shutter, 100f);
            }

            return;
        }

        // It covers the ends of the boards round the hole.
        const float Cover = 0.005f;
        (left, right, low, high) = (left + Cover, right - Cover, low + Cover, high - Cover);
        // Upper windows sit among boards up to 0.1 thick, so their frame has to stand out further
        // than one on bare plaster.
        float edge = hasShutters ? 0.13f : 0.06f;
        shape.Box(V(left - 0.09f, low - 0.1f, 0f), V(right + 0.09f, low, edge + 0.09f), frame, Sides.Back);
        shape.Box(V(left - 0.08f, high, 0f), V(right + 0.08f, high + 0.1f, edge + 0.04f), frame, Sides.Back);
        // Sill and lintel are wider than these side pieces and cover their ends, so the ends are
        // left out.
        shape.Box(V(left - 0.08f, low, 0f), V(left, high, edge + 0.03f), frame, Sides.Top | Sides.Bottom | Sides.Back);
        shape.Box(V(right, low, 0f), V(right + 0.08f, high, edge + 0.03f), frame, Sides.Top | Sides.Bottom | Sides.Back);
        if (!hasShutters)
        {
            return;
        }

        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The shutter is 0.46 wide, so a middle 0.33 from the opening leaves 0.1 free, just
            // past the frame's 0.08.
            float x = side < 0 ? left - 0.33f : right + 0.33f;
            shape.Box(V(x - 0.23f, low - 0.03f, 0.05f), V(x + 0.23f, high + 0.03f, 0.14f), Palette.Shutter, Sides.Back);
            foreach (float share in (ReadOnlySpan<float>)[0.2f, 0.8f])
            {
                float y = float.Lerp(low, high, share);
                shape.Box(V(x - 0.23f, y - 0.05f, 0.14f), V(x + 0.23f, y + 0.05f, 0.17f), Palette.Shutter * 0.85f, Sides.Back);
            }
        }
    }

    /// <summary>
    /// Writes straight into _bars, so it has to run inside wall.Within(_bars, …), which puts the
    /// bars on the right wall.
    /// </summary>
    private void AddBars(Patch window)
    {
        (float left, float right, float low, float high) = window;
        // The cross bar sits a little above the middle: in a ground-floor window from 1.4 to 2.55
        // it lies at about 2.07.
        float middle = (left + right) / 2f, bar = low + ((high - low) * 0.58f);
        Vector3 frame = Palette.PaleWood * 0.88f;
        // The bars reach from −0.08 to −0.01 and so pass through the dark and the lit pane; they
        // show on both sides of the glass.
        _bars.Box(V(middle - 0.025f, low, -0.08f), V(middle + 0.025f, high, -0.01f), frame, Sides.Top | Sides.Bottom);
        _bars.Box(V(left, bar - 0.02f, -0.08f), V(right, bar + 0.02f, -0.01f), frame, Sides.Left | Sides.Right);
    }

    /// <summary>
    /// Deep is the porch's depth from the wall. AddOutsideSolids has its own constant of the same
    /// value, which must follow any change.
    /// </summary>
    private void AddPorch(Shape shape)
    {
        const float Deep = 1.75f;
        shape.Material = Shape.BoardMaterial;
        int boards = _isFar ? 1 : 12;
        for (int i = 0; i < boards; i++)
        {
            float left = -2.2f + (4.4f * i / boards);
            // Sides where two boards touch are left out; only the first board keeps its left side
            // and the last its right.
            shape.Box(V(left, Ground - 0.12f, Wide + 0.05f), V(left + (4.4f / boards), Ground - 0.02f, Wide + Deep),
                Palette.Boards, (i > 0 ? Sides.Left : 0) | (i < boards - 1 ? Sides.Right : 0));
        }

        shape.Material = "Wood";
        shape.Box(V(-2.2f, Ground - 0.3f, Wide + Deep - 0.12f), V(2.2f, Ground - 0.12f, Wide + Deep - 0.04f), Palette.Timber,
            Sides.Top);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            float x = side * 2.08f, z = Wide + Deep - 0.12f;
            shape.Box(V(x - 0.08f, -0.9f, z - 0.08f), V(x + 0.08f, 2.75f, z + 0.08f), Palette.Timber, Sides.Bottom);
            shape.Board(V(x, 2.2f, z), V(x - (side * 0.5f), 2.7f, z), 0.08f, 0.08f, Palette.Timber);
            shape.Box(V(x - 0.04f, Ground + 0.8f, Wide + 0.05f), V(x + 0.04f, Ground + 0.9f, z), Palette.Timber);
            // The two rails leave about 1.7 m open in the middle, where the steps are.
            shape.Box(V((side * 1.5f) - 0.68f, Ground + 0.8f, z - 0.04f), V((side * 1.5f) + 0.62f, Ground + 0.9f, z + 0.04f),
                Palette.Timber);
            for (int i = 0; i < 4 && !_isFar; i++)
            {
                float at = (side * 1.5f) - 0.45f + (i * 0.3f);
                shape.Box(V(at - 0.025f, Ground, z - 0.025f), V(at + 0.025f, Ground + 0.8f, z + 0.025f), Palette.Wood,
                    Sides.Top | Sides.Bottom);
            }
        }

        shape.Box(V(-2.3f, 2.7f, Wide + Deep - 0.23f), V(2.3f, 2.86f, Wide + Deep - 0.01f), Palette.Timber);
        // The porch roof rises 0.85 over a run of 2 m, from 2.74 at the front to 3.59 at the
        // house. The slope of its solid is worked out from the same two numbers.
        Roofs.AddShingles(shape, V(-2.5f, 2.74f, Wide + Deep + 0.3f), V(2.5f, 2.74f, Wide + Deep + 0.3f),
            V(0f, 0.85f, -Deep - 0.25f), _isFar ? 2 : 4, _isFar ? 6f : 1f, Palette.Roof * 0.95f);
        shape.Material = "Stone";
        // The steps lead down from the porch floor at 0.43 to 0.22 and 0.03, and reach down to
        // −0.6 so that they stay rooted in uneven ground.
        shape.Box(V(-0.9f, -0.6f, Wide + Deep), V(0.9f, 0.22f, Wide + Deep + 0.38f), Palette.Stone, Sides.Bottom);
        shape.Box(V(-1.05f, -0.6f, Wide + Deep + 0.38f), V(1.05f, 0.03f, Wide + Deep + 0.8f), Palette.Stone * 0.94f,
            Sides.Bottom);
    }

    private void AddRoof(Shape shape)
    {
        const float Over = 0.6f, Sideways = 0.5f;
        shape.Material = "Wood";
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The lower edge continues the roof's plane past its foot: 0.6 further out it is 0.6 ×
            // 0.78 lower, at 4.632. The third vector given to AddShingles leads from there up to
            // the ridge.
            Vector3 a = V(-Long - Sideways, Eaves - (Over * RoofSlope), side * (RoofFoot + Over)),
                b = V(Long + Sideways, a.Y, a.Z);
            Roofs.AddShingles(shape, a, b, V(0f, Ridge + 0.02f - a.Y, -a.Z), _isFar ? 6 : 10, _isFar ? 5f : 1.2f, Palette.Roof);
            foreach (int end in (ReadOnlySpan<int>)[-1, 1])
            {
                float x = end * (Long + Sideways);
                shape.Board(V(x, a.Y - 0.02f, a.Z), V(x, Ridge, 0f), 0.09f, 0.2f, Palette.Timber * 1.15f);
            }
        }

        int tiles = _isFar ? 1 : 9;
        for (int i = 0; i < tiles; i++)
        {
            // The cast matters: i / tiles in whole numbers would be 0 for all the tiles. Each tile
            // ends exactly where the next begins, so the ridge has no gaps.
            float from = float.Lerp(-Long - Sideways, Long + Sideways, i / (float)tiles),
                to = float.Lerp(-Long - Sideways, Long + Sideways, (i + 1) / (float)tiles);

            // Ends between two tiles would be black rings, thinner than a pixel.
            shape.Tube(V(from, Ridge + 0.05f, 0f), V(to, Ridge + 0.05f, 0f), 0.18f, 0.18f, 6, Palette.Roof * shape.Dice.Vary(0.1f),
                closeFrom: i == 0, closeTo: i == tiles - 1);
        }
    }

    private void AddChimney(Shape shape)
    {
        shape.Material = "Stone";
        int blocks = _isFar ? 1 : 6;
        for (int i = 0; i < blocks; i++)
        {
            // Near blocks start every 0.5 and are 0.48 high; the single far block is 2.98 high.
            // Both end at 9.18, where the cap begins.
            float bulge = shape.Dice.Range(0f, 0.05f), low = 6.2f + (i * 0.5f);
            shape.Box(V(ChimneyLow - bulge, low, ChimneyBack - bulge),
                V(ChimneyLow + 0.85f + bulge, low + (3f / blocks) - 0.02f, ChimneyBack + 0.85f + bulge),
                Palette.Stone * shape.Dice.Range(0.8f, 1.05f), Sides.Bottom);
        }

        shape.Box(V(ChimneyLow - 0.1f, 9.18f, ChimneyBack - 0.1f), V(ChimneyLow + 0.95f, 9.33f, ChimneyBack + 0.95f),
            Palette.Stone * 0.8f);
    }

    /// <summary>
    /// Solids follow the mesh in plain boxes, without its random bulges. With two vectors Solid
    /// takes the low and high corner; with three it takes the middle, the size and a turn in
    /// degrees. The porch floor goes into wood, so that steps on it sound different from those on
    /// stone.
    /// </summary>
    private static void AddOutsideSolids(Part solids, Part wood)
    {
        const float Deep = 1.75f;
        // Four separate walls and not one block, because the cellar lies between them.
        solids.Solid(V(-Long - 0.15f, -1.2f, Wide - 0.3f), V(Long + 0.15f, Ground - 0.02f, Wide + 0.15f));
        solids.Solid(V(-Long - 0.15f, -1.2f, -Wide - 0.15f), V(Long + 0.15f, Ground - 0.02f, -Wide + 0.3f));
        solids.Solid(V(-Long - 0.15f, -1.2f, -Wide), V(-Long + 0.3f, Ground - 0.02f, Wide));
        solids.Solid(V(Long - 0.3f, -1.2f, -Wide), V(Long + 0.15f, Ground - 0.02f, Wide));
        wood.Solid(V(-2.2f, Ground - 0.3f, Wide), V(2.2f, Ground - 0.02f, Wide + Deep));
        solids.Solid(V(-0.9f, -0.6f, Wide + Deep), V(0.9f, 0.22f, Wide + Deep + 0.38f));
        solids.Solid(V(-1.05f, -0.6f, Wide + Deep + 0.38f), V(1.05f, 0.03f, Wide + Deep + 0.8f));
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            float x = side * 2.08f, z = Wide + Deep - 0.12f;
            solids.Solid(V(x - 0.08f, Ground, z - 0.08f), V(x + 0.08f, 2.75f, z + 0.08f));
            // The rails reach down to the floor as solids, though the mesh has gaps, so nobody
            // slips through below them.
            solids.Solid(V(x - 0.04f, Ground, Wide), V(x + 0.04f, Ground + 0.9f, z));
            solids.Solid(V((side * 1.5f) - 0.62f, Ground, z - 0.04f), V((side * 1.5f) + 0.62f, Ground + 0.9f, z + 0.04f));
            foreach (int end in (ReadOnlySpan<int>)[-1, 1])
            {
                // The gables narrow upwards in steps.
                for (int i = 0; i < 3; i++)
                {
                    // The half width is taken at the top of a step, so that its box stays under
                    // the roof. The three steps get about 2.74, 1.38 and 0.02.
                    float low = Eaves + (i * 1.06f), half = (Ridge - low - 1.06f) / RoofSlope;
                    // The gables do not depend on side, so they are added in one of its two rounds
                    // only.
                    if (side > 0 && half > 0f)
                    {
                        solids.Solid(V((end * Long) - Thick, low, -half), V((end * Long) + Thick, low + 1.06f, half));
                    }
                }
            }

            // The slope becomes an angle of about 38°. The run of 4.7 is RoofFoot plus the
            // overhang of 0.6 that AddRoof uses.
            float slope = MathF.Atan(RoofSlope) * 180f / MathF.PI, run = RoofFoot + 0.6f;
            // The slab's middle lies halfway between ridge and lower edge. Its length is measured
            // along the slope: 4.7 × √(1 + 0.78²), about 5.96.
            solids.Solid(V(0f, Ridge - (run / 2f * RoofSlope), side * run / 2f),
                V((Long * 2f) + 1f, 0.14f, run * MathF.Sqrt(1f + (RoofSlope * RoofSlope))), V(side * slope, 0f, 0f));
        }

        float porch = MathF.Atan(0.85f / 2f) * 180f / MathF.PI;
        solids.Solid(V(0f, 3.16f, Wide + 1.05f), V(5f, 0.1f, 2.2f), V(porch, 0f, 0f));
        solids.Solid(V(ChimneyLow, Ground, ChimneyBack), V(ChimneyLow + 0.85f, 9.3f, ChimneyBack + 0.85f));
    }
}
