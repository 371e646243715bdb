/*
 * Keeps the nodes of one graph and the node where it starts. Both CreateNode methods end in the
 * one that takes a Type, which checks CanBeAdded, has the owning machine make the node and lists
 * it here. Derived layers narrow CanBeAdded and decide when nodes run.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>A layer of nodes that begins at its default node.</summary>
public abstract class NodeLayer : Layer, IObjectsRemovedHandler
{
    [Authored] private protected ActionNode? defaultNode;
    [Authored] private protected List<Node> nodes = new();

    /// <summary>The first node, unless another one was set.</summary>
    public ActionNode? DefaultNode
    {
        get
        {
            // Chosen when first needed and then stored. If the first node isn't an ActionNode the
            // result is null, and the next call tries again.
            if (defaultNode == null && nodes.Count > 0)
            {
                defaultNode = nodes[0].IfExists() as ActionNode;
            }

            return defaultNode;
        }

        set
        {
            // A start node must belong to this layer. Null is accepted and clears the choice, so
            // the next read falls back to the first node.
            if (value != null && value.ParentLayer != this)
            {
                Log.Error("Can't set default node from different layer", this);
                return;
            }

            defaultNode = value;
        }
    }

    public int NodesCount => nodes.Count;

    /// <summary>
    /// An index outside 0 to NodesCount - 1 throws.
    /// </summary>
    public Node GetNode(int index) => nodes[index];

    public bool ContainsNode(Node node) => nodes.Contains(node);

    public T? FindNode<T>(Predicate<T> fits)
        where T : Node
    {
        foreach (Node node in nodes)
        {
            // Nodes are tried in list order, so the earliest match wins.
            if (node.IfExists() is T candidate && fits(candidate))
            {
                return candidate;
            }
        }

        return null;
    }

    public virtual bool CanBeAdded(Type type) => typeof(Node).IsAssignableFrom(type);

    public virtual T? CreateNode<T>()
        where T : Node
    {
        return CreateNode(typeof(T)) as T;
    }

    public virtual Node? CreateNode(Type type)
    {
        // The check comes first, so a refused type creates nothing.
        if (!CanBeAdded(type))
        {
            Log.Error("Can't add node of type " + type.Name, this);
            return null;
        }

        var node = Owner!.CreateStateMachineObject(type) as Node;
        if (node != null)
        {
            nodes.Add(node);
        }

        return node;
    }

    /// <summary>
    /// Takes out nodes that are gone, which shifts the indexes of those after them.
    /// </summary>
    public virtual void OnObjectsCollected() => nodes.RemoveAll(static node => node == null);
}
