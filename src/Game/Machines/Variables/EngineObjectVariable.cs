using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Anything of the engine's: an asset, a component, an object of a level.</summary>
[SerializableStateMachineObject]
public sealed class EngineObjectVariable : Variable
{
    [Authored] private EngineObject? reference;

    public EngineObject? Reference
    {
        get => reference.IfExists();
        set
        {
            if (reference != value)
            {
                reference = value;
                NotifyOnChanged();
            }
        }
    }
}
