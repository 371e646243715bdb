namespace Emberwold.WorldMachine;

/// <summary>One part of a machine, by its place in the list.</summary>
public sealed class SerializedStatemachineElement
{
    public int id = -1;

    public string serializedData = "";
}
