using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>The way from one node to another. This kind is always open.</summary>
public class Transition : StateMachineObject, IObjectsRemovedHandler
{
    [Authored] private NodeEnter? target;

    private NodeExit? exit;

    public NodeEnter? Target => target;

    /// <summary>The node that it leads to, or none.</summary>
    public Node? TargetNode => target != null && target.Parent != null ? target.Parent.Parent : null;

    public NodeExit? Exit => FindHolder(ref exit, static (exit, transition) => exit.HasTransition((Transition)transition));

    public virtual void OnObjectsCollected()
    {
        if (target == null)
        {
            Delete();
        }
    }

    internal void LeadTo(NodeEnter enter) => target = enter;
}
