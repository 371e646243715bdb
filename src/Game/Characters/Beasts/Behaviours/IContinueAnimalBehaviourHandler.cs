namespace Emberwold;

/// <summary>Has the creature back.</summary>
public interface IContinueAnimalBehaviourHandler
{
    void ContinueBehaviour(IAnimalBehaviour? previousBehaviour);
}
