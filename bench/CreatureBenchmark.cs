/*
 * Compares the frame time of one level before and after it is filled with wolves, boars and birds.
 * Both figures come from the same world, so the empty one has to be taken before the creatures are
 * placed. The random seed is set before the level loads, which fixes the sequence that the places
 * are drawn from. Frames go through the private Run, which also restores the player, and a last
 * count rejects a run whose population has changed.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Population;
using Emberwold.Tests;

namespace Emberwold.Bench;

/// <summary>What a frame of the farm costs without drawing, and how much more with beasts that roam and hunt the player, and with birds.</summary>
internal sealed class CreatureBenchmark : IBenchmark
{
    private const string Empty = "creatures: a frame of the farm as it is by day";
    private const string Full = "creatures: a frame of the farm with 30 beasts and 30 birds";

    public void Run(Bench bench)
    {
        if (!bench.IsWanted(Empty) && !bench.IsWanted(Full))
        {
            return;
        }

        using var saves = new TestSaves();
        var world = new World();
        GameContent.Open();
        Chance.Seed(1);
        world.Scenes.Load("TestLevel1");
        Run(world, 5);
        UpdateManager.Init();
        Objects.FindFirst<NavigationSurface>()!.BuildNow();

        // By day it would send the wolves away.
        Objects.DestroyNow(Objects.FindFirst<NightVisitors>());
        Run(world, 600);
        bench.Measure(Empty, () => Run(world, 1), 400);

        NavMesh mesh = world.GetSystem<NavigationSystem>().GetMesh("Person")!;
        string[] kinds = ["Wolf", "Wolf", "Boar"];
        for (int made = 0; made < 30;)
        {
            var place = new Vector3(Chance.Between(-40f, 40f), 60f, Chance.Between(-40f, 40f));
            // The ray falls from height 60 to -60 to find ground, then the nearest point of the
            // mesh within 1 becomes the place. If either fails, made stays as it is and another
            // place is tried. The kinds repeat in threes, which gives 20 wolves and 10 boars.
            if (Physics.RayCast(place, -Vector3.UnitY, 120f, out CastHit hit, 1, TriggerRule.Ignore)
                && mesh.FindNearest(hit.Point, 1f, int.MaxValue, out place))
            {
                Assets.Load<Entity>("Creatures/" + kinds[made++ % kinds.Length])!.Copy(place, Quaternion.Identity);
            }
        }

        string[] birds = ["Crow", "Redbreast"];
        // Birds the level already has count towards the 30: with 4 there, 26 are added.
        for (int made = Objects.FindAll<FlyToPlace>().Count; made < 30; made++)
        {
            var place = new Vector3(Chance.Between(-10f, 30f), 12f, Chance.Between(-10f, 30f));
            Assets.Load<Entity>("Creatures/" + birds[made % birds.Length])!.Copy(place, Quaternion.Identity);
        }

        // Until each clip has been needed once.
        Run(world, 2400);
        bench.Measure(Full, () => Run(world, 1), 600);
        (int Beasts, int Birds) there = (Objects.FindAll<AnimalHealth>().Count, Objects.FindAll<FlyToPlace>().Count);
        // A creature too few or too many would make the figure stand for another load than its
        // name says.
        if (there != (30, 30))
        {
            throw new InvalidOperationException($"{there.Beasts} beasts and {there.Birds} birds are left.");
        }

        world.Shutdown();
    }

    /// <summary>The beasts find a player who doesn't die.</summary>
    private static void Run(World world, int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            Player.Instance.IfExists()?.DamageHandler.Reset();
            world.RunFrame(1f / 60f);
        }
    }
}
