/*
 * Draws small scenes of coloured cubes and checks single pixels by colour name: layers and order
 * of cameras, the way from world to screen, and drawing into a texture. The last test has no
 * window and checks visibility instead. Pixel rows count from the top of the picture, so a smaller
 * y is higher up.
 */
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public class CameraTests
{
    private const int MiddleX = DrawnWorld.Width / 2;
    private const int MiddleY = DrawnWorld.Height / 2;

    [Fact]
    public void A_second_camera_draws_its_layer_over_the_first()
    {
        using var world = new DrawnWorld();
        Mesh cube = Shapes.MakeCube();
        // Red stands in front of blue on the same line, so a single camera for both would show red
        // in the middle. Blue can appear there only if the second camera draws later and isn't
        // held back by the depth of the first.
        Shapes.Add(cube, new Vector3(0f, 0f, 3f), Color.Red);
        Shapes.Add(cube, new Vector3(0f, 0f, 10f), Color.Blue, layer: 5);
        Camera first = Shapes.AddCamera(Vector3.Zero);
        first.CullingMask = ~LayerMask.Of(5);
        Camera weapon = Shapes.AddCamera(Vector3.Zero, order: 1);
        weapon.CullingMask = LayerMask.Of(5);
        // Keeps the picture of the first camera; otherwise the red beside the blue cube would be
        // gone.
        weapon.Background = CameraBackground.Earlier;

        Texture picture = world.Draw();
        Assert.Equal("blue", Name(picture, MiddleX, MiddleY));
        // The farther cube looks smaller, so 20 pixels to the side it has ended while the near one
        // still shows.
        Assert.Equal("red", Name(picture, MiddleX + 20, MiddleY));
        Assert.Equal("black", Name(picture, 5, 5));

        // A camera with nothing to draw must leave the earlier picture as it is.
        weapon.CullingMask = LayerMask.None;
        Assert.Equal("red", Name(world.Draw(), MiddleX, MiddleY));
    }

    [Fact]
    public void World_points_are_found_where_they_are_drawn()
    {
        using var world = new DrawnWorld();
        var place = new Vector3(1.3f, 0.8f, 6f);
        Shapes.Add(Shapes.MakeCube(), place, Color.Green).Transform.LocalScale = new Vector3(0.3f);
        Camera camera = Shapes.AddCamera(new Vector3(0f, 0.5f, 0f));
        camera.Transform.EulerAngles = new Vector3(10f, 5f, 0f);
        Texture picture = world.Draw();

        // Screen points count y from the bottom, rows of the picture from the top: at a height of
        // 100, y 70 is row 29. The cube is away from the middle, so the row without the turn shows
        // black and a missing turn would be noticed.
        Vector3 pixel = camera.WorldToScreen(place);
        Assert.Equal("green", Name(picture, (int)pixel.X, DrawnWorld.Height - 1 - (int)pixel.Y));
        Assert.Equal("black", Name(picture, (int)pixel.X, (int)pixel.Y));
        // A negative Z tells that the point is behind the camera.
        Assert.True(camera.WorldToScreen(new Vector3(0f, 0f, -3f)).Z < 0f);
    }

    [Fact]
    public void A_disabled_camera_draws_once_into_its_texture()
    {
        using var world = new DrawnWorld();
        Mesh cube = Shapes.MakeCube();
        Shapes.Add(cube, new Vector3(0f, 1f, 4f), Color.Green);
        Camera camera = Shapes.AddCamera(Vector3.Zero);
        // Switched off, it draws just when Render is called. The cube is above the middle of the
        // 64 rows, so row 20 is green and its mirror image, row 44, is black.
        camera.ComponentEnabled = false;
        camera.Target = new RenderTexture(64, 64);
        camera.Render();
        Assert.Equal("green", Name(camera.Target, 32, 20));
        Assert.Equal("black", Name(camera.Target, 32, 44));

        // The texture stands upright on what shows it.
        MeshRenderer screen = Shapes.Add(cube, new Vector3(100f, 0f, 1f), Color.White);
        screen.GetOwnMaterial().SetTexture(Material.MainTexture, camera.Target);
        // A hundred units to the side, so this camera has the textured cube before it and not the
        // green one.
        Shapes.AddCamera(new Vector3(100f, 0f, -0.4f));
        Texture picture = world.Draw();
        // Green above and black below, as in the texture itself; if it were shown upside down, the
        // two would change places.
        Assert.Equal("green", Name(picture, MiddleX, MiddleY - 35));
        Assert.Equal("black", Name(picture, MiddleX, MiddleY + 35));
    }

    [Fact]
    public void Without_a_window_renderers_still_know_whether_they_are_seen()
    {
        // A TestWorld and not a DrawnWorld: there is no window to read, as the null at the end
        // confirms, yet IsVisible has to be kept up to date.
        using var test = new TestWorld();
        Mesh cube = Shapes.MakeCube();
        MeshRenderer ahead = Shapes.Add(cube, new Vector3(0f, 0f, 5f), Color.Red);
        MeshRenderer behind = Shapes.Add(cube, new Vector3(0f, 0f, -5f), Color.Red);
        Camera camera = Shapes.AddCamera(Vector3.Zero);
        test.Run();
        Assert.Equal((true, false), (ahead.IsVisible, behind.IsVisible));

        // Half a turn swaps what is ahead and what is behind, so both values have to change, one
        // each way.
        camera.Transform.EulerAngles = new Vector3(0f, 180f, 0f);
        test.Run(3);
        Assert.Equal((false, true), (ahead.IsVisible, behind.IsVisible));
        Assert.Null(test.World.GetSystem<Drawing>().ReadWindow());
    }

    private static string Name(Texture picture, int x, int y)
    {
        // Each channel counts as on above a half, so shading that leaves it there doesn't change
        // the name. A mixed colour gives its own text, which then stands in the message of the
        // failed assert.
        Color color = DrawnWorld.Pixel(picture, x, y);
        return (color.R > 0.5f, color.G > 0.5f, color.B > 0.5f) switch
        {
            (true, false, false) => "red",
            (false, true, false) => "green",
            (false, false, true) => "blue",
            (false, false, false) => "black",
            _ => color.ToString(),
        };
    }
}
