/*
 * Reads the text of a talk into a DialogueStateMachine. ReadHead enters the names of the title in
 * _speakers; this must come before the lines, because ReadSpeech refuses other names and Say looks
 * the author up there. TryWrite then ends the talk, hands answers to WriteQuestion, or writes a
 * statement, and returns false for a line that is neither speech nor its own command. It sets node
 * to null where a path is closed, and to the meeting point after a line with a condition.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>
/// What only the file of a talk has: who speaks ("Ida: Sit."), and answers ("You: I have to go."). After an answer its question
/// comes again, unless the lines below it lead away.
/// </summary>
internal sealed partial class TalkReader : MachineReader
{
    /// <summary>
    /// Needs no entry in _speakers: TryWrite sends his lines to WriteQuestion, so they don't reach
    /// Say.
    /// </summary>
    private const string Player = "You";

    /// <summary>
    /// By the name as the title spells it, case included; the value is shown as the author of the
    /// lines.
    /// </summary>
    private readonly Dictionary<string, DialogueTextStatement> _speakers = new();

    public TalkReader(string name, string text, MachineTexts texts)
        : base(name, MachineFiles.Talk, text, texts, new DialogueStateMachine { DialogueID = name }, "talk with")
    {
    }

    protected override Type NodeType => typeof(DialogueStatementNode);

    protected override Type ExitBehaviourType => typeof(DialogueNodeExitBehaviour);

    protected override Type ExitType => typeof(DialogueNodeExit);

    protected override Type LayerType => typeof(DialogueLayer);

    /// <summary>A talk begins anew each time.</summary>
    protected override bool IsSaved => false;

    /// <summary>
    /// The cast holds because the constructor hands a DialogueStateMachine to the base.
    /// </summary>
    private DialogueStateMachine Talk => (DialogueStateMachine)Machine;

    protected override void ReadHead(string title, List<Line> description)
    {
        base.ReadHead(title, description);
        Talk.AddAuthors();
        Talk.StateMachineName = Texts.FindBundle(title);

        // Who has the talk to himself goes by the character's own name. Several bring theirs along: any of them may be spoken to.
        string[] all = title.Split(',', StringSplitOptions.TrimEntries);
        foreach (string who in all)
        {
            _speakers[who] = all.Length == 1 ? Talk.DefaultStatementAuthor! : Texts.MakeStatement(who, Machine);
            // The count is 1 only while the first name is entered: "Ida, Bo" makes Ida the
            // default, and Bo leaves it alone.
            Talk.DefaultCharacterName = _speakers.Count == 1 ? Texts.FindBundle(who) : Talk.DefaultCharacterName;
        }
    }

    protected override void EndOpenly(ActionNode node)
    {
        throw Wrong("the talk gets stuck here: go on with '-> step', an answer or 'end'");
    }

    protected override bool TryWrite(List<Line> lines, ref int index, ref ActionNode? node, ActionNode? back)
    {
        Line line = lines[index];
        ActionNode current = node!;
        if (line.After("when") is not null)
        {
            At(line, () => throw Wrong("nobody waits in the middle of a talk: time stands still"));
        }

        if (line.Text == "end")
        {
            At(line, () => AddAction<FinishDialogue>(current));
            node = null;
            return true;
        }

        if (!line.IsSpeech)
        {
            return false;
        }

        Speech speech = At(line, () => ReadSpeech(line));
        if (speech.Who == Player)
        {
            // The first answer claims all the remaining lines of this level, and ReadAnswer
            // refuses any that isn't one. So index is left at the last line.
            List<Line> answers = lines[index..];
            At(line, () => WriteQuestion(answers, current));
            index = lines.Count - 1;
            node = null;
            return true;
        }

        // Inner lines either tell how it is said or are what follows if the condition holds.
        List<Line> manner = line.Inner.FindAll(IsManner);
        List<Line> next = line.Inner.FindAll(static inner => !IsManner(inner));
        if (speech.Condition is null)
        {
            Say(current, speech, manner);
            // Without a condition there is no branch to put them in, so the first such line stops
            // the reading.
            next.ForEach(inner => At(inner, () => throw Wrong("below what somebody says can stand 'important' or 'picture …'")));
            return true;
        }

        // "Ida (if F): Sit." goes from current through saying to rest if F holds, and otherwise
        // straight to rest. The lead with the condition is added before the open one, which would
        // fit in either case.
        ActionNode rest = AddNode(current.ParentLayer!);
        ActionNode saying = AddNode(current.ParentLayer!);
        At(line, () => Lead(current, saying, ReadConditions(speech.Condition)));
        Lead(current, rest);
        Say(saying, speech, manner);
        // The inner lines go on from saying and get rest as the place to come back to; the lines
        // after this one are then written at rest, for both paths.
        Write(next, saying, rest);
        node = rest;
        return true;
    }

    private static bool IsManner(Line line) => line.Text == "important" || line.After("picture") is not null;

    /// <summary>Below what somebody says stands how: "important", or "picture Interface/Sketches/DamGate".</summary>
    private void Say(ActionNode node, Speech speech, List<Line> manner)
    {
        // Only the first picture is used; without one, null goes to MakeStatement.
        string? picture = manner.Select(static line => line.After("picture")).FirstOrDefault(static path => path is not null);
        ShowStatement show = AddAction<ShowStatement>(node);
        // ReadSpeech has already refused unknown names, so the lookup finds an entry.
        show.AuthorStatement = _speakers[speech.Who];
        show.Add(Texts.MakeStatement(speech.Text, Machine, picture));
        if (manner.Exists(static line => line.Text == "important"))
        {
            show.StatementType = StatementType.ImportantDialogue;
        }
    }

    /// <summary>"Name (if condition): text".</summary>
    private Speech ReadSpeech(Line line)
    {
        string said = line.Text;
        int open = said.IndexOf(" (", StringComparison.Ordinal);
        int colon = said.IndexOf(": ", StringComparison.Ordinal);
        string? condition = null;
        // A bracket after the first ": " belongs to the text, as in "Ida: Sit (here)."
        if (open > 0 && open < colon)
        {
            // In "Ida (if F): Sit." open is 3 and close is 9, so the condition is "F" from
            // position 8. The colon is set anew from close, because the first ": " may stand
            // inside the condition.
            int close = said.IndexOf("): ", StringComparison.Ordinal);
            condition = close < 0 ? throw Wrong("the condition needs its ')' before the ':'")
                : !said.AsSpan(open).StartsWith(" (if ") ? throw Wrong($"a condition is written '(if {said[(open + 2)..close]})'")
                : said[(open + 5)..close];
            colon = close + 1;
        }

        string who = colon < 0 ? throw Wrong("who says that? Speech is 'Name: text'; commands begin with a small letter")
            : said[..(condition is null ? colon : open)];
        string text = said[(colon + 2)..].Trim();
        return text.Contains("(if ") ? throw Wrong("a condition stands before the ':', or it would be said aloud")
            : who == Player || _speakers.ContainsKey(who) ? new Speech(who, condition, text)
            : throw Wrong($"'{who}' isn't here; this is a talk between {Player} and {string.Join(", ", _speakers.Keys)}");
    }

    /// <summary>
    /// Condition is the bare text from between "(if " and ")", or null if the line has none.
    /// </summary>
    private readonly record struct Speech(string Who, string? Condition, string Text);
}
