namespace Emberwold;

/// <summary>A fact. Its fields are what a save holds, under their names.</summary>
public abstract class WorldMachineDatabaseVariable
{
    internal abstract WorldMachineDatabaseVariable Copy();

    /// <summary>What it tells of has happened, perhaps once more. False for a fact that can't say so.</summary>
    internal virtual bool NoteOnce() => false;
}
