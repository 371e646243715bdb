namespace Emberwold.WorldMachine;

/// <summary>Runs a machine.</summary>
public interface IStateMachineOwner
{
    /// <summary>What is written in the file.</summary>
    StateMachine? StateMachine { get; }

    /// <summary>The copy that runs.</summary>
    StateMachine? RuntimeStateMachine { get; }
}
