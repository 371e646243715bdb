using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>
/// Rests until the event of its name, and then runs a whole chain of nodes at once. Actions that take time aren't waited for.
/// </summary>
public sealed class EventLayer : NodeLayer, IOnEventHandler
{
    private static readonly Stack<HashSet<Node>> s_visits = new();

    public void OnEvent(string eventName, object? eventData)
    {
        if (eventName != LayerName || DefaultNode == null)
        {
            return;
        }

        // An action of the chain may raise this very event, so each call has nodes of its own.
        HashSet<Node> visited = s_visits.Count > 0 ? s_visits.Pop() : new HashSet<Node>();
        try
        {
            RunChain(DefaultNode, visited);
        }
        finally
        {
            visited.Clear();
            s_visits.Push(visited);
        }
    }

    public override bool CanBeAdded(Type type) => typeof(ActionNode).IsAssignableFrom(type);

    private void RunChain(ActionNode first, HashSet<Node> visited)
    {
        ActionNode node = first;
        node.OnEnter(null);
        while (!Owner!.IsEnding)
        {
            node.Update();
            visited.Add(node);
            if (Owner.IsEnding || node.NodeExitBehaviour == null)
            {
                return;
            }

            Transition? transition = node.NodeExitBehaviour.GetSatisfiedTransition();
            if (transition == null || transition.TargetNode.IfExists() is not ActionNode next)
            {
                return;
            }

            if (visited.Contains(next))
            {
                node.OnExit(null);
                return;
            }

            node.OnExit(transition);
            next.OnEnter(transition);
            node = next;
        }
    }
}
