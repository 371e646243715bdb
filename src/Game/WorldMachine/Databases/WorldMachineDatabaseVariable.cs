namespace Emberwold;

/// <summary>A fact. Its fields are what a save holds, under their names.</summary>
public abstract class WorldMachineDatabaseVariable
{
    internal abstract WorldMachineDatabaseVariable Copy();
}
