using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// All factions, which of them are enemies and which are friends for good. The game plays with a copy of the table that it ships
/// with. What changes in it is saved; who asks often follows <see cref="OnChanged"/>.
/// </summary>
public sealed class TeamsInfo : DataAsset
{
    internal const string Folder = "AI";

    private static TeamsInfo? teamsInfo;

    [Authored] private List<Team> teams = new();
    [Authored] private List<TeamsPair> enemies = new();

    /// <summary>These are never enemies, whatever the list above says.</summary>
    [Authored] private List<TeamsPair> permanentFriends = new();

    [RunTimeOnly] private HashSet<TeamsPair>? enemiesHashSet;
    [RunTimeOnly] private HashSet<TeamsPair>? permanentFriendsHashSet;

    static TeamsInfo()
    {
        Assets.Forgotten += static () => teamsInfo = null;
    }

    public static event Action? OnChanged;

    /// <summary>The table of the game in progress.</summary>
    public static TeamsInfo Info
    {
        get
        {
            if (teamsInfo == null)
            {
                Reset();
            }

            return teamsInfo!;
        }
    }

    public IReadOnlyList<Team> Teams => teams;

    private HashSet<TeamsPair> Enemies => enemiesHashSet ??= new(enemies);

    private HashSet<TeamsPair> PermanentFriends => permanentFriendsHashSet ??= new(permanentFriends);

    /// <summary>Back to the factions and relations that the game ships with.</summary>
    public static void Reset()
    {
        TeamsInfo? shipped = Assets.LoadAll<TeamsInfo>(Folder).FirstOrDefault();
        teamsInfo = shipped == null ? new TeamsInfo() : Objects.CopyAsset(shipped);
        UpdateDueToChange();
    }

    public static string Save()
    {
        return RecordJson.Write(new Relations { enemies = Info.enemies, permanentFriends = Info.permanentFriends });
    }

    public static void UpdateDueToChange() => OnChanged?.Invoke();

    /// <summary>Takes relations over from a save. The factions themselves are always those of the content.</summary>
    public void Load(string? state)
    {
        var relations = new Relations { enemies = enemies, permanentFriends = permanentFriends };
        RecordJson.Overwrite(relations, state);
        enemies = relations.enemies;
        permanentFriends = relations.permanentFriends;
        enemiesHashSet = null;
        permanentFriendsHashSet = null;
        UpdateDueToChange();
    }

    public Team? GetTeamById(int id)
    {
        foreach (Team team in teams)
        {
            if (team.Id == id)
            {
                return team;
            }
        }

        return null;
    }

    public bool IsPermanentFriends(int first, int second) => PermanentFriends.Contains(new TeamsPair(first, second));

    public bool IsEnemy(int first, int second)
    {
        return first != second && !IsPermanentFriends(first, second) && Enemies.Contains(new TeamsPair(first, second));
    }

    /// <summary>An enmity between friends for good is only noted: it holds once they no longer are.</summary>
    public void MakeEnemy(int first, int second, bool ignorePermanentFriendship)
    {
        if (first == second || (!ignorePermanentFriendship && IsPermanentFriends(first, second)))
        {
            return;
        }

        var pair = new TeamsPair(first, second);
        if (Enemies.Add(pair))
        {
            enemies.Add(pair);
            UpdateDueToChange();
        }
    }

    public void MakeFriend(int first, int second)
    {
        if (IsEnemy(first, second))
        {
            Remove(enemies, Enemies, first, second);
            UpdateDueToChange();
        }
    }

    public void MakePermanentFriends(int first, int second)
    {
        MakeFriend(first, second);
        var pair = new TeamsPair(first, second);
        if (PermanentFriends.Add(pair))
        {
            permanentFriends.Add(pair);
        }
    }

    public void RemoveFromPermanentFriendsList(int first, int second)
    {
        Remove(permanentFriends, PermanentFriends, first, second);
    }

    public void ForceUpdate() => UpdateDueToChange();

    public void ForEachEnemyTeam(int teamId, Action<Team> action) => ForEachOther(enemies, teamId, action);

    public void ForEachPermanentFriend(int teamId, Action<Team> action) => ForEachOther(permanentFriends, teamId, action);

    /// <summary>Fills a list with the factions that fight this one, in the order of their ids.</summary>
    public void GetEnemies(int teamId, List<int> ids)
    {
        CollectOthers(enemies, teamId, ids);
        ids.RemoveAll(id => IsPermanentFriends(teamId, id));
    }

    public void GetEnemies(int teamId, List<Team> found)
    {
        var ids = new List<int>();
        GetEnemies(teamId, ids);
        Find(ids, found);
    }

    public void GetPermanentFriends(int teamId, List<int> ids) => CollectOthers(permanentFriends, teamId, ids);

    public void GetPermanentFriends(int teamId, List<Team> found)
    {
        var ids = new List<int>();
        GetPermanentFriends(teamId, ids);
        Find(ids, found);
    }

    /// <summary>Fills a list with all factions that the first one doesn't name.</summary>
    public void GetOther(List<int> basic, List<int> result)
    {
        result.Clear();
        foreach (Team team in teams)
        {
            if (!basic.Contains(team.Id))
            {
                result.Add(team.Id);
            }
        }
    }

    private static void Remove(List<TeamsPair> pairs, HashSet<TeamsPair> mirror, int first, int second)
    {
        var pair = new TeamsPair(first, second);
        pairs.RemoveAll(pair.Equals);
        mirror.Remove(pair);
    }

    private void ForEachOther(List<TeamsPair> pairs, int teamId, Action<Team> action)
    {
        foreach (TeamsPair pair in pairs)
        {
            if (pair.IsMatch(teamId) && GetTeamById(pair.First == teamId ? pair.Second : pair.First) is { } other)
            {
                action(other);
            }
        }
    }

    private void CollectOthers(List<TeamsPair> pairs, int teamId, List<int> ids)
    {
        ids.Clear();
        foreach (TeamsPair pair in pairs)
        {
            int other = pair.First == teamId ? pair.Second : pair.First;
            if (pair.IsMatch(teamId) && GetTeamById(other) is not null)
            {
                ids.Add(other);
            }
        }

        ids.Sort();
    }

    private void Find(List<int> ids, List<Team> found)
    {
        found.Clear();
        foreach (int id in ids)
        {
            found.Add(GetTeamById(id)!);
        }
    }

    /// <summary>What a save keeps.</summary>
    private sealed class Relations
    {
        public List<TeamsPair> enemies = new();
        public List<TeamsPair> permanentFriends = new();
    }
}
