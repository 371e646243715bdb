/*
 * Stores a deadline in a time-span fact: the clock's reading on entering the node plus an authored
 * delay.
 */
using System;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Sets a moment on the game's clock; see <see cref="CheckDueTime"/>.</summary>
[Phrase("set {reference} to {days} days from now")]
[Phrase("set {reference} to {hours} hours from now")]
[Phrase("set {reference} to {minutes} minutes from now")]
[Phrase("set {reference} to {seconds} seconds from now")]
public sealed class SetDueTime : Action, IOnEnterHandler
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
            // This is a point on the clock and not a length: at 2:00:00 a delay of 30 minutes
            // stores 2:30:00. Entering again counts from the new reading and replaces the old
            // deadline.
            fact.TimeSpan = GameClock.Now + new TimeSpan(days, hours, minutes, seconds);
        }
    }
}
