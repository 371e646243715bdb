/*
 * Draws small scenes and compares the middle of the picture before and after one thing changes:
 * the roof under a sun, the strength of a torch, what a probe has seen, a lens flare or the fog.
 * Each test makes its DrawnWorld before its entities and disposes it at the end. Brightness reads
 * green alone, and the mirror test looks at whole colours. Where an effect may need several
 * frames, pictures are drawn and dropped before one is measured.
 */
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
        // A pitch of 90 degrees points the sun straight down, so the shadow of the roof lies right
        // below it, round the origin at which the camera looks.
        sun.Transform.EulerAngles = new Vector3(90f, 0f, 0f);

        // Looks at the middle of the floor from the side, below the roof.
        Camera camera = Shapes.AddCamera(new Vector3(0f, 1.2f, -3f));
        camera.Transform.LookAt(Vector3.Zero);

        float shaded = Brightness(world.Draw());
        roof.Transform.Position = new Vector3(5f, 3f, 0f);
        float lit = Brightness(world.Draw());
        // Lit floor must be at least 1.25 times as bright as shaded floor, yet the shade isn't
        // black, because some light still comes from elsewhere.
        Assert.InRange(shaded, 0.05f, lit * 0.8f);

        roof.Transform.Position = new Vector3(0f, 3f, 0f);
        // The first turn checks the picture right after the roof is back, the later ones that the
        // shadow stays equal while nothing moves.
        for (int i = 0; i < 80; i++)
        {
            // Also while it comes to rest.
            Assert.Equal(shaded, Brightness(world.Draw()), 0.02f);
        }

        // The roof stays where it is, so only its shader can let the sun through.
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
        // Torch and camera both stand at the origin and look along +z, so the beam lies round the
        // middle of the picture and this pixel near the left edge stays dark.
        Assert.InRange(DrawnWorld.Pixel(picture, 20, DrawnWorld.Height / 2).G, 0f, 0.05f);

        torch.Intensity = 0f;
        Assert.InRange(Brightness(world.Draw()), 0f, 0.05f);
    }

    [Fact]
    public void Water_mirrors_what_the_probe_has_seen()
    {
        using var world = new DrawnWorld();
        Mesh cube = Shapes.MakeCube();
        Shapes.Add(cube, new Vector3(0f, 0f, 12f), new Color(1f, 0f, 0f)).Transform.LocalScale = new Vector3(20f, 20f, 1f);
        MeshRenderer water = new Entity("Water").Add<MeshRenderer>();
        water.Mesh = cube;
        water.SetMaterial(new Material { ShaderName = "Water" });
        water.Transform.Position = new Vector3(0f, -0.5f, 0f);
        water.Transform.LocalScale = new Vector3(20f, 1f, 20f);
        // From 0.8 m up and 12 degrees down, the middle of the view meets the water about 3.8 m
        // ahead, at z = -2.2. Mirrored there, it rises to about 2.9 m at the red wall, well within
        // its height.
        Shapes.AddCamera(new Vector3(0f, 0.8f, -6f)).Transform.EulerAngles = new Vector3(12f, 0f, 0f);
        ReflectionProbe probe = new Entity("Probe").Add<ReflectionProbe>();
        probe.Transform.Position = new Vector3(0f, 0.5f, 0f);
        // Half of 23 is 11.5, which is how far the front of the red wall lies from the probe along
        // z (12 - 0.5).
        probe.Size = new Vector3(23f);

        Color sky = DrawnWorld.Middle(world.Draw());
        Assert.True(sky.B > sky.R);
        // Until this call the water shows more blue than red; the wall appears in it only
        // afterwards.
        probe.Render();
        Color wall = DrawnWorld.Middle(world.Draw());
        Assert.True(wall.R > 0.4f && wall.R > wall.B * 1.5f, $"{wall}");
        probe.Intensity = 0f;
        Assert.True(DrawnWorld.Middle(world.Draw()).R < wall.R - 0.1f);
    }

    [Fact]
    public void The_sun_flares_only_while_it_is_seen()
    {
        using var world = new DrawnWorld();
        Shapes.AddCamera(Vector3.Zero).Background = CameraBackground.Sky;
        new Entity("Sky").Add<Sky>().Show(new SkyMood { clouds = new Vector3(2f, 0.1f, 0f) });
        Entity sun = new("Sun");
        sun.Add<Light>().Kind = LightKind.Sun;
        // The half turn makes the sun shine towards the camera, from 8 degrees above the middle of
        // the view.
        sun.Transform.EulerAngles = new Vector3(8f, 180f, 0f);
        float without = Brightness(world.Draw());
        LensFlare flare = sun.Add<LensFlare>();
        Assert.True(Settle() > without + 0.02f);

        // At 10 m, 8 degrees are 1.4 m up, so the cloth covers the sun but not the middle pixel.
        // What changes there is the flare.
        MeshRenderer cloth = Shapes.Add(Shapes.MakeCube(), new Vector3(0f, 1.4f, 10f), Color.Black);
        Assert.Equal(without, Settle(), 0.005f);
        cloth.Entity.SetActive(false);
        // The sun is in view again, so now only the brightness of zero keeps the flare away.
        flare.Brightness = 0f;
        Assert.Equal(without, Settle(), 0.005f);

        // Gives the flare 40 frames to come or go before the next picture is measured.
        float Settle()
        {
            for (int i = 0; i < 40; i++)
            {
                world.Draw();
            }

            return Brightness(world.Draw());
        }
    }

    [Fact]
    public void One_camera_can_see_without_fog()
    {
        using var world = new DrawnWorld();
        // Black gives no green back, so any green in the middle is fog between the camera and the
        // cube.
        Shapes.Add(Shapes.MakeCube(), new Vector3(0f, 0f, 50f), Color.Black).Transform.LocalScale = new Vector3(20f);
        Sky sky = new Entity("Sky").Add<Sky>();
        sky.Show(new SkyMood { fog = new Vector3(0.2f, 0f, 0.2f) });
        Camera camera = Shapes.AddCamera(Vector3.Zero);
        Assert.InRange(Brightness(world.Draw()), 0.4f, 1f);
        camera.Entity.Add<DisableFog>();
        Assert.InRange(Brightness(world.Draw()), 0f, 0.05f);
        // The component works on its camera alone; the sky keeps its fog.
        Assert.True(sky.HasFog);
    }

    private static float Brightness(Texture picture) => DrawnWorld.Middle(picture).G;
}
