/*
 * Asks TeamsInfo whether the first faction counts the second as its enemy, and compares the answer
 * with what the author expects.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Whether two factions fight each other.</summary>
[Phrase("{firstFraction} are enemies of {secondFraction}", Sets = "compareType: IsEnemyWith", Not = "compareType: IsFriendWith")]
public sealed class CheckFractionRelation : Condition
{
    [Authored] private FractionReference firstFraction = new();
    [Authored] private FractionReference secondFraction = new();
    [Authored] private CompareType compareType;

    public enum CompareType
    {
        IsEnemyWith = 0,
        IsFriendWith = 1,
    }

    public override int Complexity => 200;

    public override bool IsSatisfied
    {
        get
        {
            // Both error cases return false whatever the compareType, so a wrongly set condition
            // doesn't hold as friendship either.
            if (!firstFraction.IsSet || !secondFraction.IsSet)
            {
                Log.Error("Fractions to check has not been set correctly", this);
                return false;
            }

            if (firstFraction.Reference == secondFraction.Reference)
            {
                Log.Error("Can't compare relations with the same frations", this);
                return false;
            }

            bool areEnemies = TeamsInfo.Info.IsEnemy(firstFraction.Reference, secondFraction.Reference);
            // IsFriendWith only means not enemies: with areEnemies false, the right side is false
            // too and the condition holds. Factions that are merely neutral would pass the same
            // way.
            return areEnemies == (compareType == CompareType.IsEnemyWith);
        }
    }
}
