namespace Emberwold.WorldMachine;

/// <summary>Saves the game where it is saved by itself.</summary>
[Phrase("save the game")]
public sealed class Autosave : Action, IOnEnterHandler
{
    public void OnEnter(Transition? transition) => ApplicationManager.Instance!.SaveByItself();
}
