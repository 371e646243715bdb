/*
 * Takes the place of a dialogue window in tests: a statement shown leaves its id in Heard, and an
 * offered answer waits in Answers with the action that chooses it. Whoever plays a talk calls that
 * action himself. The end of the talk sets IsFinished, which has to be reset before the next one.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold.Tests;

/// <summary>A window that only notes what is said and offered.</summary>
public sealed class HeardWindow : DialogueWindow, IOnFinishDialogueHandler, INpcIDProvider
{
    public override GameEvent OnShow { get; } = new();

    public override GameEvent OnHide { get; } = new();

    public override bool IsVisible { get; set; }

    public bool IsFinished { get; set; }

    /// <summary>Of whoever speaks.</summary>
    public string Id { get; set; } = "";

    /// <summary>By the ids of the statements.</summary>
    public HashSet<string> Heard { get; } = new();

    public List<(DialogueStatement Said, Action Choose)> Answers { get; } = new();

    /// <summary>
    /// Empties nothing: what was heard in earlier talks still counts in later ones.
    /// </summary>
    public override void Clear()
    {
    }

    public void OnDialogueFinish() => IsFinished = true;

    [ShowStatementMethod]
    public void Show(DialogueTextStatement author, DialogueTextStatement statement) => Heard.Add(statement.GUID);

    [ShowStatementMethod]
    public void Show(DialogueTextStatement author, ImageAndTextDialogueStatement statement) => Heard.Add(statement.GUID);

    [ShowVariantMethod]
    public Action<bool> Offer(DialogueTextStatement author, DialogueTextStatement statement, Action choose)
    {
        (DialogueStatement, Action) answer = (statement, choose);
        Answers.Add(answer);
        // Takes the answer back whatever flag is passed; tuples are compared by value, so the same
        // statement and action are found.
        return _ => Answers.Remove(answer);
    }
}
