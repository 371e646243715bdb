using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>Lets an event of a level change a fact.</summary>
public sealed class DatabaseBoolChanger : Component
{
    [Authored, Holds(typeof(BoolDatabaseVariable))] private DatabaseVaribleReference? variable;
    [Authored] private SetBoolDatabaseAction.ChangeType changeType;

    public void Change() => SetBoolDatabaseAction.Change(variable, changeType, this);
}
