/*
 * Feeds quest texts to a QuestDescriptionPanel and compares the painted result and the logged
 * error. The facts come from a database file written for the test, the states of the quest parts
 * from variables put in by hand before rendering.
 */
using System;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Xunit;

namespace Emberwold.Tests;

/// <summary>How a quest's checklist is painted.</summary>
public sealed class QuestDescriptionTests : IDisposable
{
    private readonly TestContent _content = new();
    private readonly TestSaves _saves = new();
    private readonly TestWorld _test = new();

    /// <summary>
    /// In "[%Hunt|wolves%Wolves: %Hunt|killed% of 4]" the first reference gives the state, here
    /// Complete and so green, and the later one is replaced by its value, 3. A hidden part leaves
    /// nothing behind. After an error even the text behind the part is missing: "A [...] B" becomes
    /// "A ".
    /// </summary>
    [Theory]
    [InlineData("Nobody answers.", "Nobody answers.")]
    [InlineData("A\n\n[%Hunt|wolves%Wolves: %Hunt|killed% of 4]", "A\n\n<color=#00FF00FF>Wolves: 3 of 4</color>")]
    [InlineData("[%Hunt|gate%Shut: %Hunt|shut%] B", "<color=#FF0000FF>Shut: True</color> B")]
    [InlineData("A[%Hunt|secret%Nobody knows]B", "AB")]
    [InlineData("A [%Nowhere|wolves%Wolves] B", "A ", "Can't find database with id Nowhere")]
    [InlineData("A [%Hunt|bears%Bears] B", "A ", "Error getting variable with id bears from database Hunt")]
    [InlineData("A [%Hunt|killed%Killed] B", "A ", "First variable in reference should be of type QuestPartStateVariable")]
    [InlineData("A [%Hunt|wolves%Wolves", "A ", "A part has no end")]
    public void Lines_have_the_colour_of_their_state_and_the_values_of_facts(string text, string shown, string error = "")
    {
        // The file must be written before GetDatabase asks for it. Its "yes" is read as a truth
        // value and painted as "True".
        _content.Write("World machine databases/Hunt.facts", "facts\n    killed: 3\n    shut: yes\n");
        new Entity("Story").Add<PlayerQuestsHolder>();
        WorldMachineDatabase facts = PlayerQuestsHolder.Instance!.GetDatabase("Hunt")!;
        facts.Variables["wolves"] = new QuestPartStateVariable { State = QuestPartState.Complete };
        facts.Variables["gate"] = new QuestPartStateVariable { State = QuestPartState.Failed };
        facts.Variables["secret"] = new QuestPartStateVariable { State = QuestPartState.Hidden };

        var panel = new Entity("Panel");
        panel.Add<CanvasGroup>();
        Assert.Equal(shown, panel.Add<QuestDescriptionPanel>().Render(text));
        // All errors are joined before comparing, so a second one would fail the test too.
        Assert.Equal(error.Length == 0 ? "" : "Error parsing reference: " + error, string.Concat(_test.TakeErrors()));
    }

    public void Dispose()
    {
        _test.Dispose();
        _saves.Dispose();
        _content.Dispose();
    }
}
