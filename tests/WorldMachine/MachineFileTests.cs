/*
 * Reads machines from their written form and checks what they do, how mistakes are reported and
 * whether the phrases fit their classes. Read writes a text to one fixed file and loads it, a
 * clone is made for a Listener, and Run updates it until it should have settled. Results are then
 * read through Fact from the machine's database, which is named after the file. The constructor
 * has to come first with the Town facts and the quest holder, since the mill's conditions name a
 * fact of Town.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.WorldMachine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Machines as people write them.</summary>
public sealed class MachineFileTests : IDisposable
{
    private const string Folder = "_Emberwold/State machines/";

    /// <summary>
    /// The mistake test looks for pieces of this text and takes the first place where each stands,
    /// so whoever changes a line here must look at the rows there too.
    /// </summary>
    private const string Mill = """
        machine The mill
            // It grinds at night.

        facts
            open: no        // the sluice
            sacks: 0
            due: now
            hands: names

        variables
            turns: 2
            speed: 0.5

        == asleep
        when open and Town.fair -> grinding
        when open and not Town.fair and sacks is 0 -> idle

        == idle
        add 1 to sacks
        if sacks > 0
            set turns to 7
            if turns is 7
                add Marek to hands
        else -> asleep
        turns = speed * turns
        if turns < 3 -> asleep
        add 10 to sacks
        -> counted

        == counted
        when hands contains Marek and due has come -> grinding

        == grinding
        subtract 1 from sacks

        on Flood
            forget open
        """;

    private readonly TestContent _content = new();
    private readonly TestWorld _test = new();

    public MachineFileTests()
    {
        _content.Write("World machine databases/Town.facts", "facts\n    fair: no\n");
        new Entity("Player").Add<PlayerQuestsHolder>();
    }

    [Fact]
    public void A_machine_does_what_its_file_says()
    {
        StateMachine machine = Read(Mill);
        StateMachine copy = machine.Clone(Listener.Make());
        Assert.Equal("asleep", Run(copy));

        // With open set and Town not fair, the mill goes to idle. There sacks becomes 1, turns
        // becomes 7 and Marek is added. Half of 7 is not below 3, so 10 more sacks make 11 and it
        // goes on to counted. Marek is there and due has come, so it reaches grinding, which takes
        // one away and leaves 10.
        Fact<BoolDatabaseVariable>("Mill.open").value = true;
        Assert.Equal("grinding", Run(copy));
        Assert.Equal(10, Fact<IntegerDatabaseVariable>("Mill.sacks").value);
        Assert.Equal("Marek", Fact<StringDatabaseSet>("Mill.hands")[0]);

        // The mill now stands at grinding, under which the answer to Flood is written; forgetting
        // brings open back to no.
        StateMachine.InvokeEventGlobal("Flood", null);
        Assert.False(Fact<BoolDatabaseVariable>("Mill.open").value);
        copy.Delete();
    }

    /// <summary>
    /// Each row gives a piece of Mill, what replaces it, and how the message must begin. Only the
    /// beginning is compared, so an answer may stop before the part that lists suggestions.
    /// </summary>
    [Theory]
    [InlineData("when open and", "when oppen and", "Mill has no fact 'oppen'. Did you mean 'open'?")]
    [InlineData("Town.fair -> grinding", "Town.fare -> grinding", "Town has no fact 'fare'. Did you mean 'fair'?")]
    [InlineData("-> idle", "-> idel", "there is no step 'idel' here. Did you mean 'idle'?")]
    [InlineData("add 1 to sacks", "ad 1 to sacks", "'ad 1 to sacks' says nothing known. Near: '")]
    [InlineData("add 1 to sacks", "add one to sacks", "'one' is no whole number.")]
    [InlineData("forget open", "forget sacks", "'sacks' is a number, and here should be a yes or no.")]
    [InlineData("sacks: 0", "sacks: few", "a fact begins as yes, no, a number")]
    [InlineData("== idle", "== asleep", "there are two steps 'asleep'.")]
    [InlineData("        add Marek", "          add Marek", "what belongs to the line above is indented by 4 spaces more.")]
    [InlineData("else -> asleep", "else", "and then? Write '-> step' behind it")]
    [InlineData("else -> asleep", "else open -> asleep", "behind 'else' stands nothing, or 'if' with a condition.")]
    [InlineData("machine The mill", "The mill", "the first line should be 'machine …'.")]
    [InlineData("    set turns to 7", "    when open -> idle", "only a step of its own can wait")]
    [InlineData("not Town.fair and", "not sacks > 1 and", "'{variableA} > {variableB}' has no 'not'.")]
    public void A_mistake_is_refused_with_its_line_and_a_word_on_what_was_expected(string right, string wrong, string answer)
    {
        int place = Mill.IndexOf(right, StringComparison.Ordinal);
        string text = Mill.Remove(place, right.Length).Insert(place, wrong);
        var error = Assert.Throws<ContentException>(() => Read(text));
        // The expected line is one more than the newlines before the replaced piece: 14 of them
        // stand before "when open and", so the message begins with Mill.machine:15.
        Assert.StartsWith($"Mill.machine:{Mill.AsSpan(0, place).Count('\n') + 1}: {answer}", error.Message);
    }

    /// <summary>
    /// The digits show which branches ran. The first if adds 1 by itself, b adds 10, and not b adds
    /// 100; the closing 1000 always comes. With no and no that is 100 + 1000 = 1100. The 5000 would
    /// show up only if neither b nor not b held.
    /// </summary>
    [Theory]
    [InlineData("yes", "yes", 1011)]
    [InlineData("yes", "no", 1101)]
    [InlineData("no", "yes", 1010)]
    [InlineData("no", "no", 1100)]
    public void Each_if_is_asked_for_itself_and_else_belongs_to_the_last(string first, string second, int expected)
    {
        StateMachine copy = Read($"""
            machine Branches

            facts
                a: {first}
                b: {second}
                sum: 0

            == start
            if a
                add 1 to sum
            if b
                add 10 to sum
            else if not b
                add 100 to sum
            else
                add 5000 to sum
            add 1000 to sum
            """).Clone(Listener.Make());
        Run(copy);
        copy.Delete();
        // The facts are kept outside the copy, so the sum can still be read after it was deleted.
        Assert.Equal(expected, Fact<IntegerDatabaseVariable>("Mill.sum").value);
    }

    /// <summary>A phrase that names a field which its class doesn't have, or can't hold, would fail only when somebody says it.</summary>
    [Fact]
    public void Every_phrase_can_be_said()
    {
        foreach (Phrase phrase in PhraseBook.All)
        {
            // Both texts are lists of pairs parted by commas, of which only the name before the
            // colon matters: "a: 1, b: 2" gives a and b. Empty pieces are dropped, so a phrase may
            // lack either list.
            IEnumerable<string> set = (phrase.Said.Sets + "," + phrase.Said.Not)
                .Split(',', StringSplitOptions.RemoveEmptyEntries).Select(pair => pair.Split(':')[0].Trim());
            foreach (string name in phrase.Fields.Concat(set))
            {
                AuthoredField? field = ClassInfo.Of(phrase.Class).FindField(name);
                Assert.True(
                    field is not null && PhraseValues.CanRead(field.Info.FieldType),
                    $"'{phrase.Said.Pattern}' of {phrase.Class.Name} can't set '{name}'.");
            }
        }
    }

    public void Dispose()
    {
        _test.Dispose();
        _content.Dispose();
    }

    private static T Fact<T>(string name)
        where T : WorldMachineDatabaseVariable
    {
        // The name is written as database and fact, as in "Mill.open". A fact of another type than
        // T fails at the cast.
        return (T)DatabaseVaribleReference.Find(name, typeof(T)).Variable!;
    }

    /// <summary>The step at which the machine stays.</summary>
    private static string Run(StateMachine machine)
    {
        // More updates than the short machines here need to come to rest. One that went round in
        // circles would give whatever step it had reached by then.
        for (int i = 0; i < 20; i++)
        {
            machine.Update();
        }

        return machine.GetStateMachineObject<ActionsLayer>()!.CurrentNode!.NodeName;
    }

    private StateMachine Read(string text)
    {
        // The file is always called Mill, so its facts are found as "Mill.…" whatever name the
        // first line gives the machine.
        _content.Write(Folder + "Mill.machine", text);
        return Assets.Load<StateMachine>(Folder + "Mill")!;
    }
}
