/*
 * Provides behaviours that only record which calls they receive, so that a test can compare the
 * order in which an Animal starts, suspends, continues and finishes them.
 */
using System.Collections.Generic;

namespace Emberwold.Tests;

/// <summary>A behaviour that writes down what it is told.</summary>
internal abstract class NotedBehaviour : AnimalBehaviour, IInitializableAnimalBehaviour, IStartAnimalBehaviourHandler,
    ISuspendAnimalBehaviourHandler, IContinueAnimalBehaviourHandler, IFinishableAnimalBehaviour
{
    /// <summary>
    /// Shared by all instances, so notes of different behaviours form one sequence. They stay until
    /// somebody clears the list.
    /// </summary>
    public static List<string> Notes { get; } = new();

    public virtual void InitializeBehaviour(IAnimalBehaviour? previousBehaviour) => Note("init");

    public void StartBehaviour() => Note("start");

    public void SuspendBehaviour(IAnimalBehaviour? suspendedBy) => Note("suspend");

    public virtual void ContinueBehaviour(IAnimalBehaviour? previousBehaviour) => Note("continue");

    public void FinishBehaviour() => Note("finish");

    /// <summary>
    /// GetType gives the derived class, as in "Grazing start".
    /// </summary>
    private void Note(string what) => Notes.Add($"{GetType().Name} {what}");
}

internal sealed class Grazing : NotedBehaviour;

internal sealed class Fleeing : NotedBehaviour;

/// <summary>Gives the creature to another one as soon as it gets it.</summary>
internal sealed class Hesitating : NotedBehaviour
{
    public override void InitializeBehaviour(IAnimalBehaviour? previousBehaviour)
    {
        base.InitializeBehaviour(previousBehaviour);
        // Its own "init" is noted before it gives way.
        Animal!.OverrideBehaviour<Fleeing>(autoStart: true);
    }
}
