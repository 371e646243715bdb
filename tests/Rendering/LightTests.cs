using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public class LightTests
{
    [Fact]
    public void The_sun_casts_shadows_that_move_with_things_but_shines_through_windows()
    {
        using var world = new DrawnWorld();
        Mesh cube = Shapes.MakeCube();
        MeshRenderer floor = new Entity("Floor").Add<MeshRenderer>();
        floor.Mesh = cube;
        floor.Transform.LocalScale = new Vector3(20f, 1f, 20f);
        floor.Transform.Position = new Vector3(0f, -0.5f, 0f);
        MeshRenderer roof = new Entity("Roof").Add<MeshRenderer>();
        roof.Mesh = cube;
        roof.Transform.Position = new Vector3(0f, 3f, 0f);
        roof.Transform.LocalScale = new Vector3(2f, 0.1f, 2f);
        Light sun = new Entity("Sun").Add<Light>();
        sun.Kind = LightKind.Sun;
        sun.Transform.EulerAngles = new Vector3(90f, 0f, 0f);

        // Looks at the middle of the floor from the side, below the roof.
        Camera camera = Shapes.AddCamera(new Vector3(0f, 1.2f, -3f));
        camera.Transform.LookAt(Vector3.Zero);

        float shaded = Brightness(world.Draw());
        roof.Transform.Position = new Vector3(5f, 3f, 0f);
        float lit = Brightness(world.Draw());
        Assert.InRange(shaded, 0.05f, lit * 0.8f);

        roof.Transform.Position = new Vector3(0f, 3f, 0f);
        Assert.Equal(shaded, Brightness(world.Draw()), 0.02f);

        roof.SetMaterial(new Material { ShaderName = "Window" });
        for (int i = 0; i < 10; i++)
        {
            world.Draw();
        }

        Assert.Equal(lit, Brightness(world.Draw()), 0.02f);
    }

    [Fact]
    public void A_spot_lights_what_lies_in_its_beam()
    {
        using var world = new DrawnWorld();
        MeshRenderer wall = new Entity("Wall").Add<MeshRenderer>();
        wall.Mesh = Shapes.MakeCube();
        wall.Transform.LocalScale = new Vector3(20f, 20f, 1f);
        wall.Transform.Position = new Vector3(0f, 0f, 5f);
        new Entity("Night").Add<Sky>().Show(new SkyMood { ambientUp = Vector3.Zero, ambientDown = Vector3.Zero, fog = Vector3.Zero });
        Shapes.AddCamera(Vector3.Zero);
        Light torch = new Entity("Torch").Add<Light>();
        torch.Kind = LightKind.Spot;
        torch.Angle = 20f;
        torch.Intensity = 10f;
        torch.Range = 12f;

        Texture picture = world.Draw();
        Assert.InRange(Brightness(picture), 0.3f, 1f);
        Assert.InRange(DrawnWorld.Pixel(picture, 20, DrawnWorld.Height / 2).G, 0f, 0.05f);

        torch.Intensity = 0f;
        Assert.InRange(Brightness(world.Draw()), 0f, 0.05f);
    }

    private static float Brightness(Texture picture) => DrawnWorld.Pixel(picture, DrawnWorld.Width / 2, DrawnWorld.Height / 2).G;
}
