/*
 * Models the props of a quarry: two cut blocks, a pile of slabs, a derrick, a piece of track and a
 * wagon that fits it. MakeAll calls a method for each, which fills its own Shape and returns a
 * Part, with colliders where it has them. AddStone makes the stones of the blocks, the pile and
 * the derrick, and calls AddChiselMarks for each side it draws. Both take their chances from the
 * Dice of the shape, so adding, dropping or moving a draw changes what is drawn after it.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What stone cutters have left in their quarry.</summary>
internal sealed class Quarrying : PropFamily
{
    /// <summary>
    /// The rails run from -2 to 2, so pieces set 4 apart along z join end to end.
    /// </summary>
    public const float TrackLength = 4f;

    private static readonly Vector3 s_stone = Tones.Hex(0x9D927D);
    private static readonly SkyRays s_light = new() { Count = 32, Reach = 1.2f, Ground = 0f, Least = 0.3f, Inwards = 0.3f };

    /// <summary>
    /// Each must be the name of a Part from MakeAll, since PropFamily puts Props/ before it and
    /// looks up the whole. The derrick is not among them, so it stands upright on a slope.
    /// </summary>
    protected override string[] Lying => ["StoneBlock1", "StoneBlock2", "StoneSlabs", "Track", "Wagon"];

    protected override Part[] MakeAll() => [Block("StoneBlock1", 140, 1.5f, 0.8f, 0.95f), Block("StoneBlock2", 141, 1.1f, 0.55f,
        0.9f),
        Slabs(), Derrick(), Track(), Wagon()];

    private static Vector3 V(float x, float y, float z) => new(x, y, z);

    /// <summary>A cut stone that somebody never fetched. It stands on the ground and is low enough to jump onto.</summary>
    private static Part Block(string name, int seed, float length, float height, float width)
    {
        var shape = new Shape(seed) { Variety = 0.05f, Material = "Stone" };
        AddStone(shape, V(0f, height / 2f, 0f), V(length, height, width));
        shape.BakeSky(s_light);
        return new Part(name, shape).Solid(V(length / -2f, -0.3f, width / -2f), V(length / 2f, height, width / 2f));
    }

    /// <summary>Its upper corners are a little off, and the holes of the wedges run along one side.</summary>
    private static void AddStone(Shape shape, Vector3 middle, Vector3 size)
    {
        Dice dice = shape.Dice;
        Vector3 half = size / 2f, color = s_stone * dice.Vary(0.07f);
        var corners = new Vector3[8];
        for (int i = 0; i < 8; i++)
        {
            // The bits of i choose the corner: 1 is +x, 2 is +y and 4 is +z, so 5 is the lower
            // corner at +x and +z.
            Vector3 way = V((i & 1) == 0 ? -1f : 1f, (i & 2) == 0 ? -1f : 1f, (i & 4) == 0 ? -1f : 1f);
            // Corners only move inwards, so the stone never outgrows size. All eight move by up to
            // 0.05 in x and z, but only the upper ones move in y, so the bottom stays flat.
            corners[i] = middle + (way * half) - (way * V(dice.Range(0f, 0.05f), way.Y < 0f ? 0f : dice.Range(0f, 0.03f),
                dice.Range(0f, 0.05f)));
        }

        foreach ((int a, int b, int c, int d) in (ReadOnlySpan<(int, int, int, int)>)
            [(4, 5, 7, 6), (1, 0, 2, 3), (0, 4, 6, 2), (5, 1, 3, 7), (6, 7, 3, 2)])
        {
            shape.Quad(corners[a], corners[b], corners[c], corners[d], color);
        }

        // The same sides again, and the order of their corners counts: AddChiselMarks lifts the
        // strokes along the cross product of a to b and a to d, which points outwards only this
        // way round.
        foreach ((int a, int b, int c, int d) in (ReadOnlySpan<(int, int, int, int)>)
            [(4, 5, 7, 6), (1, 0, 2, 3), (0, 4, 6, 2), (5, 1, 3, 7), (6, 7, 3, 2)])
        {
            AddChiselMarks(shape, corners[a], corners[b], corners[c], corners[d], color);
        }

        for (int i = 0; i < 4; i++)
        {
            shape.Block(V(middle.X + (size.X * (-0.33f + (i * 0.22f))), middle.Y + half.Y - 0.13f, middle.Z + half.Z - 0.035f),
                V(0.05f, 0.18f, 0.03f), color * 0.55f, Sides.Back);
        }
    }

    /// <summary>Rows of slanting strokes on one side of a stone, which leave out its edges.</summary>
    private static void AddChiselMarks(Shape shape, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 color)
    {
        const float Apart = 0.17f, RowHeight = 0.26f, Width = 0.022f, Slant = 0.07f, Above = 0.006f;
        Vector3 along = b - a, up = d - a, lift = Vector3.Normalize(Vector3.Cross(along, up)) * Above;
        // A side lower than one row gets no strokes: a slab 0.2 high gives 0 rows, so the loop is
        // skipped and nothing is divided by 0. Its top, up to 1.2 deep, gives 4.
        int rows = (int)(up.Length() / RowHeight), columns = (int)(along.Length() / Apart);
        // Takes shares from 0 to 1 across the side and up it, so strokes follow crooked corners.
        // The lift keeps them from flickering in the surface.
        Vector3 At(float share, float height) => Vector3.Lerp(Vector3.Lerp(a, b, share), Vector3.Lerp(d, c, share), height) + lift;
        for (int row = 0; row < rows; row++)
        {
            for (int i = 0; i < columns; i++)
            {
                float from = (i + 0.5f + shape.Dice.Range(-0.25f, 0.25f)) / columns;
                float low = (row + shape.Dice.Range(0.15f, 0.3f)) / rows, high = (row + shape.Dice.Range(0.7f, 0.9f)) / rows;
                float wide = Width / along.Length(), slant = Slant / along.Length();
                // Drops strokes that start or end within 6% of the side's ends, and some others by
                // chance. With 10 columns the first starts at 0.025 to 0.075, so it is often lost.
                if (from < 0.06f || from + slant > 0.94f || shape.Dice.Next() < 0.12f)
                {
                    continue;
                }

                shape.Quad(At(from, low), At(from + wide, low), At(from + wide + slant, high), At(from + slant, high),
                    color * shape.Dice.Range(0.7f, 0.82f));
            }
        }
    }

    private static Part Slabs()
    {
        var shape = new Shape(142) { Variety = 0.05f, Material = "Stone" };
        for (int i = 0; i < 4; i++)
        {
            // A slab is 0.2 thick and the next starts 0.24 higher, which leaves 0.04 between them.
            // The fourth ends at 0.72 + 0.21 = 0.93, just under the collider's 0.94.
            shape.Within(V(0f, i * 0.24f, 0f), shape.Dice.Range(-7f, 7f), () =>
                AddStone(shape, V(0f, 0.11f, 0f), V(1.9f - (i * 0.08f), 0.2f, 1.2f)));
        }

        shape.Material = "Wood";
        foreach (float x in (ReadOnlySpan<float>)[-0.6f, 0.6f])
        {
            shape.Block(V(x, 0.02f, 0f), V(0.12f, 0.1f, 1.4f), Palette.Timber);
        }

        shape.BakeSky(s_light);
        return new Part("StoneSlabs", shape).Solid(V(-0.95f, -0.2f, -0.6f), V(0.95f, 0.94f, 0.6f));
    }

    /// <summary>A mast with a boom towards z, from which a stone still hangs.</summary>
    private static Part Derrick()
    {
        var shape = new Shape(143) { Variety = 0.07f, Material = "Wood" };
        Vector3 top = V(0f, 8.2f, 0f), tip = V(0f, 7f, 5.6f), foot = V(0f, 1.1f, 0.25f);
        shape.Board(V(0f, -0.6f, 0f), top, 0.3f, 0.3f, Palette.Wood);
        shape.Board(foot, tip, 0.2f, 0.22f, Palette.Wood * 1.08f);
        shape.Block(V(0f, 0.12f, 0f), V(1.9f, 0.24f, 0.3f), Palette.Timber);
        shape.Block(V(0f, 0.14f, 0f), V(0.3f, 0.24f, 1.9f), Palette.Timber);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Board(V(side * 0.85f, 0.2f, 0f), V(side * 0.08f, 2.1f, 0f), 0.14f, 0.14f, Palette.Timber);
            shape.Board(V(side * 5.2f, 0f, -3.6f), top - V(0f, 0.15f, 0f), 0.07f, 0.07f, Palette.Rope);
            shape.Block(V(side * 5.2f, 0.1f, -3.6f), V(0.12f, 0.5f, 0.12f), Palette.Timber);
            shape.Block(V(side * 0.36f, 0.95f, -0.34f), V(0.1f, 0.9f, 0.1f), Palette.Timber);
        }

        // The winch, and its rope over the tip down to the stone.
        shape.Tube(V(-0.42f, 1.2f, -0.34f), V(0.42f, 1.2f, -0.34f), 0.13f, 0.13f, 7, Palette.Rope * 0.9f, true, true);
        shape.Board(V(0f, 1.3f, -0.4f), top + V(0f, -0.1f, -0.17f), 0.05f, 0.05f, Palette.Rope);
        shape.Board(top - V(0f, 0.1f, 0f), tip, 0.07f, 0.07f, Palette.Rope);
        shape.Board(tip, V(0f, 2.35f, 5.6f), 0.06f, 0.06f, Palette.Rope);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The ropes end at 1.75, the top of the stone: its middle is at 1.4 and it is 0.7
            // high. The far block and the last collider repeat the stone's numbers, so move them
            // together.
            shape.Board(V(0f, 2.4f, 5.6f), V(side * 0.5f, 1.75f, 5.6f), 0.05f, 0.05f, Palette.Rope);
        }

        shape.Material = "Metal";
        shape.Board(V(0.42f, 1.2f, -0.34f), V(0.62f, 1.2f, -0.34f), 0.03f, 0.03f, Palette.Rust);
        shape.Board(V(0.62f, 1.2f, -0.34f), V(0.62f, 0.85f, -0.2f), 0.03f, 0.03f, Palette.Rust);
        shape.Tube(tip - V(0.05f, 0.1f, 0f), tip + V(0.05f, -0.1f, 0f), 0.16f, 0.16f, 8, Palette.Rust, true, true);
        shape.Material = "Stone";
        AddStone(shape, V(0f, 1.4f, 5.6f), V(1.2f, 0.7f, 0.8f));
        shape.BakeSky(s_light);

        // For views from 50 on, PropWriter writes this as a second node. Mast and boom keep their
        // measures, so the outline does not jump at the change.
        var far = new Shape(143) { Variety = 0f, Material = "Wood" };
        far.Board(V(0f, -0.6f, 0f), top, 0.3f, 0.3f, Palette.Wood);
        far.Board(foot, tip, 0.2f, 0.22f, Palette.Wood * 1.08f);
        far.Board(tip, V(0f, 1.7f, 5.6f), 0.05f, 0.05f, Palette.Rope);
        far.Material = "Stone";
        far.Block(V(0f, 1.4f, 5.6f), V(1.2f, 0.7f, 0.8f), s_stone);
        return new Part("Derrick", shape) { FarShape = far, FarFrom = 50f }
            .Solid(V(-0.17f, -0.5f, -0.17f), V(0.17f, 8f, 0.17f))
            .Solid(V(-0.95f, -0.2f, -0.45f), V(0.95f, 1.35f, 0.15f))
            .Solid(V(-0.6f, 1.05f, 5.2f), V(0.6f, 1.75f, 6f));
    }

    /// <summary>4 m of narrow track along z, sunk into the dust.</summary>
    private static Part Track()
    {
        var shape = new Shape(144) { Variety = 0.12f, Material = "Wood" };
        for (int i = 0; i < 6; i++)
        {
            // Sleepers are 0.667 apart, from -1.67 to 1.665, which leaves about the same distance
            // across the joint to the next piece.
            shape.Within(V(shape.Dice.Range(-0.03f, 0.03f), 0f, -1.67f + (i * 0.667f)), shape.Dice.Range(-4f, 4f), () =>
                shape.Box(V(-0.55f, -0.1f, -0.09f), V(0.55f, 0.05f, 0.09f), Palette.Timber, Sides.Bottom));
        }

        shape.Material = "Metal";
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Box(V((side * 0.36f) - 0.025f, 0.03f, TrackLength / -2f), V((side * 0.36f) + 0.025f, 0.12f, TrackLength / 2f),
                Palette.Rust, Sides.Bottom);
        }

        return new Part("Track", shape);
    }

    /// <summary>A tipping wagon for the track, with what was last put into it.</summary>
    private static Part Wagon()
    {
        var shape = new Shape(145) { Variety = 0.06f, Material = "Metal" };
        Vector3 rust = Tones.Hex(0x8A5F48);
        // Here side serves twice: as left and right for the frame, wheels and slanting sheets, and
        // as front and back for the beams and end plates.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Block(V(side * 0.36f, 0.4f, 0f), V(0.1f, 0.12f, 1.9f), Palette.DarkIron * 1.2f);
            foreach (int end in (ReadOnlySpan<int>)[-1, 1])
            {
                // A radius of 0.19 at a height of 0.3 reaches down to 0.11, just into the rails of
                // Track, whose tops are at 0.12.
                shape.Tube(V(side * 0.31f, 0.3f, end * 0.5f), V(side * 0.43f, 0.3f, end * 0.5f), 0.19f, 0.19f, 9,
                    Palette.DarkIron, true, true);
            }

            // The tub is narrow below and open above, and lies on a beam at either end.
            shape.Block(V(0f, 0.44f, side * 0.6f), V(0.64f, 0.11f, 0.1f), Palette.DarkIron);
            Vector3 low = V(side * 0.16f, 0.52f, 0f), high = V(side * 0.68f, 1.18f, 0f);
            shape.Board(V(low.X, low.Y, -0.75f), V(low.X, low.Y, 0.75f), 0.05f, 0.05f, rust);
            Vector3 a = low with { Z = -0.75f }, b = low with { Z = 0.75f };
            Vector3 c = high with { Z = 0.75f }, d = high with { Z = -0.75f };
            // Mirroring the sheet turns its corners round, so their order depends on side. This
            // quad faces out, and the next, darker, faces in.
            shape.Quad(side < 0 ? a : b, side < 0 ? b : a, side < 0 ? c : d, side < 0 ? d : c, rust);
            shape.Quad(side < 0 ? b : a, side < 0 ? a : b, side < 0 ? d : c, side < 0 ? c : d, rust * 0.7f);
            shape.Board(d, c, 0.07f, 0.05f, rust * 1.15f);
            // These are the corners of low and high on both sides; change them together, or the
            // ends no longer fit the tub.
            Vector2[] outline = [new(-0.16f, 0.52f), new(0.16f, 0.52f), new(0.68f, 1.18f), new(-0.68f, 1.18f)];
            shape.Within(Matrix4x4.CreateTranslation(0f, 0f, side * 0.75f), () => shape.Extrude(outline, 0.04f, rust));
        }

        shape.Material = "Stone";
        shape.Lump(V(0f, 1.1f, 0f), V(0.56f, 0.25f, 0.67f), 0.1f, s_stone * 0.75f, s_stone, 1);
        shape.BakeSky(s_light);
        return new Part("Wagon", shape).Solid(V(-0.41f, 0.1f, -0.95f), V(0.41f, 0.55f, 0.95f))
            .Solid(V(-0.5f, 0.55f, -0.77f), V(0.5f, 1.2f, 0.77f)).Bars(V(-0.66f, 0f, -0.95f), V(0.66f, 1.2f, 0.95f));
    }
}
