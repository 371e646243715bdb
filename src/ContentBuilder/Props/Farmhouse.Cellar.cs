/*
 * Builds the farmhouse cellar twice over: as geometry to look at, and as solids to walk on and
 * bump into. MakeCellar returns the Shape with block walls, floor, ceiling, beams, stairs and
 * rail, and MakeCellarPart wraps such a Shape in a Part and adds the solids. The two share no
 * measured result, just the same constants and flight numbers, so a change of size or of stairs
 * has to be made in both. Patches of floor and ceiling are laid by helpers that the rooms above
 * use too.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

internal sealed partial class Farmhouse
{
    private static Shape MakeCellar(float grid)
    {
        var shape = new Shape(32) { Variety = 0.09f, Material = "Stone" };
        const float Half = CellarHalf, Row = (CellarCeiling - CellarFloor) / 6f;

        // Rough blocks, each row shifted by half a block.
        for (int side = 0; side < 4; side++)
        {
            shape.Within(Vector3.Zero, side * 90f, () =>
            {
                for (int row = 0; row < 6; row++)
                {
                    float low = CellarFloor + (row * Row), left = -Half;
                    while (left < Half - 0.01f)
                    {
                        // Odd rows open with a 0.33 block, half of 0.66, so their joints fall
                        // between those of the rows below. The comparison with -Half is exact
                        // because left starts as that very value.
                        float right = MathF.Min(Half, left + (left == -Half && row % 2 == 1 ? 0.33f : 0.66f));
                        // A remainder under 0.1 is joined to the last block instead of becoming a
                        // sliver; setting right to Half also ends the loop.
                        right = Half - right < 0.1f ? Half : right;
                        Wall.Back(shape, new Patch(left, right, low, low + Row), Half, Palette.Stone * V(1.05f, 0.97f, 0.84f), 100f);
                        left = right;
                    }
                }
            });
        }

        shape.Material = "Concrete";
        shape.Variety = 0.05f;
        Lie(shape, new Patch(-Half, Half, -Half, Half), CellarFloor, Palette.Concrete * V(0.95f, 0.85f, 0.7f), grid);
        shape.Material = "Wood";
        foreach (Patch piece in new Patch(-Half, Half, -Half, Half).Without([s_cellarHole]))
        {
            Hang(shape, piece, CellarCeiling, Tones.Hex(0x7D6750), grid);
        }

        foreach (float x in (ReadOnlySpan<float>)[-1.3f, 0f, 1.3f])
        {
            shape.Box(V(x - 0.08f, CellarCeiling - 0.16f, StairsHigh), V(x + 0.08f, CellarCeiling, Half), Palette.Timber,
                Sides.Top | Sides.Front);
        }

        AddFlight(shape, CellarStairsFoot, CellarFloor, 9, 2.5f / 9f, 0.28f);
        AddCellarRail(shape);
        return shape;
    }

    /// <summary>Beside the open side of the stairs, where the edge of the floor above would stop a head.</summary>
    private static void AddCellarRail(Shape shape)
    {
        const float Rise = 2.5f / 9f / 0.28f, Z = StairsHigh + 0.03f;
        float Step(float x) => CellarFloor + ((CellarStairsFoot - x) * Rise);
        // Solves Step(x) + 0.9 = CellarCeiling for x, so the sloping rail stops where it meets the
        // ceiling.
        float end = CellarStairsFoot - ((CellarCeiling - 0.9f - CellarFloor) / Rise);
        shape.Board(V(CellarStairsFoot, Step(CellarStairsFoot) + 0.9f, Z), V(end, CellarCeiling, Z), 0.06f, 0.08f, Palette.Timber);
        shape.Block(V(CellarStairsFoot, CellarFloor + 0.5f, Z), V(0.08f, 1f, 0.08f), Palette.Timber, Sides.Bottom);
        for (float x = CellarStairsFoot - 0.28f; x > CellarStairsTop; x -= 0.28f)
        {
            float top = MathF.Min(Step(x) + 0.9f, CellarCeiling);
            shape.Box(V(x - 0.02f, Step(x) - 0.05f, Z - 0.02f), V(x + 0.02f, top, Z + 0.02f), Palette.Wood, Sides.Top | Sides.Bottom);
        }
    }

    private static Part MakeCellarPart(Shape cellar)
    {
        const float Half = CellarHalf, Out = Half + 0.3f;
        var stone = new Part("Cellar", cellar).Has("Underground", "isFurniture: false")
            .Solid(V(-Out, CellarFloor - 0.3f, -Out), V(Out, CellarFloor, Out))
            .Solid(V(-Out, CellarFloor, Half), V(Out, CellarCeiling, Out))
            .Solid(V(-Out, CellarFloor, -Out), V(Out, CellarCeiling, -Half))
            .Solid(V(Half, CellarFloor, -Half), V(Out, CellarCeiling, Half))
            .Solid(V(-Out, CellarFloor, -Half), V(-Half, CellarCeiling, Half));
        var steps = new Part("CellarStairs").SoundsLike(Footing.Wood);
        // Nine risers of 2.5 / 9 climb 2.5 in all; these arguments must equal those of AddFlight
        // in MakeCellar, or feet would leave the visible steps.
        AddFlightSolids(steps, CellarStairsFoot, CellarFloor, 9, 2.5f / 9f, 0.28f);

        // Thin, so that nearly everybody who comes against its end slides off to one side.
        steps.Solid(V(CellarStairsTop, CellarFloor, StairsHigh), V(CellarStairsFoot, CellarCeiling, StairsHigh + 0.04f));
        return stone.With(steps);
    }
}
