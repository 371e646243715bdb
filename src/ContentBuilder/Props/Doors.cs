/*
 * Builds a wooden and an iron door, each a fixed frame with a leaf as a child part. MakeAll draws
 * the leaves first and hands them to Make, which adds the frame, the trim and the solids. A leaf
 * is drawn from x = 0 to Width, not about its middle, because Make puts its origin on the left
 * edge of the free space, where it turns. Frame and leaf use the same constants, so they have to
 * be changed together.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Doors for an opening of 1.1 × 2.2 m in a wall 0.25 m thick; what is left free is 1 × 2.12 m. The leaf is a part of its own,
/// hung at the left, and turns about its own upright axis.
/// </summary>
internal sealed class Doors : PropFamily
{
    public const float OpeningWidth = 1.1f;
    public const float OpeningHeight = 2.2f;

    /// <summary>
    /// Leaves (1.1 − 1) / 2 = 0.05 for the frame at either side and 2.2 − 2.12 = 0.08 above.
    /// </summary>
    private const float Width = 1f;
    private const float Height = 2.12f;

    protected override Part[] MakeAll() => [
        Make("WoodenDoor", WoodenLeaf(isFar: false), WoodenLeaf(isFar: true), Palette.Timber * 1.1f, "Wood"),
        Make("IronDoor", MetalLeaf(), null, Palette.Iron, "Metal")];

    private static Part Make(string name, Shape leaf, Shape? farLeaf, Vector3 color, string material)
    {
        var frame = new Shape(90) { Variety = 0.05f, Material = material };
        const float Half = OpeningWidth / 2f, Deep = 0.145f;
        frame.Box(new Vector3(-Half, 0f, -Deep), new Vector3(-Width / 2f, OpeningHeight, Deep), color, Sides.Left | Sides.Bottom);
        frame.Box(new Vector3(Width / 2f, 0f, -Deep), new Vector3(Half, OpeningHeight, Deep), color, Sides.Right | Sides.Bottom);
        frame.Box(new Vector3(-Half, Height, -Deep), new Vector3(Half, OpeningHeight, Deep), color, Sides.Top);
        frame.Box(new Vector3(-Width / 2f, -0.03f, -Deep), new Vector3(Width / 2f, 0.012f, Deep), color * 0.9f,
            Sides.Left | Sides.Right | Sides.Bottom);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // Flat boards hide the joint with the wall on both faces.
            float near = side * Deep, far = side * (Deep + 0.025f);
            // On the far side both depths are negative, −0.145 and −0.17, so Min and Max put them
            // in the order the box needs. The face towards the wall is left out, since nobody sees
            // it.
            void Trim(float left, float right, float low, float high) => frame.Box(
                new Vector3(left, low, MathF.Min(near, far)), new Vector3(right, high, MathF.Max(near, far)), color * 0.95f,
                    side > 0 ? Sides.Back : Sides.Front);
            Trim(-Half - 0.07f, -Half + 0.03f, 0f, OpeningHeight + 0.08f);
            Trim(Half - 0.03f, Half + 0.07f, 0f, OpeningHeight + 0.08f);
            Trim(-Half + 0.03f, Half - 0.03f, OpeningHeight - 0.05f, OpeningHeight + 0.08f);
        }

        // The frame's solids are the two posts, so the way between them is free. The leaf has its
        // own solid on its own part, in coordinates that start at the hinge.
        return new Part(name, frame)
            .Solid(new Vector3(-Half, 0f, -Deep), new Vector3(-Width / 2f, OpeningHeight, Deep))
            .Solid(new Vector3(Width / 2f, 0f, -Deep), new Vector3(Half, OpeningHeight, Deep))
            .With(new Part("Leaf", leaf)
                { Position = new Vector3(Width / -2f, 0f, 0f), IsStatic = false, FarShape = farLeaf, FarFrom = 12f }
                .Solid(new Vector3(0f, 0.01f, -0.03f), new Vector3(Width, Height - 0.01f, 0.03f)));
    }

    /// <summary>From afar one sees no joints and no handle.</summary>
    private static Shape WoodenLeaf(bool isFar)
    {
        var leaf = new Shape(91) { Variety = 0.09f, Material = Shape.BoardMaterial };
        Vector3 color = Tones.Hex(0x6B4A33);
        int boards = isFar ? 1 : 5;
        float width = 0.98f / boards;
        for (int i = 0; i < boards; i++)
        {
            float left = 0.01f + (i * width);
            // Faces where two boards touch are left out: the first board lacks its right one, the
            // last its left one and those between both. The single far board keeps both, as it has
            // no neighbour.
            leaf.Box(new Vector3(left, 0.01f, -0.022f), new Vector3(left + width, Height - 0.01f, 0.022f), color,
                (i > 0 ? Sides.Left : 0) | (i < boards - 1 ? Sides.Right : 0));
        }

        leaf.Material = "Wood";

        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            foreach (float y in (ReadOnlySpan<float>)[0.35f, 1.75f])
            {
                // From afar only the face that looks outwards is kept: the complement leaves out
                // every side but that one. Near by, the whole block is drawn, since its edges
                // show.
                leaf.Block(new Vector3(Width / 2f, y, side * 0.03f), new Vector3(0.86f, 0.12f, 0.025f), color * 0.85f,
                    isFar ? ~(side > 0 ? Sides.Front : Sides.Back) : Sides.None);
            }
        }

        // Has to come before the handle, which the far leaf goes without.
        if (isFar)
        {
            return leaf;
        }

        leaf.Material = "Metal";
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            leaf.Block(new Vector3(0.9f, 1.02f, side * 0.03f), new Vector3(0.05f, 0.2f, 0.02f), Palette.DarkIron);
            leaf.Block(new Vector3(0.85f, 1.06f, side * 0.065f), new Vector3(0.14f, 0.025f, 0.025f), Palette.Iron * 1.2f);
        }

        return leaf;
    }

    private static Shape MetalLeaf()
    {
        var leaf = new Shape(92) { Variety = 0.04f, Material = "Metal" };
        Vector3 color = Tones.Hex(0x5F6E6A);
        leaf.Box(new Vector3(0.01f, 0.01f, -0.03f), new Vector3(Width - 0.01f, Height - 0.01f, 0.03f), color);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            leaf.Block(new Vector3(Width / 2f, 0.55f, side * 0.035f), new Vector3(0.78f, 0.8f, 0.02f), color * 0.92f);
            leaf.Block(new Vector3(Width / 2f, 1.55f, side * 0.035f), new Vector3(0.78f, 0.8f, 0.02f), color * 0.92f);
            leaf.Block(new Vector3(0.9f, 1.05f, side * 0.075f), new Vector3(0.04f, 0.2f, 0.03f), Palette.DarkIron);
            // A short stub that reaches from the leaf at 0.03 to the grip at 0.06, which would
            // otherwise float.
            leaf.Block(new Vector3(0.9f, 1.05f, side * 0.045f), new Vector3(0.04f, 0.06f, 0.05f), Palette.DarkIron);
        }

        return leaf;
    }
}
