/*
 * Compares three states of one yard without a window: empty, with 40 people of one camp, and with
 * two camps of 20 fighting. The yard is first cleared of its own characters and the player, so
 * that the people brought in are the whole load. The same world serves all three, which makes the
 * order matter: the peaceful group has to be gone before the fighters come. Bring makes both
 * groups with the same places and settings, so that only the choice of characters differs.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Tests;
using Emberwold.Vantrel;

namespace Emberwold.Bench;

/// <summary>
/// What a frame without drawing costs while raiders fight wardens or are among themselves, and how much of that the empty yard
/// takes.
/// </summary>
internal sealed class FightBenchmark : IBenchmark
{
    private const string Empty = "fights: a frame of the yard without any";
    private const string Peaceful = "fights: a frame of the yard with 40 at peace";
    private const string Full = "fights: a frame of the yard with 40 who fight";

    public void Run(Bench bench)
    {
        if (!bench.IsWanted(Empty) && !bench.IsWanted(Peaceful) && !bench.IsWanted(Full))
        {
            return;
        }

        using var saves = new TestSaves();
        var world = new World();
        GameContent.Open();
        UpdateManager.Init();
        Chance.Seed(1);
        world.Scenes.Load("FightYard");
        Run(world, 5);
        Objects.FindAll<BaseScript>().ForEach(static mind => Objects.DestroyNow(mind.Entity));
        Objects.DestroyNow(Player.Instance!.Entity);
        // Built after the yard has been cleared, so the surface is made from what remains.
        Objects.FindFirst<NavigationSurface>()!.BuildNow();
        Run(world, 60);
        bench.Measure(Empty, () => Run(world, 1), 400);
        // With raiders alone nobody has an enemy, though their AI is switched on as it is in the
        // fight.
        List<Entity> people = Bring(static _ => true);
        Run(world, 600);
        bench.Measure(Peaceful, () => Run(world, 1), 600);
        people.ForEach(static person => Objects.Destroy(person));
        Run(world, 60);

        // Until everybody has staggered once: the first time costs more.
        Bring(static number => number % 2 == 0);
        Run(world, 3000);
        bench.Measure(Full, () => Run(world, 1), 3000);
        world.Shutdown();
    }

    /// <summary>
    /// Even numbers stand in the north and face south, odd ones the other way round. Number 3
    /// stands at x -25.5 and z -20. As the fight makes the even numbers raiders, each camp gets a
    /// side of its own.
    /// </summary>
    private static List<Entity> Bring(Predicate<int> isRaider)
    {
        var people = new List<Entity>();
        for (int i = 0; i < 40; i++)
        {
            bool isNorth = i % 2 == 0;
            var place = new Vector3((i * 1.5f) - 30f, 0f, isNorth ? 20f : -20f);
            Entity person = Assets.Load<Entity>(isRaider(i) ? "Characters/RaiderWithCarbine" : "Characters/Warden")!
                .Copy(place, Angles.ToRotation(0f, isNorth ? 180f : 0f, 0f));
            // Enough health to outlast the long fight, as each death would lower the load that is
            // measured.
            person.Get<HealthScript>()!.health = 100000f;
            person.Get<TargetScript>()!.EnableAI();
            people.Add(person);
        }

        return people;
    }

    private static void Run(World world, int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            world.RunFrame(1f / 60f);
        }
    }
}
