/*
 * Turns the text of a quest file into a QuestStateMachine. The constructor declares a fact for
 * each line of the checklist, and only then can ReadSteps build the checklist, levels and
 * achievements, since ReadPart looks these facts up by name. ReadSteps leaves the steps themselves
 * to the base class, whose hooks are overridden here for the head, the section names, the "always"
 * layers and the radio lines. ForEach takes the lines of a section one by one and reads each
 * within At.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Localization;
using Emberwold.WorldMachine;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold.QuestSystem;

/// <summary>
/// What only the file of a quest has: what the player reads of it, its checklist ("to do"), layers that watch the world
/// ("always"), "levels" and "achievements", and people who speak by radio.
/// </summary>
internal sealed class QuestReader : MachineReader
{
    public QuestReader(string name, string text, MachineTexts texts)
        : base(name, MachineFiles.Quest, text, texts, new QuestStateMachine { QuestId = name }, "quest")
    {
        // All the facts are declared before any line is read in full, so a line may name the fact
        // of one further down.
        ForEach("to do", line => Facts.Variables.Add(ReadName(line), new QuestPartStateVariable()));
    }

    /// <summary>
    /// The cast holds because the constructor hands the base class a QuestStateMachine.
    /// </summary>
    private QuestStateMachine Quest => (QuestStateMachine)Machine;

    public override void ReadSteps()
    {
        var parts = new List<QuestStateMachine.QuestSubPart>();
        ForEach("to do", line => parts.Add(ReadPart(ReadName(line), ReadValue(line))));
        // The setter copies the list, so it is assigned when complete. It also replaces the blank
        // part that a new quest starts with, even if the file has no checklist.
        Quest.QuestSubParts = parts;
        ForEach("levels", line => Quest.ScenesToUpdateOn.Add(PhraseValues.FindScene(line.Text)));
        ForEach("achievements", line => Quest.AchivementData.Add(ReadAchievement(line)));
        base.ReadSteps();
    }

    protected override void ReadHead(string title, List<Line> description)
    {
        base.ReadHead(title, description);
        Quest.StateMachineName = Quest.QuestName = Texts.FindBundle(title);
        // The lines are joined with spaces and looked up as one text, so a line break in the file
        // doesn't matter.
        Quest.QuestDescription = Texts.FindBundle(string.Join(' ', description.Select(static line => line.Text)));
    }

    protected override bool IsKnownSection(Line line)
    {
        // A section that ReadSteps reads through ForEach must be named here too. "always" is
        // missing because it is a type of layer, see FindLayerType.
        return line.Text is "to do" or "levels" or "achievements" || base.IsKnownSection(line);
    }

    protected override Type? FindLayerType(string word) => word == "always" ? typeof(TickLayer) : base.FindLayerType(word);

    /// <summary>"radio Anselm: Bring bread."</summary>
    protected override bool TryWrite(List<Line> lines, ref int index, ref ActionNode? node, ActionNode? back)
    {
        Line line = lines[index];
        if (line.After("radio") is not { } said)
        {
            return false;
        }

        // A lambda can't capture a ref parameter, so the node goes into a local. The radio line
        // becomes an action of the current node and needs one to be there; node and index stay as
        // they are.
        ActionNode speaking = node!;
        At(line, () =>
        {
            (string who, string text) = SplitAtColon(said);
            ShowStatement radio = AddAction<ShowStatement>(speaking);
            radio.WindowType.Type = typeof(RadioWindow);
            radio.AuthorStatement = Texts.MakeStatement(who, Machine);
            radio.Add(Texts.MakeStatement(text, Machine));
        });
        return true;
    }

    private void ForEach(string section, Action<Line> read)
    {
        // A section may stand in the file more than once; its lines are read in file order. One
        // that is missing reads nothing.
        foreach (Line line in Lines.Where(line => line.Text == section).SelectMany(static line => line.Inner))
        {
            At(line, () => read(line));
        }
    }

    /// <summary>
    /// "Drive off the pack ({killed} of 4)": facts of this file and items are named in the text. The game has numbers there, and
    /// counts the facts first, in every language.
    /// </summary>
    private QuestStateMachine.QuestSubPart ReadPart(string name, string text)
    {
        var part = new QuestStateMachine.QuestSubPart { ControlingVariable = FindFact(name, typeof(QuestPartStateVariable)) };
        var named = new List<string>();
        for (int open = text.IndexOf('{'); open >= 0; open = text.IndexOf('{', open + 1))
        {
            int close = text.IndexOf('}', open);
            named.Add(close < 0 ? throw new FormatException("a '{' has no '}'") : text[(open + 1)..close]);
        }

        // False sorts before true and the sort is stable, so facts come first, then items, each in
        // order of appearance. FindValues of QuestStateMachine fills the places in this same
        // order. With an item bread, "{bread} for {killed}" gives killed, bread, and the text
        // becomes "{1} for {0}".
        string[] order = [.. named.Distinct().OrderBy(name => !Facts.Variables.ContainsKey(name))];
        foreach (string value in order)
        {
            if (Facts.Variables.ContainsKey(value))
            {
                part.Variables.Add(FindFact(value, typeof(WorldMachineDatabaseVariable)));
            }
            else
            {
                part.Items.Add(PhraseValues.FindItem(value));
            }
        }

        // The text is looked up with its names still in it. Each language then gets the same
        // numbers, so a translation may put the places in another order.
        part.SubPartText = new LocalizedStringBundle([.. Texts.FindBundle(text).ToLanguageStringPair()
            .Select(pair => new LocalizedString(NumberPlaces(pair.localizedString, order), pair.language))]);
        return part;
    }

    private static string NumberPlaces(string text, string[] order)
    {
        // SubQuestParts marks its lines and values with these characters.
        if (text.AsSpan().ContainsAny("[]%"))
        {
            throw new FormatException("the quest page gives '[', ']' and '%' a meaning of their own");
        }

        for (int i = 0; i < order.Length; i++)
        {
            string place = "{" + order[i] + "}";
            // A name used twice gets the same number in both places. A translation that lacks one
            // is an error.
            text = text.Contains(place) ? text.Replace(place, "{" + i + "}")
                : throw new FormatException($"{place} is missing in '{text}'");
        }

        return text;
    }

    /// <summary>"Valley.flooded: Nine years late", with its description below.</summary>
    private AchivementData ReadAchievement(Line line)
    {
        return new AchivementData(
            FindFact(ReadName(line), typeof(WorldMachineDatabaseVariable)),
            Texts.FindBundle(ReadValue(line)),
            Texts.FindBundle(string.Join(' ', line.Inner.Select(static inner => inner.Text))));
    }
}
