/*
 * Applies a list of checklist changes in their order when the node is entered, each through
 * QuestPartChange.Apply. As a statement provider it also offers the messages of its entries,
 * numbered without those that have none.
 */
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold.WorldMachine;

/// <summary>Changes several lines of checklists, up to the first that isn't there.</summary>
[MenuLocation("Database/Set multiple quest part state")]
[Phrase("change parts")]
public sealed class SetMultipleQuestPartStateDatabaseVariable : Action, IOnEnterHandler, IStatementProvider
{
    [Authored] private List<States> states = new();

    public int StatementsCount => Messages.Count();

    private IEnumerable<DialogueTextStatement> Messages
    {
        // Worked out anew on each use, so the count and the index follow the present list. With
        // messages A, none, B the count is 2 and index 1 gives B.
        get => states.Where(static state => state.messageToShow != null).Select(static state => state.messageToShow!);
    }

    /// <summary>
    /// An index out of range gives null, not an exception.
    /// </summary>
    public DialogueStatement? GetStatement(int index) => Messages.ElementAtOrDefault(index);

    public void OnEnter(Transition? transition)
    {
        foreach (States state in states)
        {
            if (!QuestPartChange.Apply(this, state.variable, state.newState, state.dialogueWindowType, state.messageToShow))
            {
                // Entries before the failed one keep their new states, and those after it aren't
                // tried. Apply has logged the error already.
                return;
            }
        }
    }

    [Phrase("todo {variable} [: {messageToShow}]", Sets = "newState: NotComplete, dialogueWindowType: MessageWindow")]
    [Phrase("done {variable} [: {messageToShow}]", Sets = "newState: Complete, dialogueWindowType: MessageWindow")]
    [Phrase("failed {variable} [: {messageToShow}]", Sets = "newState: Failed, dialogueWindowType: MessageWindow")]
    [Phrase("hide {variable}", Sets = "newState: Hidden")]
    public sealed class States
    {
        [Holds(typeof(QuestPartStateVariable))] public DatabaseVaribleReference? variable;
        public QuestPartState newState;
        public DialogueWindowTypeReference dialogueWindowType = new();
        public DialogueTextStatement? messageToShow;
    }
}
