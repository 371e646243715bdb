namespace Emberwold.WorldMachine;

/// <summary>What becomes of a value in a set of facts.</summary>
public enum SetChange
{
    Add = 0,
    Remove = 1,
}
