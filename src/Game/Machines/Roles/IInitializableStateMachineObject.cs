namespace Emberwold.WorldMachine;

/// <summary>Makes parts of its own as soon as it is in a machine. Copies don't: they have them already.</summary>
public interface IInitializableStateMachineObject
{
    void Initialize();
}
