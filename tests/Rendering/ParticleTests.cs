/*
 * Runs particle effects in a world with a chosen frame length and checks how many particles live,
 * how bright their light is and what they touch. Play builds an effect from one layer and starts
 * it, and PlayJet uses it for a jet of flames against a wall. The other tests load shipped effects
 * instead. Each test adds a camera, because effects rest while no camera is near.
 */
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class ParticleTests
{
    private static readonly ParticleLayer s_burst = new() { burst = new Vector2(5f), length = 0.01f, life = new Vector2(1f) };

    [Fact]
    public void A_burst_is_shorter_than_a_frame_and_ends_by_itself_with_its_light()
    {
        using var test = new TestWorld();
        Shapes.AddCamera(Vector3.Zero);
        Particles particles = Play(new Vector3(0f, 0f, 5f), s_burst);
        // The frame is four times as long as the burst, 0.04 s against 0.01 s, so the burst begins
        // and ends within it and must still give all five particles.
        test.Run(1, 0.04f);
        Assert.Equal(5, particles.Count);

        // 30 frames of 0.04 s are 1.2 s, longer than the particles' life of 1 s.
        test.Run(30, 0.04f);
        Assert.Equal((0, false, 0f), (particles.Count, particles.IsPlaying, particles.Entity.Get<Light>()!.Intensity));

        // An effect that has ended by itself can be started again and gives the full burst.
        particles.Play();
        test.Run(1, 0.04f);
        Assert.Equal(5, particles.Count);
    }

    [Fact]
    public void Effects_rest_far_from_all_cameras_but_nobody_finds_an_old_blast_waiting()
    {
        using var test = new TestWorld();
        Shapes.AddCamera(Vector3.Zero);
        Particles blast = Play(new Vector3(0f, 0f, 1000f), s_burst);
        // Unlike the burst, this one has no length set and goes on burning, so it has something to
        // show when a camera comes near.
        Particles fire = Play(new Vector3(0f, 0f, 1000f), new ParticleLayer { rate = 100f, life = new Vector2(1f, 1f) });
        test.Run(10);
        Assert.Equal((0, 0), (blast.Count, fire.Count));

        // Such as one that shows what lies behind a portal.
        Shapes.AddCamera(new Vector3(0f, 0f, 990f), order: 1);
        test.Run(10);
        Assert.Equal(0, blast.Count);
        // At 100 a second this is 0.1 to 0.3 s of burning.
        Assert.InRange(fire.Count, 10, 30);
    }

    [Fact]
    public void An_effect_that_waits_for_its_call_is_dark_until_then()
    {
        using var content = new ShippedContent();
        using var test = new TestWorld();
        Shapes.AddCamera(Vector3.Zero);
        Entity fire = content.Place("""
            { components: [{ $type: "Light" }, { $type: "Particles", effect: "Effects/AshDeath", playsOnWake: false }] }
            """);
        test.Run(2);
        // Nothing has called Play yet, so the effect itself has to keep its light dark.
        Assert.Equal(0f, fire.Get<Light>()!.Intensity);
        fire.Get<Particles>()!.Play();
        test.Run(2);
        Assert.InRange(fire.Get<Light>()!.Intensity, 0.3f, 2f);
    }

    [Fact]
    public void Particles_tell_what_they_touch_however_long_frames_are()
    {
        using var test = new TestWorld();
        (Particles jet, Entity wall) = PlayJet();
        var told = new List<Entity>();
        jet.Touched += hit => told.Add(hit.Entity);
        // 25 frames of 0.08 s and 100 of 0.02 s both last 2 s, so the counts may differ by a
        // factor of two at most. In a long frame a flame flies 16 * 0.08 = 1.28 m, more than the
        // wall's 0.5 m, and would miss it if only its end points were tested.
        test.Run(25, 0.08f);
        int slow = told.Count;
        told.Clear();
        test.Run(100, 0.02f);
        Assert.All(told, touched => Assert.Same(wall, touched));
        Assert.InRange(told.Count, 20, 150);
        Assert.InRange(slow, told.Count / 2, told.Count * 2);
    }

    [Fact]
    public void With_the_same_seed_flames_touch_the_same()
    {
        // Each call burns in a world of its own. The lists must agree in length, order and exact
        // points.
        Assert.Equal(Burn(), Burn());

        static List<Vector3> Burn()
        {
            using var test = new TestWorld();
            var touched = new List<Vector3>();
            PlayJet().Jet.Touched += hit => touched.Add(hit.Point);
            test.Run(60);
            return touched;
        }
    }

    [Fact]
    public void All_shipped_effects_can_be_played()
    {
        using var content = new ShippedContent();
        using var test = new TestWorld();
        Shapes.AddCamera(Vector3.Zero);
        foreach (string path in Assets.ListPaths("Effects", ".object"))
        {
            Entity effect = Assets.Load<Entity>(path)!.Copy(new Vector3(0f, 0f, 8f), Quaternion.Identity);
            test.Run(8);
            // Objects without particles pass; the others must show some after eight frames. The
            // path names the one that fails.
            Assert.True(effect.Get<Particles>() is not { } particles || particles.Count > 0, path);
            // Takes the effect away so that they don't pile up from one path to the next.
            Objects.Destroy(effect);
        }
    }

    [Fact]
    public void The_flash_of_a_gun_is_dark_before_its_first_shot()
    {
        using var content = new ShippedContent();
        using var test = new TestWorld();
        Shapes.AddCamera(Vector3.Zero);
        Entity flash = Assets.Load<Entity>("Weapons/GunFlash")!.Copy(new Vector3(0f, 0f, 1f), Quaternion.Identity);
        test.Run(2);
        Assert.Equal(0f, flash.Get<Light>()!.Intensity);

        flash.Get<MuzzleFlash>()!.Show();
        test.Run(1);
        Assert.True(flash.Get<Light>()!.Intensity > 1f, "Nor does it light up then.");
    }

    /// <summary>A jet of flames against a wall.</summary>
    private static (Particles Jet, Entity Wall) PlayJet()
    {
        Shapes.AddCamera(Vector3.Zero);
        var wall = new Entity("Wall");
        wall.Transform.Position = new Vector3(0f, 0f, 6f);
        wall.Add<BoxCollider>().Size = new Vector3(4f, 4f, 0.5f);
        // 16 m/s for 0.8 s reaches 12.8 m, well past the front of the wall at 5.75 m.
        Particles jet = Play(Vector3.Zero, new ParticleLayer
        {
            rate = 60f, life = new Vector2(0.8f, 0.8f), cone = 1f, speed = new Vector2(16f, 16f), touches = 90f,
        });
        return (jet, wall);
    }

    private static Particles Play(Vector3 place, ParticleLayer layer)
    {
        var entity = new Entity("Effect");
        entity.Transform.Position = place;
        entity.Add<Light>();
        Particles particles = entity.Add<Particles>();
        particles.Effect = new ParticleEffect(layer);
        particles.Play();
        return particles;
    }
}
