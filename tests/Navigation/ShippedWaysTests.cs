/*
 * Checks the shipped levels: from each entry one must be able to walk to the start, and whoever
 * comes out of a spawner must be able to get there too. Levels lists the scenes that have an entry
 * point, and each becomes a test case. The test reads the scene's roots, changes to that scene,
 * makes the links again, builds the ways and then searches paths on the mesh for "Person". The
 * links must come before the build, and the build before the mesh is fetched.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The ways that the build finds over each level that can be entered.</summary>
public sealed class ShippedWaysTests : IDisposable
{
    private readonly ShippedWorld _test = new();

    public static IEnumerable<TheoryDataRow<string>> Levels()
    {
        // The query below is lazy and reads scenes while it runs, so it is brought into an array
        // before this content is disposed on return.
        using var content = new ShippedContent();
        return Assets.ListPaths("", ".scene")
            .Where(path => ReadRoots(path).Any(root => root.GetInChildren<EntryPoint>(includeInactive: true) != null))
            .Select(path => new TheoryDataRow<string>(path))
            .ToArray();
    }

    [Theory]
    [MemberData(nameof(Levels))]
    public void One_can_walk_from_each_entry_to_the_start(string path)
    {
        IReadOnlyList<Entity> roots = ReadRoots(path);
        // The scene is looked up by what follows the last slash. Without a slash LastIndexOf gives
        // -1, and the whole path is taken.
        _test.World.Scenes.Change(Assets.FindScene(path[(path.LastIndexOf('/') + 1)..])!, []);
        foreach (NavigationLink link in roots.SelectMany(root => root.GetAllInChildren<NavigationLink>(includeInactive: true)))
        {
            // Down a ladder, for instance.
            var from = new Entity("Link") { Transform = { Position = link.StartPoint } };
            // Makes the link anew between the same two points, because the roots were read for
            // inspection and the ways are built in the test's world.
            from.Add<NavigationLink>().End = new Entity("End") { Transform = { Position = link.End!.Position } }.Transform;
        }

        BuildWays(roots);
        NavMesh mesh = _test.World.GetSystem<NavigationSystem>().GetMesh("Person")!;
        IEnumerable<Component> starts = roots.SelectMany(root => root.GetAllInChildren<PlayerStartPoint>(includeInactive: true));
        IEnumerable<Component> entries = roots.SelectMany(root => root.GetAllInChildren<EntryPoint>(includeInactive: true));
        // A player start is preferred, and the first entry serves where there is none. First can't
        // run dry, as Levels lets in just scenes with an entry.
        Vector3 start = starts.Concat(entries).First().Transform.Position;
        var way = new NavPath();
        foreach (Component entry in entries)
        {
            // Two separate failures: here the entry is off the mesh altogether, in the next line
            // it is on it but cut off from the start.
            Assert.True(mesh.FindPath(entry.Transform.Position, start, -1, way), $"{path}: '{entry.Entity.Name}' lies off them");
            Assert.True(way.Status == PathStatus.Complete, $"{path}: no way leads from '{entry.Entity.Name}' to the start");
        }

        NavigationArea[] areas = roots.SelectMany(root => root.GetAllInChildren<NavigationArea>(includeInactive: true)).ToArray();
        foreach (Spawner den in roots.SelectMany(root => root.GetAllInChildren<Spawner>(includeInactive: true)))
        {
            Vector3 place = den.Transform.Position;
            // Members without an agent don't walk and are skipped: Get gives null for them, and
            // OfType drops it. The others are tested with their own mask, since one kind may pass
            // where another may not.
            foreach (NavigationAgent walker in
                den.Members.Select(member => member.Get<NavigationAgent>()).OfType<NavigationAgent>())
            {
                // It comes up to a metre beside the den, and looks for ground within two. Fire keeps it away.
                Assert.True(mesh.FindNearest(place, 1f, walker.AreaMask, out Vector3 ground)
                    && mesh.FindPath(ground, start, walker.AreaMask, way) && way.Status == PathStatus.Complete
                    && areas.All(area => area.MakeZone().Lets(walker.AreaMask) || !area.GetBox(0).Contains(ground)),
                    $"{path}: who comes out of '{den.Entity.Name}' at {place} can't walk from there");
            }
        }
    }

    public void Dispose() => _test.Dispose();

    /// <summary>Those of the level's own file, or of all sectors of a streamed one.</summary>
    private static void BuildWays(IReadOnlyList<Entity> roots)
    {
        // A level without a terrain manager gets a single surface. A streamed one has its ground
        // in sector templates, so each of these is copied into the world and builds its own part.
        if (!roots.Any(root => root.GetInChildren<TerrainManager>(includeInactive: true) != null))
        {
            new Entity("Surface").Add<NavigationSurface>().BuildNow();
            return;
        }

        foreach (string path in Assets.ListPaths("Places", Assets.TemplateExtension))
        {
            Entity template = Assets.Load<Entity>(path)!;
            if (template.Get<TerrainControllerData>() != null)
            {
                Entity sector = template.Copy();
                for (int i = 0; i < sector.Transform.ChildCount; i++)
                {
                    // The children are switched off before the surface builds, so the order of
                    // these two steps matters.
                    sector.Transform.GetChild(i).Entity.SetActive(false);
                }

                sector.Get<NavigationSurface>()!.BuildNow();
            }
        }
    }

    private static IReadOnlyList<Entity> ReadRoots(string path)
    {
        SceneReading reading = Assets.ReadScene(Assets.FindScene(Assets.PathPrefix + path + ".scene")!);
        // The scene is read step by step, and the roots are taken once the last step is done.
        while (reading.MoveNext())
        {
        }

        return reading.Roots;
    }
}
