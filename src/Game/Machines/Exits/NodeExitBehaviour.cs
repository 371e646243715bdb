using System;

namespace Emberwold.WorldMachine;

/// <summary>Offers transitions out of a node.</summary>
public abstract class NodeExitBehaviour : NodeBehaviour, IObjectsRemovedHandler
{
    /// <summary>The first transition that is open, or none.</summary>
    public abstract Transition? GetSatisfiedTransition();

    public abstract Condition? FindCondition(Predicate<Condition> fits);

    public abstract bool ContainsExit(NodeExit exit);

    public virtual void OnObjectsCollected()
    {
        if (Parent == null)
        {
            Delete();
        }
    }
}
