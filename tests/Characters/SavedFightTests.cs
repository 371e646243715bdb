/*
 * Lets two groups of twenty fight, saves and loads in the middle, fights again, then leaves the
 * level and returns. Saving raises OnSaveGame, on which Note keeps a description of the living in
 * _saved; when the level wakes, Check compares that with who is there now and writes the
 * differences to _faults. So a check relies on a save having gone before it.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Text;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Twenty raiders and twenty wardens, saved in the middle of their fight, and left and met again.</summary>
public sealed class SavedFightTests : IDisposable
{
    private const int People = 40;

    private readonly PlayedLevel _level;
    private readonly List<string> _faults = new();
    private List<(string Name, float Health, int Rounds, Vector3 Place, bool Climbs)> _saved = new();
    private int _checks;

    public SavedFightTests()
    {
        var people = new StringBuilder();
        string[] raiders = ["RaiderWithCarbine", "RaiderWithRifle", "RaiderWithShotgun", "RaiderWithMachinePistol"];
        for (int i = 0; i < People / 2; i++)
        {
            // Integer division makes rows of ten: i = 13 gives x = 3 * 4 - 18 = -6 and z = 12 + 4
            // = 16, with the warden opposite at -16.
            float x = (i % 10 * 4f) - 18f, z = 12f + (i / 10 * 4f);
            people.Append(CultureInfo.InvariantCulture, $$"""
                { template: "Characters/{{raiders[i % 4]}}", position: [{{x}}, 0, {{z}}], rotation: [0, 180, 0] },
                { template: "Characters/Warden", position: [{{x}}, 0, {{-z}}] },
                """);
        }

        _level = new PlayedLevel("Battle", $$"""
            { template: "Yard/Block", position: [0, -0.5, 0], scale: [90, 1, 90] }, { template: "Yard/FightCovers" },
            { template: "Player/Player", position: [0, 0.05, -42] },
            { name: "Gate", position: [0, 0, -42], components: [{ $type: "EntryPoint", tag: "gate" }] },
            {{people}}
            """) { Woken = Check };
        EventManager.Instance.OnSaveGame += Note;
    }

    [Fact]
    public void Nobody_is_doubled_healed_lost_or_moved()
    {
        Objects.FindAll<TargetScript>().ForEach(static one => one.EnableAI());
        Fight();
        _level.SaveAndLoad();

        Fight();
        _level.LeaveAndReturn();

        Assert.True(_faults.Count == 0, string.Join("\n", _faults));
        // Without a check there would be no faults either, so the count proves that both returns
        // were looked at.
        Assert.Equal(2, _checks);
    }

    public void Dispose()
    {
        EventManager.Instance.OnSaveGame -= Note;
        _level.Dispose();
    }

    private static List<(string Name, float Health, int Rounds, Vector3 Place, bool Climbs)> Describe()
    {
        // The dead are left out, so one who came back to life would show up as new. Template paths
        // aren't unique, hence a list.
        return Objects.FindAll<BaseScript>().Where(static mind => !mind.healthScript.IsDead).Select(static mind =>
            (mind.Entity.Get<NPCSaver>()!.PrefabPath, mind.healthScript.health,
                mind.Entity.Get<GunScript>()!.currentBulletsUntilReload, mind.animationScript.myAIBodyTransform.Position,
                mind.navmeshInterfaceClass.OnNavmeshLink())).ToList();
    }

    /// <summary>Until some are hurt and some are dead.</summary>
    private void Fight()
    {
        // A load lies between the two fights, so the player is set inactive anew.
        Player.Instance!.TargetScript!.SetInactive();
        Objects.FindFirst<NavigationSurface>().IfExists()?.BuildNow();
        _level.Test.Run(300, 1f / 30f);
        Assert.Contains(Objects.FindAll<BaseScript>(), static mind => mind.engaging);
    }

    private void Note()
    {
        if (_level.IsHere)
        {
            _saved = Describe();
            // Unless somebody is hurt and the rounds differ, healed or exchanged people couldn't
            // be told from the others.
            Assert.InRange(_saved.Count(static one => one.Health < 100f), 1, People);
            Assert.True(_saved.Select(static one => one.Rounds).Distinct().Count() > 3);
        }
    }

    private void Check()
    {
        if (!_level.IsHere)
        {
            return;
        }

        _checks++;
        var now = Describe();
        foreach (var former in _saved)
        {
            // Who was on his way over a wall stands before it again.
            float reach = former.Climbs ? 1f : 0.4f;
            int same = now.FindIndex(one => one.Name == former.Name && one.Rounds == former.Rounds
                && MathF.Abs(one.Health - former.Health) < 0.01f && Vector3.Distance(one.Place, former.Place) < reach);
            if (same < 0)
            {
                _faults.Add($"{_checks}: {former} is lost");
            }
            else
            {
                // Whoever is matched is taken out, so one person can't stand for two; those left
                // over are new. Who was moved too far shows up twice, as lost and as new.
                now.RemoveAt(same);
            }
        }

        _faults.AddRange(now.Select(one => $"{_checks}: {one} is new"));
    }
}
