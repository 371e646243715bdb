/*
 * Keeps a reference to a type for a machine, beginning with a fresh one, not null.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

[SerializableStateMachineObject]
public sealed class TypeReferenceVariable : Variable
{
    [Authored] private TypeReference reference = new();

    public TypeReference Reference
    {
        get => reference;
        set => reference = value;
    }
}
