/*
 * Makes the pieces of a wooden fence: two whole ones, two ruined ones, a single post and a gate
 * with a leaf of its own. MakeAll calls one method for each, with a different seed for each shape
 * so that no two are worn alike. A piece brings only its first post and lets the next one hold the
 * ends of its rails, so a row needs the single post to close it. What stops a walker is set apart
 * from the mesh and can be less than what is seen.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Fences, 2.4 m a piece: from the post at 0 along x to where the next piece begins. Gates hang between two posts of their
/// own and open about their hinge.
/// </summary>
internal sealed class Fences : PropFamily
{
    /// <summary>
    /// The distance at which pieces must be set. Rails of whole pieces run from −0.1 to 2.5, so
    /// they pass both posts by 0.1.
    /// </summary>
    public const float Length = 2.4f;

    /// <summary>
    /// The number after the seed is the height of the lower rail's far end: level at 0.5, sagging
    /// at 0.28.
    /// </summary>
    protected override Part[] MakeAll() => [Fence("Fence1", 20, 0.5f), Fence("Fence2", 21, 0.28f), Broken(), Fallen(), Post(), Gate()];

    private static Part Fence(string name, int seed, float lowEnd)
    {
        var shape = new Shape(seed) { Variety = 0.1f, Material = "Wood" };
        Dice dice = shape.Dice;
        Vector3 color = Tones.Hex(0x83705A);
        // Drawn once and used for the post's top and the near ends of both rails, so that the
        // rails follow a leaning post. Their far ends return to z = 0, as the next post may lean
        // either way.
        float lean = dice.Range(-0.05f, 0.05f);
        shape.Board(new Vector3(0f, -0.5f, 0f), new Vector3(0f, 1.2f + dice.Range(-0.1f, 0.1f), lean), 0.13f, 0.13f,
            color * 0.85f, without: Sides.Back);
        shape.Board(new Vector3(-0.1f, 0.92f, lean), new Vector3(2.5f, 0.95f + dice.Range(-0.08f, 0.08f), 0f), 0.05f, 0.13f,
            color);
        shape.Board(new Vector3(-0.1f, 0.5f, lean), new Vector3(2.5f, lowEnd, 0f), 0.05f, 0.13f, color * 0.93f);
        // From afar the fence is straight and plain, and ends at Length, without the overlap.
        var far = new Shape(seed) { Variety = 0f, Material = "Wood" };
        far.Board(new Vector3(0f, -0.3f, 0f), new Vector3(0f, 1.2f, 0f), 0.13f, 0.13f, color * 0.85f,
            without: Sides.Back | Sides.Front);
        // Level rails stand in for slanted ones at their mean height: for a low end of 0.28 that
        // is (0.5 + 0.28) / 2 = 0.39.
        foreach (float y in (ReadOnlySpan<float>)[0.94f, (0.5f + lowEnd) / 2f])
        {
            far.Board(new Vector3(0f, y, 0f), new Vector3(Length, y, 0f), 0.05f, 0.13f, color,
                without: Sides.Front | Sides.Back | Sides.Top | Sides.Bottom);
        }

        // The box ends at Length and not at 2.5, so that boxes of neighbouring pieces meet without
        // overlapping.
        return new Part(name, shape) { FarShape = far, FarFrom = 32f }.Slats($"Models/{name}")
            .Bars(new Vector3(0f, -0.3f, -0.08f), new Vector3(Length, 1.15f, 0.08f));
    }

    /// <summary>Its rails have come off at the far end, and stop nobody.</summary>
    private static Part Broken()
    {
        var shape = new Shape(26) { Variety = 0.1f, Material = "Wood" };
        Vector3 color = Tones.Hex(0x83705A);
        shape.Board(new Vector3(0f, -0.5f, 0f), new Vector3(0.1f, 1.14f, -0.16f), 0.13f, 0.13f, color * 0.85f);
        shape.Board(new Vector3(-0.05f, 0.9f, -0.12f), new Vector3(0.62f, 0.78f, -0.14f), 0.05f, 0.13f, color);
        shape.Board(new Vector3(0.62f, 0.81f, -0.14f), new Vector3(0.8f, 0.73f, -0.13f), 0.03f, 0.05f, color * 1.2f);
        // Still held by the post at one end, this rail slopes down to the ground, while the next
        // one lies loose.
        shape.Board(new Vector3(0f, 0.46f, -0.1f), new Vector3(1.95f, 0.04f, 0.3f), 0.05f, 0.13f, color * 0.93f);
        shape.Board(new Vector3(1f, 0.04f, -0.75f), new Vector3(2.5f, 0.05f, -0.3f), 0.13f, 0.05f, color);
        // Just the post is solid, so one can walk through where the rails were.
        return new Part("BrokenFence", shape).SolidPillar(0.08f, 1.15f);
    }

    /// <summary>The post lies, and its rails with it.</summary>
    private static Part Fallen()
    {
        var shape = new Shape(27) { Variety = 0.1f, Material = "Wood" };
        Vector3 color = Tones.Hex(0x83705A);
        shape.Board(new Vector3(-0.05f, -0.3f, 0f), new Vector3(0.02f, 0.22f, 0.04f), 0.13f, 0.13f, color * 0.85f);
        shape.Board(new Vector3(0.15f, 0.07f, 0.1f), new Vector3(0.7f, 0.08f, 1.05f), 0.13f, 0.13f, color * 0.85f);
        shape.Board(new Vector3(0.3f, 0.17f, 0.55f), new Vector3(2.3f, 0.03f, 0.35f), 0.13f, 0.05f, color);
        // This rail still hangs at the next piece's post, at the 0.5 where lower rails begin. The
        // whole piece has no solid, so it can be walked over.
        shape.Board(new Vector3(2.42f, 0.5f, 0f), new Vector3(1.5f, 0.03f, -0.35f), 0.05f, 0.13f, color * 0.93f);
        return new Part("FallenFence", shape);
    }

    private static Part Post()
    {
        var shape = new Shape(23) { Variety = 0.1f, Material = "Wood" };
        shape.Board(new Vector3(0f, -0.5f, 0f), new Vector3(0f, 1.2f, 0.03f), 0.13f, 0.13f, Tones.Hex(0x83705A) * 0.85f);
        return new Part("FencePost", shape).SolidPillar(0.08f, 1.2f);
    }

    /// <summary>3.6 m wide, as for a cart. The leaf hangs on the post at the left.</summary>
    private static Part Gate()
    {
        const float Half = 1.8f;
        var posts = new Shape(24) { Variety = 0.08f, Material = "Wood" };
        // The posts are 0.24 thick and stand 0.12 outside Half, which leaves exactly 3.6 m between
        // them.
        foreach (float x in (ReadOnlySpan<float>)[-Half - 0.12f, Half + 0.12f])
        {
            posts.Box(new Vector3(x - 0.12f, -0.6f, -0.12f), new Vector3(x + 0.12f, 1.55f, 0.12f), Palette.Timber * 1.15f,
                Sides.Bottom);
            posts.Box(new Vector3(x - 0.15f, 1.55f, -0.15f), new Vector3(x + 0.15f, 1.62f, 0.15f), Palette.Timber);
        }

        var leaf = new Shape(25) { Variety = 0.08f, Material = "Wood" };
        // The leaf begins at its hinge, x = 0, and is 3.54 long. Set at −1.77 it leaves 0.03 free
        // at both posts, so that it can turn.
        float end = (Half * 2f) - 0.06f;
        for (int i = 0; i < 5; i++)
        {
            leaf.Block(new Vector3(end / 2f, 0.22f + (i * 0.25f), 0f), new Vector3(end, 0.11f, 0.04f), Palette.Wood * 1.08f);
        }

        foreach (float x in (ReadOnlySpan<float>)[0.08f, end / 2f, end - 0.08f])
        {
            // Rails, uprights and iron bands lie in layers along z: the uprights sit on the rails'
            // front at 0.015, the bands on the uprights at 0.065.
            leaf.Block(new Vector3(x, 0.72f, 0.04f), new Vector3(0.12f, 1.2f, 0.05f), Palette.Wood);
        }

        leaf.Board(new Vector3(0.1f, 0.25f, 0.05f), new Vector3(end - 0.1f, 1.2f, 0.05f), 0.04f, 0.1f, Palette.Wood * 0.95f);
        leaf.Material = "Metal";
        leaf.Variety = 0f;
        foreach (float y in (ReadOnlySpan<float>)[0.3f, 1.15f])
        {
            leaf.Block(new Vector3(0.2f, y, 0.075f), new Vector3(0.5f, 0.05f, 0.02f), Palette.DarkIron);
        }

        (Vector3 low, Vector3 high) = leaf.Measure();
        return new Part("Gate", posts)
            .Solid(new Vector3(-Half - 0.24f, -0.5f, -0.12f), new Vector3(-Half, 1.6f, 0.12f))
            .Solid(new Vector3(Half, -0.5f, -0.12f), new Vector3(Half + 0.24f, 1.6f, 0.12f))
            .With(new Part("Leaf", leaf) { Position = new Vector3(-Half + 0.03f, 0f, 0f), IsStatic = false }
                .Slats("Models/Gate#Leaf").Bars(low, high));
    }
}
