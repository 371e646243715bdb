/*
 * Compares a time span kept in the story's database with one put together from the authored days,
 * hours, minutes and seconds. The game's clock plays no part: only the stored value is read.
 */
using System;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

[Phrase("{variableToCheck} is less than {days} days", Sets = "type: Less")]
[Phrase("{variableToCheck} is less than {hours} hours", Sets = "type: Less")]
[Phrase("{variableToCheck} is less than {minutes} minutes", Sets = "type: Less")]
[Phrase("{variableToCheck} is less than {seconds} seconds", Sets = "type: Less")]
[Phrase("{variableToCheck} is more than {days} days", Sets = "type: Greater")]
[Phrase("{variableToCheck} is more than {hours} hours", Sets = "type: Greater")]
[Phrase("{variableToCheck} is more than {minutes} minutes", Sets = "type: Greater")]
[Phrase("{variableToCheck} is more than {seconds} seconds", Sets = "type: Greater")]
public sealed class DatabaseTimeSpanCondition : Condition
{
    [Authored, Holds(typeof(TimeSpanDatabaseVariable))] private DatabaseVaribleReference? variableToCheck;
    /// <summary>
    /// The four units add up. Each phrase names one of them, and those left at 0 add nothing.
    /// </summary>
    [Authored] private int days;
    [Authored] private int hours;
    [Authored] private int minutes;
    [Authored] private int seconds;
    [Authored] private CompareType type;

    public enum CompareType
    {
        Less = 0,
        Greater = 1,
    }

    public override int Complexity => 100;

    public override bool IsSatisfied
    {
        get
        {
            // An unset reference holds for Less and Greater alike.
            if (variableToCheck is not { IsSet: true })
            {
                return true;
            }

            // A unit may exceed its usual range: 30 hours become 1 day and 6 hours, as much as
            // days 1 with hours 6.
            var span = new TimeSpan(days, hours, minutes, seconds);
            // Both comparisons are strict, so a span exactly as long satisfies neither, and
            // neither does a variable that can't be found.
            return variableToCheck.Find<TimeSpanDatabaseVariable>(this) is { } fact && type switch
            {
                CompareType.Less => fact.TimeSpan < span,
                CompareType.Greater => fact.TimeSpan > span,
                _ => throw new InvalidOperationException("Not implemented comparison type"),
            };
        }
    }
}
