using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Switches an object of the level by its id. It isn't remembered: see <see cref="SetObjectState"/>.</summary>
[Phrase("show object {target}", Sets = "state: yes")]
[Phrase("hide object {target}", Sets = "state: no")]
public sealed class SetObjectActive : Action, IOnEnterHandler
{
    [Authored] private SceneObjectReference target = new();
    [Authored] private bool state;

    public void OnEnter(Transition? transition)
    {
        if (target.Object.IfExists() is { } switched)
        {
            switched.SetActive(state);
        }
        else
        {
            Log.Error("Not set state or game object to activate/deactivate", this);
        }
    }
}
