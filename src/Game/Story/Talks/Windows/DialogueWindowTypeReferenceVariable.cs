using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

[SerializableStateMachineObject]
public sealed class DialogueWindowTypeReferenceVariable : Variable
{
    [Authored] private DialogueWindowTypeReference reference = new();

    public DialogueWindowTypeReference Reference => reference;
}
