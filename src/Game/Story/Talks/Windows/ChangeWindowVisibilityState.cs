/*
 * Shows or hides a window by a bool variable, which is read when the state is entered.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

[MenuLocation("Dialogue system/Windows management/Change window visibility state")]
[Phrase("show window {dialogueWindowType} if {setVisible}")]
public sealed class ChangeWindowVisibilityState : ChangeDialogueWindowVisibilityStateAction
{
    [Authored] private BoolVariable? setVisible;

    /// <summary>
    /// With no variable set this is false, and the window is hidden.
    /// </summary>
    protected override bool SetsVisible => setVisible != null && setVisible.BoolValue;
}
