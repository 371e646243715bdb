/*
 * A set of texts, compared exactly: "Key" and "key" are two values.
 */
namespace Emberwold;

public sealed class StringDatabaseSet : DatabaseSet<string>
{
    internal override WorldMachineDatabaseVariable Copy() => new StringDatabaseSet { set = [.. set] };
}
