/*
 * Turns a run of the player's answers into nodes of the talk. WriteQuestion makes one exit per
 * answer, has FindForms work out which conditions can hold together, and gives each such set a
 * node that shares the fitting exits. With more than one set, the first question node only
 * branches to these nodes. MakeExit ties an answer to what follows it, with the question as the
 * place to come back to.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <content>
/// A node shows all its answers or none. So a question has one node for each set of answers that its conditions allow, and these
/// nodes share the answers. Larger sets are tried first, so that nothing need be negated.
/// </content>
internal sealed partial class TalkReader
{
    /// <summary>
    /// Conditions that are independent double the sets: six give 64, which just fits, and seven
    /// pass only if contradictions strike out enough.
    /// </summary>
    private const int MostForms = 64;
    /// <summary>
    /// Checked before the sets are listed, so at most 1024 are ever built.
    /// </summary>
    private const int MostConditions = 10;

    private static readonly string[] s_exclusiveStates = ["new", "active", "done", "failed", "canceled"];

    private void WriteQuestion(List<Line> answers, ActionNode node)
    {
        ActionNode question = AddNode(node.ParentLayer!);
        Lead(node, question);
        // ReadAnswer stands first in the pair, so a line that is no answer is refused before an
        // exit is made for it.
        List<(Speech Said, DialogueNodeExit Exit)> exits = answers.ConvertAll(
            answer => At(answer, () => (ReadAnswer(answer), MakeExit(answer, question))));
        // ConvertAll keeps the order, so an exit's index also finds its line. Answers with a
        // condition don't count, since the empty set of conditions is a form too and shows none of
        // them.
        if (!exits.Exists(exit => exit.Said.Condition is null && Leaves(answers[exits.IndexOf(exit)].Inner)))
        {
            throw Wrong("the player may not get out of here: one answer without a condition must lead on or 'end'");
        }

        // Leads to the question node and not to the form on show, so the choice among the forms is
        // made again.
        DialogueNodeExit again = Machine.CreateStateMachineObject<DialogueNodeExit>()!;
        again.CreateAction<AskAgain>();
        again.Connect<Transition>(((SingleNodeEnterBehaviour)question.NodeEnterBehaviour!).NodeEnter!);
        // Answers with the same condition text share one entry; otherwise they would double the
        // sets for nothing.
        string[] conditions = [.. exits.Select(static exit => exit.Said.Condition).OfType<string>().Distinct()];
        List<string[]> forms = FindForms(conditions);
        foreach (string[] form in forms)
        {
            // Without conditions the empty set is the only form, and the question node itself can
            // hold the answers.
            ActionNode asked = forms.Count == 1 ? question : AddNode(node.ParentLayer!);
            DialogueNodeExitBehaviour shown = asked.SetExitBehaviour<DialogueNodeExitBehaviour>()!;
            foreach ((Speech said, DialogueNodeExit exit) in exits)
            {
                if (said.Condition is null || form.Contains(said.Condition))
                {
                    shown.Share(exit);
                }
            }

            shown.Share(again);
            if (asked != question)
            {
                // Leads are added in the order of the forms. Conditions A and B give A with B,
                // then A, then B, then the empty set, which has nothing to test and so catches the
                // rest.
                Lead(question, asked, form.SelectMany(ReadConditions).ToList());
            }
        }
    }

    private Speech ReadAnswer(Line line)
    {
        // The default has null for Who, so a line that isn't speech fails the same test as the
        // words of somebody else.
        Speech speech = line.IsSpeech ? ReadSpeech(line) : default;
        return speech.Who == Player ? speech : throw Wrong(
            "only answers can follow answers; what comes next stands indented below them or in a step of its own");
    }

    private DialogueNodeExit MakeExit(Line answer, ActionNode question)
    {
        var exit = Machine.CreateStateMachineObject<DialogueNodeExit>()!;
        Line? travel = answer.Inner.Find(static line => line.After("travel") is not null);
        SaidPart? said = travel is null ? null
            : At(travel, () => PhraseBook.Read(typeof(DialogueExitAction), travel.Text, travel.Inner, this));
        // The action read from a travel line replaces the plain ShowVariant, but must derive from
        // it, because it carries the answer's text as well.
        var variant = (ShowVariant)exit.CreateAction(said is null ? typeof(ShowVariant) : said.Type)!;
        said?.SetOn(variant, Machine);
        variant.Statement = Texts.MakeStatement(ReadSpeech(answer).Text, Machine);
        if (said is null)
        {
            ActionNode next = Follow(answer, question.ParentLayer!, question);
            exit.Connect<Transition>(((SingleNodeEnterBehaviour)next.NodeEnterBehaviour!).NodeEnter!);
        }
        else
        {
            // Counted from the first inner line, so travel has to stand alone below its answer. No
            // transition is connected here.
            MustBeLast(answer.Inner, 0);
        }

        return exit;
    }

    private static bool Leaves(List<Line> lines)
    {
        // Looks at any depth: an arrow or "end" below a nested answer is enough.
        return lines.Exists(static line => line.Arrow is not null || line.Text == "end" || Leaves(line.Inner));
    }

    /// <summary>All sets of conditions that may hold together, the largest first.</summary>
    private List<string[]> FindForms(string[] conditions)
    {
        // Bit i of a set stands for conditions[i]: of three conditions, set 5 (binary 101) takes
        // the first and the third. The sort is stable, so sets of equal size keep their order. Too
        // many conditions give an empty list, which the check below refuses.
        List<string[]> forms = conditions.Length > MostConditions ? [] : Enumerable.Range(0, 1 << conditions.Length)
            .OrderByDescending(static set => BitOperations.PopCount((uint)set))
            .Select(set => conditions.Where((_, i) => (set & (1 << i)) != 0).ToArray())
            .Where(static form => !HasContradiction(form)).ToList();
        return forms.Count is > 0 and <= MostForms ? forms : throw Wrong(
            $"{conditions.Length} conditions make too many different questions; move some answers into a step of their own");
    }

    /// <summary>A fact can't hold and not hold, and a quest that is new, active or done is nothing else.</summary>
    private static bool HasContradiction(string[] form)
    {
        // Holds the first value met for each subject; later ones are compared with it.
        var known = new Dictionary<string, string>();
        foreach (string part in form.SelectMany(static said => said.Split(" and ", StringSplitOptions.TrimEntries)))
        {
            int end = part.IndexOf(" is ", StringComparison.Ordinal);
            // "X is done" is filed under X as "done", "not F" under F as "not", and anything else
            // under its whole text with an empty value. So "F" and "not F" meet under F and clash.
            string state = end < 0 ? "" : part[(end + 4)..];
            (string subject, string value) = s_exclusiveStates.Contains(state) ? (part[..end], state)
                : part.StartsWith("not ", StringComparison.Ordinal) ? (part[4..], "not")
                : (part, "");
            if (!known.TryAdd(subject, value) && known[subject] != value && !MayBeBoth(known[subject], value))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>A quest that failed or was canceled stays so when it begins again.</summary>
    private static bool MayBeBoth(string first, string second)
    {
        // "failed" goes with "active" or "done", but not with "new"; "active" and "done" without
        // either of the two clash.
        return first != "new" && second != "new" && (first is "failed" or "canceled" || second is "failed" or "canceled");
    }
}
