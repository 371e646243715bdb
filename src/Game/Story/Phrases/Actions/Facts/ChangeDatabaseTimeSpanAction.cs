/*
 * Adds the time since the last reading of the clock to a time-span fact, or subtracts it. OnEnter
 * sets the mark, and each Update measures from it and moves it on, so no stretch counts twice.
 */
using System;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Counts the time that the machine stays in this node. Where the clock jumps, the whole jump counts.</summary>
[Phrase("count time in {reference}", Sets = "type: Add")]
[Phrase("count time down in {reference}", Sets = "type: Substract")]
public sealed class ChangeDatabaseTimeSpanAction : Action, IOnEnterHandler, IOnUpdateHandler
{
    [Authored, Holds(typeof(TimeSpanDatabaseVariable))] private DatabaseVaribleReference? reference;
    [Authored] private ChangeKind type;

    private double previousTime = GameClock.Seconds;

    public enum ChangeKind
    {
        Add = 0,
        Substract = 1,
    }

    public void OnEnter(Transition? transition) => previousTime = GameClock.Seconds;

    public void Update()
    {
        var passed = TimeSpan.FromSeconds(GameClock.Seconds - previousTime);
        // The mark moves on before the lookup, so time that passes while no fact is found is
        // dropped and not added later.
        previousTime = GameClock.Seconds;
        if (reference.Find<TimeSpanDatabaseVariable>(this) is { } fact)
        {
            fact.TimeSpan += type == ChangeKind.Add ? passed : -passed;
        }
    }
}
