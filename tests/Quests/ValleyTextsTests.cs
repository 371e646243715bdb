/*
 * Loads the quests, talks and machines of the story and gathers what goes wrong in one list:
 * errors thrown and messages logged as warnings or worse. Notes about three levels that are still
 * to come are let through.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Emberwold.WorldMachine;
using Xunit;

namespace Emberwold.Tests;

public sealed class ValleyTextsTests : IDisposable
{
    private readonly ShippedWorld _test = new();

    /// <summary>Whatever lacks a language, or is translated and never said, is a warning.</summary>
    [Fact]
    public void All_texts_can_be_read_in_all_languages()
    {
        // Compared as whole texts, so another wording of the warning would count as wrong again.
        string[] levelsToCome = [.. new[] { "Adit", "Moor", "Sawmill" }.Select(static name => $"There is no level '{name}' yet.")];
        var wrong = new List<string>();
        Log.Written += Note;
        foreach (string path in Assets.ListPaths("_Emberwold", ".quest", ".talk", ".machine"))
        {
            try
            {
                Assert.NotNull(Assets.Load<StateMachine>(path));
            }
            catch (ContentException error)
            {
                // Kept for later, so that one broken file doesn't hide the others.
                wrong.Add(error.Message);
            }
        }

        // Taken off before the assert, which may throw and leave the handler on the log.
        Log.Written -= Note;
        Assert.Empty(wrong.Distinct());

        void Note(LogMessage message)
        {
            if (message.Level >= LogLevel.Warning && !levelsToCome.Contains(message.Text))
            {
                wrong.Add(message.Text);
            }
        }
    }

    public void Dispose() => _test.Dispose();
}
