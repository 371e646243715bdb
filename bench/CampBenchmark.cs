/*
 * Puts a player who does nothing at several distances from the moor's camp and reports how many
 * seconds pass until the first shot, the first hit and the end. For each distance Play fights once
 * with every seed, each time in a new world, and Report makes a median of the results. The seconds
 * are those of the game, counted in fixed frames, so the speed of the machine does not enter into
 * them directly.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Tests;
using Emberwold.Vantrel;

namespace Emberwold.Bench;

/// <summary>
/// How long somebody lives who stands in the open before the moor's camp and does nothing about it, on normal difficulty: the
/// median of some fights by fixed seeds. It is the time that a player has to find cover.
/// </summary>
internal sealed class CampBenchmark : IBenchmark
{
    private const float Frame = 1f / 30f;
    private const float Longest = 120f;
    /// <summary>
    /// The seeds are 1 to 9. An odd number leaves one fight exactly in the middle.
    /// </summary>
    private const int Fights = 9;

    private static readonly Vector3 s_camp = new(-47f, 0f, -15f);

    /// <summary>Where the path comes from that leads there.</summary>
    private static readonly Vector3 s_way = Vector3.Normalize(new(37f, 0f, 10f));

    public void Run(Bench bench)
    {
        foreach (int distance in (ReadOnlySpan<int>)[60, 38, 20])
        {
            string name = $"camp: life in the open at {distance} m";
            // The filter is tried on the short name. One that matches only the endings added below
            // plays nothing.
            if (bench.IsWanted(name))
            {
                List<(float Shot, float Hit, float End)> fights = [.. Enumerable.Range(1, Fights).Select(seed => Play(seed, distance))];
                Report(bench, name + ", until the first shot", fights.Select(static fight => fight.Shot));
                Report(bench, name + ", until the first hit", fights.Select(static fight => fight.Hit));
                Report(bench, name, fights.Select(static fight => fight.End));
            }
        }
    }

    private static void Report(Bench bench, string name, IEnumerable<float> seconds)
    {
        float[] sorted = [.. seconds.Order()];
        // The range leaves out the shortest and the longest fight. Of nine, index 4 is the median.
        bench.Report($"{name} ({sorted[1]:0} to {sorted[^2]:0} s)", TimeSpan.FromSeconds(sorted[sorted.Length / 2]));
    }

    /// <summary>Seconds from when somebody notices him.</summary>
    private static (float Shot, float Hit, float End) Play(int seed, float distance)
    {
        using var saves = new TestSaves();
        var world = new World();
        GameContent.Open();
        UpdateManager.Init();
        // Before the level loads, so that whatever it draws from Chance while loading comes from
        // the seed too.
        Chance.Seed(seed);
        world.Scenes.Load("Moor");
        Run(world, 5);
        Player player = Player.Instance!;
        FPPlayerDamageHandler health = player.Entity.Get<FPPlayerDamageHandler>()!;
        Vector3 place = s_camp + (s_way * distance);
        // High above the spot for now. The ground is looked for only when the arrivals are
        // finished and the ways are there.
        player.FPController.SetPosition(place with { Y = 60f });
        Run(world, 2);
        world.GetSystem<Arrivals>().Finish();
        WaitForWays(world);
        if (!Physics.RayCast(place with { Y = 60f }, -Vector3.UnitY, 100f, out CastHit ground, LayerMask.Of(0)))
        {
            throw new InvalidOperationException("The land before the camp is missing.");
        }

        player.FPController.SetPosition(ground.Point + new Vector3(0f, 0.05f, 0f));
        // Whoever has his mind within 15 m of the camp's middle counts as a guard; shots and
        // notice of others are not looked at.
        List<BaseScript> guards = Objects.FindAll<BaseScript>().FindAll(static mind => Vector3.Distance(mind.Transform.Position, s_camp) < 15f);
        guards.ForEach(static guard => guard.Entity.Get<TargetScript>()!.EnableAI());
        guards.ForEach(static guard => guard.animationScript.animator.RestsUnseen = false); // the player sees them
        // Whatever befell him during the preparations must not count as a hit.
        health.Reset();
        float time = 0f, noticed = 0f, shot = 0f, hit = 0f;
        // The first shot is told from this sum: as soon as the guards have fewer rounds loaded,
        // one has fired.
        int rounds = guards.Sum(static guard => guard.gunScript.currentBulletsUntilReload);
        // While nobody has noticed him, the limit runs from the start. If that happens after 100
        // s, the fight may last until 220 s.
        while (!health.IsDead && time - noticed < Longest)
        {
            Run(world, 1);
            time += Frame;
            // Zero stands for not yet, which works because time has already moved on by a frame.
            // Each moment is set once and then kept.
            noticed = guards.Exists(static guard => guard.engaging) && noticed == 0f ? time : noticed;
            shot = shot == 0f && guards.Sum(static guard => guard.gunScript.currentBulletsUntilReload) < rounds ? time : shot;
            // A loss of up to one point of health is not taken for a hit.
            hit = hit == 0f && health.CurrentHealth < health.MaxHealth - 1f ? time : hit;
        }

        world.Shutdown();
        // Noticed at 2 s, shot at after 3.5 s and dead after 9 s gives 1.5 and 7 s.
        return (shot - noticed, hit - noticed, time - noticed);
    }

    private static void WaitForWays(World world)
    {
        NavigationSystem ways = world.GetSystem<NavigationSystem>();
        // Frames go on while it waits, with 5 ms of real time between them. After 2,000 rounds, at
        // least ten seconds, it stops waiting either way.
        for (int i = 0; i < 2000 && (ways.IsJoining || ways.GetMesh(new AgentKind().Name) is null); i++)
        {
            System.Threading.Thread.Sleep(5);
            Run(world, 1);
        }
    }

    private static void Run(World world, int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            world.RunFrame(Frame);
        }
    }
}
