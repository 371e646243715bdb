/*
 * A number fact that can serve as a counter.
 */
namespace Emberwold;

public sealed class IntegerDatabaseVariable : WorldMachineDatabaseVariable
{
    public int value;

    public IntegerDatabaseVariable()
    {
    }

    public IntegerDatabaseVariable(int value)
    {
        this.value = value;
    }

    internal override WorldMachineDatabaseVariable Copy() => new IntegerDatabaseVariable(value);

    internal override bool NoteOnce()
    {
        // Unlike a yes-or-no fact, it grows with each call: 2 becomes 3, then 4.
        value++;
        return true;
    }
}
