namespace Emberwold;

/// <summary>What an <see cref="Animal"/> calls of a behaviour.</summary>
public interface IAnimalBehaviour
{
    /// <summary>It is to have the creature, and hears who had it before. It doesn't act yet.</summary>
    void Init(Animal animal, IAnimalBehaviour? previousBehaviour);

    void DoSuspendBehaviour(IAnimalBehaviour? suspendedBy);

    void ContinueBehaviour(Animal animal, IAnimalBehaviour? previousBehaviour);

    void LunchBehaviour();

    void Finish();

    /// <summary>Ends it without a word: the creature is dead.</summary>
    void Stop();
}
