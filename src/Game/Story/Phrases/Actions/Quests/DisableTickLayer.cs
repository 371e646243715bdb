using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>Switches the layer that says so off for the rest of the game. Only one that watches the world can be.</summary>
[MenuLocation("Quest system/Disable tick layer")]
[Phrase("watch no more")]
public sealed class DisableTickLayer : Action, IOnEnterHandler
{
    public void OnEnter(Transition? transition)
    {
        if (PlayerQuestsHolder.Instance.IfExists() is { } holder && ParentNode!.ParentLayer.IfExists() is TickLayer layer)
        {
            holder.DisableTickLayer(layer);
        }
    }
}
