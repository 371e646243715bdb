using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>
/// Lets an event of a level put a number into a set of facts, or take it out. For makers of levels: see PartsYard.
/// </summary>
public sealed class DatabaseIntegerSetChanger : Component
{
    [Authored, Holds(typeof(IntegerDatabaseSet))] private DatabaseVaribleReference? variable;
    [Authored] private int value;
    [Authored] private SetChange changeType;

    public void Change() => variable.Find<IntegerDatabaseSet>(this)?.Change(value, changeType);
}
