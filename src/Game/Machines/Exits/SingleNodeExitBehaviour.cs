/*
 * Gives a node a single exit and answers by asking that exit: which transition is open, which
 * condition fits. Entering, updating and leaving are passed on too, but only to an exit that
 * implements the matching handler interface.
 */
using System;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

public class SingleNodeExitBehaviour : NodeExitBehaviour, IOnEnterHandler, IOnUpdateHandler, IOnExitHandler
{
    [Authored] private NodeExit? nodeExit;

    public NodeExit? NodeExit => nodeExit;

    public override bool ContainsExit(NodeExit exit) => ReferenceEquals(nodeExit, exit);

    public T? SetNodeExit<T>()
        where T : NodeExit
    {
        return SetNodeExit(typeof(T)) as T;
    }

    public NodeExit? SetNodeExit(Type type)
    {
        // Replacing deletes the old exit before the new one is made, so this behaviour doesn't
        // leave it behind in the machine.
        if (nodeExit != null)
        {
            nodeExit.Delete();
        }

        nodeExit = Owner!.CreateStateMachineObject(type) as NodeExit;
        return nodeExit;
    }

    public override Transition? GetSatisfiedTransition() => nodeExit == null ? null : nodeExit.GetSatisfiedTransition();

    public override Condition? FindCondition(Predicate<Condition> fits) => nodeExit == null ? null : nodeExit.GetCondition(fits);

    /// <summary>
    /// The ?. looks at the bare reference only, so IfExists() has to come before the cast.
    /// </summary>
    public virtual void OnEnter(Transition? transition) => (nodeExit.IfExists() as IOnEnterHandler)?.OnEnter(transition);

    public virtual void Update() => (nodeExit.IfExists() as IOnUpdateHandler)?.Update();

    public virtual void OnExit(Transition? transition) => (nodeExit.IfExists() as IOnExitHandler)?.OnExit(transition);
}
