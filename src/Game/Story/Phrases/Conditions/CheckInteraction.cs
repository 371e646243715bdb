/*
 * Reads an integer fact from the story's database and compares it with a fixed number; the
 * counting itself happens elsewhere, and nothing is changed here.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>How often the player has used something; an <see cref="InteractionSaver"/> counts it.</summary>
[Phrase("{variable} was used less than {count} times", Sets = "compareType: Less")]
[Phrase("{variable} was used {count} times", Sets = "compareType: Equal")]
[Phrase("{variable} was used more than {count} times", Sets = "compareType: Greater")]
public sealed class CheckInteraction : Condition
{
    [Authored, Holds(typeof(IntegerDatabaseVariable))] private DatabaseVaribleReference? variable;
    [Authored] private CompareType compareType;
    [Authored] private int count;

    public enum CompareType
    {
        Less = 0,
        Equal = 1,
        Greater = 2,
    }

    public override int Complexity => 50;

    public override bool IsSatisfied
    {
        get
        {
            // A fact that can't be found is not taken for zero uses: even Less fails then.
            if (variable.Find<IntegerDatabaseVariable>(this) is not { } fact)
            {
                return false;
            }

            // Less and Greater are strict, so the three cases exclude each other. With count 3,
            // Less holds up to 2, Equal at 3 and Greater from 4 on.
            switch (compareType)
            {
                case CompareType.Less:
                    return fact.value < count;
                case CompareType.Equal:
                    return fact.value == count;
                case CompareType.Greater:
                    return fact.value > count;
                default:
                    Log.Error("Unknown compare type", this);
                    return false;
            }
        }
    }
}
