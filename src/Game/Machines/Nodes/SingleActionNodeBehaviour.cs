/*
 * Keeps at most one action and passes the node's enter, update and exit calls to it if it has the
 * matching role. ReplaceAction and Clear are the ways to change it, and both delete the action
 * that was there.
 */
using System;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>A node that does one thing.</summary>
public class SingleActionNodeBehaviour
    : NodeActionsBehaviour, ISingleActionHolder, IOnEnterHandler, IOnUpdateHandler, IOnExitHandler
{
    [Authored] private Action? action;

    public virtual bool HasAction => action != null;

    public virtual Action? Action => action.IfExists();

    /// <summary>
    /// Without an action, or with one that isn't continuous, the pattern doesn't match and the node
    /// may be left at once.
    /// </summary>
    public override bool IsReadyToExit => action.IfExists() is not IContinuousAction { IsReady: false };

    public override bool ContanisAction(Action action) => ReferenceEquals(this.action, action);

    public virtual bool CanBeAdded(Type type) => typeof(Action).IsAssignableFrom(type);

    public virtual Action? ReplaceAction(Type type)
    {
        // Made before the former is cleared: if making it throws, the node keeps the action it
        // had.
        var made = Owner!.CreateStateMachineObject(type) as Action;
        Clear();
        action = made;
        return made;
    }

    public virtual void Clear()
    {
        // The field is emptied first, so whatever looks at this node during the deletion finds no
        // action.
        Action? former = action;
        action = null;
        if (former != null)
        {
            former.Delete();
        }
    }

    public virtual void OnEnter(Transition? transition) => (action.IfExists() as IOnEnterHandler)?.OnEnter(transition);

    public virtual void Update() => (action.IfExists() as IOnUpdateHandler)?.Update();

    public virtual void OnExit(Transition? transition) => (action.IfExists() as IOnExitHandler)?.OnExit(transition);
}
