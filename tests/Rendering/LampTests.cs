/*
 * Judges lamps by the green value of drawn pixels: whether a wall stops their light, whether many
 * at once each count, which ones win when there are many, and when a halo shows. xUnit makes a new
 * instance for each case, so the world and the cube come first, then the constructor adds a sky
 * without ambient light or fog, and Dispose ends the world. The tests place blocks, a camera and
 * lamps, then read the picture that Draw returns, mostly its middle through SeeMiddle.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class LampTests : IDisposable
{
    private readonly DrawnWorld _world = new();
    private readonly Mesh _cube = Shapes.MakeCube();

    public LampTests()
    {
        new Entity("Night").Add<Sky>().Show(new SkyMood { ambientUp = Vector3.Zero, ambientDown = Vector3.Zero, fog = Vector3.Zero });
    }

    [Theory]
    [InlineData(LightKind.Point)]
    [InlineData(LightKind.Spot)]
    public void A_wall_stops_the_light_of_a_lamp_until_it_is_gone_but_not_that_of_a_flash(LightKind kind)
    {
        AddBlock(new Vector3(0f, 0f, 5f), new Vector3(20f, 20f, 1f));
        // Stands halfway between the lamp and the spot it lights: from (-4, 1) to (0, 4.5) in x
        // and z, the middle is (-2, 2.75). It spans x from -2.5 to -1.5, so it blocks the lamp but
        // not the camera's view along z.
        MeshRenderer screen = AddBlock(new Vector3(-2f, 0f, 2.75f), new Vector3(1f, 3f, 1f));
        Shapes.AddCamera(Vector3.Zero);
        Light lamp = AddLamp(new Vector3(-4f, 0f, 1f), range: 12f, intensity: 10f);
        lamp.Kind = kind;
        lamp.Transform.LookAt(new Vector3(0f, 0f, 4.5f));
        Assert.InRange(SeeMiddle(), 0f, 0.05f);

        screen.Entity.SetActive(false);
        Assert.InRange(SeeMiddle(), 0.2f, 1f);

        screen.Entity.SetActive(true);
        Assert.InRange(SeeMiddle(), 0f, 0.05f);
        // The screen still stands in the way here, so the light can come back only because the
        // lamp casts no shadows.
        lamp.Shadows = false;
        Assert.InRange(SeeMiddle(), 0.2f, 1f);
    }

    [Fact]
    public void Many_lamps_each_light_their_own_place_and_one_without_range_none()
    {
        AddBlock(new Vector3(0f, -0.5f, 0f), new Vector3(40f, 1f, 40f));
        Shapes.AddCamera(new Vector3(0f, 10f, 0f)).Transform.EulerAngles = new Vector3(90f, 0f, 0f);
        for (int i = 0; i < 25; i++)
        {
            // At 0.8 m above the floor a range of 2 lights a circle of about 1.83 m. The nearest
            // neighbours are 2.2 m away, so none of them brightens the place under lamp 12, which
            // has no range.
            AddLamp(new Vector3(((i % 5) - 2) * 3f, 0.8f, ((i / 5) - 2) * 2.2f), range: i == 12 ? 0f : 2f, intensity: 6f);
        }

        Texture picture = Draw();
        for (int i = 0; i < 25; i++)
        {
            // The camera sees 0.577 m upwards for each metre of distance.
            float pixels = DrawnWorld.Height * 0.5f / 5.77f;
            int x = (DrawnWorld.Width / 2) + (int)(((i % 5) - 2) * 3f * pixels);
            int y = (DrawnWorld.Height / 2) + (int)(((i / 5) - 2) * 2.2f * pixels);
            float light = DrawnWorld.Pixel(picture, x, y).G;
            Assert.True(i == 12 ? light < 0.05f : light > 0.2f, $"lamp {i}: {light}");
        }
    }

    [Fact]
    public void A_far_blast_counts_for_more_than_many_dim_lamps_nearby()
    {
        AddBlock(new Vector3(0f, 0f, 40f), new Vector3(60f, 60f, 1f));
        Shapes.AddCamera(Vector3.Zero);
        for (int i = 0; i < 40; i++)
        {
            // These reach 1 m from z = 6 and so never touch the wall, whose front is at z = 39.5.
            // Picking lamps by nearness alone would prefer them to the blast.
            AddLamp(new Vector3((i % 8) - 3.5f, (i / 8) - 2f, 6f), range: 1f, intensity: 0.2f);
        }

        Light blast = AddLamp(new Vector3(0f, 0f, 34f), range: 22f, intensity: 45f);
        blast.Shadows = false;
        Assert.InRange(SeeMiddle(), 0.3f, 1f);
    }

    [Theory]
    [InlineData(0f, 8f, false)]
    [InlineData(0f, 0.2f, true)]
    [InlineData(30f, 8f, true)]
    public void The_glow_of_a_lamp_is_hidden_by_a_wall_close_before_it_but_not_by_a_post(float aside, float width, bool isSeen)
    {
        MeshRenderer wall = AddBlock(new Vector3(aside, 0f, 5f), new Vector3(width, 8f, 0.2f));
        wall.Entity.Add<BoxCollider>();
        Shapes.AddCamera(Vector3.Zero);
        // Without range the lamp lights no surface, so brightness in the middle can come only from
        // the halo. The wide wall covers x from -4 to 4, the post just -0.1 to 0.1, and the wall
        // set 30 m aside leaves the view free.
        AddLamp(new Vector3(0f, 0f, 5.4f), range: 0f, intensity: 1f).Halo = 1f;
        Assert.Equal(isSeen, SeeMiddle() > 0.05f);
    }

    public void Dispose() => _world.Dispose();

    private static Light AddLamp(Vector3 place, float range, float intensity)
    {
        Light lamp = new Entity("Lamp").Add<Light>();
        lamp.Transform.Position = place;
        lamp.Range = range;
        lamp.Intensity = intensity;
        return lamp;
    }

    private MeshRenderer AddBlock(Vector3 place, Vector3 size)
    {
        MeshRenderer block = new Entity("Block").Add<MeshRenderer>();
        block.Mesh = _cube;
        block.Transform.Position = place;
        block.Transform.LocalScale = size;
        return block;
    }

    private float SeeMiddle() => DrawnWorld.Middle(Draw()).G;

    /// <summary>Shadows are brought up to date side by side.</summary>
    private Texture Draw()
    {
        for (int i = 0; i < 5; i++)
        {
            _world.Draw();
        }

        return _world.Draw();
    }
}
