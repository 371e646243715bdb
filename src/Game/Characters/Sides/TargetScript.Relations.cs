/*
 * Settles whether two people are enemies in three steps: personal enmity, then personal
 * friendship, then the factions' table. The personal part lies in one set per person, which
 * SetPersonalRelation and RemoveRelationToTeam change, telling TeamsInfo each time.
 */
using System.Collections.Generic;

namespace Emberwold.Vantrel;

/// <content>Friend or enemy: what two people think of each other's factions goes before what the factions think.</content>
public sealed partial class TargetScript
{
    private HashSet<RelationInfo> relationInfo = new();

    /// <summary>An enmity on either side beats all friendship.</summary>
    public static Relation GetPersonalRelationBetween(TargetScript first, TargetScript second)
    {
        if (first.IsPersonalEnemy(second.myTeamID) || second.IsPersonalEnemy(first.myTeamID))
        {
            return Relation.Enemy;
        }

        // One friendly side is enough, even if the table has the factions at war. The table is
        // asked only when neither has a personal friendship.
        bool areFriends = first.IsPersonalFriend(second.myTeamID) || second.IsPersonalFriend(first.myTeamID)
            || !TeamsInfo.Info.IsEnemy(second.myTeamID, first.myTeamID);
        return areFriends ? Relation.Friend : Relation.Enemy;
    }

    public static bool IsEnemies(TargetScript first, TargetScript second)
    {
        return GetPersonalRelationBetween(first, second) == Relation.Enemy;
    }

    public static bool IsFriends(TargetScript first, TargetScript second) => !IsEnemies(first, second);

    public bool IsPersonalEnemy(int team) => IsPersonalRelation(team, Relation.Enemy);

    public bool IsPersonalFriend(int team) => IsPersonalRelation(team, Relation.Friend);

    public bool IsPersonalRelation(int team, Relation relation)
    {
        foreach (RelationInfo info in relationInfo)
        {
            if (info.RelationToFraction == relation && info.Fraction.Reference == team)
            {
                return true;
            }
        }

        return false;
    }

    public void SetPersonalRelation(int team, Relation relation)
    {
        // The old entry has to go first: the set tells Enemy and Friend apart, so both would stay
        // for one team, and the enmity would keep winning over a new friendship.
        Forget(team);
        relationInfo.Add(new RelationInfo(team, relation));
        TeamsInfo.UpdateDueToChange();
    }

    public void RemoveRelationToTeam(int team)
    {
        Forget(team);
        TeamsInfo.UpdateDueToChange();
    }

    /// <summary>
    /// Goes by team alone, whatever the relation, and does nothing if there is no entry.
    /// </summary>
    private void Forget(int team) => relationInfo.RemoveWhere(info => info.Fraction.Reference == team);
}
