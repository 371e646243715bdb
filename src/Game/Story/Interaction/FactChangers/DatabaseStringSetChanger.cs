using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>
/// Lets an event of a level put a name into a set of facts, or take it out. For makers of levels: see PartsYard.
/// </summary>
public sealed class DatabaseStringSetChanger : Component
{
    [Authored, Holds(typeof(StringDatabaseSet))] private DatabaseVaribleReference? variable;
    [Authored] private string value = "";
    [Authored] private SetChange changeType;

    public void Change() => variable.Find<StringDatabaseSet>(this)?.Change(value, changeType);
}
