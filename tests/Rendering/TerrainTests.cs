/*
 * Checks how a terrain asset is put together from its files: heights from raw 16-bit numbers,
 * plants from a table of places, and paint from a picture. MakeContent writes a tiny land that
 * most tests load through Assets, some after replacing its list of plants. The last test writes a
 * flat land of its own and compares the weights it is asked for with the colours that a camera
 * sees from above, which ties the rows of the files to north and east.
 */
using System;
using System.Buffers.Binary;
using System.Linq;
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
              plantTable: "Terrain/Plants", plantPlaces: "Terrain/SmallPlants" }
            """);
        content.Write("Terrain/Plants.asset", """
            { $type: "PlantTable", plants: [{ name: "Fern", hiddenFrom: 9 }, { name: "Oak", hiddenFrom: 9 }] }
            """);
        var heights = new byte[18];
        for (int i = 0; i < 9; i++)
        {
            // The full range of 65535 steps spans 65.535 m, so a step is 1 mm and sample i is i
            // metres high.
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
        // With samples 0, 1, 2 in the first row and 3, 4, 5 in the next, the height is x / 10 + 3
        // z / 10: at (7.5, 2.5) it is 0.75 + 0.75 = 1.5. The last place is off the land and gets
        // the height of the nearest edge, at (0, 20).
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
        // The ground is 0.5 + 4.5 = 5 m high there. Oak is the second plant of the asset but has
        // kind 0, since kinds that no plant uses, such as Pine, are left out.
        Assert.Equal(new Plant(0, new Vector3(5f, terrain.GetHeight(5f, 15f), 15f), 90f, 1.5f, 0.9f), plant);
        Assert.Equal("Oak", Assert.Single(terrain.PlantKinds).name);

        content.Write("Terrain/SmallPlants.csv", "\nPalm, 5, 15, 90, 1, 1\n");
        // The loaded terrain has to be dropped, or the next load could give the old plants again.
        Assets.Forget();
        var error = Assert.Throws<ContentException>(() => Assets.Load<Terrain>("Terrain/Small")!.Plants.Length);
        Assert.Contains("SmallPlants:2", error.Message);
    }

    [Fact]
    public void What_a_land_says_of_a_plant_goes_before_the_common_table()
    {
        using TestContent content = MakeContent();
        content.Write("Terrain/SmallPlants.csv", "Fern, 1, 1, 0, 1, 1\nOak, 5, 15, 90, 1.5, 0.9\nFern, 2, 1, 0, 1, 1\n");
        Terrain terrain = Assets.Load<Terrain>("Terrain/Small")!;
        // Fern is found in the common table, with its 9. The land's own Oak replaces the common
        // one as a whole: it names no distance, so it gets the default of 400 and not 9.
        Assert.Equal([("Fern", 9f), ("Oak", 400f)], terrain.PlantKinds.Select(kind => (kind.name, kind.hiddenFrom)));
        Assert.Equal([0, 1, 0], terrain.Plants.ToArray().Select(plant => plant.Kind));
    }

    [Fact]
    public void Heights_and_paint_lie_where_the_compass_says()
    {
        using var content = new TestContent();
        var heights = new byte[17 * 17 * 2];
        content.Write("Terrain/Flat.r16", heights);

        // The first row is the north: its eastern pixel is painted with layer 1.
        content.Write("Terrain/Flat.png", new Texture(2, 2, [0, 0, 0, 255, 255, 0, 0, 255, 0, 0, 0, 255, 0, 0, 0, 255]).ToPng());
        // Both colours of a layer are the same, so green or red at a pixel tells the layer.
        content.Write("Terrain/Flat.asset", """
            { $type: "Terrain", heights: "Terrain/Flat", paint: "Terrain/Flat", size: [32, 10, 32],
              layers: [{ color: "#00FF00", otherColor: "#00FF00" }, { color: "#FF0000", otherColor: "#FF0000" }] }
            """);
        Terrain terrain = Assets.Load<Terrain>("Terrain/Flat")!;
        // Three quarters of the way east and north is the middle of the painted pixel. Its red
        // channel is the weight of layer 1.
        Assert.Equal(Vector4.One with { Y = 0f, Z = 0f }, terrain.GetWeights(24f, 24f));

        using var world = new DrawnWorld();
        TerrainRenderer renderer = new Entity("Land").Add<TerrainRenderer>();
        renderer.Terrain = terrain;
        // Off the origin, so the picture also shows that the paint moves along with the land.
        renderer.Transform.Position = new Vector3(100f, 0f, 0f);
        Camera camera = Shapes.AddCamera(new Vector3(116f, 30f, 16f));
        // Looking straight down from above the centre, the camera has north at the top and east on
        // the right.
        camera.Transform.EulerAngles = new Vector3(90f, 0f, 0f);
        Texture picture = world.Draw();
        Assert.Equal((true, false), (IsRed(picture, 40, -40), IsRed(picture, -40, -40)));
        Assert.Equal((false, false), (IsRed(picture, 40, 40), IsRed(picture, -40, 40)));
    }

    private static bool IsRed(Texture picture, int right, int down)
    {
        Color color = DrawnWorld.Pixel(picture, (DrawnWorld.Width / 2) + right, (DrawnWorld.Height / 2) + down);
        // A pixel without ground would be black and pass for not red, so that is ruled out first.
        Assert.True(color.R + color.G > 0.2f, "Here should be ground.");
        return color.R > color.G;
    }
}
