namespace Emberwold.WorldMachine;

/// <summary>Remembers for a save which step each layer of a machine has reached.</summary>
public interface IStateChangeListener
{
    /// <summary>
    /// Called when a layer has reached a state. Without a state there is nothing more to remember of the layer.
    /// </summary>
    void OnStateUpdated(StateMachine stateMachine, string layerName, string? stateName);
}
