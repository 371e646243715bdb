/*
 * A yes-or-no fact, whose Copy is a separate object, so changing one leaves the other alone.
 */
namespace Emberwold;

public sealed class BoolDatabaseVariable : WorldMachineDatabaseVariable
{
    public bool value;

    public BoolDatabaseVariable()
    {
    }

    public BoolDatabaseVariable(bool value)
    {
        this.value = value;
    }

    internal override WorldMachineDatabaseVariable Copy() => new BoolDatabaseVariable(value);

    /// <summary>
    /// The assignment's own value, true, is also the answer that the fact was noted; repeating it
    /// changes nothing.
    /// </summary>
    internal override bool NoteOnce() => value = true;
}
