/*
 * Holds the player's skill levels and unspent points, and turns levels into the factors of Perks.
 * The indexer copies a Stat asset when its key is first asked for, and later calls share that copy
 * through the stats dictionary. Saving writes the copies made so far; loading destroys them and
 * builds new ones from the saved game.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>What the player has learned, and the points that he may still spend.</summary>
public sealed class StatStateHolder : Singleton<StatStateHolder>
{
    /// <summary>
    /// These keys must equal the names of Stat assets in the folder. One without an asset logs an
    /// error and counts as level 0.
    /// </summary>
    public const string WeaponUsage = "weapon_usage";
    public const string Accuracy = "accuracy";
    public const string ReloadingSpeed = "reloading_speed";
    public const string Charisma = "charisma";
    public const string Stamina = "stamina";

    private const string Folder = "Stats";
    private const string statKey = "player stats";
    private const string statsPointKey = "player stats points";

    [Authored] private int statsPoints = 300;
    [Authored] private Perks perks = new();

    private readonly Dictionary<string, Stat> stats = new();
    /// <summary>
    /// The authored points, kept because statsPoints changes in play; Load falls back on them when
    /// the save holds none.
    /// </summary>
    private int pointsOfNewGame;

    public static IReadOnlyList<Stat> AllStats => Assets.LoadAll<Stat>(Folder);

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

    public Perks Perks => perks;

    public float StaminaReduceScale => perks.stamina.GetStaminaReduceScale(GetLevel(Stamina));

    public float StaminaGrowthScale => perks.stamina.GetStaminaGrowthScale(GetLevel(Stamina));

    /// <summary>The player's own copy, or none where nobody can learn that.</summary>
    public Stat? this[string key]
    {
        get
        {
            if (!stats.TryGetValue(key, out Stat? stat))
            {
                Stat? asset = Find(key);
                if (asset != null)
                {
                    // Levels are raised on the copy, so the shared asset stays as authored.
                    stat = Objects.CopyAsset(asset);
                    stat.Name = key;
                    stats.Add(key, stat);
                }
            }

            return stat;
        }
    }

    public int GetLevel(string key) => this[key].IfExists()?.Level ?? 0;

    public void AddStatPoints(int count) => statsPoints += count;

    /// <summary>
    /// Subtracts without a check: 400 from 300 leaves -100, so the caller must compare with
    /// StatsPoints first.
    /// </summary>
    public void ComsumePoints(int count) => statsPoints -= count;

    protected override void OnCreated()
    {
        base.OnCreated();
        pointsOfNewGame = statsPoints;
        EventManager.Instance.OnSaveGame += Save;
        EventManager.Instance.OnLoadGame += Load;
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
        // A skill that was never asked for isn't in the dictionary and so isn't saved; after
        // loading it starts from its asset.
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
            // Copies fetched before a load are gone after it, so ask the indexer again instead of
            // keeping one.
            Objects.Destroy(stat);
        }

        stats.Clear();
        foreach ((string key, string state) in PlayerSaveManager.LoadSave<Dictionary<string, string>>(statKey) ?? [])
        {
            try
            {
                // The indexer makes the fresh copy, and Deserialize sets its level without raising
                // OnLevelChanged. The try stands inside the loop, so one unreadable entry is
                // logged and the rest still load.
                this[key].IfExists()?.Deserialize(state);
            }
            catch (Exception error)
            {
                Log.Error($"Error deserializing stat: {error.Message}", this);
            }
        }
    }
}
