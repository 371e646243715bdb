using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>No answer, but a way back to the question after a trade: what the player owns decides what he may answer.</summary>
public sealed class AskAgain : DialogueExitAction, IOnEnterHandler
{
    private int trades;

    public override bool IsReady => CountTrades() != trades;

    public void OnEnter(Transition? transition) => trades = CountTrades();

    private int CountTrades() => Owner is DialogueStateMachine ? ((DialogueStateMachine)Owner).Trades : 0;
}
