/*
 * Marks the end of transitions into a node and finds its holder through ContainsEnter. When
 * objects are collected, it deletes itself if no holder is left.
 */
using System;

namespace Emberwold.WorldMachine;

/// <summary>Where transitions into a node end.</summary>
public class NodeEnter : StateMachineObject, IObjectsRemovedHandler
{
    private NodeEnterBehaviour? parent;

    public NodeEnterBehaviour? Parent
    {
        get => FindHolder(ref parent, static (behaviour, enter) => behaviour.ContainsEnter((NodeEnter)enter));
    }

    public NodeEnterBehaviour? BehaviourOwner => Parent;

    /// <summary>
    /// Accepts each exit and type unless a subclass narrows it.
    /// </summary>
    public virtual bool CanBeConnected(NodeExit exit, Type transitionType) => true;

    public virtual void OnObjectsCollected()
    {
        if (Parent == null)
        {
            Delete();
        }
    }
}
