using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>What the player has learned, and the points that he may still spend.</summary>
public sealed class StatStateHolder : Singleton<StatStateHolder>
{
    public const string WeaponUsage = "weapon_usage";
    public const string Accuracy = "accuracy";
    public const string ReloadingSpeed = "reloading_speed";
    public const string Charisma = "charisma";
    public const string Stamina = "stamina";

    private const string Folder = "Stats";
    private const string statKey = "player stats";
    private const string statsPointKey = "player stats points";

    private static List<Stat>? allStats;

    [Authored] private int statsPoints = 300;

    private readonly Dictionary<string, Stat> stats = new();
    private int pointsOfNewGame;

    [Authored] public Perks Perks { get; private set; } = new();

    public static IReadOnlyList<Stat> AllStats => allStats ??= Assets.LoadAll<Stat>(Folder);

    public static List<string> Keys
    {
        get
        {
            var keys = new List<string>();
            foreach (Stat stat in AllStats)
            {
                keys.Add(stat.Name);
            }

            return keys;
        }
    }

    public int StatsPoints => statsPoints;

    /// <summary>The player's own copy, or none where nobody can learn that.</summary>
    public Stat? this[string key]
    {
        get
        {
            if (!stats.TryGetValue(key, out Stat? stat) && Find(key) is { } asset)
            {
                stat = Objects.CopyAsset(asset);
                stat.Name = key;
                stats.Add(key, stat);
            }

            return stat;
        }
    }

    public int GetLevel(string key) => this[key].IfExists()?.Level ?? 0;

    public void AddStatPoints(int count) => statsPoints += count;

    public void ComsumePoints(int count) => statsPoints -= count;

    protected override void OnCreated()
    {
        base.OnCreated();
        pointsOfNewGame = statsPoints;
        EventManager.Instance.OnSaveGame += Save;
        EventManager.Instance.OnLoadGame += Load;
        Load();
    }

    protected override void OnRemoved()
    {
        EventManager.Instance.OnSaveGame -= Save;
        EventManager.Instance.OnLoadGame -= Load;
    }

    private static Stat? Find(string key)
    {
        foreach (Stat stat in AllStats)
        {
            if (stat.Name == key)
            {
                return stat;
            }
        }

        Log.Error($"There is no skill '{key}'");
        return null;
    }

    private void Save()
    {
        var levels = new Dictionary<string, string>();
        foreach ((string key, Stat stat) in stats)
        {
            levels.Add(key, stat.Serialized);
        }

        PlayerSaveManager.AddSave(statKey, levels);
        PlayerSaveManager.AddSave(statsPointKey, statsPoints);
    }

    private void Load()
    {
        statsPoints = PlayerSaveManager.HasKey(statsPointKey) ? PlayerSaveManager.LoadSave<int>(statsPointKey) : pointsOfNewGame;
        foreach (Stat stat in stats.Values)
        {
            Objects.Destroy(stat);
        }

        stats.Clear();
        if (!PlayerSaveManager.HasKey(statKey) || PlayerSaveManager.LoadSave<Dictionary<string, string>>(statKey) is not { } levels)
        {
            return;
        }

        foreach ((string key, string state) in levels)
        {
            try
            {
                this[key].IfExists()?.Deserialize(state);
            }
            catch (Exception error)
            {
                Log.Error($"Error deserializing stat: {error.Message}", this);
            }
        }
    }
}
