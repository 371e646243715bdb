/*
 * Overwrites a time-span fact, on entering the node, with a length made up of four authored
 * numbers.
 */
using System;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Sets a length of time.</summary>
[Phrase("set {reference} to {days} days")]
[Phrase("set {reference} to {hours} hours")]
[Phrase("set {reference} to {minutes} minutes")]
[Phrase("set {reference} to {seconds} seconds")]
public sealed class SetDatabaseTimeSpanAction : Action, IOnEnterHandler
{
    [Authored, Holds(typeof(TimeSpanDatabaseVariable))] private DatabaseVaribleReference? reference;
    [Authored] private int days;
    [Authored] private int hours;
    [Authored] private int minutes;
    [Authored] private int seconds;

    public void OnEnter(Transition? transition)
    {
        if (reference.Find<TimeSpanDatabaseVariable>(this) is { } fact)
        {
            // The parts add up, and none has to stay below its usual limit: 90 minutes with the
            // rest at 0 gives 1:30:00.
            fact.TimeSpan = new TimeSpan(days, hours, minutes, seconds);
        }
    }
}
