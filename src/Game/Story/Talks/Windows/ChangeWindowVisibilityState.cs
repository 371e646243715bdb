using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

[Phrase("show window {dialogueWindowType} if {setVisible}")]
public sealed class ChangeWindowVisibilityState : ChangeDialogueWindowVisibilityStateAction
{
    [Authored] private BoolVariable? setVisible;

    protected override bool SetsVisible => setVisible != null && setVisible.BoolValue;
}
