/*
 * Keeps an entity for a machine and gives notice only when a different one is set; reading goes
 * through IfExists first.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>An object of a level.</summary>
[SerializableStateMachineObject]
public sealed class ObjectVariable : Variable
{
    private Entity? sceneObject;

    public Entity? Object
    {
        get => sceneObject.IfExists();
        set
        {
            if (sceneObject != value)
            {
                sceneObject = value;
                NotifyOnChanged();
            }
        }
    }
}
