/*
 * Applies the shared set check to sets of integers. The base class does the comparing; this one
 * supplies the reference to the set.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

[Phrase("{variable} contains {value}", Sets = "compareType: Contains", Not = "compareType: Absent")]
public sealed class CheckDatabaseIntSet : CheckDatabaseSet<IntegerDatabaseSet, int>
{
    [Authored, Holds(typeof(IntegerDatabaseSet))] private DatabaseVaribleReference? variable;

    private protected override DatabaseVaribleReference? Variable => variable;
}
