using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

[Phrase("hide window {dialogueWindowType}")]
public sealed class HideWindowAction : ChangeDialogueWindowVisibilityStateAction
{
    protected override bool SetsVisible => false;
}
