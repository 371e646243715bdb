/*
 * Compares an authored moment from the story's database with GameClock.Now, and NotPassed is the
 * exact contrary of Passed once that moment is found.
 */
using System;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Whether a moment on the game's clock has come.</summary>
[Phrase("{variableToCheck} has come", Sets = "type: Passed", Not = "type: NotPassed")]
public sealed class CheckDueTime : Condition
{
    [Authored, Holds(typeof(TimeSpanDatabaseVariable))] private DatabaseVaribleReference? variableToCheck;
    [Authored] private CompareType type;

    public enum CompareType
    {
        Passed = 0,
        NotPassed = 1,
    }

    public override int Complexity => 10;

    public override bool IsSatisfied
    {
        get
        {
            // An unset reference holds under either type, so it blocks nothing.
            if (variableToCheck is not { IsSet: true })
            {
                return true;
            }

            // A variable that can't be found gives false under both types. The due moment itself
            // counts as passed: Passed includes equality, NotPassed doesn't.
            return variableToCheck.Find<TimeSpanDatabaseVariable>(this) is { } due && type switch
            {
                CompareType.Passed => GameClock.Now >= due.TimeSpan,
                CompareType.NotPassed => GameClock.Now < due.TimeSpan,
                _ => throw new InvalidOperationException("Not implemented comparison type"),
            };
        }
    }
}
