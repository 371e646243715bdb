using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>
/// What decides how somebody gets on in the game, out of its own content: levels, things, people, beasts, quests and the player's
/// body. The simulation has no such numbers itself.
/// </summary>
internal sealed class Valley
{
    /// <summary>That of the player's backpack among the containers.</summary>
    private const int Backpack = 1;

    public Valley()
    {
        // In the order of the story. The hours are those of play at which one usually comes there first.
        Farm = new Place("TestLevel1", 0);
        Quarry = new Place("Quarry", 0.7);
        Sawmill = new Place("Sawmill", 1.6);
        Moor = new Place("Moor", 3.2);
        Adit = new Place("Adit", 6.5);
        Places = [Farm, Quarry, Sawmill, Moor, Adit];

        foreach (WeaponItem weapon in Inventory.AllItems.OfType<WeaponItem>())
        {
            if (Gun.Of(weapon) is { } gun)
            {
                Guns.Add(weapon, gun);
            }
        }

        foreach (DrugItem medicine in Inventory.AllItems.Where(static item => item.GetType() == typeof(DrugItem)).Cast<DrugItem>())
        {
            Medicines.Add(medicine, ReadEffects(medicine));
        }

        Entity needs = Assets.Load<Entity>("Player/Needs")!, player = Assets.Load<Entity>("Player/Player")!;
        Needs = needs.Get<HungryHandler>()!;
        Wounds = needs.GetInChildren<BleedingHandler>(includeInactive: true)!;
        Skills = needs.Get<StatStateHolder>()!;
        Money = player.Get<Player>()!.Read<int>("money");
        HealingOfSleep = player.Get<FPPlayerDamageHandler>()!.Read<float>("sleepHealingAmount");
    }

    public Place Farm { get; }

    public Place Quarry { get; }

    public Place Sawmill { get; }

    public Place Moor { get; }

    public Place Adit { get; }

    public Place[] Places { get; }

    public Roads Roads { get; } = new();

    public List<Errand> Errands { get; } = Errand.ReadAll();

    public Dictionary<BaseItem, Gun> Guns { get; } = new(ReferenceEqualityComparer.Instance);

    /// <summary>Health, and how much blood it stops.</summary>
    public Dictionary<BaseItem, (int Health, int Blood)> Medicines { get; } = new(ReferenceEqualityComparer.Instance);

    public Stack[] Belongings { get; } = Stack.Unpack(SQLite.Instance.GetItems(Backpack, useDefault: true));

    public HungryHandler Needs { get; }

    public BleedingHandler Wounds { get; }

    public StatStateHolder Skills { get; }

    /// <summary>What can be learned, by its name.</summary>
    public Dictionary<string, Stat> Stats { get; } = StatStateHolder.AllStats.ToDictionary(static stat => stat.Name);

    public int Money { get; }

    /// <summary>For each second of the clock's real time.</summary>
    public float HealingOfSleep { get; }

    public static BaseItem Find(string name)
    {
        return Inventory.AllItems.Find(item => item.PrefabName == name) ?? throw new ArgumentException($"There is no {name}.");
    }

    private static (int Health, int Blood) ReadEffects(DrugItem medicine)
    {
        string script = File.ReadAllText(Assets.FindFile("Item scripts/" + medicine.ScriptName, ".txt")!);
        int Read(string effect)
        {
            Match found = Regex.Match(script, @"=(\d+):" + effect);
            return found.Success ? int.Parse(found.Groups[1].ValueSpan, CultureInfo.InvariantCulture) : 0;
        }

        return (Read("heal"), Read("bleeding"));
    }
}
