using System;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>
/// Is in one node at a time. Each step updates that node and takes at most one transition; the next node is entered in the same
/// step and first updated in the following one.
/// </summary>
public class ActionsLayer : NodeLayer, IUpdatableLayer
{
    /// <summary>Set from outside it isn't entered: a loaded game goes on there.</summary>
    public Node? CurrentNode { get; set; }

    /// <summary>The next step begins anew at the default node.</summary>
    public void ResetCurrentNode() => CurrentNode = null;

    public virtual void UpdateLayer()
    {
        if (CurrentNode == null)
        {
            CurrentNode = DefaultNode;
            if (CurrentNode == null)
            {
                return;
            }

            CurrentNode.OnEnter(null);
        }

        // An action may have put the layer elsewhere or ended the machine.
        Node node = CurrentNode;
        if (node == null || Owner!.IsEnding)
        {
            return;
        }

        node.Update();
        if (Owner.IsEnding || CurrentNode != node || node.IfExists() is not ActionNode { IsReadyToExit: true })
        {
            return;
        }

        Transition? transition = node.NodeExitBehaviour == null ? null : node.NodeExitBehaviour.GetSatisfiedTransition();
        if (transition == null)
        {
            return;
        }

        Node? next = transition.TargetNode;
        node.OnExit(transition);
        CurrentNode = next;
        if (next != null)
        {
            next.OnEnter(transition);
        }
    }

    public override bool CanBeAdded(Type type) => type == typeof(ActionNode);

    public override T? CreateNode<T>()
        where T : class
    {
        T? node = base.CreateNode<T>();
        if (defaultNode == null)
        {
            defaultNode = node.IfExists() as ActionNode;
        }

        return node;
    }
}
