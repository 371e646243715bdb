namespace Emberwold.WorldMachine;

/// <summary>Remembers for a save which step each layer of a machine has reached.</summary>
public interface IStateChangeListener
{
    /// <summary>Without a state there is nothing to remember of the layer any more.</summary>
    void OnStateUpdated(StateMachine stateMachine, string layerName, string? stateName);
}
