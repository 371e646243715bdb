/*
 * Applies the shared set check to sets of strings. The base class does the comparing; this one
 * supplies the reference to the set.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

[Phrase("{variable} contains {value}", Sets = "compareType: Contains", Not = "compareType: Absent")]
public sealed class CheckDatabaseStringSet : CheckDatabaseSet<StringDatabaseSet, string>
{
    [Authored, Holds(typeof(StringDatabaseSet))] private DatabaseVaribleReference? variable;

    private protected override DatabaseVaribleReference? Variable => variable;
}
