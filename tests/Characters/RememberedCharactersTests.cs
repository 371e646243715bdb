using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Text;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>
/// Thirty wolves and three traders, who come through saves, loads and visits as they were. EMBERWOLD_VISITS says how often.
/// </summary>
public sealed class RememberedCharactersTests : IDisposable
{
    private const int Wolves = 30;

    /// <summary>All but those dead wolves whom no quest needs, with the traders.</summary>
    private const int Remembered = 31;

    private readonly PlayedLevel _level;
    private readonly List<string> _faults = new();
    private Dictionary<string, Vector3> _saved = new();
    private int _checks;

    public RememberedCharactersTests()
    {
        _level = new PlayedLevel("Pack", DescribeThings()) { Woken = Check };
        EventManager.Instance.OnSaveGame += Note;
    }

    [Fact]
    public void Nobody_is_doubled_healed_lost_or_moved()
    {
        Player.Instance!.TargetScript!.SetInactive();
        Hurt();
        int visits = int.Parse(Environment.GetEnvironmentVariable("EMBERWOLD_VISITS") ?? "2", CultureInfo.InvariantCulture);
        for (int i = 0; i < visits; i++)
        {
            _level.Test.Run(50);
            _level.SaveAndLoad();
            Player.Instance!.TargetScript!.SetInactive();
            _level.LeaveAndReturn();
        }

        Assert.Equal([], _faults);
        Assert.Equal((visits * 2, Remembered), (_checks, _saved.Count));
    }

    public void Dispose()
    {
        EventManager.Instance.OnSaveGame -= Note;
        _level.Dispose();
    }

    private static string DescribeThings()
    {
        var text = new StringBuilder("""
            { template: "Yard/Block", position: [0, -0.5, 0], scale: [90, 1, 90] },
            { template: "Player/Player", position: [0, 0.05, -40] },
            { name: "Gate", position: [0, 0, -40], components: [{ $type: "EntryPoint", tag: "gate" }] },
            """);
        for (int i = 0; i < Wolves; i++)
        {
            text.Append(
                CultureInfo.InvariantCulture,
                $$"""{ template: "Creatures/Wolf", position: [{{(i % 6 * 8) - 20}}, 0, {{(i / 6 * 8) - 10}}] },""");
        }

        string[] packs = ["IdasPack", "CampPack", "YardCrate"];
        for (int i = 0; i < packs.Length; i++)
        {
            text.Append($$"""
                { name: "Trader{{i}}", position: [{{i * 3}}, 0, -38], components: [
                  { $type: "NavigationAgent" }, { $type: "NPCPositionSaver" }, { $type: "NPCStateSaver", key: "trader{{i}}" },
                  { $type: "TargetScript", myTeamID: 3, targetPriority: -1 }, { $type: "NPC", id: "Mapping/{{packs[i]}}" },
                ] },
                """);
        }

        return text.ToString();
    }

    /// <summary>No two have the same health, so each can be told from the others. Quests need some of the dead.</summary>
    private static void Hurt()
    {
        int number = 0;
        foreach (AnimalHealth wolf in Objects.FindAll<AnimalHealth>())
        {
            wolf.Restore(new HealthState
            {
                currentHealth = number % 6 == 0 ? 0f : 30f + number,
                dependentQuestId = number % 12 == 0 ? "Hunt" : "",
            });
            number++;
        }

        foreach (NPC trader in Objects.FindAll<NPC>())
        {
            trader.Money = trader.Transform.Position.X;
            trader.Transform.Position += new Vector3(0f, 0f, 1f);
            trader.Entity.Get<NavigationAgent>()!.Warp(trader.Transform.Position);
        }
    }

    /// <summary>A body lies elsewhere than where it was hit.</summary>
    private static Vector3 FindChest(AnimalHealth wolf)
    {
        var limbs = new List<RigidBody>();
        wolf.Entity.GetAllInChildren(limbs);
        return limbs.Find(limb => limb.Entity.Name == "chest")!.Transform.Position;
    }

    /// <summary>Bodies keep their places, too, but not their names.</summary>
    private static Dictionary<string, Vector3> Describe()
    {
        var all = new Dictionary<string, Vector3>();
        int bodies = 0;
        foreach (AnimalHealth wolf in Objects.FindAll<AnimalHealth>().OrderBy(wolf => wolf.Transform.Position.X))
        {
            if (!wolf.IsDead || !wolf.IsQuestIndependent)
            {
                string name = wolf.IsDead ? $"body {++bodies}" : $"wolf with {wolf.CurrentHealth}";
                all[all.ContainsKey(name) ? name + " again" : name] = wolf.IsDead ? FindChest(wolf) : wolf.Transform.Position;
            }
        }

        foreach (NPC trader in Objects.FindAll<NPC>())
        {
            all[$"{trader.Entity.Name} with {trader.Money} and {trader.Items.Count} goods"] = trader.Transform.Position;
        }

        return all;
    }

    private void Note()
    {
        if (_level.IsHere)
        {
            _saved = Describe();
        }
    }

    private void Check()
    {
        if (!_level.IsHere)
        {
            return;
        }

        _checks++;
        Dictionary<string, Vector3> now = Describe();
        _faults.AddRange(now.Keys.Except(_saved.Keys).Select(name => $"{_checks}: {name} is new"));
        _faults.AddRange(_saved.Keys.Except(now.Keys).Select(name => $"{_checks}: {name} is lost"));
        foreach ((string name, Vector3 place) in now)
        {
            if (_saved.TryGetValue(name, out Vector3 former) && Vector3.Distance(place, former) > 0.4f)
            {
                _faults.Add($"{_checks}: {name} was moved from {former} to {place}");
            }
        }
    }
}
