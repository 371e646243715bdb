using System;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>
/// Leads to one place. Its conditions aren't told when the node is entered or left, so what they measure there counts only
/// once; use a <see cref="MultiTransitionsNodeExit"/> for those.
/// </summary>
public class SingleTransitionNodeExit : NodeExit
{
    [Authored] private Transition? transition;

    public override int TransitionsCount => transition == null ? 0 : 1;

    public override Transition? GetTransition(int index)
    {
        if (index != 0)
        {
            Log.Error("No transition with index " + index, this);
            return null;
        }

        return transition.IfExists();
    }

    public override bool HasTransition(Transition transition) => ReferenceEquals(this.transition, transition);

    public override Transition? GetSatisfiedTransition() => FindOpen(transition);

    public override Condition? GetCondition(Predicate<Condition> fits)
    {
        return (transition.IfExists() as IConditionalTransition)?.FindCondition(fits);
    }

    public override void OnObjectsCollected()
    {
        if (transition != null && transition.Target == null)
        {
            transition.Delete();
        }
    }

    protected override Transition? DoConnect(NodeEnter enter, Type transitionType)
    {
        if (transition != null)
        {
            transition.Delete();
        }

        transition = CreateTransition(transitionType);
        return transition;
    }
}
