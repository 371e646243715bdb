/*
 * Checks when footsteps fall and which sound they take from the ground. The tests of walking hold
 * keys in a PlayedYard and listen to BobStepCallback, so timing comes out of the played movement.
 * The farm test casts rays down onto the real places and hands what was hit to FootstepUtility,
 * then reads the clip left on the source. The remaining tests build a surface by hand to examine
 * zones and blending alone.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class FootstepTests
{
    /// <summary>Places in the farm, the height from which to look down for the ground, and what it is.</summary>
    private static readonly (string Place, float X, float Y, float Z, string Sound)[] s_places =
    [
        ("the drive", 2f, 20f, -3f, "Dirt"), ("the meadow", -14f, 20f, 12f, "Grass"), ("the road", -8f, 20f, -96f, "Stone"),
        ("the car's roof", 34f, 20f, 10.5f, "Metal"), ("the porch", 12f, 2f, 25f, "Wood"), ("the doorstep", 12f, 2f, 24.1f, "Stone"),
        ("the living room", 10.2f, 1.5f, 29f, "Wood"), ("the upper floor", 14.4f, 4f, 29f, "Wood"), ("the cellar", 10.8f, -1f, 29f, "Stone"),
    ];

    [Theory]
    [InlineData(60f)]
    [InlineData(30f)]
    public void Each_step_on_grass_sounds_and_never_twice_alike(float framesPerSecond)
    {
        using var yard = new PlayedYard(framesPerSecond);
        yard.Put(-8f, 0f, -12f, 90f);
        var heard = new List<string>();
        // The name is noted at the moment of the step, because the source holds one clip and a
        // later step replaces it.
        PlayedYard.Eyes.BobStepCallback += () => heard.Add(PlayedYard.Player.AudioSource!.Clip!.Name);
        yard.Hold(4.49f, Key.W);
        // Ten or eleven steps in 4.49 seconds make one about every 0.41 to 0.45 seconds. Both
        // frame rates share the range, so the pace must not hang on the length of a frame.
        Assert.InRange(heard.Count, 10, 11);
        for (int i = 1; i < heard.Count; i++)
        {
            // Only the part after the last slash is compared. Without a slash LastIndexOf gives
            // -1, and the whole name from 0 is taken.
            Assert.StartsWith("Grass", heard[i][(heard[i].LastIndexOf('/') + 1)..]);
            Assert.NotEqual(heard[i - 1], heard[i]);
        }
    }

    /// <summary>His speed leaps at each stair, his feet don't.</summary>
    [Fact]
    public void Stairs_are_climbed_step_by_step()
    {
        using var yard = new PlayedYard();
        yard.Put(10.7f, 0.1f, 8.15f, 90f);
        int steps = 0;
        // Only steps strictly between 11 and 15.8 count, so those on the way from the start at
        // 10.7 and those beyond the stairs are left out.
        PlayedYard.Eyes.BobStepCallback += () => steps += PlayedYard.Place.X is > 11f and < 15.8f ? 1 : 0;
        yard.Hold(3f, Key.W);
        Assert.InRange(steps, 3, 5);
    }

    [Fact]
    public void Feet_fall_one_after_the_other_when_he_begins_and_ends_to_run()
    {
        using var yard = new PlayedYard();
        yard.Put(-8f, 0f, -12f, 90f);
        // If no step ever falls, the least gap stays at 1.0 and fails the upper bound below, so
        // silence can't pass for a good rhythm.
        double last = 0.0, least = 1.0;
        PlayedYard.Eyes.BobStepCallback += () =>
        {
            least = Math.Min(least, Time.Now - last);
            last = Time.Now;
        };
        // He turns round each time and so stays in the same stretch. The walk grows from 0.9 to
        // 1.39 seconds, so that running begins at another point of the stride in each round.
        for (int i = 0; i < 8; i++)
        {
            Key way = i % 2 == 0 ? Key.W : Key.S;
            yard.Hold(0.9f + (i * 0.07f), way);
            yard.Hold(0.9f, way, Key.LeftShift);
        }

        Assert.InRange(least, 0.25, 0.5);
    }

    [Fact]
    public void Each_ground_of_the_farm_has_its_own_sound()
    {
        using var content = new ShippedContent();
        using var test = new TestWorld();
        Assets.Load<Entity>("Places/Farm")!.Copy();
        Assets.Load<Entity>("Player/Player")!.FindInChildren("Footsteps")!.Copy();
        AudioSource source = new Entity("Feet").Add<AudioSource>();
        test.Run();
        foreach ((string place, float x, float y, float z, string sound) in s_places)
        {
            // The starting height chooses the storey: the upper floor is looked for from 4, the
            // living room from 1.5 and the cellar from -1, each below the ceiling that would
            // otherwise be hit.
            Assert.True(Physics.RayCast(new Vector3(x, y, z), -Vector3.UnitY, 50f, out CastHit ground), place);
            Vector3 feet = ground.Point + new Vector3(0f, 0.02f, 0f);
            // The cast gives null for a collider that isn't a terrain. The sound must then be
            // found from the position of the feet.
            FootstepUtility.PlayFootStepSound(ground.Collider as TerrainCollider, 2f, feet, source);
            Assert.True(source.Clip != null && source.Clip!.Name.StartsWith(sound, StringComparison.Ordinal), $"{place}: {source.Clip?.Name}");
        }

        // The last place left its clip here. It is cleared so that the check below sees only what
        // the call at height 30, with no ground given, puts there.
        source.Clip = null;
        FootstepUtility.PlayFootStepSound(null, 2f, new Vector3(0f, 30f, 0f), source);
        Assert.Null(source.Clip);
    }

    /// <summary>
    /// Coordinates wrap, and v runs against the zone's y. So (1.25, -0.25) becomes (0.25, 0.75),
    /// which lies at y 0.25 and is inside. The lower edge belongs to the zone, the upper doesn't: u
    /// 0 is in, 0.5 is out.
    /// </summary>
    [Theory]
    [InlineData(0.25f, 0.75f, true)]
    [InlineData(1.25f, -0.25f, true)]
    [InlineData(0.25f, 0.25f, false)]
    [InlineData(0f, 0f, true)]
    [InlineData(0.5f, 0.75f, false)]
    public void A_texture_belongs_to_a_ground_within_its_zones(float u, float v, bool expected)
    {
        var texture = new Texture(1, 1);
        var surface = new FootStepManager.SurfaceType { Textures = [texture] };
        // Being listed among the textures isn't enough: without a zone no coordinate belongs to
        // the ground.
        Assert.False(surface.IsApplicable(texture, new Vector2(u, v)));
        surface.AddRect(texture, new Rect(0f, 0f, 0.5f, 0.5f));
        Assert.Equal(expected, surface.IsApplicable(texture, new Vector2(u, v)));
    }

    [Fact]
    public void A_blended_surface_sounds_like_its_strongest_texture()
    {
        using var test = new TestWorld();
        // Two pixels of four weights, one weight for each splat. In the first, the second and
        // fourth tie at 153 and the earlier one is expected to win; in the second, the third is
        // alone with 255.
        var control = new Texture(2, 1, [25, 153, 76, 153, 0, 0, 255, 0]);
        Texture[] splats = [new Texture(1, 1), new Texture(1, 1), new Texture(1, 1), new Texture(1, 1)];
        var material = new Material();
        material.SetTexture("_Control", control);
        for (int i = 0; i < splats.Length; i++)
        {
            material.SetTexture($"_Splat{i}", splats[i]);
        }

        Mesh ground = new(
            [
                new MeshCorner(new Vector3(0f, 0f, 0f), Vector3.UnitY, new Vector2(0f, 0f)),
                new MeshCorner(new Vector3(0f, 0f, 2f), Vector3.UnitY, new Vector2(0f, 1f)),
                new MeshCorner(new Vector3(2f, 0f, 2f), Vector3.UnitY, new Vector2(1f, 1f)),
                new MeshCorner(new Vector3(2f, 0f, 0f), Vector3.UnitY, new Vector2(1f, 0f)),
            ],
            [0, 1, 2, 0, 2, 3]);
        var entity = new Entity("Ground");
        MeshRenderer renderer = entity.Add<MeshRenderer>();
        renderer.Mesh = ground;
        renderer.SetMaterial(material);
        // Collider and renderer share the mesh, so a triangle that is hit has the texture
        // coordinates that are drawn.
        entity.Add<MeshCollider>().Mesh = ground;
        FootstepTextureProvider provider = entity.Add<FootstepTextureProvider>();
        test.Run();
        Assert.Same(splats[1], provider.GetTextureAtPosition(Hit(0.5f)));
        Assert.Same(splats[2], provider.GetTextureAtPosition(Hit(1.5f)));
    }

    /// <summary>
    /// The ground is 2 wide and its u goes from 0 to 1, so x 0.5 gives u 0.25 in the left pixel and
    /// x 1.5 gives 0.75 in the right one.
    /// </summary>
    private static CastHit Hit(float x)
    {
        Assert.True(Physics.RayCast(new Vector3(x, 1f, 1f), -Vector3.UnitY, 2f, out CastHit hit));
        return hit;
    }
}
