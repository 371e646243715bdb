using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>Lets an event of a level change a number. For makers of levels: see PartsYard.</summary>
public sealed class DatabaseIntegerChanger : Component
{
    [Authored, Holds(typeof(IntegerDatabaseVariable))] private DatabaseVaribleReference? variable;
    [Authored] private SetIntegerDatabaseAction.ChangeType changeType;
    [Authored] private int value;

    public void Change() => SetIntegerDatabaseAction.Change(variable, changeType, value, this);
}
