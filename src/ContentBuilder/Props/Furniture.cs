/*
 * Makes furniture and small things for rooms, one method for a piece, gathered by MakeAll. A
 * method builds its mesh from boxes, boards and turned outlines, bakes the light of the sky into
 * it with s_light where it needs that, then adds a soft shade on the floor if the piece stands
 * there, and last gives the part its solids. The order matters, since the shade has a light value
 * of its own that must not be baked. Materials are a state of the shape: whatever is added takes
 * the one set last, so helpers that change it set it back.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What stands in rooms. Backs lie towards −z, so a thing against a wall looks into the room along z.</summary>
internal sealed class Furniture : PropFamily
{
    /// <summary>
    /// The short reach keeps the darkening within the piece itself, under tops and between boards.
    /// The floor is taken to be at 0, which Shelf has to override.
    /// </summary>
    private static readonly SkyRays s_light = new() { Count = 32, Reach = 0.9f, Ground = 0f, Least = 0.25f };

    /// <summary>
    /// These have to match the names given to the parts below, letter for letter.
    /// </summary>
    protected override string[] Searched => ["Workbench", "Cupboard", "Wardrobe"];

    protected override Part[] MakeAll() =>
    [
        Table(), Chair(), Bed(), StrawMat(), Workbench(), Shelf(), Bookshelf(), Cupboard(), Wardrobe(), Stove(), Rug(), TableLamp(), FloorSack(),
    ];

    /// <summary>The soft dark patch that a piece of furniture has below it, where lamps throw no shadow of it.</summary>
    private static void AddFloorShade(Shape shape, Vector2 low, Vector2 high)
    {
        // The patch goes 0.22 beyond the given edges and lies 0.016 above the floor, which is just
        // over a Rug's 0.012, so it still shows when furniture stands on one. The Y of low and
        // high stands for z.
        const float Soft = 0.22f, Above = 0.016f;
        string former = shape.Material;
        shape.Material = "Shade";
        // Turns shares from 0 to 1 into a place on the enlarged patch and uses the same shares as
        // Uv, so the material's picture fills the patch once whatever its size. Sky is set by hand
        // to full light; baking after this would darken it again.
        Corner At(float x, float z) => new()
        {
            Position = new Vector3(float.Lerp(low.X - Soft, high.X + Soft, x), Above, float.Lerp(low.Y - Soft, high.Y + Soft, z)),
            Uv = new Vector2(x, z),
            Color = Vector3.One,
            Sky = 1f,
        };
        // Both triangles list their corners so that they face up.
        shape.AddFacet(At(0f, 0f), At(0f, 1f), At(1f, 1f));
        shape.AddFacet(At(0f, 0f), At(1f, 1f), At(1f, 0f));
        // Gives the caller its material back, so the shade can be added at any point after baking.
        shape.Material = former;
    }

    private static Part Table()
    {
        var shape = new Shape(60) { Variety = 0.06f, Material = Shape.BoardMaterial };
        for (int i = 0; i < 4; i++)
        {
            // Four boards of 0.22 side by side make the 0.88 from −0.44 to 0.44.
            shape.Box(new Vector3(-0.75f, 0.72f, -0.44f + (i * 0.22f)), new Vector3(0.75f, 0.77f, -0.22f + (i * 0.22f)),
                Palette.Boards * 1.1f);
        }

        shape.Material = "Wood";
        // The legs end at 0.72, exactly where the boards begin.
        Legs(shape, 0.66f, 0.36f, 0.72f, 0.08f);
        shape.Block(new Vector3(0f, 0.66f, 0.36f), new Vector3(1.24f, 0.1f, 0.03f), Palette.Timber);
        shape.Block(new Vector3(0f, 0.66f, -0.36f), new Vector3(1.24f, 0.1f, 0.03f), Palette.Timber);
        shape.BakeSky(s_light);
        AddFloorShade(shape, new Vector2(-0.75f, -0.44f), new Vector2(0.75f, 0.44f));
        // Only the top is a full solid; the space between the legs is given to Bars and so treated
        // differently.
        return new Part("Table", shape).Solid(new Vector3(-0.75f, 0.7f, -0.44f), new Vector3(0.75f, 0.77f, 0.44f))
            .Bars(new Vector3(-0.75f, 0f, -0.44f), new Vector3(0.75f, 0.7f, 0.44f));
    }

    /// <summary>
    /// Places four equal legs at ±x and ±z, from the floor up to height. Their ends are left out,
    /// so the caller must cover the tops, as the table's boards and the chair's seat do.
    /// </summary>
    private static void Legs(Shape shape, float x, float z, float height, float size)
    {
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            foreach (int end in (ReadOnlySpan<int>)[-1, 1])
            {
                shape.Block(new Vector3(side * x, height / 2f, end * z), new Vector3(size, height, size), Palette.Timber,
                    Sides.Top | Sides.Bottom);
            }
        }
    }

    private static Part Chair()
    {
        var shape = new Shape(61) { Variety = 0.06f, Material = "Wood" };
        shape.Box(new Vector3(-0.21f, 0.43f, -0.21f), new Vector3(0.21f, 0.47f, 0.21f), Palette.Boards);
        Legs(shape, 0.18f, 0.18f, 0.43f, 0.04f);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The back leans: its posts go from z = −0.19 at the seat to −0.25 at the top.
            shape.Board(new Vector3(side * 0.18f, 0.46f, -0.19f), new Vector3(side * 0.18f, 0.97f, -0.25f), 0.04f, 0.04f,
                Palette.Timber);
        }

        foreach (float y in (ReadOnlySpan<float>)[0.63f, 0.84f])
        {
            // The crossbars follow the lean of the posts by moving back 0.05 for each metre of
            // height, to about −0.22 and −0.23.
            shape.Block(new Vector3(0f, y, -0.19f - (y * 0.05f)), new Vector3(0.34f, 0.08f, 0.025f), Palette.Boards);
        }

        shape.BakeSky(s_light);
        AddFloorShade(shape, new Vector2(-0.21f, -0.21f), new Vector2(0.21f, 0.21f));
        // The seat alone is solid. Legs and back are open work and get a box for Bars each, one
        // below the seat and one above it.
        return new Part("Chair", shape).Solid(new Vector3(-0.21f, 0.42f, -0.22f), new Vector3(0.21f, 0.47f, 0.21f))
            .Bars(new Vector3(-0.21f, 0f, -0.22f), new Vector3(0.21f, 0.42f, 0.21f))
            .Bars(new Vector3(-0.2f, 0.47f, -0.26f), new Vector3(0.2f, 0.97f, -0.18f));
    }

    /// <summary>The head lies at −z.</summary>
    private static Part Bed()
    {
        var shape = new Shape(62) { Variety = 0.05f, Material = "Wood" };
        shape.Box(new Vector3(-0.5f, 0f, -1.05f), new Vector3(0.5f, 0.95f, -0.97f), Palette.Timber);
        shape.Box(new Vector3(-0.5f, 0f, 0.97f), new Vector3(0.5f, 0.62f, 1.05f), Palette.Timber);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Box(new Vector3((side * 0.47f) - 0.03f, 0.22f, -0.97f), new Vector3((side * 0.47f) + 0.03f, 0.38f, 0.97f),
                Palette.Boards);
        }

        shape.Material = "Cloth";
        Vector3 blanket = Tones.Hex(0x77423A);
        // The layers grow a little from mattress to blanket to turned-down edge, half widths 0.44,
        // 0.475 and 0.48, and each top lies higher. With equal sizes their faces would coincide
        // and flicker.
        shape.Box(new Vector3(-0.44f, 0.3f, -0.97f), new Vector3(0.44f, 0.52f, 0.97f), Tones.Hex(0xB8AB90), Sides.Bottom);
        shape.Box(new Vector3(-0.475f, 0.34f, -0.3f), new Vector3(0.475f, 0.565f, 0.96f), blanket, Sides.Bottom, 0.5f);
        shape.Box(new Vector3(-0.48f, 0.35f, -0.42f), new Vector3(0.48f, 0.585f, -0.24f), Tones.Hex(0xB99A6A), Sides.Bottom);
        shape.Lump(new Vector3(0f, 0.58f, -0.7f), new Vector3(0.36f, 0.1f, 0.22f), 0.06f, Tones.Hex(0xB5AA92),
            Tones.Hex(0xCFC5AD), 1);
        shape.BakeSky(s_light);
        AddFloorShade(shape, new Vector2(-0.5f, -1.05f), new Vector2(0.5f, 1.05f));
        // One solid up to the bedding, at 0.58, and a thin one for the headboard, so that the
        // bed's surface stays free above.
        return new Part("Bed", shape).Solid(new Vector3(-0.5f, 0f, -1.05f), new Vector3(0.5f, 0.58f, 1.05f))
            .Solid(new Vector3(-0.5f, 0.58f, -1.05f), new Vector3(0.5f, 0.95f, -0.97f));
    }

    /// <summary>A straw mat, for somebody without a bed. It can be walked over.</summary>
    private static Part StrawMat()
    {
        var shape = new Shape(76) { Variety = 0.07f, Material = "Cloth" };
        // As on the bed, the blanket is slightly wider than what it covers, 0.415 against 0.4, so
        // that it wraps round the edge.
        shape.Box(new Vector3(-0.4f, 0f, -1f), new Vector3(0.4f, 0.07f, 0.98f), Tones.Hex(0xB39A66), Sides.Bottom, 0.5f);
        shape.Box(new Vector3(-0.415f, 0f, -0.28f), new Vector3(0.415f, 0.085f, 0.99f), Tones.Hex(0x4F6470), Sides.Bottom, 0.5f);
        shape.Lump(new Vector3(0f, 0.08f, -0.76f), new Vector3(0.3f, 0.08f, 0.17f), 0.05f, Tones.Hex(0xA89C80), Tones.Hex(0xC4B898), 1);
        shape.BakeSky(s_light);
        AddFloorShade(shape, new Vector2(-0.4f, -1f), new Vector2(0.4f, 0.98f));
        // No solid is added, which is why one can walk over it.
        return new Part("StrawMat", shape);
    }

    private static Part Workbench()
    {
        var shape = new Shape(63) { Variety = 0.07f, Material = "Wood" };
        for (int i = 0; i < 3; i++)
        {
            // Boards of 0.23 at a distance of 0.235 leave seams of 0.005. Their top at 0.88 is the
            // height that the vice and the board behind start from.
            shape.Box(new Vector3(-0.95f, 0.8f, -0.35f + (i * 0.235f)), new Vector3(0.95f, 0.88f, -0.12f + (i * 0.235f)),
                Palette.Boards * 1.05f);
        }

        Legs(shape, 0.85f, 0.28f, 0.8f, 0.11f);
        shape.Box(new Vector3(-0.85f, 0.22f, -0.28f), new Vector3(0.85f, 0.26f, 0.28f), Palette.Wood);
        shape.Box(new Vector3(-0.95f, 0.88f, -0.38f), new Vector3(0.95f, 1.5f, -0.34f), Palette.Wood * 0.92f);
        shape.Box(new Vector3(-0.6f, 0.26f, -0.2f), new Vector3(-0.1f, 0.5f, 0.2f), Palette.PaleWood * 0.85f, Sides.Bottom);

        // A vice at the right, tools on the board behind, a saw and a hammer.
        shape.Material = "Metal";
        // The foot stands on the bench top, 0.21 from its front edge. The screw reaches 0.265
        // further along z and so sticks out over the edge, where the handle has room.
        AddVice(shape, new Vector3(0.71f, 0.88f, 0.14f));
        // The blade's outline is drawn flat round its own origin and then moved before the board.
        shape.Within(Matrix4x4.CreateTranslation(-0.45f, 1.2f, -0.32f), () =>
            shape.Extrude([new(-0.25f, 0.02f), new(0.22f, -0.05f), new(0.22f, 0.08f), new(-0.25f, 0.07f)], 0.01f,
            Tones.Hex(0x8C9492)));
        // The metal of the tools comes first and the wood after it, so that the material changes
        // only once. Head and handle of a tool share the same x, here 0.25, so both have to be
        // moved together.
        shape.Block(new Vector3(0.25f, 1.33f, -0.31f), new Vector3(0.14f, 0.05f, 0.04f), Palette.Iron);
        shape.Tube(new Vector3(0.5f, 1.05f, -0.31f), new Vector3(0.5f, 1.35f, -0.31f), 0.015f, 0.015f, 4, Tones.Hex(0x8C9492),
            true, true);
        shape.Material = "Wood";
        shape.Block(new Vector3(0.25f, 1.18f, -0.31f), new Vector3(0.03f, 0.26f, 0.03f), Palette.PaleWood);
        shape.Block(new Vector3(-0.18f, 1.23f, -0.31f), new Vector3(0.1f, 0.13f, 0.025f), Tones.Hex(0x8A5B3C));
        shape.Block(new Vector3(0.5f, 1.4f, -0.31f), new Vector3(0.04f, 0.12f, 0.04f), Tones.Hex(0x9A4A35));
        shape.BakeSky(s_light);
        AddFloorShade(shape, new Vector2(-0.95f, -0.35f), new Vector2(0.95f, 0.35f));
        // Two solids keep the space above the bench top free in front of the board.
        return new Part("Workbench", shape).Solid(new Vector3(-0.95f, 0f, -0.35f), new Vector3(0.95f, 0.88f, 0.35f))
            .Solid(new Vector3(-0.95f, 0.88f, -0.38f), new Vector3(0.95f, 1.5f, -0.3f));
    }

    /// <summary>It opens towards z, and its screw can be reached from there.</summary>
    private static void AddVice(Shape shape, Vector3 foot)
    {
        // Everything is measured from foot, the middle of the base on the bench top, so the vice
        // can be moved by that one vector.
        Vector3 paint = Tones.Hex(0x4C666C), bright = Tones.Hex(0xA3A9A6), dark = Palette.Iron;
        // Outline of a jaw seen from the front, narrow below and wide at the top; both jaws are
        // cut from it.
        Vector2[] jaw =
        [
            new(-0.045f, -0.05f), new(0.045f, -0.05f), new(0.085f, 0f), new(0.085f, 0.045f), new(-0.085f, 0.045f), new(-0.085f, 0f),
        ];
        // z is the middle of the jaw and face that of its bright plate. The plate lies on the side
        // that looks at the other jaw: at 0.03 for the one at 0 and at 0.095 for the one at 0.125,
        // which leaves a gap of about 0.05.
        void AddJaw(float z, float face)
        {
            Matrix4x4 place = Matrix4x4.CreateTranslation(foot + new Vector3(0f, 0.135f, z));
            shape.Within(place, () => shape.Extrude(jaw, 0.05f, paint, 0.006f));
            shape.Block(foot + new Vector3(0f, 0.16f, face), new Vector3(0.16f, 0.042f, 0.012f), bright);
        }

        // Screwed to the bench, with a little anvil behind the jaw that stands still.
        shape.Box(foot + new Vector3(-0.08f, 0f, -0.07f), foot + new Vector3(0.08f, 0.018f, 0.09f), dark, Sides.Bottom);
        shape.Box(foot + new Vector3(-0.05f, 0.018f, -0.05f), foot + new Vector3(0.05f, 0.1f, 0.06f), paint * 0.85f, Sides.Bottom);
        shape.Box(foot + new Vector3(-0.04f, 0.1f, -0.09f), foot + new Vector3(0.04f, 0.165f, -0.02f), paint);
        shape.Box(foot + new Vector3(-0.042f, 0.165f, -0.092f), foot + new Vector3(0.042f, 0.175f, -0.02f), bright);
        AddJaw(0f, 0.03f);

        // The other one runs on a bar. Its screw ends in a handle that has been left askew.
        shape.Box(foot + new Vector3(-0.028f, 0.075f, 0.02f), foot + new Vector3(0.028f, 0.118f, 0.2f), dark);
        AddJaw(0.125f, 0.095f);
        // The handle is half a bar, added to and taken from the head, so it stays centred. Its
        // height of 0.055 against a width of 0.085 makes it slant.
        Vector3 head = foot + new Vector3(0f, 0.098f, 0.265f), handle = new(0.085f, 0.055f, 0f);
        shape.Tube(foot + new Vector3(0f, 0.098f, 0.2f), head, 0.014f, 0.014f, 6, bright);
        shape.Tube(head - new Vector3(0f, 0f, 0.014f), head + new Vector3(0f, 0f, 0.014f), 0.023f, 0.023f, 6, dark, true, true);
        shape.Tube(head - handle, head + handle, 0.007f, 0.007f, 4, bright);
        // Knobs at both ends of the bar.
        shape.Block(head - handle, new Vector3(0.022f), dark);
        shape.Block(head + handle, new Vector3(0.022f), dark);
    }

    /// <summary>Two boards for the wall, with jars and books; its height is the lower board's.</summary>
    private static Part Shelf()
    {
        var shape = new Shape(64) { Variety = 0.05f, Material = "Wood" };
        for (int row = 0; row < 2; row++)
        {
            float y = row * 0.42f;
            // The board's top is at y, so the lower one ends at 0 and things can stand at the
            // row's height.
            shape.Box(new Vector3(-0.95f, y - 0.04f, 0f), new Vector3(0.95f, y, 0.22f), Palette.Boards);
            foreach (float x in (ReadOnlySpan<float>)[-0.8f, 0.8f])
            {
                shape.Board(new Vector3(x, y - 0.2f, 0.01f), new Vector3(x, y - 0.04f, 0.18f), 0.03f, 0.03f, Palette.Timber);
            }
        }

        // A loop of its own, after the boards: Fill draws from the dice and changes the material
        // while it works.
        for (int row = 0; row < 2; row++)
        {
            Fill(shape, -0.88f, 0.88f, row * 0.42f, 0.03f, 0.17f);
        }

        // The shelf hangs on a wall and its height 0 is no floor. With the ground far below, the
        // lower board is not darkened as if it lay on one, and for the same reason it gets no
        // floor shade.
        shape.BakeSky(s_light with { Ground = -100f });
        return new Part("Shelf", shape).Solid(new Vector3(-0.95f, -0.04f, 0f), new Vector3(0.95f, 0.7f, 0.22f));
    }

    /// <summary>Books and jars in a row.</summary>
    private static void Fill(Shape shape, float from, float to, float y, float back, float front)
    {
        // Sets things from left to right until less than 0.1 is left. It leaves the material at
        // "Wood", whatever it was before, so it suits wooden shapes only.
        Dice dice = shape.Dice;
        // A thing may start just before to − 0.1, and the widest jar measures 0.12, so the row can
        // pass to by 0.02 at most. In the bookshelf that is 0.46, exactly the inner face of its
        // side.
        while (from < to - 0.1f)
        {
            Vector3 color = Tones.Hex(dice.Pick(0x6D7F5A, 0x9A5A3C, 0xB59B5C, 0x54707A, 0x8C8574, 0x7A4A4A));
            shape.Material = "Solid";
            // Two of the three results give a book, one gives a jar.
            if (dice.Below(3) > 0)
            {
                float width = dice.Range(0.035f, 0.06f);
                shape.Box(new Vector3(from, y, back + 0.01f), new Vector3(from + width, y + dice.Range(0.2f, 0.27f), front),
                    color, Sides.Bottom);
                // Moves past the book just made, with a hair's breadth between it and the next
                // thing.
                from += width + 0.004f;
            }
            else
            {
                float radius = dice.Range(0.045f, 0.06f);
                // A tube is placed by its middle, so the radius is added to make the jar's left
                // edge start at from.
                var foot = new Vector3(from + radius, y, (back + front) / 2f);
                shape.Tube(foot, foot + new Vector3(0f, dice.Range(0.12f, 0.2f), 0f), radius, radius * 0.9f, 7, color,
                    closeTo: true, colorTo: color * 1.1f);
                // Jars stand looser than books, with 0.02 to 0.07 between them and the next thing.
                from += (radius * 2f) + dice.Range(0.02f, 0.07f);
            }
        }

        shape.Material = "Wood";
    }

    private static Part Bookshelf()
    {
        var shape = new Shape(65) { Variety = 0.05f, Material = "Wood" };
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Box(new Vector3((side * 0.48f) - 0.02f, 0f, -0.15f), new Vector3((side * 0.48f) + 0.02f, 1.9f, 0.15f),
                Palette.Wood);
        }

        shape.Box(new Vector3(-0.48f, 0f, -0.16f), new Vector3(0.48f, 1.9f, -0.14f), Palette.Wood * 0.8f, Sides.Back);
        for (int row = 0; row < 5; row++)
        {
            // The boards lie at 0.06, 0.515, 0.97, 1.425 and 1.88.
            float y = 0.06f + (row * 0.455f);
            shape.Box(new Vector3(-0.47f, y - 0.03f, -0.14f), new Vector3(0.47f, y, 0.14f), Palette.Boards);
            // The fifth board closes the shelf at the top and bears nothing.
            if (row < 4)
            {
                // The second row from below stops at 0.1 and leaves its right side empty.
                Fill(shape, -0.44f, row == 1 ? 0.1f : 0.44f, y, -0.12f, 0.08f);
            }
        }

        shape.BakeSky(s_light);
        AddFloorShade(shape, new Vector2(-0.5f, -0.16f), new Vector2(0.5f, 0.15f));
        return new Part("Bookshelf", shape).Solid(new Vector3(-0.5f, 0f, -0.16f), new Vector3(0.5f, 1.9f, 0.15f));
    }

    /// <summary>A kitchen's: doors below, dishes on open boards above.</summary>
    private static Part Cupboard()
    {
        var shape = new Shape(66) { Variety = 0.06f, Material = "Wood" };
        Vector3 color = Tones.Hex(0x7B5C42);
        // The lower cabinet is one closed box; the doors are only laid on its front and do not
        // open in the mesh.
        shape.Box(new Vector3(-0.57f, 0f, -0.27f), new Vector3(0.57f, 0.84f, 0.25f), color * 0.85f, Sides.Bottom);
        shape.Box(new Vector3(-0.6f, 0.84f, -0.27f), new Vector3(0.6f, 0.89f, 0.29f), color * 1.15f);
        shape.Box(new Vector3(-0.57f, 0.89f, -0.27f), new Vector3(0.57f, 1.9f, -0.24f), color * 0.75f, Sides.Back);
        shape.Box(new Vector3(-0.6f, 1.88f, -0.27f), new Vector3(0.6f, 1.93f, 0.02f), color);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Box(new Vector3((side * 0.55f) - 0.02f, 0.89f, -0.27f), new Vector3((side * 0.55f) + 0.02f, 1.88f, -0.01f), color);
            float middle = side * 0.27f;
            shape.Box(new Vector3(middle - 0.25f, 0.1f, 0.25f), new Vector3(middle + 0.25f, 0.79f, 0.275f), color * 1.05f,
                Sides.Back);
            // The panel starts at 0.27, within the door that ends at 0.275, so that no gap shows
            // between them.
            shape.Box(new Vector3(middle - 0.17f, 0.2f, 0.27f), new Vector3(middle + 0.17f, 0.69f, 0.285f), color * 0.9f,
                Sides.Back);
            shape.Block(new Vector3(side * 0.05f, 0.52f, 0.29f), new Vector3(0.03f, 0.03f, 0.03f), Palette.DarkIron);
        }

        // AddDishes has these two heights written into it; plates and cups must move with the
        // boards.
        foreach (float y in (ReadOnlySpan<float>)[1.22f, 1.56f])
        {
            shape.Box(new Vector3(-0.53f, y - 0.03f, -0.24f), new Vector3(0.53f, y, -0.03f), color * 1.05f);
        }

        AddDishes(shape);
        shape.BakeSky(s_light);
        AddFloorShade(shape, new Vector2(-0.6f, -0.27f), new Vector2(0.6f, 0.28f));
        // The lower part is solid to the front, the upper one only to z = 0, so that the worktop
        // before the dishes stays free.
        return new Part("Cupboard", shape).Solid(new Vector3(-0.6f, 0f, -0.27f), new Vector3(0.6f, 0.89f, 0.28f))
            .Solid(new Vector3(-0.6f, 0.89f, -0.27f), new Vector3(0.6f, 1.92f, 0f));
    }

    /// <summary>Plates that lean against the back, cups below them and jars on top.</summary>
    private static void AddDishes(Shape shape)
    {
        // Places its dishes by the fixed measures of Cupboard and sets the material back to "Wood"
        // at the end.
        shape.Material = "Solid";
        Vector3 white = Palette.White * 0.92f;
        for (int i = 0; i < 4; i++)
        {
            float x = -0.39f + (i * 0.26f);
            // A plate is a very short, wide tube. Its axis rises 0.01 over 0.025, which tilts the
            // face upwards, and its lower edge then rests at about 1.57, on the board at 1.56.
            shape.Tube(new Vector3(x, 1.67f, -0.2f), new Vector3(x, 1.68f, -0.175f), 0.11f, 0.11f, 12, white, true, true);
            // A flat cone, only 0.003 deep, that begins at the plate's front and paints its middle
            // blue.
            shape.Tube(new Vector3(x, 1.68f, -0.175f), new Vector3(x, 1.681f, -0.172f), 0.07f, 0f, 12, Palette.Blue);
            // The third place stays empty, so that the row of cups looks used.
            if (i != 2)
            {
                // The outline gives radius and height: up the outside, over the rim and down the
                // inside to a floor at 0.02. That makes the cup hollow.
                shape.Lathe(new Vector3(x, 1.22f, -0.12f), [new(0.035f, 0f), new(0.05f, 0.09f), new(0.042f, 0.09f), new(0.03f, 0.02f),
                    new(0f, 0.02f)], 8, i == 1 ? Palette.Copper : white);
            }
        }

        // Jar and bowl stand at 0.89, on the worktop. Both outlines end at radius 0, which closes
        // them.
        shape.Lathe(new Vector3(0.3f, 0.89f, 0.02f), [new(0.08f, 0f), new(0.11f, 0.12f), new(0.06f, 0.24f), new(0.07f, 0.28f),
            new(0f, 0.28f)], 8, Tones.Hex(0x9A5A3C));
        shape.Lathe(new Vector3(-0.28f, 0.89f, 0f), [new(0.07f, 0f), new(0.16f, 0.08f), new(0.15f, 0.08f), new(0.06f, 0.02f),
            new(0f, 0.02f)], 10, Palette.Tan);
        shape.Material = "Wood";
    }

    private static Part Wardrobe()
    {
        var shape = new Shape(71) { Variety = 0.06f, Material = "Wood" };
        Vector3 color = Tones.Hex(0x66604C);
        // The body starts at 0.08, inside the plinth that goes up to 0.1, so that no seam lets one
        // look through.
        shape.Box(new Vector3(-0.55f, 0.08f, -0.27f), new Vector3(0.55f, 1.85f, 0.25f), color * 0.85f, Sides.Bottom);
        shape.Box(new Vector3(-0.6f, 1.85f, -0.27f), new Vector3(0.6f, 1.92f, 0.3f), color);
        shape.Box(new Vector3(-0.58f, 0f, -0.27f), new Vector3(0.58f, 0.1f, 0.28f), color, Sides.Bottom);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // Two doors of 0.51 about ±0.27 leave a gap of 0.03 in the middle.
            float middle = side * 0.27f;
            shape.Box(new Vector3(middle - 0.255f, 0.46f, 0.25f), new Vector3(middle + 0.255f, 1.81f, 0.275f), color * 1.05f,
                Sides.Back);
            shape.Box(new Vector3(middle - 0.17f, 0.56f, 0.27f), new Vector3(middle + 0.17f, 0.98f, 0.285f), color * 0.9f,
                Sides.Back);
            shape.Box(new Vector3(middle - 0.17f, 1.1f, 0.27f), new Vector3(middle + 0.17f, 1.67f, 0.285f), color * 0.9f,
                Sides.Back);
            shape.Block(new Vector3(side * 0.04f, 1.04f, 0.29f), new Vector3(0.025f, 0.08f, 0.025f), Palette.DarkIron);
        }

        // A drawer below the doors.
        shape.Box(new Vector3(-0.525f, 0.14f, 0.25f), new Vector3(0.525f, 0.43f, 0.275f), color * 1.05f, Sides.Back);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Block(new Vector3(side * 0.3f, 0.29f, 0.285f), new Vector3(0.09f, 0.025f, 0.025f), Palette.DarkIron);
        }

        shape.BakeSky(s_light);
        AddFloorShade(shape, new Vector2(-0.6f, -0.27f), new Vector2(0.6f, 0.28f));
        // One box for the whole, since unlike the cupboard it has no free surface at half height.
        return new Part("Wardrobe", shape).Solid(new Vector3(-0.6f, 0f, -0.27f), new Vector3(0.6f, 1.92f, 0.28f));
    }

    /// <summary>With a pipe up to 2.6 m, where a ceiling takes it.</summary>
    private static Part Stove()
    {
        var shape = new Shape(67) { Variety = 0.04f, Material = "Metal" };
        Vector3 iron = Palette.DarkIron;
        shape.Box(new Vector3(-0.36f, 0.18f, -0.28f), new Vector3(0.36f, 0.8f, 0.28f), iron);
        shape.Box(new Vector3(-0.42f, 0.8f, -0.33f), new Vector3(0.42f, 0.85f, 0.33f), iron * 1.2f);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            foreach (int end in (ReadOnlySpan<int>)[-1, 1])
            {
                shape.Block(new Vector3(side * 0.31f, 0.09f, end * 0.23f), new Vector3(0.07f, 0.18f, 0.07f), iron);
            }
        }

        // The pipe's ends stay open, so the top must vanish in a ceiling. On the farmhouse's
        // ground floor, at 0.45, it ends at 3.05, which is just where the ceiling is.
        shape.Tube(new Vector3(0f, 0.85f, -0.12f), new Vector3(0f, 2.6f, -0.12f), 0.075f, 0.075f, 8, iron * 1.1f);
        shape.Box(new Vector3(-0.2f, 0.32f, 0.28f), new Vector3(0.2f, 0.64f, 0.31f), iron * 0.75f, Sides.Back);
        shape.Lathe(new Vector3(-0.22f, 0.85f, 0.08f), [new(0.09f, 0f), new(0.1f, 0.08f), new(0.07f, 0.15f), new(0f, 0.17f)], 8,
            Tones.Hex(0x8A8F8A));
        shape.Board(new Vector3(-0.14f, 0.95f, 0.08f), new Vector3(-0.07f, 1f, 0.08f), 0.02f, 0.02f, Tones.Hex(0x8A8F8A));
        shape.BakeSky(s_light);
        AddFloorShade(shape, new Vector2(-0.4f, -0.3f), new Vector2(0.4f, 0.3f));
        // The embers are a shape of their own, which the baking does not touch, and hang in a part
        // that is not static together with their sparks, sound and light.
        var embers = new Shape { Variety = 0f, Material = "Glow" };
        // Reaches 0.005 further out than the stove's door, so that the glow is not hidden in it.
        embers.Box(new Vector3(-0.13f, 0.43f, 0.3f), new Vector3(0.13f, 0.49f, 0.315f), Palette.Ember, Sides.Back);
        return new Part("Stove", shape).Solid(new Vector3(-0.42f, 0f, -0.33f), new Vector3(0.42f, 0.86f, 0.33f))
            .With(new Part("Embers", embers) { IsStatic = false }
                .Has("Particles", "effect: \"Effects/Stove\", farthest: 14, light: \"#Light\"")
                .Has("AudioSource", "output: \"Sounds/Mixer#effects\", clip: \"Sounds/Fire/Small\", loop: true, "
                    + "playOnWake: true, spatialBlend: 1, nearest: 2, farthest: 10")
                .Light(new Vector3(0f, 0.5f, 0.6f), 0xFF8A3C, 3f, 4.5f, 0f));
    }

    private static Part Rug()
    {
        var shape = new Shape(68) { Variety = 0.03f, Material = "Cloth" };
        ReadOnlySpan<int> colors = [0x7A3F36, 0xB5905A, 0x5D6A5C, 0x7A3F36, 0x7A3F36, 0xB5905A, 0x5D6A5C, 0x7A3F36];
        // Eight stripes of 0.25 fill the 2 m from −1 to 1; another number of colours would change
        // the rug's length.
        for (int i = 0; i < colors.Length; i++)
        {
            shape.Box(new Vector3(-1f + (i * 0.25f), 0f, -0.8f), new Vector3(-0.75f + (i * 0.25f), 0.012f, 0.8f),
                Tones.Hex(colors[i]), Sides.Bottom, 0.5f);
        }

        // With a height of 0.012 it needs neither solid nor floor shade.
        return new Part("Rug", shape);
    }

    /// <summary>Stands on tables; give its place the table's height.</summary>
    private static Part TableLamp()
    {
        var shape = new Shape(69) { Variety = 0.04f };
        // Lantern and flame are given the same middle and the same size of 0.1, so that the flame
        // sits inside the glass; change both together.
        var lamp = new Vector3(0f, 0.135f, 0f);
        Lanterns.Add(shape, lamp, 0.1f);
        // Lantern and flame are both not static, so the lamp can be moved or taken away with its
        // light.
        return new Part("Lantern", shape) { IsStatic = false }
            .With(new Part("Flame", Lanterns.MakeFlame(lamp, 0.1f)) { IsStatic = false }.Light(lamp + new Vector3(0f, 0.15f, 0f),
                0xFFC163, 2.2f, 6f, 0.5f));
    }

    private static Part FloorSack()
    {
        var shape = new Shape(70) { Variety = 0.05f, Material = "Cloth" };
        // The middle is at 0.27 but the half height is 0.33, so the round bottom dips below the
        // floor and the sack looks as if it sat flat.
        shape.Lump(new Vector3(0f, 0.27f, 0f), new Vector3(0.26f, 0.33f, 0.22f), 0.08f, Tones.Hex(0x8A7A5C), Tones.Hex(0xA8977A),
            1);
        // The neck starts inside the body and widens from 0.06 to 0.1 upwards, like cloth above a
        // string.
        shape.Tube(new Vector3(0f, 0.55f, 0f), new Vector3(0.02f, 0.7f, 0f), 0.06f, 0.1f, 6, Tones.Hex(0x9A8A6C));
        shape.BakeSky(s_light);
        // The pillar is slightly narrower than the sack and leaves out the neck.
        return new Part("Sack", shape).SolidPillar(0.24f, 0.58f);
    }
}
