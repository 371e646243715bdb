namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>What the history page makes of a statement.</summary>
public enum StatementType
{
    Dialogue = 0,

    /// <summary>News of a quest.</summary>
    Update = 1,
    ImportantDialogue = 2,
}
