using System;
using System.Buffers.Binary;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public class TerrainTests
{
    /// <summary>Two by two cells of 10 m; the heights are 0 to 8 m, row by row.</summary>
    private static TestContent MakeContent()
    {
        var content = new TestContent();
        content.Write("Terrain/Small.asset", """
            { $type: "Terrain", heights: "Terrain/Small", size: [20, 65.535, 20], plants: [{ name: "Pine" }, { name: "Oak" }],
              plantPlaces: "Terrain/SmallPlants" }
            """);
        var heights = new byte[18];
        for (int i = 0; i < 9; i++)
        {
            BinaryPrimitives.WriteUInt16LittleEndian(heights.AsSpan(i * 2), (ushort)(i * 1000));
        }

        content.Write("Terrain/Small.r16", heights);
        content.Write("Terrain/SmallPlants.csv", "Oak, 5, 15, 90, 1.5, 0.9\n");
        return content;
    }

    [Fact]
    public void Heights_follow_the_two_triangles_of_each_cell()
    {
        using TestContent content = MakeContent();
        Terrain terrain = Assets.Load<Terrain>("Terrain/Small")!;
        (float X, float Z, float Height)[] expected =
        [
            (0f, 0f, 0f), (10f, 0f, 1f), (0f, 10f, 3f), (20f, 20f, 8f), (5f, 5f, 2f), (7.5f, 2.5f, 1.5f), (15f, 5f, 3f), (-5f, 40f, 6f),
        ];
        foreach ((float x, float z, float height) in expected)
        {
            Assert.Equal(height, terrain.GetHeight(x, z), 3);
        }

        Assert.Equal(10f, terrain.CellSize);
    }

    [Fact]
    public void Plants_stand_on_the_ground()
    {
        using TestContent content = MakeContent();
        Terrain terrain = Assets.Load<Terrain>("Terrain/Small")!;
        Plant plant = Assert.Single(terrain.Plants.ToArray());
        Assert.Equal(new Plant(1, new Vector3(5f, terrain.GetHeight(5f, 15f), 15f), 90f, 1.5f, 0.9f), plant);

        content.Write("Terrain/SmallPlants.csv", "\nPalm, 5, 15, 90, 1, 1\n");
        Assets.Forget();
        var error = Assert.Throws<ContentException>(() => Assets.Load<Terrain>("Terrain/Small")!.Plants.Length);
        Assert.Contains("SmallPlants:2", error.Message);
    }
}
