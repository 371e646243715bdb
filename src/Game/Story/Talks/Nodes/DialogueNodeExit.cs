/*
 * Ties an optional action to an exit and holds the exit shut until that action is ready.
 * GetSatisfiedTransition asks the base for a transition only then, while OnEnter, Update and
 * OnExit run the base first and pass the call on to an action that has the matching handler
 * interface.
 */
using System;
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>A way on that opens when its answer has been chosen; without one it is open.</summary>
public sealed class DialogueNodeExit : MultiTransitionsNodeExit
{
    [Authored] private DialogueExitAction? action;

    public DialogueExitAction? Action => action.IfExists();

    public bool CanActionBeAssigned(Type type) => typeof(DialogueExitAction).IsAssignableFrom(type);

    public T? CreateAction<T>()
        where T : DialogueExitAction
    {
        return CreateAction(typeof(T)) as T;
    }

    public DialogueExitAction? CreateAction(Type type)
    {
        // The type is checked before anything is made, so a refused one leaves the present action
        // in place.
        if (!CanActionBeAssigned(type))
        {
            Log.Error("Can't add action to dialogue exit", this);
            return null;
        }

        action = Owner!.CreateStateMachineObject(type) as DialogueExitAction;
        return action;
    }

    public DialogueExitAction? GetAction(Predicate<DialogueExitAction> fits) => action != null && fits(action) ? action : null;

    public void RemoveAction()
    {
        if (action != null)
        {
            action.Delete();
        }

        action = null;
    }

    public override Transition? GetSatisfiedTransition()
    {
        // While a ShowVariant here is unchosen, its IsReady is false and null comes back, even if
        // the base would have found a transition.
        return action == null || action.IsReady ? base.GetSatisfiedTransition() : null;
    }

    public override void OnEnter(Transition? transition)
    {
        base.OnEnter(transition);
        (action.IfExists() as IOnEnterHandler)?.OnEnter(transition);
    }

    public override void Update()
    {
        base.Update();
        (action.IfExists() as IOnUpdateHandler)?.Update();
    }

    public override void OnExit(Transition? transition)
    {
        base.OnExit(transition);
        (action.IfExists() as IOnExitHandler)?.OnExit(transition);
    }
}
