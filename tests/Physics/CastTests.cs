/*
 * Lays four colliders in a row and checks what rays, balls and capsules report of them, in which
 * order and at what distance. The constructor builds the row anew for each case, so a case may
 * move or destroy things freely. The rows of Rules cast through Ray, Sphere and Capsule, which
 * fill a buffer of hits and let List turn it into a string such as "Wall 1.5, Zone 3.5". The other
 * tests look at single hits, meshes, terrains and plants, which they add to the same world.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Casts along x through a row of things at 2 (a wall), 4 (a volume), 6 (a ball) and 8 (a triangle that faces the caster).</summary>
public sealed class CastTests : IDisposable
{
    private static readonly Vector3 s_side = Vector3.UnitX;

    private readonly TestWorld _test = new();

    public CastTests()
    {
        // Starts from an empty layer table, whatever ran before.
        Layers.Clear();
        // Boxes of size 1 centred at 2 and 4 have their near faces at 1.5 and 3.5; the ball of
        // radius 0.5 at 6 begins at 5.5.
        Yard.Box("Wall", new Vector3(2f, 0f, 0f), Vector3.One);
        Yard.Box("Zone", new Vector3(4f, 0f, 0f), Vector3.One, isTrigger: true).Entity.Layer = 7;
        Yard.Sphere("Ball", new Vector3(6f, 0f, 0f), 0.5f);
        MeshCorner[] corners =
        [
            new(new(0f, -2f, -2f), -s_side, new(0f, 0f)), new(new(0f, -2f, 2f), -s_side, new(1f, 0f)),
            new(new(0f, 2f, 0f), -s_side, new(0.5f, 1f)),
        ];
        // The first triangle uses corner 0 twice and has no area, so a hit must report triangle 1:
        // the index counts it all the same.
        Yard.Place<MeshCollider>("Sail", new Vector3(8f, 0f, 0f), null, sail => sail.Mesh = new Mesh(corners, [0, 0, 1, 0, 1, 2]));
    }

    /// <summary>
    /// Distances are how far the shape travels until it touches. A ball of 0.25 meets the wall
    /// after 1.5 - 0.25 = 1.25; the capsule, whose front is 0.5 + 0.25 ahead, after 0.75. Things
    /// touched at the start are left out: the ball of 1.7 at 2 reaches from 0.3 to 3.7, into wall
    /// and zone, so it first reports the ball after 5.5 - 2 - 1.7 = 1.8.
    /// </summary>
    public static TheoryData<string, Func<string>, string> Rules => new()
    {
        { "all in order, each once", () => Ray(0f), "Wall 1.5, Zone 3.5, Ball 5.5, Sail 8" },
        { "without triggers", () => Ray(0f, triggers: TriggerRule.Ignore), "Wall 1.5, Ball 5.5, Sail 8" },
        { "by layers", () => Ray(0f, layers: 1 << 7), "Zone 3.5" },
        { "up to its length", () => Ray(0f, length: 5.4f), "Wall 1.5, Zone 3.5" },
        { "not what it starts in or on", () => Ray(2f) + " | " + Ray(5.5f), "Zone 1.5, Ball 3.5, Sail 6 | Sail 2.5" },
        { "not the backs of triangles", () => Ray(9f, direction: -s_side), "Ball 2.5, Zone 4.5, Wall 6.5" },
        { "with a ball", () => Sphere(0f, 0.25f), "Wall 1.25, Zone 3.25, Ball 5.25, Sail 7.75" },
        { "a ball that touches things at its start", () => Sphere(2f, 1.7f) + " | " + Sphere(7.9f, 0.2f), "Ball 1.8, Sail 4.3 | " },
        { "with a lying capsule", () => Capsule(0f), "Wall 0.75, Zone 2.75, Ball 4.75, Sail 7.25" },
        {
            "the layer that casts leave out unless asked",
            () =>
            {
                // Layer 2 is missing from the default mask of Ray, so the first cast finds
                // nothing; the second asks for all layers.
                Objects.FindByName("Wall")!.Layer = 2;
                return Ray(0f, length: 3f) + " | " + Ray(0f, length: 3f, layers: LayerMask.All);
            },
            " | Wall 1.5"
        },
        {
            "moved, switched off and destroyed things count at once",
            () =>
            {
                // No frame runs before the cast, so the cast itself must see the changes. The
                // raised wall spans y -0.3 to 0.7 and the shrunken sail y -0.1 to 0.1, so both
                // still stand in the ray's way.
                Objects.FindByName("Wall")!.Transform.Position = new Vector3(2f, 0.2f, 0f);
                Objects.FindByName("Ball")!.SetActive(false);
                Objects.DestroyNow(Objects.FindByName("Zone"));
                Objects.FindByName("Sail")!.Transform.LocalScale = new Vector3(0.05f);
                return Ray(0f);
            },
            "Wall 1.5, Sail 8"
        },
        {
            "overlaps",
            () =>
            {
                var found = new Collider[9];
                // This ball reaches from 4.2 to 5.8, into the zone, which ends at 4.5, and the
                // ball, which begins at 5.5. The names are sorted below, so that the test does not
                // depend on the order of the results.
                int count = Physics.OverlapSphere(new Vector3(5f, 0f, 0f), 0.8f, found);
                string inBall = string.Join(", ", found.Take(count).Select(collider => collider.Entity.Name).Order());
                // The radius takes in all four things, but there is room for two, so the count
                // must stop at 2.
                count = Physics.OverlapSphere(new Vector3(5f, 0f, 0f), 20f, found.AsSpan(0, 2));
                return $"{inBall}; {count}";
            },
            "Ball, Zone; 2"
        },
    };

    [Theory]
    [MemberData(nameof(Rules), DisableDiscoveryEnumeration = true)]
    public void Casts_find(string rule, Func<string> cast, string expected)
    {
        Assert.Equal((rule, expected), (rule, cast()));
    }

    [Fact]
    public void A_hit_tells_all_about_the_surface()
    {
        RigidBody body = Objects.FindByName("Wall")!.Get<BoxCollider>()!.WithBody(isKinematic: true);
        var plate = new Entity("Plate", body.Entity);
        // Puts the plate at x 1, where its radius of 0.25 brings its near side to 0.75, ahead of
        // the wall's at 1.5.
        plate.Transform.LocalPosition = new Vector3(-1f, 0f, 0f);
        plate.Add<SphereCollider>().Radius = 0.25f;

        Assert.True(Physics.LineCast(Vector3.Zero, new Vector3(3f, 0f, 0f), out CastHit hit));
        // The collider is the one that was met, while the entity is the one that carries its body.
        // A sphere has no triangles, hence -1.
        Assert.Equal(("Plate", "Wall", -1), (hit.Collider.Entity.Name, hit.Entity.Name, hit.Triangle));
        Assert.True(Vector3.Distance(hit.Point, new Vector3(0.75f, 0f, 0f)) < 1e-3f && hit.Normal.X < -0.99f);

        // The direction is five long, but the sail lies 1 away and the distance is 1: the length
        // of the direction does not count.
        Assert.True(Physics.RayCast(new Vector3(7f, 0f, 0f), s_side * 5f, 2f, out hit));
        Assert.Equal((1, 1f), (hit.Triangle, hit.Distance));
        // The ray meets the sail halfway up and midway between its lower corners, which gives half
        // of each texture coordinate.
        Assert.True(Vector2.Distance(hit.TextureCoordinate, new Vector2(0.5f, 0.5f)) < 1e-4f);
        // Ends 0.1 short of the sail.
        Assert.False(Physics.LineCast(new Vector3(7f, 0f, 0f), new Vector3(7.9f, 0f, 0f), out _));
    }

    [Fact]
    public void Rays_through_the_corners_of_a_mesh_hit_it()
    {
        Yard.Ground(8, 1f).Transform.Position = new Vector3(0f, -5f, 0f);
        // Aims at places where triangles share a corner and a ray could slip between them. It
        // starts at -3, below the sail, whose lowest corners are at -2.
        for (int x = -3; x <= 3; x++)
        {
            Assert.True(Physics.RayCast(new Vector3(x, -3f, x), -Vector3.UnitY, 9f, out CastHit hit) && hit.Triangle >= 0);
        }
    }

    /// <summary>The farm's ground bends gently for the most part, and a cast may not fall through where triangles of two sizes meet.</summary>
    [Fact]
    public void Land_is_simpler_for_casts_than_for_the_eye_but_has_no_holes()
    {
        using var content = new ShippedContent();
        // A fixed seed, so each run casts at the same places.
        var random = new Random(3);
        Terrain terrain = Assets.Load<Terrain>("Terrain/Farm")!;
        TerrainCollider ground = Yard.Place<TerrainCollider>("Land", Vector3.Zero, null, land => land.Terrain = terrain);
        // Two triangles a cell would make Cells * Cells * 2. The upper bound is two thirds of
        // that, so flat parts must do with fewer, larger shapes.
        Assert.InRange(ground.Shapes.Count, 500, terrain.Cells * terrain.Cells * 4 / 3);
        for (int i = 0; i < 3000; i++)
        {
            (float x, float z) = (random.NextSingle() * terrain.Size.X, random.NextSingle() * terrain.Size.Z);
            Assert.True(Physics.RayCast(new Vector3(x, 90f, z), -Vector3.UnitY, 200f, out CastHit hit));
            // Leaves 7 cm for the simplified ground; the rough terrain in the next test must match
            // to 2 mm.
            Assert.Equal(terrain.GetHeight(x, z), hit.Point.Y, 0.07f);
        }
    }

    [Fact]
    public void A_terrain_is_as_high_for_rays_as_it_says()
    {
        using var content = new TestContent();
        var random = new Random(3);
        // Nine by nine heights of two bytes each. Random ones leave no even ground that could be
        // simplified.
        var heights = new byte[9 * 9 * 2];
        random.NextBytes(heights);
        content.Write("Rough.r16", heights);
        content.Write("Rough.asset", "{ $type: \"Terrain\", heights: \"Rough\", size: [16, 4, 16] }");
        Terrain terrain = Assets.Load<Terrain>("Rough")!;
        Yard.Place<TerrainCollider>("Land", new Vector3(100f, 0f, 50f), null, land => land.Terrain = terrain);
        for (int i = 0; i < 100; i++)
        {
            (float x, float z) = (random.NextSingle() * 16f, random.NextSingle() * 16f);
            // The ray is in world space and carries the land's offset, while GetHeight takes
            // places within the terrain. The start at 9 is above the greatest height of 4.
            Assert.True(Physics.RayCast(new Vector3(100f + x, 9f, 50f + z), -Vector3.UnitY, 20f, out CastHit hit));
            Assert.Equal(terrain.GetHeight(x, z), hit.Point.Y, 0.002f);
        }
    }

    [Fact]
    public void Trees_stand_in_the_way_and_bushes_do_not()
    {
        using var content = new TestContent();
        content.Write("Flat.r16", new byte[9 * 9 * 2]);
        content.Write("Places.csv", "Tree, 4, 4, 0, 2, 1\nBush, 8, 4, 0, 1, 1");
        content.Write("Flat.asset", """
            { $type: "Terrain", heights: "Flat", size: [16, 4, 16], plantPlaces: "Places", plants: [
              { name: "Tree", trunkRadius: 0.25 }, { name: "Bush" },
            ] }
            """);
        Terrain terrain = Assets.Load<Terrain>("Flat")!;
        Yard.Place<TerrainCollider>("Ground", new Vector3(100f, 0f, 0f), null, land => land.Terrain = terrain);
        PlantCollider plants = Yard.Place<PlantCollider>("Plants", new Vector3(100f, 0f, 0f), null, land => land.Terrain = terrain);
        // The ray comes from x 110 and passes the bush at 108 before it reaches the tree, so
        // meeting the tree first shows that the bush lets it through.
        Assert.True(Physics.RayCast(new Vector3(110f, 5f, 4f), -s_side, 20f, out CastHit hit) && hit.Collider == plants);
        // The trunk's radius of 0.25 is doubled by the 2 in the tree's row: 100 + 4 + 0.5.
        Assert.Equal(104.5f, hit.Point.X, 0.001f);

        new Entity("Ways").Add<NavigationSurface>().BuildNow();
        NavMesh mesh = _test.World.GetSystem<NavigationSystem>().GetMesh("Person")!;
        // True means that the way is blocked: this one crosses the tree at 104, the next one only
        // the bush at 108.
        Assert.True(mesh.Raycast(new Vector3(102f, 0f, 4f), new Vector3(106f, 0f, 4f), -1, out _, out _));
        Assert.False(mesh.Raycast(new Vector3(106f, 0f, 4f), new Vector3(110f, 0f, 4f), -1, out _, out _));
    }

    [Fact]
    public void Closest_points_bounds_and_single_rays()
    {
        Collider ball = Objects.FindByName("Ball")!.Get<Collider>()!;
        ball.Transform.Position += new Vector3(0f, 3f, 0f);

        Assert.True(Vector3.Distance(new Vector3(6f, 2.5f, 0f), ball.ClosestPoint(new Vector3(6f, -4f, 0f))) < 1e-4f);
        // A point inside the ball comes back unchanged.
        Assert.Equal(new Vector3(6.1f, 3f, 0f), ball.ClosestPoint(new Vector3(6.1f, 3f, 0f)));
        Assert.True(Vector3.Distance(new Vector3(5.5f, 2.5f, -0.5f), ball.Bounds.Min) < 1e-3f);
        Assert.True(ball.RayCast(new Vector3(0f, 3f, 0f), s_side, 9f, out CastHit hit));
        Assert.Equal(5.5f, hit.Distance, 3);
        // Runs below the raised ball. The wall and the zone lie on this line, but only the ball is
        // asked.
        Assert.False(ball.RayCast(Vector3.Zero, s_side, 9f, out _));
    }

    public void Dispose() => _test.Dispose();

    /// <summary>
    /// Without a direction it casts along x. Nine places are more than the row can fill, so no hit
    /// is cut off.
    /// </summary>
    private static string Ray(
        float x, Vector3? direction = null, float length = float.PositiveInfinity, int layers = Physics.UsualLayers,
        TriggerRule triggers = TriggerRule.Hit)
    {
        var hits = new CastHit[9];
        return List(hits, Physics.RayCastAll(new Vector3(x, 0f, 0f), direction ?? s_side, length, hits, layers, triggers));
    }

    private static string Sphere(float x, float radius)
    {
        var hits = new CastHit[9];
        return List(hits, Physics.SphereCastAll(new Vector3(x, 0f, 0f), radius, s_side, 20f, hits));
    }

    private static string Capsule(float x)
    {
        var hits = new CastHit[9];
        var end = new Vector3(0.5f, 0f, 0f);
        return List(hits, Physics.CapsuleCastAll(new Vector3(x, 0f, 0f) - end, new Vector3(x, 0f, 0f) + end, 0.25f, s_side, 20f, hits));
    }

    /// <summary>
    /// Reads only the first count entries, as the rest of the buffer is unused. The invariant
    /// format keeps the decimal point whatever the machine's culture, and two decimals hide
    /// rounding errors, so 8 is written as "8".
    /// </summary>
    private static string List(CastHit[] hits, int count)
    {
        return string.Join(", ", hits.Take(count).Select(hit => FormattableString.Invariant($"{hit.Collider.Entity.Name} {hit.Distance:0.##}")));
    }
}
