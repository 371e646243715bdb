/*
 * Changes one checklist line when the node is entered by passing its authored settings to
 * QuestPartChange.Apply. As a statement provider it offers its message, if it has one;
 * StatementsCount tells beforehand whether GetStatement can be called.
 */
using System;
using Emberwold.Engine;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold.WorldMachine;

/// <summary>Shows, hides or ticks off a line of a quest's checklist, perhaps with a notice.</summary>
[MenuLocation("Database/Set quest part state")]
[Phrase("todo {variable} [: {messageToShow}]", Sets = "newState: NotComplete, dialogueWindowType: MessageWindow")]
[Phrase("done {variable} [: {messageToShow}]", Sets = "newState: Complete, dialogueWindowType: MessageWindow")]
[Phrase("failed {variable} [: {messageToShow}]", Sets = "newState: Failed, dialogueWindowType: MessageWindow")]
[Phrase("hide {variable}", Sets = "newState: Hidden")]
public sealed class SetQuestPartStateDatabaseVariable : Action, IOnEnterHandler, IStatementProvider
{
    [Authored, Holds(typeof(QuestPartStateVariable))] private DatabaseVaribleReference? variable;
    [Authored] private QuestPartState newState;
    [Authored] private DialogueWindowTypeReference dialogueWindowType = new();
    [Authored] private DialogueTextStatement? messageToShow;

    public int StatementsCount => messageToShow == null ? 0 : 1;

    /// <summary>
    /// Valid only for index 0 while a message is set. The index is checked first: 1 throws
    /// ArgumentOutOfRangeException with or without a message, and 0 without a message throws
    /// InvalidOperationException.
    /// </summary>
    public DialogueStatement GetStatement(int index)
    {
        return index != 0 ? throw new ArgumentOutOfRangeException(nameof(index), "There can be onlye one statement.")
            : messageToShow == null ? throw new InvalidOperationException("There is no message to show")
            : messageToShow;
    }

    public void OnEnter(Transition? transition)
    {
        // The result can be dropped, as no further line depends on it and Apply logs a missing
        // variable itself.
        QuestPartChange.Apply(this, variable, newState, dialogueWindowType, messageToShow);
    }
}
