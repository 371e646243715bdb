/*
 * Gathers several exits of a node and answers for them as one. GetSatisfiedTransition and
 * FindCondition ask the exits in list order and stop at the first result, while OnEnter, Update
 * and OnExit go on to each exit that handles them. Missing entries are skipped everywhere and
 * dropped from the list in OnObjectsCollected.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

public class MultiNodeExitBehaviour : NodeExitBehaviour, IOnEnterHandler, IOnUpdateHandler, IOnExitHandler
{
    [Authored] private List<NodeExit> nodeExits = new();

    public int NodeExitsCount => nodeExits.Count;

    /// <summary>
    /// The cast turns a negative index into a huge one, so a single comparison covers both ends: −1
    /// becomes 4294967295 and gives null.
    /// </summary>
    public NodeExit? GetNodeExit(int index) => (uint)index < (uint)nodeExits.Count ? nodeExits[index] : null;

    public override bool ContainsExit(NodeExit exit) => nodeExits.Contains(exit);

    public virtual bool CanBeAdded(Type type) => typeof(NodeExit).IsAssignableFrom(type);

    public T? AddExit<T>()
        where T : NodeExit
    {
        return AddExit(typeof(T)) as T;
    }

    public NodeExit? AddExit(Type type)
    {
        if (!CanBeAdded(type))
        {
            Log.Error("Can't add " + type.Name, this);
            return null;
        }

        var made = Owner!.CreateStateMachineObject(type) as NodeExit;
        if (made != null)
        {
            nodeExits.Add(made);
        }

        return made;
    }

    /// <summary>Takes in an exit that other nodes have as well.</summary>
    internal void Share(NodeExit exit) => nodeExits.Add(exit);

    public override Transition? GetSatisfiedTransition()
    {
        // List order is priority: exits after the first open one aren't asked, so their conditions
        // neither start nor break off a wait in this look.
        foreach (NodeExit exit in nodeExits)
        {
            Transition? open = exit == null ? null : exit.GetSatisfiedTransition();
            if (open != null)
            {
                return open;
            }
        }

        return null;
    }

    public override Condition? FindCondition(Predicate<Condition> fits)
    {
        foreach (NodeExit exit in nodeExits)
        {
            Condition? found = exit == null ? null : exit.GetCondition(fits);
            if (found != null)
            {
                return found;
            }
        }

        return null;
    }

    public override void OnObjectsCollected()
    {
        nodeExits.RemoveAll(static exit => exit == null);
        base.OnObjectsCollected();
    }

    public virtual void OnEnter(Transition? transition)
    {
        // Counting by index lets a handler add an exit on the way, where foreach would throw; the
        // new one is reached in the same round.
        for (int i = 0; i < nodeExits.Count; i++)
        {
            (nodeExits[i].IfExists() as IOnEnterHandler)?.OnEnter(transition);
        }
    }

    public virtual void Update()
    {
        for (int i = 0; i < nodeExits.Count; i++)
        {
            (nodeExits[i].IfExists() as IOnUpdateHandler)?.Update();
        }
    }

    public virtual void OnExit(Transition? transition)
    {
        for (int i = 0; i < nodeExits.Count; i++)
        {
            (nodeExits[i].IfExists() as IOnExitHandler)?.OnExit(transition);
        }
    }
}
