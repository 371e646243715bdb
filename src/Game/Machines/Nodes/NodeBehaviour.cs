/*
 * Lets a behaviour find the node that holds it, by asking HasBehaviour.
 */
namespace Emberwold.WorldMachine;

public abstract class NodeBehaviour : StateMachineObject
{
    private Node? parent;

    public Node? Parent => FindHolder(ref parent, static (node, behaviour) => node.HasBehaviour((NodeBehaviour)behaviour));
}
