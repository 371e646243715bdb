namespace Emberwold.WorldMachine;

/// <summary>What the player has done can't be made good. He may go on, but no longer save.</summary>
[Phrase("fail the game")]
public sealed class FailGame : Action, IOnEnterHandler
{
    public void OnEnter(Transition? transition) => Player.Instance!.FailGame();
}
