namespace Emberwold.WorldMachine;

/// <summary>
/// Something that a node does, at the moments that its roles name: nearly all act when their node is entered
/// (<see cref="IOnEnterHandler"/>). How machine files say it stands at the class: see <see cref="PhraseAttribute"/>.
/// </summary>
public abstract class Action : StateMachineObject, IAction
{
    private NodeActionsBehaviour? parentActionBehaviour;
    private Node? parentNode;

    public NodeActionsBehaviour? ParentActionsBehavior
    {
        get => FindHolder(ref parentActionBehaviour, static (behaviour, action) => behaviour.ContanisAction((Action)action));
    }

    public Node? ParentNode
    {
        get
        {
            if (parentNode == null && ParentActionsBehavior != null)
            {
                parentNode = ParentActionsBehavior.Parent;
            }

            return parentNode;
        }
    }
}
