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

    private readonly TestContent _content = new(withShipped: true);
    private readonly TestSaves _saves = new();
    private readonly TestWorld _test;
    private readonly List<string> _faults = new();
    private Dictionary<string, Vector3> _saved = new();
    private int _checks;

    public RememberedCharactersTests()
    {
        LayerTable.ApplyProject();
        _content.Write("Levels/Pack.scene", WriteLevel());
        _content.Write("Levels/Elsewhere.scene", """
            { entities: [
              { template: "Project/LevelServices" }, { template: "Yard/Block", position: [0, -0.5, 0], scale: [40, 1, 40] },
              { name: "Gate", components: [{ $type: "EntryPoint", tag: "gate" }] },
            ] }
            """);
        _test = new TestWorld();
        TaskManager.Init();
        _test.World.Scenes.Load("Pack");
        _test.Run(20);
        EventManager.Instance.OnSaveGame += Note;
        EventManager.Instance.OnLoadFinalStage += CheckLast;
    }

    [Fact]
    public void NobodyIsDoubledHealedLostOrMoved()
    {
        Player.Instance!.TargetScript!.SetInactive();
        Hurt();
        int visits = int.Parse(Environment.GetEnvironmentVariable("EMBERWOLD_VISITS") ?? "2", CultureInfo.InvariantCulture);
        for (int i = 0; i < visits; i++)
        {
            _test.Run(50);
            ApplicationManager.Instance!.SaveGame(1);
            _test.Run(25);
            ApplicationManager.TakeSlot(1);
            ApplicationManager.Instance!.LoadSaveLevel();
            FinishLoading();
            Player.Instance!.TargetScript!.SetInactive();

            Go("Elsewhere");
            Go("Pack");
        }

        Assert.Equal([], _faults);
        Assert.Equal((visits * 2, Remembered), (_checks, _saved.Count));
    }

    public void Dispose()
    {
        EventManager.Instance.OnSaveGame -= Note;
        EventManager.Instance.OnLoadFinalStage -= CheckLast;
        EventManager.Instance.OnStartAI -= Check;
        _test.Dispose();
        _saves.Dispose();
        Layers.Clear();
        _content.Dispose();
    }

    private static string WriteLevel()
    {
        var text = new StringBuilder("""
            { entities: [
              { template: "Project/LevelServices" }, { template: "Yard/Block", position: [0, -0.5, 0], scale: [90, 1, 90] },
              { template: "Player/Player", position: [0, 0.05, -40] },
              { name: "Gate", position: [0, 0, -40], components: [{ $type: "EntryPoint", tag: "gate" }] },
            """);
        for (int i = 0; i < Wolves; i++)
        {
            text.Append($$"""{ template: "Creatures/Wolf", position: [{{(i % 6 * 8) - 20}}, 0, {{(i / 6 * 8) - 10}}] },""");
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

        return text.Append("] }").ToString();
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

    private void Go(string level)
    {
        var scene = new SceneReference($"Content/Loadable/Levels/{level}.scene");
        ApplicationManager.Instance!.ChangeLevel(new Transfer(scene, "gate"));
        FinishLoading();
    }

    private void FinishLoading()
    {
        for (int i = 0; i < 400 && ApplicationManager.Instance is not { IsLoading: false }; i++)
        {
            _test.Run(1, 0.05f);
        }
    }

    private void Note()
    {
        if (_test.World.Scenes.Active.Name == "Pack")
        {
            _saved = Describe();
        }
    }

    /// <summary>After all who hear that the level wakes.</summary>
    private void CheckLast()
    {
        EventManager.Instance.OnStartAI -= Check;
        EventManager.Instance.OnStartAI += Check;
    }

    private void Check()
    {
        if (_test.World.Scenes.Active.Name != "Pack")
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
