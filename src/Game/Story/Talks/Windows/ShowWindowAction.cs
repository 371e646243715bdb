using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

[Phrase("show window {dialogueWindowType}")]
public sealed class ShowWindowAction : ChangeDialogueWindowVisibilityStateAction
{
    protected override bool SetsVisible => true;
}
