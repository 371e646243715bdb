/*
 * Compares frames of one yard without a window: cleared, with 40 armed people standing about, and
 * with the same people in a fight. Here the two camps stand there from the start, and the fight
 * begins only when their AI is switched on after the peaceful figure has been taken. The player
 * stays in the world but is set aside. The steps share one world and build on each other, so they
 * can't be reordered.
 */
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Tests;
using Emberwold.Vantrel;

namespace Emberwold.Bench;

/// <summary>What people with weapons cost without drawing: as they stand about, and as two camps fight for ever.</summary>
internal sealed class FighterBenchmark : IBenchmark
{
    private const string Empty = "fighters: a frame of the yard without any";
    private const string Peace = "fighters: a frame with 40 at peace";
    private const string War = "fighters: a frame with 40 in a fight";

    public void Run(Bench bench)
    {
        if (!bench.IsWanted(Empty) && !bench.IsWanted(Peace) && !bench.IsWanted(War))
        {
            return;
        }

        using var saves = new TestSaves();
        var world = new World();
        TypeNames.AddAssembly(typeof(Player).Assembly);
        Assets.Open(ContentFolders.Find());
        LayerTable.ApplyProject();
        Chance.Seed(1);
        UpdateManager.Init();
        world.Scenes.Load("FightYard");
        Run(world, 5);
        Objects.FindAll<BaseScript>().ForEach(static mind => Objects.DestroyNow(mind.Entity));
        Objects.FindFirst<NavigationSurface>()!.BuildNow();
        // The player is taken out as a target and moved to x 38, beyond the rows, which reach from
        // -15 to 13.5.
        Player.Instance!.TargetScript!.SetInactive();
        Player.Instance.FPController.SetPosition(new Vector3(38f, 0f, 0f));
        Run(world, 60);
        bench.Measure(Empty, () => Run(world, 1), 400);

        for (int i = 0; i < 40; i++)
        {
            bool isRaider = i < 20;
            // The first 20 are raiders in the north, the rest wardens in the south, both in rows
            // 1.5 apart. Number 23 is a warden at x -10.5 and z -16, looking north at the raiders.
            var place = new Vector3((i % 20 * 1.5f) - 15f, 0f, isRaider ? 16f : -16f);
            Entity fighter = Assets.Load<Entity>(isRaider ? "Characters/RaiderWithCarbine" : "Characters/Warden")!
                .Copy(place, Angles.ToRotation(0f, isRaider ? 180f : 0f, 0f));
            // So much health that shots don't thin out the camps while the fight is measured.
            fighter.Get<HealthScript>()!.health = 1e9f;
        }

        Run(world, 600);
        bench.Measure(Peace, () => Run(world, 1), 600);
        Objects.FindAll<TargetScript>().ForEach(static target => target.EnableAI());
        // Lets the fight get going, so that its beginning isn't part of the figure.
        Run(world, 2400);
        bench.Measure(War, () => Run(world, 1), 1200);
        world.Shutdown();
    }

    private static void Run(World world, int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            world.RunFrame(1f / 60f);
        }
    }
}
