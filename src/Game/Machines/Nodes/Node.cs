/*
 * Holds the enter and the exit behaviour of a node and passes the calls for entering, updating and
 * leaving on to them, the enter behaviour first. SetBehaviour chooses the slot by the class it is
 * given; the generic setters only go through it. The node owns both behaviours: they are deleted
 * when they are replaced or when the node is removed, unless the whole machine is ending.
 */
using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>A place in a layer. Its behaviours do the work: one takes transitions in, one leads out.</summary>
public class Node : StateMachineObject, IOnEnterHandler, IOnUpdateHandler, IOnExitHandler
{
    [Authored] private string nodeName = "";
    /// <summary>
    /// Derived classes write this directly; ActionNode keeps it within the field of the layer.
    /// </summary>
    [Authored] private protected Vector2 position;
    [Authored] private NodeEnterBehaviour? nodeEnterBehaviour;
    [Authored] private NodeExitBehaviour? nodeExitBehaviour;

    private NodeLayer? layer;

    public string NodeName
    {
        get => nodeName;
        set => nodeName = value;
    }

    /// <summary>On the layer's canvas.</summary>
    public Vector2 Position => position;

    /// <summary>
    /// The holder is the layer whose ContainsNode says yes to this node. The field is handed over
    /// by reference to keep what was found.
    /// </summary>
    public NodeLayer? ParentLayer => FindHolder(ref layer, static (layer, node) => layer.ContainsNode((Node)node));

    public NodeEnterBehaviour? NodeEnterBehaviour => nodeEnterBehaviour;

    public NodeExitBehaviour? NodeExitBehaviour => nodeExitBehaviour;

    public T? SetEnterBehaviour<T>()
        where T : NodeEnterBehaviour
    {
        return SetBehaviour(typeof(T)) as T;
    }

    public T? SetExitBehaviour<T>()
        where T : NodeExitBehaviour
    {
        return SetBehaviour(typeof(T)) as T;
    }

    /// <summary>Puts a new behaviour in place of the one that the node had for this.</summary>
    public NodeBehaviour? SetBehaviour(Type type)
    {
        // The class alone decides the slot. A type of neither kind is logged and leaves both slots
        // as they were.
        bool isEnter = typeof(NodeEnterBehaviour).IsAssignableFrom(type);
        if (!isEnter && !typeof(NodeExitBehaviour).IsAssignableFrom(type))
        {
            Log.Error(type.Name + " is not a enter or exit behaviour", this);
            return null;
        }

        // Only the behaviour in the same slot is deleted: a new exit behaviour leaves the enter
        // behaviour alone.
        NodeBehaviour? former = isEnter ? nodeEnterBehaviour : nodeExitBehaviour;
        if (former != null)
        {
            former.Delete();
        }

        var made = Owner!.CreateStateMachineObject(type) as NodeBehaviour;
        if (isEnter)
        {
            nodeEnterBehaviour = made as NodeEnterBehaviour;
        }
        else
        {
            nodeExitBehaviour = made as NodeExitBehaviour;
        }

        return made;
    }

    /// <summary>
    /// Behaviours find their node by this test, so a class that adds a slot must override it, as
    /// ActionNode does. It compares references, since two behaviours of one class are still
    /// different parts.
    /// </summary>
    public virtual bool HasBehaviour(NodeBehaviour behaviour)
    {
        return ReferenceEquals(behaviour, nodeEnterBehaviour) || ReferenceEquals(behaviour, nodeExitBehaviour);
    }

    public virtual void OnEnter(Transition? transition)
    {
        (nodeEnterBehaviour.IfExists() as IOnEnterHandler)?.OnEnter(transition);
        (nodeExitBehaviour.IfExists() as IOnEnterHandler)?.OnEnter(transition);
    }

    public virtual void Update()
    {
        (nodeEnterBehaviour.IfExists() as IOnUpdateHandler)?.Update();
        (nodeExitBehaviour.IfExists() as IOnUpdateHandler)?.Update();
    }

    public virtual void OnExit(Transition? transition)
    {
        (nodeEnterBehaviour.IfExists() as IOnExitHandler)?.OnExit(transition);
        (nodeExitBehaviour.IfExists() as IOnExitHandler)?.OnExit(transition);
    }

    protected override void OnRemoved()
    {
        // Behaviours belong to one node, so they would be left over in the machine if they weren't
        // deleted here.
        DeleteWithNode(nodeExitBehaviour);
        DeleteWithNode(nodeEnterBehaviour);
    }

    /// <summary>A machine that ends takes all its parts with it, without the clean-up after each.</summary>
    private protected void DeleteWithNode(NodeBehaviour? behaviour)
    {
        // Nothing is deleted for an empty slot, for a behaviour without an owner, or while the
        // owner is ending.
        if (behaviour != null && behaviour.Owner != null && !behaviour.Owner.IsEnding)
        {
            behaviour.Delete();
        }
    }
}
