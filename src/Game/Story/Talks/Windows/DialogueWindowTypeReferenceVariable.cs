/*
 * Holds a window class as a variable of a state machine, where
 * ChangeDialogueWindowVisibilityStateAction looks for it.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

[MenuLocation("Dialogue system/Window type reference")]
[SerializableStateMachineObject]
public sealed class DialogueWindowTypeReferenceVariable : Variable
{
    [Authored] private DialogueWindowTypeReference reference = new();

    public DialogueWindowTypeReference Reference => reference;
}
