/*
 * Times four physics scenes, each in a world of its own. Run gives Measure a figure's name and a
 * method that prepares the scene. For a wanted name, Measure makes the world, lets the method fill
 * it and times only the action it returns, so building and settling stay out of the figure. Place
 * and PlaceGround aren't handed the world, so the order of new World, preparation, measuring and
 * Shutdown must stay.
 */
using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>What bodies, volumes and casts cost; each frame here is one physics step.</summary>
internal sealed class PhysicsBenchmark : IBenchmark
{
    private const float Step = 0.02f;

    /// <summary>
    /// The seed is fixed, but rays and volumes draw from the same sequence: where the volumes land
    /// depends on whether the rays were measured before them.
    /// </summary>
    private readonly Random _random = new(1);

    public void Run(Bench bench)
    {
        Measure(bench, "physics: a body's move on stairs, 20,000 triangles", MakeStairWalk, 5000);
        Measure(bench, "physics: level ray of 50 m, 20,000 triangles", MakeRays, 2000);
        Measure(bench, "physics: step with 500 volumes and 100 moving bodies", MakeVolumes, 2000);
        Measure(bench, "physics: step with 1,000 resting boxes", MakeBoxes, 2000);
    }

    private static void Measure(Bench bench, string name, Func<World, Action> prepare, int times)
    {
        if (bench.IsWanted(name))
        {
            var world = new World();
            bench.Measure(name, prepare(world), times);
            world.Shutdown();
        }
    }

    private static Action MakeStairWalk(World world)
    {
        // 100 x 100 cells of 40 cm: level, then steps of 20 cm for every 40 cm.
        PlaceGround(100, 0.4f, (x, _) => x < 2 ? 0f : MathF.Floor(x * 0.5f) * 0.2f);
        CharacterBody walker = Place<CharacterBody>(new Vector3(0f, 0.03f, 20f));
        float way = 0.06f;
        return () =>
        {
            float x = walker.Transform.Position.X;
            // Turns beyond 35 m and below 4 m and keeps its way in between, so the walker stays on
            // the 40 m of ground however often this is called.
            way = x > 35f ? -0.06f : x < 4f ? 0.06f : way;
            walker.Move(new Vector3(way, -0.18f, 0f));
        };
    }

    private static Action MakeBoxes(World world)
    {
        PlaceGround(50, 1f, (_, _) => 0f);
        for (int i = 0; i < 1000; i++)
        {
            // Rows of 32, 1.5 m apart; the division is one of integers. Box 999 has column 7 and
            // row 31 and stands at (11.5, 0.5, 47.5), still on the 50 m of ground.
            Place<BoxCollider>(new Vector3((i % 32 * 1.5f) + 1f, 0.5f, (i / 32 * 1.5f) + 1f)).Entity.Add<RigidBody>();
        }

        // Four seconds of game time before the measuring, or the figure would include the boxes'
        // settling.
        for (int i = 0; i < 200; i++)
        {
            world.RunFrame(Step);
        }

        return () => world.RunFrame(Step);
    }

    private Action MakeRays(World world)
    {
        PlaceGround(100, 1f, (x, z) => MathF.Sin(x * 0.1f) * MathF.Cos(z * 0.13f) * 3f);
        return () =>
        {
            // The hills reach 3 m at most, so a ray from 4 m begins above them.
            var origin = new Vector3(_random.NextSingle() * 100f, 4f, _random.NextSingle() * 100f);
            var direction = new Vector3(_random.NextSingle() - 0.5f, -0.02f, _random.NextSingle() - 0.5f);
            Physics.RayCast(origin, direction, 50f, out _);
        };
    }

    private Action MakeVolumes(World world)
    {
        for (int i = 0; i < 500; i++)
        {
            var volume = Place<BoxCollider>(NextPlace());
            volume.Size = new Vector3(2f + (_random.NextSingle() * 8f));
            volume.IsTrigger = true;
        }

        for (int i = 0; i < 100; i++)
        {
            var body = Place<SphereCollider>(NextPlace()).Entity.Add<RigidBody>();
            // There is no ground in this scene; with gravity the bodies would fall away from the
            // volumes.
            body.UseGravity = false;
            body.Entity.Add<Wanderer>();
        }

        return () => world.RunFrame(Step);
    }

    private Vector3 NextPlace() => new(_random.NextSingle() * 100f, _random.NextSingle() * 10f, _random.NextSingle() * 100f);

    private static T Place<T>(Vector3 position)
        where T : Component, new()
    {
        var entity = new Entity(typeof(T).Name);
        entity.Transform.Position = position;
        return entity.Add<T>();
    }

    private static void PlaceGround(int cells, float size, Func<int, int, float> height)
    {
        // A row of cells has one corner more than cells: 100 cells give 101 x 101 corners and
        // 60,000 indices, which are 20,000 triangles.
        int side = cells + 1;
        var corners = new MeshCorner[side * side];
        var indices = new int[cells * cells * 6];
        int next = 0;
        for (int i = 0; i < corners.Length; i++)
        {
            (int x, int z) = (i % side, i / side);
            corners[i] = new MeshCorner(new Vector3(x * size, height(x, z), z * size), Vector3.UnitY, default);
            // The last corner of each row and the whole last row begin no cell; their neighbours
            // would lie in the next row or past the end.
            if (x < cells && z < cells)
            {
                new[] { i, i + side, i + 1, i + 1, i + side, i + side + 1 }.CopyTo(indices, next);
                next += 6;
            }
        }

        var ground = Place<MeshCollider>(Vector3.Zero);
        ground.IsGround = true;
        ground.Mesh = new Mesh(corners, indices);
    }
}
