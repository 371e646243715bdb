/*
 * Tests path search, ray casts and edge queries on navigation meshes built straight from
 * triangles, without a running world. Most tests share one static mesh over a generated village,
 * built once by Build from the zone list and two boxes. The brook test builds a small flat mesh of
 * its own, where costs can be reckoned by hand. Because the zones of the shared mesh can be
 * changed in place, a test that changes one has to put it back.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class NavMeshTests
{
    private static readonly Village s_village = new(60, 2);
    /// <summary>
    /// The boxes in Build name these zones by their index: 2 is the doorway of house 1, 3 the patch
    /// beside house 0. The constructor argument is the area that masks select by bit, so the
    /// doorway shares area 0 with ordinary ground and the patch alone is area 3.
    /// </summary>
    private static readonly List<NavigationZone> s_zones = [new(0) { State = PassState.Locked }, new(0), new(0), new(3)];
    /// <summary>
    /// Static fields are set in the order they are written, and Build reads the village and the
    /// zones, so this one must stay below both.
    /// </summary>
    private static readonly NavMesh s_mesh = Build();
    private readonly NavPath _path = new();

    /// <summary>Places in the first house's frame, and what path should lead from one to the other.</summary>
    [Theory]
    [InlineData("to the kitchen", 0f, 0f, -7f, 3f, 0.15f, 0f, PathStatus.Complete, 7f, 11f)]
    [InlineData("up the stairs", 0f, 0f, -7f, -3f, 3.15f, -2f, PathStatus.Complete, 14f, 26f)]
    [InlineData("through both inner doors", 3f, 0.15f, 0f, 3f, 3.15f, 0f, PathStatus.Complete, 14f, 30f)]
    [InlineData("to the roof, which nothing leads to", 0f, 0f, -7f, 0f, 6.1f, 0f, PathStatus.Partial, 1f, 40f)]
    [InlineData("into the air", 0f, 0f, -7f, 0f, 12f, 0f, PathStatus.Invalid, 0f, 0f)]
    public void Paths_lead_through_doors_and_up_stairs(
        string way, float x0, float y0, float z0, float x1, float y1, float z1, PathStatus status, float least, float most)
    {
        Vector3 to = s_village.InHouse(0, x1, y1, z1);
        bool isFound = s_mesh.FindPath(s_village.InHouse(0, x0, y0, z0), to, -1, _path);

        // The name of the case is put into both tuples so that a failure tells which way went
        // wrong.
        Assert.Equal((way, status), (way, _path.Status));
        Assert.Equal(status != PathStatus.Invalid, isFound);
        Assert.InRange(_path.Length, least, most);
        if (status == PathStatus.Complete)
        {
            // A partial path ends somewhere short of the goal, so the last corner is compared for
            // complete ones alone.
            Assert.True(Vector3.Distance(_path.Corners[^1], to) < 0.3f);
        }
    }

    [Fact]
    public void Random_paths_are_walkable_and_hardly_longer_than_the_straight_line_allows()
    {
        // The fixed seed gives the same 200 pairs in each run, so a failure can be repeated.
        var random = new Random(3);
        for (int i = 0; i < 200; i++)
        {
            Vector3 from = Pick(random), to = Pick(random);
            Assert.True(s_mesh.FindPath(from, to, -1, _path), $"{from} → {to}");
            for (int c = 1; c < _path.Corners.Count; c++)
            {
                // A leg may graze the corner of a wall; a step aside then leads on.
                bool isHit = s_mesh.Raycast(_path.Corners[c - 1], _path.Corners[c], -1, out Vector3 hit, out Vector3 normal)
                    && s_mesh.Raycast(hit + (normal * 0.02f), _path.Corners[c], -1, out hit, out _)
                    && Vector3.Distance(hit, _path.Corners[c]) > 0.2f;
                Assert.False(isHit, $"{from} → {to}, corner {c}");
            }

            // When nothing stands between the two points, the path must be the bare start and end;
            // a third corner would be a needless bend.
            if (!s_mesh.Raycast(from, to, -1, out _, out _))
            {
                Assert.True(_path.Corners.Count == 2, $"{from} → {to} is free but has {_path.Corners.Count} corners");
            }
        }
    }

    [Fact]
    public void Rays_and_edges_agree_about_walls()
    {
        Vector3 inside = s_village.InHouse(0, -2f, 0.15f, 0f);
        // House 0 is not turned, so its frame differs from the world by a shift. The inner face of
        // the left wall is at x = -4.8, but the mesh stops short of it to leave room for the
        // agent, hence a hit near -4.5. The window at this spot has a sill 1 m high, which blocks
        // walking too.
        Assert.True(s_mesh.Raycast(inside, s_village.InHouse(0, -9f, 0f, 0f), -1, out Vector3 hit, out Vector3 normal));
        Assert.True(Vector3.Distance(hit, s_village.InHouse(0, -4.5f, 0.15f, 0f)) < 0.2f, $"{hit}");
        Assert.True(Vector3.Dot(normal, inside - hit) > 0f);

        Assert.True(s_mesh.FindClosestEdge(hit, -1, out _, out _, out float distance));
        Assert.InRange(distance, 0f, 0.1f);
        Assert.True(s_mesh.FindClosestEdge(inside, -1, out Vector3 edge, out normal, out distance));
        // From x = -2 the edge at about -4.5 is 2.5 m away, so the closest edge can't be farther
        // than that.
        Assert.InRange(distance, 0.8f, 2.5f);
        Assert.True(Vector3.Dot(normal, inside - edge) > 0f);
    }

    /// <summary>
    /// The masks -1 and int.MaxValue differ in the top bit alone, and that bit decides whether a
    /// shut door may be passed. A locked one stops even a mask with all bits set.
    /// </summary>
    [Theory]
    [InlineData(PassState.Open, -1, PathStatus.Complete)]
    [InlineData(PassState.Shut, -1, PathStatus.Complete)]
    [InlineData(PassState.Shut, int.MaxValue, PathStatus.Partial)]
    [InlineData(PassState.Locked, -1, PathStatus.Partial)]
    public void A_door_shuts_without_a_new_mesh(PassState state, int mask, PathStatus status)
    {
        // The mesh was built with this very list and reads the state when it searches, so no
        // rebuild is needed.
        s_zones[2].State = state;
        try
        {
            s_mesh.FindPath(s_village.InHouse(1, 0f, 0f, -7f), s_village.InHouse(1, -2f, 0.15f, 0f), mask, _path);
            Assert.Equal(status, _path.Status);
        }
        finally
        {
            // The static mesh serves the other tests too; a door left locked would change their
            // results, even after a failed assertion.
            s_zones[2].State = PassState.Open;
        }
    }

    [Fact]
    public void A_mask_leaves_an_area_out()
    {
        Vector3 from = s_village.InHouse(0, 0f, 0f, -9f);
        // The patch covers x 3.5 to 7.5 and z -7.5 to -3.5, and the straight line between the
        // points runs across it. Clearing bit 3 forces a detour round its outer side.
        Vector3 to = s_village.InHouse(0, 9f, 0f, 0f);
        Assert.True(s_mesh.FindPath(from, to, -1, _path));
        float direct = _path.Length;
        Assert.True(s_mesh.FindPath(from, to, ~(1 << 3), _path));
        Assert.Equal(PathStatus.Complete, _path.Status);
        Assert.True(_path.Length > direct + 0.5f, $"{_path.Length} {direct}");
    }

    /// <summary>A brook between two fields, with a bridge 9 m aside: how dear the water is decides.</summary>
    [Theory]
    [InlineData(1f, 1f, 16f, 16.1f)]
    [InlineData(1.5f, 1f, 16f, 16.1f)]
    [InlineData(4f, 1f, 22f, 27f)]
    [InlineData(0f, 1f, 22f, 27f)]
    [InlineData(3f, 0.1f, 22f, 29f)]
    public void A_path_takes_the_cheapest_ground(float water, float bridge, float least, float most)
    {
        // Two triangles make a flat square of 40 m, wound so that (B−A)×(C−A) points up.
        var triangles = new List<Vector3> { new(-20f, 0f, -20f), new(-20f, 0f, 20f), new(20f, 0f, 20f) };
        triangles.AddRange([new(-20f, 0f, -20f), new(20f, 0f, 20f), new(20f, 0f, -20f)]);
        // A water cost of 0 stands for a brook that can't be crossed at all, so its zone is locked
        // instead of being free of charge.
        NavigationZone[] zones =
        [
            new(0) { State = PassState.Locked },
            new(0),
            new(1, water) { State = water > 0f ? PassState.Open : PassState.Locked },
            new(2, bridge),
        ];
        // The bridge overlaps the brook and comes after it in the list; where both cover the
        // ground the bridge has to count, or the locked brook would leave no way over.
        NavMesh mesh = NavMesh.Build(triangles, new AgentKind(), zones,
        [
            NavigationBox.From(Matrix4x4.Identity, Vector3.Zero, new Vector3(6f, 1f, 40f), 2),
            NavigationBox.From(Matrix4x4.Identity, new Vector3(0f, 0f, 9f), new Vector3(12f, 1f, 2f), 3),
        ]);

        Assert.True(mesh.FindPath(new Vector3(-8f, 0f, 0f), new Vector3(8f, 0f, 0f), -1, _path));
        Assert.Equal(PathStatus.Complete, _path.Status);
        // Straight across are 10 m of land and 6 m of water: 10 + 6 × 1.5 = 19 beats about 25 m
        // over the bridge, while 10 + 6 × 4 = 34 doesn't. Length is in plain metres, not in cost,
        // so the first still measures 16.
        Assert.True(_path.Length >= least && _path.Length <= most, string.Join(' ', _path.Corners));
    }

    /// <summary>The first doorway of house 1 is a zone of its own; a patch beside house 0 is area 3.</summary>
    private static NavMesh Build()
    {
        NavigationBox[] boxes =
        [
            Box(1, new Vector3(0f, 1f, -3.9f), new Vector3(1.4f, 2.4f, 0.5f), 2),
            Box(0, new Vector3(5.5f, 0f, -5.5f), new Vector3(4f, 6f, 4f), 3),
        ];
        return NavMesh.Build(s_village.Triangles, new AgentKind(), s_zones, boxes);

        static NavigationBox Box(int house, Vector3 center, Vector3 size, ushort zone)
        {
            (Vector3 place, float yaw) = s_village.Houses[house];
            // Row vectors are turned first and moved second; the other order would swing the box
            // round the world's origin. The angle is the one Village.InHouse uses.
            Matrix4x4 pose = Matrix4x4.CreateRotationY(yaw * MathF.PI / 180f) * Matrix4x4.CreateTranslation(place);
            return NavigationBox.From(pose, center, size, zone);
        }
    }

    /// <summary>
    /// Draws points at ground height until one lies within 0.3 of the mesh, keeping 2 m from the
    /// rim. House floors are 0.15 above the ground, so places indoors can come up as well.
    /// </summary>
    private static Vector3 Pick(Random random)
    {
        while (true)
        {
            float x = 2f + (random.NextSingle() * 56f), z = 2f + (random.NextSingle() * 56f);
            if (s_mesh.FindNearest(new Vector3(x, s_village.GetGround(x, z), z), 0.3f, -1, out Vector3 nearest))
            {
                return nearest;
            }
        }
    }
}
