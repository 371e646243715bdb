/*
 * Tests when Timer makes its calls and what a Timer.Handle can change and tell about them. The
 * tests schedule with Timer.In and then move the clock with TestWorld.Run, since calls come only
 * while frames run. _calls collects half-second numbers from Note or arguments passed along, and
 * is mostly compared as a whole, so that order and surplus calls count too. xUnit makes a new
 * instance for each test, so each begins with an empty list and its own world.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class TimerTests : IDisposable
{
    private readonly TestWorld _test = new();
    private readonly List<int> _calls = new();

    /// <summary>What is scheduled and done, and at which half seconds calls come.</summary>
    public static TheoryData<string, Action<TimerTests, Timer.Handle>, int[]> Plans => new()
    {
        { "once", (t, h) => Timer.In(1f, t.Note, h), [2] },
        { "a negative delay counts as none", (t, h) => Timer.In(-5f, t.Note, h), [1] },
        { "three times at the distance of the delay", (t, h) => Timer.In(1f, t.Note, 3, h), [2, 4, 6] },
        { "three times at a distance of its own", (t, h) => Timer.In(1f, t.Note, 3, 0.5f, h), [2, 3, 4] },
        { "without end", (t, h) => Timer.In(1f, t.Note, 0, h), [2, 4, 6, 8, 10] },
        { "with an argument", (t, h) => Timer.In(1f, argument => t._calls.Add((int)argument!), 7, h), [7] },
        { "the same handle again: only the new event", (t, h) => { Timer.In(1f, t.Note, h); Timer.In(2f, t.Note, h); }, [4] },
        { "cancelled", (t, h) => { Timer.In(1f, t.Note, h); h.Cancel(); }, [] },
        { "cancelled by name", (t, h) => { Timer.In(1f, t.Note, h); Timer.CancelAll(nameof(Note)); }, [] },
        { "cancelled inside its own call", (t, h) => Timer.In(1f, () => { t.Note(); h.Cancel(); }, 0, h), [2] },
        { "paused for three frames", (t, h) => { Timer.In(1f, t.Note, h); h.Paused = true; Timer.In(2f, () => h.Paused = false); }, [5] },
        { "made to run at once", (t, h) => { Timer.In(4f, t.Note, h); h.Execute(); }, [1] },
    };

    /// <summary>
    /// Frames last half a second, so an expected 2 means a call at 1 s. The row with an argument is
    /// different: its 7 is the argument itself. The paused event would come at 2 without the pause;
    /// it is released at 4 and comes at 5.
    /// </summary>
    [Theory]
    [MemberData(nameof(Plans), DisableDiscoveryEnumeration = true)]
    public void Calls_come_when_they_are_due(string plan, Action<TimerTests, Timer.Handle> act, int[] expected)
    {
        act(this, new Timer.Handle());
        // Scheduling alone calls nothing, not even with a negative delay or after Execute; the
        // earliest call comes in the first frame, as number 1.
        Assert.Empty(_calls);

        _test.Run(10, 0.5f);

        // The plan stands in both strings so that a failed comparison names its row.
        Assert.Equal($"{plan}: {string.Join(" ", expected)}", $"{plan}: {string.Join(" ", _calls)}");
    }

    [Fact]
    public void A_flood_is_spread_over_frames_newest_first()
    {
        for (int i = 0; i < 600; i++)
        {
            Timer.In(1f, number => _calls.Add((int)number!), i);
        }

        // The walk meets the first record alone, because it began on an empty list.
        _test.Run();
        // All 600 are due in this long frame, but only 500 get their turn, from 599 down to 100.
        // The other 100 follow in the next frame.
        _test.Run(1, 1f);
        Assert.Equal(Enumerable.Range(100, 500).Reverse(), _calls);

        _test.Run();
        Assert.Equal(Enumerable.Range(0, 600).Reverse(), _calls);
    }

    [Fact]
    public void A_call_that_fails_counts_and_holds_up_nobody()
    {
        Timer.In(0f, Note, 3);
        Timer.In(0f, () => throw new InvalidOperationException("broken"), 2);
        // Eight frames are more than both events need: the failing one uses up its two iterations
        // like any other, and Note still gets its three.
        _test.Run(8);

        Assert.Equal(3, _calls.Count);
        Assert.Equal(2, _test.TakeErrors().Count);
    }

    [Fact]
    public void A_handle_knows_its_event_and_no_later_one()
    {
        _test.Run(1, 1f);
        var handle = new Timer.Handle();
        Timer.In(2f, Note, 3, 0.5f, handle);
        _test.Run(1, 1f);

        Assert.True(handle.Active);
        Assert.Equal((2f, 0.5f, 3.5f), (handle.Delay, handle.Interval, handle.DurationTotal));
        // Scheduled at 1 s, the calls are due at 3, 3.5 and 4 s. It is 2 s now, so the next is 1 s
        // away and the last 2 s.
        Assert.Equal((1f, 2f, 4f), (handle.TimeUntilNextIteration, handle.DurationLeft, handle.TimeOfLastIteration));
        Assert.Equal("Note()", handle.MethodInfo);

        Timer.CancelAll();
        Assert.False(handle.Active);
        _test.Run(2);
        // A new event after the cancelled one must not make the old handle active again.
        Timer.In(1f, Note);
        Assert.False(handle.Active);
        Assert.Equal(("", 0f, 3), (handle.MethodName, handle.Interval, handle.IterationsTotal));
    }

    [Fact]
    public void A_scene_change_drops_what_is_pending_unless_told_otherwise()
    {
        var kept = new Timer.Handle();
        Timer.In(1f, number => _calls.Add((int)number!), 1);
        Timer.In(1f, number => _calls.Add((int)number!), 2, kept);
        kept.CancelOnLoad = false;

        _test.World.Scenes.Change(new Scene("Next", "Next"), []);
        _test.Run(3, 1f);

        Assert.Equal([2], _calls);
    }

    [Fact]
    public void Without_a_callback_nothing_is_scheduled()
    {
        Timer.In(1f, (Timer.Callback?)null);
        Assert.Equal(["Error: (qk_Timer) Aborted event because function is null."], _test.TakeErrors());
        Assert.Equal(0, Timer.EditorGetStats().Created);
    }

    public void Dispose() => _test.Dispose();

    /// <summary>
    /// Writes the time down in half seconds, 1 s as 2. One test expects the text "Note()", so a new
    /// name has to be changed there by hand.
    /// </summary>
    private void Note() => _calls.Add((int)(Time.Now * 2));
}
