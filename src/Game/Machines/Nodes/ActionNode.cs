/*
 * Adds a third behaviour, the one that holds actions, to the enter and exit behaviours of the base
 * node. Each of OnEnter, Update and OnExit runs the base first and then passes the call to the
 * actions behaviour, if that exists and has the matching role. IsReadyToExit takes its answer from
 * the same behaviour.
 */
using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>A node with actions. On entering, the conditions of its transitions begin first, and then the actions act.</summary>
public class ActionNode : Node, IActionHolder, IMovableNode
{
    [Authored] private NodeActionsBehaviour? actionsBehaviour;

    /// <summary>In game time; -1 for never.</summary>
    public float LastTimeUpdated { get; private set; } = -1f;

    /// <summary>
    /// Game time 0 counts as an update, which is why "never" is -1 and not 0.
    /// </summary>
    public bool WasUpdated => LastTimeUpdated >= 0f;

    public NodeActionsBehaviour? ActionsBehaviour => actionsBehaviour;

    public bool IsDefaultNode => ParentLayer != null && ParentLayer.DefaultNode == this;

    /// <summary>A node without actions is never left.</summary>
    public bool IsReadyToExit => actionsBehaviour != null && actionsBehaviour.IsReadyToExit;

    public T? SetActionsBehaviour<T>()
        where T : NodeActionsBehaviour
    {
        return SetActionsBehaviour(typeof(T)) as T;
    }

    public NodeActionsBehaviour? SetActionsBehaviour(Type type)
    {
        // The former behaviour goes before the new one is made, so a node holds one at most. Owner
        // must be set by then.
        if (actionsBehaviour != null)
        {
            actionsBehaviour.Delete();
        }

        actionsBehaviour = Owner!.CreateStateMachineObject(type) as NodeActionsBehaviour;
        return actionsBehaviour;
    }

    /// <summary>The first action that fits, or none.</summary>
    public Action? GetAction(Predicate<Action> fits)
    {
        // A single action is offered to the test only if there is one; a list is searched from its
        // front.
        switch (actionsBehaviour.IfExists())
        {
            case MultiActionsNodeBehaviour many:
                return many.FindAction(fits);
            case SingleActionNodeBehaviour single when single.HasAction && fits(single.Action!):
                return single.Action;
            default:
                return null;
        }
    }

    /// <summary>
    /// An actions behaviour finds its node through this test. Without the override its Parent, and
    /// with it ParentNode of each action, would find nothing.
    /// </summary>
    public override bool HasBehaviour(NodeBehaviour behaviour)
    {
        return base.HasBehaviour(behaviour) || ReferenceEquals(behaviour, actionsBehaviour);
    }

    public virtual bool CanBeAdded(Type type) => typeof(Action).IsAssignableFrom(type);

    public virtual void MoveNode(Vector2 shift) => SetPosition(position + shift);

    /// <summary>Nodes stay on the canvas.</summary>
    public virtual void SetPosition(Vector2 position)
    {
        // Needs a parent layer. On a field from -500 to 500, a node at 480 that is moved by 50
        // ends at 500, not at 530.
        Rect field = ParentLayer!.Viewport.Field;
        this.position = Vector2.Clamp(position, field.Min, field.Max);
    }

    public override void OnEnter(Transition? transition)
    {
        base.OnEnter(transition);
        (actionsBehaviour.IfExists() as IOnEnterHandler)?.OnEnter(transition);
    }

    public override void Update()
    {
        // Set before the base runs, so behaviours and actions already see the time of this update.
        LastTimeUpdated = (float)Time.Now;
        base.Update();
        (actionsBehaviour.IfExists() as IOnUpdateHandler)?.Update();
    }

    public override void OnExit(Transition? transition)
    {
        base.OnExit(transition);
        (actionsBehaviour.IfExists() as IOnExitHandler)?.OnExit(transition);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        DeleteWithNode(actionsBehaviour);
    }
}
