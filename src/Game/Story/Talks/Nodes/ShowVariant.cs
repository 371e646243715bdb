/*
 * Offers one answer in a dialogue window and remembers whether the player took it. OnEnter picks
 * the window and, through Show, calls the window's marked method that fits the statement types,
 * giving it Select as callback. When the window calls Select, wasSelected turns true, IsReady
 * reports it and the exit holding this action may open. OnExit then runs the delegate that the
 * window's method returned, telling it whether this answer was the chosen one.
 */
using System;
using Emberwold.Engine;
using Emberwold.WorldMachine;
using Emberwold.WorldMachineReflectionUtility;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>An answer that the player may choose.</summary>
public class ShowVariant : DialogueExitAction, IInitializableStateMachineObject, IOnEnterHandler, IOnExitHandler
{
    [Authored] private DialogueWindowTypeReference windowType = new();
    [Authored] private DialogueStatement? authorStatement;
    [Authored] private DialogueStatement? statement;

    private bool wasSelected;
    private Action<bool>? deleteAction;

    public event System.Action? onSelection;

    public override bool IsReady => wasSelected;

    public DialogueStatement? AuthorStatement => authorStatement.IfExists();

    public DialogueStatement? Statement
    {
        get => statement.IfExists();
        internal set => statement = value;
    }

    public void Initialize()
    {
        if (authorStatement == null && Owner is DialogueStateMachine)
        {
            authorStatement = ((DialogueStateMachine)Owner).DefaultVariantAuthor;
        }
    }

    public virtual void OnEnter(Transition? transition)
    {
        // The node can be entered again in one talk; a choice kept from last time would open the
        // exit at once.
        wasSelected = false;
        DialogueWindow? window = DialogueStatementAction.ChooseWindow(Owner!, windowType);
        if (window == null)
        {
            Log.Error("No window to show variant", this);
        }
        else if (statement != null)
        {
            deleteAction = Show(window, statement);
        }
    }

    public virtual void OnExit(Transition? transition)
    {
        // The field is emptied before the call, so a second OnExit without a new OnEnter removes
        // nothing.
        Action<bool>? remove = deleteAction;
        deleteAction = null;
        remove?.Invoke(wasSelected);
    }

    /// <summary>Whether the answer may be taken now that the player has chosen it.</summary>
    protected virtual bool CanBeSelected() => true;

    private Action<bool>? Show(DialogueWindow window, DialogueStatement statement)
    {
        // The arguments decide which method fits: statement and callback, or author, statement and
        // callback. The call below must pass the same ones in the same order.
        MethodDescriptor? show = authorStatement == null
            ? MarkedMethods.Find(window, typeof(ShowVariantMethodAttribute), statement, (System.Action)Select)
            : MarkedMethods.Find(window, typeof(ShowVariantMethodAttribute), authorStatement, statement, (System.Action)Select);
        if (show is null)
        {
            ReportUnfit(window, statement);
            return null;
        }

        // A method that returns something other than an Action<bool> yields null here, and OnExit
        // then has nothing to run.
        return (authorStatement == null
            ? show.Invoke(window, statement, (System.Action)Select)
            : show.Invoke(window, authorStatement, statement, (System.Action)Select)) as Action<bool>;
    }

    /// <summary>A window that shows answers, but none of this kind, is an error. One that shows none at all isn't.</summary>
    private void ReportUnfit(DialogueWindow window, DialogueStatement statement)
    {
        MethodsInfo methods = ReflectionUtility.GetDescriptor(window.GetType())!.MethodsInfo;
        // The number counts the parameters of the method sought: 2 without an author, 3 with one.
        if (methods.HasMarked(typeof(ShowVariantMethodAttribute), authorStatement == null ? 2 : 3))
        {
            string author = authorStatement == null ? "" : authorStatement.GetType().Name + " and ";
            Log.Error(
                $"No matching display method for statement variant of type {author}{statement.GetType().Name}"
                + $" in window of type {window.GetType().Name}",
                this);
            Log.Error("Not found matching method for dialogue statement", this);
        }
    }

    /// <summary>The window calls it from outside the machine's steps, and it may end the talk.</summary>
    private void Select()
    {
        // Kept in a local so that Enter and Leave reach the same machine, whatever the handlers of
        // onSelection do to the owner.
        StateMachine? talk = Owner;
        if (talk == null || talk.IsEnding || !CanBeSelected())
        {
            return;
        }

        talk.Enter();
        try
        {
            LogHolder.Note(this, statement);
            // Set before the handlers run, so that one which leads to OnExit already passes on
            // true.
            wasSelected = true;
            onSelection?.Invoke();
        }
        finally
        {
            // Leave must follow each Enter, even when a handler throws.
            talk.Leave();
        }
    }
}
