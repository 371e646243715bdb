using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A creature. Its first <see cref="AnimalBehaviour"/> is its base, what it does by itself; another one may override that for
/// a while. <see cref="Kill"/> ends all of it.
/// </summary>
public sealed class Animal : Component, IStartNPCHandler, IEnableHandler, IBurnHandler
{
    private static readonly List<Animal> animals = new();

    /// <summary>Leaves the object that it stood below in the level, such as a den.</summary>
    [Authored] private bool removeFromParent;

    private readonly List<IAnimalDeathHandler> killHandlers = new();
    private readonly List<IAttackHandler> behaviours = new();
    private AnimalState state;
    private IAnimalBehaviour? overrideBehaviour;
    private IAnimalBehaviour? behaviour;

    public enum AnimalState
    {
        Normal = 0,
        Dead = 1,
    }

    public AnimalState State => state;

    public IAnimalBehaviour? Behaviour => behaviour;

    public IAnimalBehaviour? CurrentOverrideBehaviour => overrideBehaviour;

    public bool IsBehaviourOverrided => overrideBehaviour is not null;

    private bool CanAct => ComponentEnabled && state != AnimalState.Dead;

    /// <summary>Tells all creatures whose base behaviour cares, whatever overrides that just now.</summary>
    public static void DispatchEvent<T>(Action<T>? action)
        where T : class, IAnimalBehaviourEvent
    {
        foreach (Animal animal in animals.ToArray())
        {
            animal.Tell(action);
        }
    }

    public void DispatchEventOnSelf<T>(Action<T>? action)
        where T : class, IAnimalBehaviourEvent
    {
        if (ComponentEnabled)
        {
            Tell(action);
        }
    }

    /// <summary>It runs away, unless it does so already.</summary>
    public void OnBurning(Vector3 from)
    {
        if (!IsOverridedBy<RunFromSound>())
        {
            float reach = Vector3.Distance(from, Transform.Position) + 1f;
            DispatchEventOnSelf<IAnimalBehaviourBlastHandler>(creature => creature.OnBlast(from, reach));
        }
    }

    /// <summary>Gives the creature another base: its first behaviour of the kind. None when it can't or has no such.</summary>
    public T? StartBehaviour<T>(bool autoStart)
        where T : class, IAnimalBehaviour
    {
        if (!CanAct || Entity.Get<T>() is not { } next)
        {
            return null;
        }

        IAnimalBehaviour? former = overrideBehaviour;
        overrideBehaviour = null;
        former?.Finish();
        next.Init(this, behaviour);
        behaviour?.DoSuspendBehaviour(next);
        behaviour = next;
        if (autoStart)
        {
            next.LunchBehaviour();
        }

        return behaviour as T;
    }

    /// <summary>
    /// Whoever has to hand something to the behaviour first takes no automatic start, and calls
    /// <see cref="IAnimalBehaviour.LunchBehaviour"/> himself.
    /// </summary>
    public T? OverrideBehaviour<T>(T? behaviourToBeSet, bool autoStart)
        where T : class, IAnimalBehaviour
    {
        if (!CanAct || behaviourToBeSet is null)
        {
            return null;
        }

        overrideBehaviour?.Finish();
        behaviour?.DoSuspendBehaviour(behaviourToBeSet);
        overrideBehaviour = behaviourToBeSet;
        behaviourToBeSet.Init(this, behaviour);

        // In its preparation the behaviour may have handed the creature to another one.
        if (autoStart && ReferenceEquals(overrideBehaviour, behaviourToBeSet))
        {
            behaviourToBeSet.LunchBehaviour();
        }

        return overrideBehaviour as T;
    }

    public T? OverrideBehaviour<T>(bool autoStart)
        where T : class, IAnimalBehaviour
    {
        return OverrideBehaviour(Entity.Get<T>(), autoStart);
    }

    public IAnimalBehaviour? OverrideBehaviour(Type type, bool autoStart)
    {
        return OverrideBehaviour(Entity.Get(type) as IAnimalBehaviour, autoStart);
    }

    public bool IsOverridedBy<T>()
        where T : class
    {
        return state != AnimalState.Dead && overrideBehaviour is T;
    }

    /// <summary>What overrides the base behaviour is done, and the base goes on.</summary>
    public void FinishBehaviour()
    {
        if (!CanAct || overrideBehaviour is not { } finished)
        {
            return;
        }

        finished.Finish();
        if (behaviour is null)
        {
            overrideBehaviour = null;
            StartBehaviour<IAnimalBehaviour>(autoStart: true);
            return;
        }

        behaviour.ContinueBehaviour(this, finished);

        // The base may have let another one override it at once.
        if (ReferenceEquals(overrideBehaviour, finished))
        {
            overrideBehaviour = null;
        }
    }

    public void Kill()
    {
        (overrideBehaviour ?? behaviour)?.Finish();
        overrideBehaviour = null;
        behaviour = null;

        killHandlers.Clear();
        Entity.GetAllInChildren(killHandlers, includeInactive: true);
        foreach (IAnimalDeathHandler handler in killHandlers)
        {
            handler.OnDeath();
        }

        state = AnimalState.Dead;
        behaviours.Clear();
        Entity.GetAllInChildren(behaviours, includeInactive: true);
        foreach (IAttackHandler attacker in behaviours)
        {
            attacker.Stop();
        }
    }

    public void StartNPC() => ComponentEnabled = true;

    public void OnObjectEnabled() => StartNPC();

    protected override void OnEnabled() => animals.Add(this);

    protected override void OnDisabled() => animals.Remove(this);

    protected override void OnStarted() => StartRoutine(Begin());

    private IEnumerator<Wait> Begin()
    {
        StartBehaviour<AnimalBehaviour>(autoStart: true);
        yield return Wait.NextFrame;
        if (removeFromParent)
        {
            Transform.SetParent(null);
        }
    }

    private void Tell<T>(Action<T>? action)
        where T : class, IAnimalBehaviourEvent
    {
        if (action is null || behaviour is not T listener)
        {
            return;
        }

        try
        {
            action(listener);
        }
        catch (Exception error)
        {
            Log.Error($"Exception while handling animal event {error.Message} {error.StackTrace}", this);
        }
    }
}
