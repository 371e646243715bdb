/*
 * Shows a list of statements, each with the same author, when its node is entered. OnEnter needs
 * the windows manager and a window, which ChooseWindow takes from windowType or else from the
 * talk; it opens that window and hands it the statements in list order. Each one shown is also
 * offered to LogHolder.
 */
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>Somebody speaks.</summary>
[MenuLocation("Dialogue system/Show statement")]
public sealed class ShowStatement : DialogueStatementAction, IInitializableStateMachineObject, IOnEnterHandler, IStatementProvider
{
    [Authored] private bool showInMessageWindow = true;
    [Authored] private StatementType statementType;

    /// <summary>Without one it is the window of the talk.</summary>
    [Authored] private DialogueWindowTypeReference windowType = new();
    [Authored] private DialogueStatement? author;
    [Authored] private List<DialogueStatement?> statements = new();

    public StatementType StatementType
    {
        get => statementType;
        internal set => statementType = value;
    }

    public DialogueWindowTypeReference WindowType => windowType;

    public DialogueStatement? AuthorStatement
    {
        get => author.IfExists();
        internal set => author = value;
    }

    public int StatementsCount => statements.Count;

    public DialogueStatement? GetStatement(int index)
    {
        // As a uint, -1 becomes 4294967295, so one comparison refuses negative indexes as well as
        // those past the end.
        return (uint)index < (uint)statements.Count ? statements[index].IfExists() : null;
    }

    /// <summary>
    /// The author is copied once from the talk's default, so a later change of that default doesn't
    /// reach this action.
    /// </summary>
    public void Initialize() => author = (Owner as DialogueStateMachine).IfExists()?.DefaultStatementAuthor;

    public void OnEnter(Transition? transition)
    {
        DialogueWindowsManager? manager = DialogueWindowsManager.Instance;
        if (manager == null)
        {
            Log.Error("No dialogue system windows manager on the scene", this);
            return;
        }

        // With the flag off nothing is opened, shown or logged; the statements can still be read
        // through GetStatement.
        if (!showInMessageWindow)
        {
            return;
        }

        DialogueWindow? window = ChooseWindow(Owner!, windowType);
        if (window == null)
        {
            Log.Error("No selected window", this);
            return;
        }

        WindowHelher.ChangeState(true, window.GetType());
        foreach (DialogueStatement? statement in statements)
        {
            // Empty places in the list are skipped, though StatementsCount includes them.
            if (statement != null)
            {
                manager.ShowStatement(author, statement, window);
                LogHolder.Note(this, statement);
            }
        }
    }

    internal void Add(DialogueStatement statement) => statements.Add(statement);
}
