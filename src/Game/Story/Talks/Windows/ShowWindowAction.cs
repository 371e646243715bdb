/*
 * Makes the inherited visibility action the one that shows a dialogue window, by answering true to
 * SetsVisible.
 */
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

[MenuLocation("Dialogue system/Windows management/Show window")]
[Phrase("show window {dialogueWindowType}")]
public sealed class ShowWindowAction : ChangeDialogueWindowVisibilityStateAction
{
    protected override bool SetsVisible => true;
}
