/*
 * Deletes itself in OnObjectsCollected when it has no Parent; subclasses tell which enters they
 * hold.
 */
namespace Emberwold.WorldMachine;

/// <summary>Takes transitions into a node.</summary>
public abstract class NodeEnterBehaviour : NodeBehaviour, IObjectsRemovedHandler
{
    public abstract bool ContainsEnter(NodeEnter enter);

    public virtual void OnObjectsCollected()
    {
        if (Parent == null)
        {
            Delete();
        }
    }
}
