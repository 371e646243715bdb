using Emberwold.Engine;
using Emberwold.WorldMachine;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold.OrmBelWorldMachine;

/// <summary>
/// Gives a character another talk to offer. One who isn't in the level has it from the next save on, and finds it when he is.
/// </summary>
[Phrase("{charactedId} now says {dialogue}")]
[Phrase("say {dialogue} from now on")]
public sealed class ChangeDialogue : Action, IOnEnterHandler
{
    /// <summary>Without one, whoever the machine belongs to.</summary>
    [Authored] private StringVariable? charactedId;
    [Authored] private DialogueStateMachine? dialogue;

    public void OnEnter(Transition? transition)
    {
        if (dialogue == null)
        {
            Log.Error("Dialogue to change is null", this);
            return;
        }

        if (FindCharacterId() is not { Length: > 0 } id)
        {
            Log.Error($"Can't get NPC component of {charactedId.IfExists()}", this);
            return;
        }

        NPC? npc = NPC.GetNPC(id);
        if (npc != null)
        {
            npc.Dialogue = dialogue;
        }
        else
        {
            new DialogueChanger(dialogue, id).Wait();
        }
    }

    private string? FindCharacterId()
    {
        if (charactedId != null && !string.IsNullOrEmpty(charactedId.Value))
        {
            return charactedId.Value;
        }

        Entity? owner = Owner!.OwnerObject;
        return owner == null ? null : owner.Get<NPC>()?.CharacterId;
    }

    /// <summary>A change that waits for a save. Another game that begins before that mustn't have it.</summary>
    private sealed class DialogueChanger(DialogueStateMachine dialogue, string charactedId)
    {
        public void Wait()
        {
            EventManager.Instance.OnSaveGame += Save;
            EventManager.Instance.OnLevelReloadStart += Cancel;
            EventManager.Instance.OnGameExit += Cancel;
        }

        private void Save()
        {
            Log.Info($"Dialogue change saved for {charactedId}. The new dialogue is {dialogue.DialogueID}");
            PlayerSaveManager.AddSave(charactedId, RecordJson.Write(new DialogueSaveData { CurrentDialogue = dialogue }));
            Cancel();
        }

        private void Cancel()
        {
            EventManager.Instance.OnSaveGame -= Save;
            EventManager.Instance.OnLevelReloadStart -= Cancel;
            EventManager.Instance.OnGameExit -= Cancel;
        }
    }
}
