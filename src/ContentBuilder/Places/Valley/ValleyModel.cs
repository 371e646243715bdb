/*
 * Builds the land of the model in one pass from the constructor. The ground grid and the sawn
 * sides go into the two shapes owned here, while river, ways and trees go into the shared craft's
 * Things and the glowing coal into its Burning. Heights come from ValleyLand or through
 * ValleyCraft, so the parts meet without knowing of one another. Material and Variety are settings
 * on a shape that hold for what is added next, so the order of steps inside a method matters.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>The land of the model: hills, river, ways and woods, and its sawn edge, in which the burning coal shows.</summary>
internal sealed class ValleyModel
{
    /// <summary>
    /// Step of both the ground grid and the sawn edge, so that their points meet along the border.
    /// Twice HalfX and twice HalfZ should be whole multiples of it, because AddGround cuts the
    /// division down to whole cells.
    /// </summary>
    private const float Cell = 0.6f;

    private readonly ValleyCraft _craft;
    /// <summary>
    /// Only AddWoods draws from these dice; one more draw before or inside its loop changes the
    /// trees that follow.
    /// </summary>
    private readonly Dice _dice = new(29);

    public ValleyModel(ValleyCraft craft)
    {
        _craft = craft;
        AddGround();
        for (int side = 0; side < 4; side++)
        {
            AddEdge(side);
        }

        AddRiver();
        AddWays();
        AddWoods();
    }

    /// <summary>What the walker treads on.</summary>
    public Shape Ground { get; } = new(600) { Variety = 0.05f };

    public Shape Edge { get; } = new(603) { Variety = 0.05f };

    /// <summary>
    /// Mixes one tone over another, so a later step covers the earlier ones and the order decides
    /// what wins where two regions overlap. Expects the facet's middle and its unit normal.
    /// </summary>
    private static Vector3 GetColor(Vector3 middle, Vector3 normal)
    {
        var place = new Vector2(middle.X, middle.Z);
        // The noise also frays borders: at patches 0.5 uneven is 0, at 0.7 it adds 0.6 to the
        // distance from moor or burnt ground.
        float patches = Pattern.Fractal((middle.X * 0.3f) + 2f, middle.Z * 0.3f, 2), uneven = (patches - 0.5f) * 3f;
        Vector3 color = Vector3.Lerp(Tones.Hex(0x6C7747), Tones.Hex(0x9A8C54), Tones.Smooth(0.35f, 0.65f, patches));
        Vector3 heather = Vector3.Lerp(Tones.Hex(0x8A6474), Tones.Hex(0xA98560), patches);
        color = Vector3.Lerp(color, heather, Tones.Smooth(6.4f, 4.2f, ValleyLand.GetMoorDistance(place, 1.2f) + uneven));
        color = Vector3.Lerp(color, Tones.Hex(0x4E5C3A), 0.8f * ValleyLand.GetWood(place));
        // The upright part of a unit normal is the cosine of the slope: 0.76 is about 40 degrees,
        // 0.6 about 53, and bare rock comes in between them.
        color = Vector3.Lerp(color, Tones.Hex(0x94846C), Tones.Smooth(0.76f, 0.6f, normal.Y));
        color = Vector3.Lerp(color, Tones.Hex(0xB9AD96), Tones.Smooth(4f, 3.4f, Vector2.Distance(place, ValleyLand.Quarry)) * 0.9f);
        float burnt = Tones.Smooth(5.4f, 2f, Vector2.Distance(place, ValleyLand.Adit + new Vector2(0.6f, 1f)) + uneven);
        color = Vector3.Lerp(color, Tones.Hex(0x5A4C46), burnt * 0.85f);
        color = Vector3.Lerp(color, Tones.Hex(0xE4DCCB), Tones.Smooth(9.4f, 10.6f, middle.Y + (patches * 1.4f)));
        float yard = MathF.Min(Vector2.Distance(place, ValleyLand.Farm), Vector2.Distance(place, ValleyLand.Sawmill));
        return Vector3.Lerp(color, Tones.Hex(0xA98E66), Tones.Smooth(3.4f, 2f, yard) * 0.75f);
    }

    /// <summary>Black, or as hot as the coal is there.</summary>
    private static Vector3 GetEmber(float along, float high)
    {
        float fire = Tones.Smooth(0.36f, 0.6f, Pattern.Fractal((along * 0.16f) + 3f, 9f, 2));
        float cracks = Tones.Smooth(0.42f, 0.75f, Pattern.Fractal((along * 1.9f) + 7f, (high * 2.4f) + 2f, 2));
        // The sine is 0 at the bottom and top of the seam and 1 halfway, so the coal is hottest
        // inside. Keep high strictly between 0 and 1: a negative sine would make Pow return NaN.
        // At high 1/6 the sine is 0.5 and the factor about 0.66.
        float heat = fire * MathF.Pow(MathF.Sin(high * MathF.PI), 0.6f) * (0.25f + cracks);
        Vector3 color = Vector3.Lerp(Tones.Hex(0x120C0A), Tones.Hex(0xC24418), Tones.Smooth(0.03f, 0.4f, heat));
        return Vector3.Lerp(color, Tones.Hex(0xFFCC90), Tones.Smooth(0.45f, 1.1f, heat));
    }

    private void AddGround()
    {
        int columns = (int)(ValleyLand.HalfX * 2f / Cell), rows = (int)(ValleyLand.HalfZ * 2f / Cell);
        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                Vector3 a = At(column, row), b = At(column + 1, row), c = At(column + 1, row + 1), d = At(column, row + 1);
                // Cuts the cell along the diagonal whose ends differ less in height. With a at 0,
                // c at 2, b at 1 and d at 1.2, that is b to d.
                bool turns = MathF.Abs(a.Y - c.Y) > MathF.Abs(b.Y - d.Y);
                // The corners run so that the cross product in Face points upward; the other way
                // round GetColor would see a negative normal.Y and paint rock.
                Face(a, turns ? d : c, b);
                Face(turns ? b : a, d, c);
            }
        }

        Vector3 At(int column, int row)
        {
            bool isEdge = column == 0 || row == 0 || column == columns || row == rows;
            // Border points stay put to keep the outline straight against the sawn sides. Inner
            // points move by a hash of column and row, so the cells sharing a point work out the
            // same place without storing it.
            float shift = isEdge ? 0f : 0.32f;
            return ValleyCraft.On(new Vector2(
                (column * Cell) - ValleyLand.HalfX + ((Pattern.Hash(column, row * 7) - 0.5f) * shift),
                (row * Cell) - ValleyLand.HalfZ + ((Pattern.Hash(column * 5, row) - 0.5f) * shift)));
        }

        void Face(Vector3 a, Vector3 b, Vector3 c)
        {
            Ground.Triangle(a, b, c, GetColor((a + b + c) / 3f, Vector3.Normalize(Vector3.Cross(b - a, c - a))));
        }
    }

    /// <summary>Turf, soil and stone, and between them the seam; below it the tray in which the model lies.</summary>
    private void AddEdge(int side)
    {
        // Half the thickness of the coal, which reaches this far above and below the middle height
        // held in layers.Seam.
        const float Seam = 0.36f;
        // Scales the burning facets outward from the model's origin by a thousandth, so that they
        // lie just in front of the dark seam band and not in its plane.
        const float BeforeCoal = 1.001f;
        const int Fine = 3;
        float length = side % 2 == 0 ? ValleyLand.HalfX : ValleyLand.HalfZ;
        // Set anew for every side, because the side before ended with "Metal".
        Edge.Material = "Solid";
        // The small margin stops a rounding error in the summed steps from adding a sliver of a
        // cell at the end.
        for (float at = -length; at < length - 0.01f; at += Cell)
        {
            (Layers from, Layers to) = (GetLayers(at), GetLayers(MathF.Min(at + Cell, length)));
            // The red part of the ember tone at mid seam serves as heat, tinting the stone above
            // and below where the coal burns.
            float warm = GetEmber(from.Shifted, 0.5f).X;
            Band(from, to, layers => layers.Top, layers => layers.Soil, Tones.Hex(0x6E5038));
            Band(from, to, layers => layers.Soil, layers => layers.Rock, Tones.Hex(0xC2A67C));
            Band(from, to, layers => layers.Rock, layers => layers.Seam + Seam, Vector3.Lerp(Tones.Hex(0xA08A6C), Tones.Hex(0xD88A54), warm * 0.7f));
            Band(from, to, layers => layers.Seam - Seam, _ => ValleyLand.Base, Vector3.Lerp(Tones.Hex(0x98836A), Tones.Hex(0xC87A4C), warm * 0.6f));
            Band(from, to, layers => layers.Seam + Seam, layers => layers.Seam - Seam, Tones.Hex(0x1E1B1C));
            for (int i = 0; i < Fine; i++)
            {
                // Coal breaks along a slant: each bed is as long as a cell and leans into the next one.
                const float Slant = 0.55f, Size = 1f / Fine;
                // Each bed starts where the slant of the one below ended: bed 1 runs from 0.55 at
                // its foot to 1.1 at its top.
                float low = i * Size, shift = Slant * i;
                // Here u may pass 1, up to 2.65 for the top bed; Lerp then carries on beyond the
                // cell, and the clamp holds the bed within the side.
                Vector3 Point(float u, float v) => BeforeCoal * At(
                    Math.Clamp(float.Lerp(from.Along, to.Along, u), -length, length), float.Lerp(from.Seam, to.Seam, u) + (((v * 2f) - 1f) * Seam));
                Vector3 color = GetEmber(float.Lerp(from.Shifted, to.Shifted, shift + 0.5f), low + (Size / 2f));
                ValleyCraft.Face(_craft.Burning, Vector3.Zero, Point(shift, low), Point(shift + 1f, low),
                    Point(shift + 1f + Slant, low + Size), Point(shift + Slant, low + Size), color);
            }
        }

        Edge.Material = "Wood";
        Edge.Board(At(-length - 0.5f, ValleyLand.Base - 0.1f), At(length + 0.5f, ValleyLand.Base - 0.1f), 1f, 1.1f, Tones.Hex(0x6E4C34));
        Edge.Material = "Metal";
        // One block at the far end of each side makes four, one for each corner.
        Edge.Block(At(length + 0.2f, ValleyLand.Base - 0.05f), new Vector3(1.5f, 1.25f, 1.5f), Tones.Hex(0xA88A4E));

        // Runs round the model, so the end of one side is the start of the next: side 0 at HalfX
        // and side 1 at -HalfZ are the same corner.
        Vector3 At(float along, float y) => side switch
        {
            0 => new Vector3(along, y, -ValleyLand.HalfZ),
            1 => new Vector3(ValleyLand.HalfX, y, along),
            2 => new Vector3(-along, y, ValleyLand.HalfZ),
            _ => new Vector3(-ValleyLand.HalfX, y, -along),
        };

        Layers GetLayers(float along)
        {
            Vector3 foot = At(along, 0f);
            // The offset by side gives each side its own stretch of noise.
            float shifted = along + (side * 41f), top = ValleyLand.GetHeight(foot.X, foot.Z);
            float soil = top - 0.34f - (0.2f * Pattern.Value(shifted * 0.9f, 1f));
            float seam = -1.15f + (MathF.Sin(shifted * 0.21f) * 0.42f) + ((Pattern.Value(shifted * 0.5f, 3f) - 0.5f) * 0.35f);
            // The line between soil and rock lies halfway from the soil's foot to the top of the
            // coal: with soil at 0.56 and seam at -1.15 it is at -0.115.
            return new Layers(along, shifted, top, soil, (soil + seam + Seam) / 2f, seam);
        }

        void Band(Layers from, Layers to, Func<Layers, float> high, Func<Layers, float> low, Vector3 color)
        {
            ValleyCraft.Face(Edge, Vector3.Zero, At(from.Along, low(from)), At(to.Along, low(to)), At(to.Along, high(to)),
                At(from.Along, high(from)), color);
        }
    }

    private void AddRiver()
    {
        Shape things = _craft.Things;
        things.Variety = 0.03f;
        // Remembers where the water facets begin. KeepSnowOff has to run before the bridges are
        // added, so that they are not counted as water.
        int water = things.Facets.Length;
        AddStrip(ValleyLand.River, 0.62f, place => ValleyLand.GetWater(place.X), Tones.Hex(0x5C7E86));
        AddStrip(ValleyLand.River, 0.2f, place => ValleyLand.GetWater(place.X) + 0.02f, Tones.Hex(0x82A4A8));
        var pond = new Vector3(ValleyLand.Pond.X, ValleyLand.GetWater(ValleyLand.Pond.X), ValleyLand.Pond.Y);
        things.Tube(pond - new Vector3(0f, 0.02f, 0f), pond + new Vector3(0f, 0.012f, 0f), 2.25f, 1.3f, 14, Tones.Hex(0x5C7E86));
        // Its radius of 1.35 laps over the 1.3 hole that the outer ring leaves.
        things.Tube(pond + new Vector3(0f, 0.01f, 0f), pond + new Vector3(0f, 0.02f, 0f), 1.35f, 0f, 14, Tones.Hex(0x6E9298));
        things.KeepSnowOff(water);
        things.Variety = 0.06f;
        foreach ((Vector2 place, float yaw) in ValleyLand.Bridges)
        {
            things.Within(new Vector3(place.X, ValleyLand.GetWater(place.X) + 0.35f, place.Y), yaw, () =>
            {
                for (int i = 0; i < 8; i++)
                {
                    // Runs from -0.875 to 0.875, which drops the outermost planks by about 0.15
                    // and arches the bridge.
                    float t = (i - 3.5f) / 4f;
                    things.Block(new Vector3(0f, -0.2f * t * t, t * 1.15f), new Vector3(0.9f, 0.08f, 0.26f), Tones.Hex(0xB08A5C));
                }

                foreach (int side in (ReadOnlySpan<int>)[-1, 1])
                {
                    var middle = new Vector3(side * 0.42f, 0.28f, 0f);
                    things.Board(new Vector3(side * 0.42f, 0.02f, -1.1f), middle, 0.06f, 0.08f, Palette.Timber);
                    things.Board(middle, new Vector3(side * 0.42f, 0.02f, 1.1f), 0.06f, 0.08f, Palette.Timber);
                }
            });
        }
    }

    private void AddWays()
    {
        foreach (Trail way in ValleyLand.Ways)
        {
            AddStrip(way, 0.24f, GetTop, Tones.Hex(0xC8A878));
        }

        // The facets of the ground stand up a little between its points.
        static float GetTop(Vector2 place)
        {
            float high = ValleyLand.GetHeight(place.X, place.Y);
            foreach (float shift in (ReadOnlySpan<float>)[-0.2f, 0.2f])
            {
                high = MathF.Max(high, ValleyLand.GetHeight(place.X + shift, place.Y + shift));
            }

            return high + 0.07f;
        }
    }

    private void AddStrip(Trail trail, float half, Func<Vector2, float> height, Vector3 color)
    {
        List<Vector2> points = trail.Walk(0.45f);
        for (int i = 0; i + 1 < points.Count; i++)
        {
            (Vector3 a, Vector3 b) = GetSides(i);
            (Vector3 d, Vector3 c) = GetSides(i + 1);
            ValleyCraft.Face(_craft.Things, a - new Vector3(0f, 5f, 0f), a, b, c, d, color);
        }

        (Vector3 Left, Vector3 Right) GetSides(int i)
        {
            // Direction from the point before to the point after, or one-sided at the ends.
            // Neighbouring quads share these sides, so bends leave no gaps; two equal points here
            // would give NaN.
            Vector2 along = Vector2.Normalize(points[Math.Min(i + 1, points.Count - 1)] - points[Math.Max(i - 1, 0)]);
            Vector2 side = new Vector2(along.Y, -along.X) * half;
            return (At(points[i] - side, points[i]), At(points[i] + side, points[i]));
        }

        // The height is taken at the middle of the trail for both sides, which keeps the strip
        // level across.
        Vector3 At(Vector2 place, Vector2 middle) => new(
            Math.Clamp(place.X, -ValleyLand.HalfX, ValleyLand.HalfX), height(middle),
            Math.Clamp(place.Y, -ValleyLand.HalfZ, ValleyLand.HalfZ));
    }

    private void AddWoods()
    {
        const int Tries = 6200, Most = 900;
        int count = 0;
        for (int i = 0; i < Tries && count < Most; i++)
        {
            var place = new Vector2(
                _dice.Range(-ValleyLand.HalfX + 0.5f, ValleyLand.HalfX - 0.5f), _dice.Range(-ValleyLand.HalfZ + 0.5f, ValleyLand.HalfZ - 0.5f));
            bool isFir = Pattern.Fractal((place.X * 0.12f) + 50f, place.Y * 0.12f, 2) + _dice.Range(-0.12f, 0.12f) < 0.54f;
            float size = _dice.Range(0.75f, 1.25f);
            // The numbers for place, kind and size are drawn before this test, so a refused try
            // uses up as many as a planted one.
            if (_dice.Next() <= ValleyLand.GetWood(place) * 0.95f)
            {
                count++;
                _craft.Tree(ValleyCraft.On(place, -0.05f), size, isFir);
            }
        }
    }

    /// <summary>How high the layers of the sawn edge are at one place.</summary>
    private readonly record struct Layers(float Along, float Shifted, float Top, float Soil, float Rock, float Seam);
}
