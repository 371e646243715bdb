using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Takes the player to another level, to the entry point with the tag.</summary>
[Phrase("go to {sceneToBeLoad} at {tag}")]
[Phrase("go to {sceneToBeLoad}", Sets = "tag: Road")]
public sealed class LoadScene : Action, IOnEnterHandler
{
    [Authored] private SceneReference sceneToBeLoad = new();
    [Authored] private string tag = "";

    public void OnEnter(Transition? transition) => ApplicationManager.Instance!.ChangeLevel(new Transfer(sceneToBeLoad, tag));
}
