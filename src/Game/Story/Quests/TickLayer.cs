using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.QuestSystem;

/// <summary>
/// Watches the world all the time, also before its quest starts and after that has ended. It runs in a copy of its own.
/// </summary>
public sealed class TickLayer : ActionsLayer
{
    public override void UpdateLayer()
    {
        if (PlayerQuestsHolder.Instance.IfExists() is { } holder && holder.IsTickQuestStateMachine(Owner))
        {
            base.UpdateLayer();
        }
    }
}
