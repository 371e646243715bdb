namespace Emberwold;

/// <summary>Prepares itself when it gets the creature, before it acts.</summary>
public interface IInitializableAnimalBehaviour
{
    void InitializeBehaviour(IAnimalBehaviour? previousBehaviour);
}
