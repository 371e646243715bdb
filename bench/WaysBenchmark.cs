/*
 * Times the making of a navigation mesh, two path searches on it and a frame with 100 agents. The
 * local functions share the variable mesh: Make builds one from the village's triangles, and Find
 * moves a point onto the present one, so a mesh must exist before Find is called.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Tests;

namespace Emberwold.Bench;

/// <summary>Navigation over 200 × 200 m of hills with 36 houses.</summary>
internal sealed class WaysBenchmark : IBenchmark
{
    public void Run(Bench bench)
    {
        if (!bench.IsWanted("ways"))
        {
            return;
        }

        var village = new Village(200, 6);
        NavMesh mesh = Make();
        // The timed call stores its mesh too, so everything below uses the last one made.
        bench.Measure("ways: making the mesh of 200 x 200 m", () => mesh = Make(), times: 5);

        var path = new NavPath();
        Vector3 from = Find(5f, 5f), to = Find(195f, 190f);
        bench.Measure("ways: a path across the level", () => mesh.FindPath(from, to, -1, path));
        // Houses count from 0, so 35 is the last of 6 x 6.
        Vector3 upstairs = village.InHouse(35, -3f, 3.15f, -2f);
        bench.Measure("ways: a path upstairs in the farthest house", () => mesh.FindPath(from, upstairs, -1, path));

        var world = new World();
        world.GetSystem<NavigationSystem>().SetMesh(mesh);
        var random = new Random(1);
        var agents = new List<NavigationAgent>();
        for (int i = 0; i < 100; i++)
        {
            var entity = new Entity("Agent");
            entity.Transform.Position = Find(Pick(), Pick());
            agents.Add(entity.Add<NavigationAgent>());
            agents[i].SetDestination(Find(Pick(), Pick()));
        }

        bench.Measure("ways: a frame of 100 agents", () => world.RunFrame(0.016f));
        world.Shutdown();

        // From 3 up to 197, which keeps the points 3 m inside the edges.
        float Pick() => 3f + (random.NextSingle() * 194f);

        NavMesh Make() => NavMesh.Build(village.Triangles, new AgentKind(), [new(0), new(0)], []);

        Vector3 Find(float x, float z)
        {
            mesh.FindNearest(new Vector3(x, village.GetGround(x, z), z), 10f, -1, out Vector3 nearest);
            return nearest;
        }
    }
}
