/*
 * Hides the window of the named class; the base does the work, with visibility fixed at false.
 */
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

[MenuLocation("Dialogue system/Windows management/Hide window")]
[Phrase("hide window {dialogueWindowType}")]
public sealed class HideWindowAction : ChangeDialogueWindowVisibilityStateAction
{
    protected override bool SetsVisible => false;
}
