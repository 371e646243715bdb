/*
 * Tests GameHost with a HeadlessWindow: the hooks round the first scene and the clock that
 * RunFrame moves. The hooks are the two static methods at the end, marked by an attribute and
 * called by the host; they write into s_notes.
 */
using System.Collections.Generic;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class GameHostTests
{
    private static readonly List<string> s_notes = new();

    private readonly HeadlessWindow _window = new();

    [Fact]
    public void Runs_the_start_hooks_round_the_first_scene()
    {
        using var content = new ShippedContent();
        // The list is static like the hooks, so notes from an earlier start have to go.
        s_notes.Clear();
        using var host = new GameHost(_window);

        host.Start("Start");

        Assert.Equal(["before ''", "after 'Start'"], s_notes);
    }

    [Fact]
    public void A_minimised_window_pauses_and_a_long_gap_is_cut()
    {
        using var host = new GameHost(_window);
        host.RunFrame(10f);
        // Of the 10 s only a third of a second reaches the clock.
        Assert.Equal(1.0 / 3.0, host.World.Clock.Now, 5);

        _window.IsMinimized = true;
        host.RunFrame(0.1f);
        // The minimised window lets no frame run, so the number stays at 1.
        Assert.Equal(1, host.World.Clock.FrameNumber);

        _window.IsMinimized = false;
        host.RunFrame(0.1f);
        Assert.Equal(2, host.World.Clock.FrameNumber);
    }

    [StartHook(StartMoment.BeforeFirstScene)]
    private static void NoteBefore() => s_notes.Add($"before '{World.Current.Scenes.Active.Name}'");

    [StartHook(StartMoment.AfterFirstScene)]
    private static void NoteAfter() => s_notes.Add($"after '{World.Current.Scenes.Active.Name}'");
}
