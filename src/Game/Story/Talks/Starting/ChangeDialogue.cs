using Emberwold.Engine;
using Emberwold.WorldMachine;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold.OrmBelWorldMachine;

/// <summary>
/// Gives a character another talk to offer. One who isn't in the level has it from the next save on, and finds it when he is.
/// </summary>
[MenuLocation("Dialogue system/Change dialogue")]
[Phrase("{charactedId} now says {dialogue}")]
[Phrase("say {dialogue} from now on")]
public sealed class ChangeDialogue : Action, IOnEnterHandler
{
    /// <summary>Without one, whoever the machine belongs to.</summary>
    [Authored, UsesName("person")] private StringVariable? charactedId;
    [Authored] private DialogueStateMachine? dialogue;

    public void OnEnter(Transition? transition)
    {
        if (dialogue == null)
        {
            Log.Error("Dialogue to change is null", this);
            return;
        }

        var change = new DialogueSaveData { CurrentDialogue = dialogue };
        CharacterNames.Change(charactedId, this, npc => npc.Dialogue = dialogue, id =>
        {
            Log.Info($"Dialogue change saved for {id}. The new dialogue is {change.currentDialogueId}");
            PlayerSaveManager.AddSave(id, RecordJson.Write(change));
        });
    }
}
