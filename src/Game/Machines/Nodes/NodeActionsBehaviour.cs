namespace Emberwold.WorldMachine;

/// <summary>Holds what a node does.</summary>
public abstract class NodeActionsBehaviour : NodeBehaviour
{
    /// <summary>Whether no action needs more time.</summary>
    public abstract bool IsReadyToExit { get; }

    public abstract bool ContanisAction(Action action);
}
