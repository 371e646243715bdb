/*
 * Checks that the log window lists errors but not warnings, and that copying keeps the end of a
 * long list.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class ErrorLogTests : IDisposable
{
    private readonly BagFixture _bag = new();

    [Fact]
    public void Errors_are_listed_and_the_end_of_them_can_be_copied()
    {
        Transform lines = Objects.FindFirst<LogPanel>()!.Entity.FindInChildren("Rows")!.Transform;
        int before = lines.ChildCount;
        Log.Warning("Only a warning");
        // Long enough to take up most of the 2000 characters allowed, while the newest error must
        // still come last.
        Log.Error(new string('x', 1500));
        Log.Error("The last one");
        _bag.Test.Run(2);
        _bag.Test.TakeErrors();
        // Two rows for three messages, as the warning gets none.
        Assert.Equal(before + 2, lines.ChildCount);

        EventManager.Instance.ChangeLogPanelWindowState(true);
        Buttons.Click("Copy errors");
        string copied = World.Current.Window.Clipboard;
        Assert.True(copied.Length <= 2000 && copied.TrimEnd().EndsWith("The last one", StringComparison.Ordinal), copied);
    }

    public void Dispose() => _bag.Dispose();
}
