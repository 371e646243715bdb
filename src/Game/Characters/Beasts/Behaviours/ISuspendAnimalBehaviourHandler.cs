namespace Emberwold;

/// <summary>Stands back while another behaviour has the creature.</summary>
public interface ISuspendAnimalBehaviourHandler
{
    void SuspendBehaviour(IAnimalBehaviour? suspendedBy);
}
