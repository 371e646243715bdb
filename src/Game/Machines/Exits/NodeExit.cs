/*
 * Lays down how a node's exit makes and offers transitions. Connect checks the type, lets the
 * subclass create and store the transition in DoConnect, and then points it at the enter.
 * Subclasses also choose which open transition to give, with FindOpen as the shared test.
 */
using System;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Holds transitions out of a node.</summary>
public abstract class NodeExit : StateMachineObject, IObjectsRemovedHandler
{
    private NodeExitBehaviour? parent;

    public NodeExitBehaviour? Parent
    {
        get => FindHolder(ref parent, static (behaviour, exit) => behaviour.ContainsExit((NodeExit)exit));
    }

    public abstract int TransitionsCount { get; }

    public abstract Transition? GetTransition(int index);

    public abstract bool HasTransition(Transition transition);

    public abstract Transition? GetSatisfiedTransition();

    public abstract Condition? GetCondition(Predicate<Condition> fits);

    public abstract void OnObjectsCollected();

    public T? Connect<T>(NodeEnter enter)
        where T : Transition
    {
        return Connect(enter, typeof(T)) as T;
    }

    /// <summary>Leads to another node by a new transition.</summary>
    public Transition? Connect(NodeEnter enter, Type transitionType)
    {
        // Only this exit's own rule is asked here, which by default looks at the transition type
        // and not at the enter.
        if (!CanBeConnected(enter, transitionType))
        {
            Log.Info("Can't be connected", this);
            return null;
        }

        Transition? made = DoConnect(enter, transitionType);
        // A null from DoConnect means that nothing was made, and it goes back to the caller as it
        // is.
        if (made != null)
        {
            made.LeadTo(enter);
        }

        return made;
    }

    public virtual bool CanBeConnected(NodeEnter enter, Type transitionType) => IsTransitionTypeAllowed(transitionType);

    public virtual bool IsTransitionTypeAllowed(Type transitionType) => typeof(Transition).IsAssignableFrom(transitionType);

    protected abstract Transition? DoConnect(NodeEnter enter, Type transitionType);

    protected virtual Transition? CreateTransition(Type type) => Owner!.CreateStateMachineObject(type) as Transition;

    /// <summary>The transition itself where it is open.</summary>
    private protected static Transition? FindOpen(Transition? transition)
    {
        // A transition without conditions is open as soon as it exists. A conditional one is asked
        // just once here, because reading IsSatisfied may change its state.
        return transition == null || (transition is IConditionalTransition && !((IConditionalTransition)transition).IsSatisfied)
            ? null : transition;
    }
}
