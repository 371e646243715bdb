using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>Which talk a character has to offer, as saves hold it.</summary>
public sealed class DialogueSaveData
{
    public string currentDialogueId = "";

    /// <summary>None where the game has no such talk.</summary>
    public DialogueStateMachine? CurrentDialogue
    {
        get => currentDialogueId.Length == 0 ? null
            : Assets.Load<DialogueStateMachine>(MachineFiles.TalkFolder + currentDialogueId);
        set => currentDialogueId = value == null ? "" : value.DialogueID;
    }
}
