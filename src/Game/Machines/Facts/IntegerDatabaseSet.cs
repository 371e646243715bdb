/*
 * A set of whole numbers; each copy gets a list of its own.
 */
namespace Emberwold;

public sealed class IntegerDatabaseSet : DatabaseSet<int>
{
    internal override WorldMachineDatabaseVariable Copy() => new IntegerDatabaseSet { set = [.. set] };
}
