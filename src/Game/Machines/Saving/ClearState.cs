namespace Emberwold.WorldMachine;

/// <summary>
/// Forgets what was saved of its layer, and of all machines in levels that belong to this one: of a quest that begins anew.
/// </summary>
[Phrase("forget the steps")]
public sealed class ClearState : StateReport
{
    public override void OnEnter(Transition? transition)
    {
        if (Report(null))
        {
            PlayerSaveManager.RemoveSaves<StateMachineSaveData>(saved => saved.RelatedQuestId == Owner!.GUID);
            ClearStateRequest.Published.Raise(new ClearStateRequest(Owner!));
        }
    }
}
