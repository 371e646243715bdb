using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>What is remembered of machines that belong to this one is to be forgotten. The machine is a running copy.</summary>
public readonly record struct ClearStateRequest(StateMachine Machine)
{
    public static GameEvent<ClearStateRequest> Published { get; } = new();
}
