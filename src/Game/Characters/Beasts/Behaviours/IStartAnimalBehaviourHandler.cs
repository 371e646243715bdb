namespace Emberwold;

/// <summary>Begins to act.</summary>
public interface IStartAnimalBehaviourHandler
{
    void StartBehaviour();
}
