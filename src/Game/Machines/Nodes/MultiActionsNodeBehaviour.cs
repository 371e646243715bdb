/*
 * Keeps a list of actions and passes the node's enter, update and exit calls to those that have
 * the matching role. Actions without that role, and empty entries, are passed over. The node may
 * be left once no continuous action in the list reports that it is unready.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>A node that does several things, in the order of the list.</summary>
public class MultiActionsNodeBehaviour : NodeActionsBehaviour, IOnEnterHandler, IOnUpdateHandler, IOnExitHandler
{
    [Authored] private List<Action> actions = new();

    public int ActionsCount => actions.Count;

    public override bool IsReadyToExit
    {
        get
        {
            for (int i = 0; i < actions.Count; i++)
            {
                // Only a continuous action that isn't ready holds the node. With an empty list, or
                // with none but plain actions, the loop finds nothing and the answer is true.
                if (actions[i].IfExists() is IContinuousAction { IsReady: false })
                {
                    return false;
                }
            }

            return true;
        }
    }

    public Action GetAction(int index) => actions[index];

    /// <summary>
    /// Hands out the list itself: whoever changes it changes what the node does.
    /// </summary>
    public List<Action> GetActionsList() => actions;

    public override bool ContanisAction(Action action) => actions.Contains(action);

    /// <summary>
    /// Entries may be null, so the test of the caller is spared them.
    /// </summary>
    public Action? FindAction(Predicate<Action> fits) => actions.Find(action => action != null && fits(action));

    public T? CreateAction<T>()
        where T : Action
    {
        return CreateAction(typeof(T)) as T;
    }

    public Action? CreateAction(Type type)
    {
        var made = Owner!.CreateStateMachineObject(type) as Action;
        if (made != null)
        {
            actions.Add(made);
        }

        return made;
    }

    public virtual void OnEnter(Transition? transition)
    {
        // The count is read again on each pass, so an action that is appended while others are
        // entered has its turn as well.
        for (int i = 0; i < actions.Count; i++)
        {
            (actions[i].IfExists() as IOnEnterHandler)?.OnEnter(transition);
        }
    }

    public virtual void Update()
    {
        for (int i = 0; i < actions.Count; i++)
        {
            (actions[i].IfExists() as IOnUpdateHandler)?.Update();
        }
    }

    public virtual void OnExit(Transition? transition)
    {
        for (int i = 0; i < actions.Count; i++)
        {
            (actions[i].IfExists() as IOnExitHandler)?.OnExit(transition);
        }
    }
}
