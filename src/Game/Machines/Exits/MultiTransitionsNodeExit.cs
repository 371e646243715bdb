/*
 * Keeps an ordered list of transitions and offers the first open one. Connect in the base class
 * reaches DoConnect, which makes a transition and stores it here; enter, update and exit calls are
 * passed on to those that handle them. OnObjectsCollected clears out transitions that are missing
 * or lead nowhere.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Leads to the first place whose transition is open.</summary>
public class MultiTransitionsNodeExit : NodeExit, IOnEnterHandler, IOnUpdateHandler, IOnExitHandler
{
    [Authored] private List<Transition> transitions = new();

    public override int TransitionsCount => transitions.Count;

    /// <summary>
    /// An index outside the list throws, so callers stay below TransitionsCount.
    /// </summary>
    public override Transition? GetTransition(int index) => transitions[index];

    public override bool HasTransition(Transition transition) => transitions.Contains(transition);

    public override Transition? GetSatisfiedTransition()
    {
        foreach (Transition transition in transitions)
        {
            // Asking a conditional transition can start or end its secondary wait, and those
            // behind the first open one are left as they are.
            if (FindOpen(transition) != null)
            {
                return transition;
            }
        }

        return null;
    }

    public override Condition? GetCondition(Predicate<Condition> fits)
    {
        foreach (Transition transition in transitions)
        {
            Condition? found = (transition.IfExists() as IConditionalTransition)?.FindCondition(fits);
            if (found != null)
            {
                return found;
            }
        }

        return null;
    }

    public override void OnObjectsCollected()
    {
        // Missing entries go first, since reading Target on a null would throw. FindAll then gives
        // a separate list, so the loop doesn't depend on what Delete does to this one, and the
        // last pass drops entries that have become null.
        transitions.RemoveAll(static transition => transition == null);
        foreach (Transition transition in transitions.FindAll(static transition => transition.Target == null))
        {
            transition.Delete();
        }

        transitions.RemoveAll(static transition => transition == null);
    }

    public virtual void OnEnter(Transition? transition)
    {
        for (int i = 0; i < transitions.Count; i++)
        {
            (transitions[i].IfExists() as IOnEnterHandler)?.OnEnter(transition);
        }
    }

    public virtual void Update()
    {
        for (int i = 0; i < transitions.Count; i++)
        {
            (transitions[i].IfExists() as IOnUpdateHandler)?.Update();
        }
    }

    public virtual void OnExit(Transition? transition)
    {
        for (int i = 0; i < transitions.Count; i++)
        {
            (transitions[i].IfExists() as IOnExitHandler)?.OnExit(transition);
        }
    }

    protected override Transition? DoConnect(NodeEnter enter, Type transitionType)
    {
        Transition? made = CreateTransition(transitionType);
        if (made != null)
        {
            // The transition is listed before it has its end: Connect calls LeadTo with the enter
            // only after this returns.
            transitions.Add(made);
        }

        return made;
    }
}
