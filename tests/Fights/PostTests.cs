/*
 * Stages a fight at the quarry in the shipped world and waits until its raiders have used the
 * place in three ways. The constructor seeds chance, loads the scene, disables the player's own
 * input and builds the navigation surface. The test then gathers the raiders near one post, wakes
 * them, makes them enemies and steps the world frame by frame. Shots are inferred from falling
 * bullet counts, and NoteShot sorts them by what the shooter was doing.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Whoever comes along the quarry's upper bench meets people who use what stands there.</summary>
public sealed class PostTests : IDisposable
{
    private readonly ShippedWorld _test = new();

    public PostTests()
    {
        Chance.Seed(2);
        _test.World.Scenes.Load("Quarry");
        _test.Run(5);
        Player.Instance!.Entity.Get<FPInput>()!.ComponentEnabled = false;
        Objects.FindFirst<NavigationSurface>()!.BuildNow();
    }

    [Fact]
    public void One_flanks_one_suppresses_and_one_leans_round_a_corner()
    {
        var post = new Vector3(9f, 5f, 34f);
        List<BaseScript> raiders = Objects.FindAll<BaseScript>()
            .FindAll(mind => Vector3.Distance(mind.Transform.Position, post) < 8f);
        raiders.ForEach(static raider => raider.Entity.Get<TargetScript>()!.EnableAI());
        _test.Run(60, 1f / 30f);

        // Or they would wait for their toll first.
        const int Newcomer = 1;
        raiders.ForEach(static raider => raider.Entity.Get<TargetScript>()!.SetPersonalRelation(Newcomer, Relation.Enemy));
        raiders.ForEach(static raider => raider.animationScript.animator.RestsUnseen = false);
        var fired = new HashSet<string>();
        var rounds = new Dictionary<BaseScript, int>();
        BaseScript? flanker = null;
        // Starts at 9 and only ever falls; below 0 the flanker has crossed towards the player, who
        // is held at x -15.
        float farthest = post.X;
        // At 30 steps a second, 9000 steps cap the wait at 300 simulated seconds.
        for (int i = 0; i < 9000 && !(fired.Count == 2 && farthest < 0f); i++)
        {
            Player.Instance!.FPController.SetPosition(new Vector3(-15f, 5.1f, 30.5f));
            Player.Instance.Entity.Get<FPPlayerDamageHandler>()!.Reset();
            _test.Run(1, 1f / 30f);
            // The first raider seen flanking is kept, so his path still counts after he changes
            // behaviour.
            flanker ??= raiders.Find(static raider => raider.IsCurrentBehaviourOfType<FlankBehaviour>());
            farthest = flanker is null ? farthest : MathF.Min(farthest, flanker.Transform.Position.X);
            foreach (BaseScript raider in raiders)
            {
                int left = raider.gunScript.currentBulletsUntilReload;
                // A raider met for the first time is compared with his own count, so nothing is
                // noted; a reload raises the count and is passed over as well.
                if (left < rounds.GetValueOrDefault(raider, left))
                {
                    NoteShot(raider);
                }

                rounds[raider] = left;
            }
        }

        Assert.True(farthest < 0f, $"The flanker came to {farthest}.");
        Assert.Equal(["leaning", "suppressing"], new SortedSet<string>(fired));

        void NoteShot(BaseScript raider)
        {
            // Leaning is tested first, so a raider who suppresses while leaning counts only as
            // leaning.
            if (raider.animationScript.animator.GetState(0).Name.StartsWith("Lean", StringComparison.Ordinal))
            {
                fired.Add("leaning");
            }
            else if (raider.IsCurrentBehaviourOfType<SuppressBehaviour>())
            {
                fired.Add("suppressing");
            }
        }
    }

    public void Dispose() => _test.Dispose();
}
