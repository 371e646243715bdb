/*
 * Builds one model file for the test yard, in which each node is a separate shape that a scene can
 * pick by its name. Make collects the shapes from the helpers below and writes them in one go. The
 * cubes differ only in colour and material; ground, ball, rod, ring and disc are computed from
 * sines and cosines.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What the test yard is built of: its ground, 80 m wide, level in the south and hilly in the north, and plain solids of 1 m
/// that the scene stretches.
/// </summary>
public sealed class YardMaker : IContentMaker
{
    /// <summary>
    /// 40 cells of 2 m give the 80 m. At halves this number as an integer, so it has to stay even
    /// for the ground to lie evenly round the middle.
    /// </summary>
    private const int Cells = 40;
    private const float CellSize = 2f;

    private static readonly Vector3 s_grass = Tones.Hex(0x5C6B45);
    private static readonly Vector3 s_concrete = Tones.Hex(0xB5B0A5);
    private static readonly Vector3 s_wood = Tones.Hex(0xA67C4E);
    private static readonly Vector3 s_metal = Tones.Hex(0xC79A3A);

    public void Make(ContentOutput output)
    {
        byte[] model = new ModelWriter()
            .Add(new ModelNode("Ground", MakeGround()))
            .Add(new ModelNode("Block", MakeCube(s_concrete)))
            .Add(new ModelNode("Crate", MakeCube(s_wood)))
            .Add(new ModelNode("Platform", MakeCube(s_metal)))
            .Add(new ModelNode("Ball", MakeRound(0f)))
            .Add(new ModelNode("Rod", MakeRound(1f)))
            .Add(new ModelNode("WoodWall", MakeCube(Palette.Boards, "Wood")))
            .Add(new ModelNode("StoneWall", MakeCube(Palette.Stone, "Stone")))
            .Add(new ModelNode("MetalWall", MakeCube(Palette.Rust, "Metal")))
            .Add(new ModelNode("PlasterWall", MakeCube(Palette.Plaster, "Plaster")))
            .Add(new ModelNode("GlassWall", MakeCube(Palette.Glass)))
            .Add(new ModelNode("ClothWall", MakeCube(Palette.Olive, "Cloth")))
            .Add(new ModelNode("FleshWall", MakeCube(Palette.Tan)))
            .Add(new ModelNode("WaterBlock", MakeCube(Vector3.One, "Water")))
            .Add(new ModelNode("Ring", MakeRing()))
            .Add(new ModelNode("Disc", MakeDisc()))
            .ToBytes();
        output.Write("Models/Yard.glb", model);
    }

    /// <summary>
    /// The cube has its middle at zero, so a scene that stretches it moves opposite faces apart by
    /// the same amount.
    /// </summary>
    private static Shape MakeCube(Vector3 color, string material = "Solid")
    {
        var shape = new Shape { Material = material };
        shape.Block(Vector3.Zero, Vector3.One, color);
        return shape;
    }

    /// <summary>A ball of 1 m, or a rod with such ends, as its inner length says.</summary>
    private static Shape MakeRound(float length)
    {
        const int Rings = 8;
        var profile = new List<Vector2>();
        for (int i = 0; i <= Rings; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * MathF.PI / Rings);
            // The profile runs from the lowest point to the highest. Points below the middle go
            // down by half the length and the others go up by it, so a rod of length 1 reaches
            // from -1 to 1.
            profile.Add(new Vector2(sine * 0.5f, (-cosine * 0.5f) + (i * 2 < Rings ? -length / 2f : length / 2f)));
            if (i * 2 == Rings && length > 0f)
            {
                // The middle point has just gone to the upper end of the straight side. Its twin
                // at the lower end has to come before it, or the side would slant; a ball needs
                // none, as both would coincide.
                profile.Insert(i, new Vector2(0.5f, -length / 2f));
            }
        }

        var shape = new Shape();
        shape.Lathe(Vector3.Zero, profile.ToArray(), 16, s_metal);
        return shape;
    }

    /// <summary>Stones that stand round a disc of 1 m.</summary>
    private static Shape MakeRing()
    {
        const int Stones = 22;
        var shape = new Shape { Variety = 0.12f };
        for (int i = 0; i < Stones; i++)
        {
            // Steps are shares of one stone's turn. A stone fills 0.04 to 0.96 of it, which leaves
            // a gap of 8 % to the next.
            Vector2 At(float radius, float step)
            {
                (float sine, float cosine) = MathF.SinCos((i + step) * 2f * MathF.PI / Stones);
                return new Vector2(cosine, sine) * radius;
            }

            // The sine makes the stones unequal, from 0.558 to 0.582, yet the same in every build.
            float outer = 0.57f + (0.012f * MathF.Sin(i * 7.3f));
            shape.Extrude([At(0.48f, 0.04f), At(outer, 0.04f), At(outer, 0.96f), At(0.48f, 0.96f)], 0.12f, s_concrete);
        }

        return shape;
    }

    /// <summary>1 m wide and seen from the south, for what a camera has drawn.</summary>
    private static Shape MakeDisc()
    {
        const int Sides = 48;
        var shape = new Shape { TextureSize = 1f };
        for (int i = 0; i < Sides; i++)
        {
            Vector3 At(int step) => new(0.5f * MathF.Cos(step * 2f * MathF.PI / Sides), 0.5f * MathF.Sin(step * 2f * MathF.PI / Sides), 0f);
            // The later corner comes before the earlier one, which turns the face towards negative
            // z, the south. The other order would show it from the north.
            shape.Triangle(Vector3.Zero, At(i + 1), At(i), Vector3.One);
        }

        return shape;
    }

    private static Shape MakeGround()
    {
        var shape = new Shape();
        for (int row = 0; row < Cells; row++)
        {
            for (int column = 0; column < Cells; column++)
            {
                // Both triangles share the diagonal of the cell and run in the order that makes
                // them face upwards.
                shape.Triangle(At(column, row), At(column, row + 1), At(column + 1, row), s_grass);
                shape.Triangle(At(column + 1, row), At(column, row + 1), At(column + 1, row + 1), s_grass);
            }
        }

        return shape;
    }

    private static Vector3 At(int column, int row)
    {
        float x = (column - (Cells / 2)) * CellSize;
        float z = (row - (Cells / 2)) * CellSize;
        // The waves stay between -0.8 and 4.8 m; the weight below flattens them towards the south.
        // Height depends on column and row alone, so neighbouring cells meet without cracks.
        float hills = 2f + (1.6f * MathF.Sin(x * 0.3f)) + (1.2f * MathF.Cos((z * 0.35f) + (x * 0.1f)));
        return new Vector3(x, Tones.Smooth(14f, 24f, z) * hills, z);
    }
}
