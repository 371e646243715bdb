/*
 * Pins down how activities start, stop, refuse and time themselves, both when bound by name to
 * components and when subscribed to by hand. The constructor puts one handler and two figures, a
 * and b, on the same entity, and the figures write each call into the static Figure.Notes. Tests
 * drive the handler's activities, advance time through the test world, and compare notes, active
 * states or log texts. Take empties the notes between steps, so each comparison covers only the
 * calls since the last one.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class ActivityTests : IDisposable
{
    private readonly TestWorld _test = new();
    private readonly FigureHandler _handler;
    private readonly Figure _a;
    private readonly Figure _b;

    public ActivityTests()
    {
        var root = new Entity("Player");
        _handler = root.Add<FigureHandler>();
        _a = root.Add<Figure>();
        _b = root.Add<Figure>();
        (_a.Label, _b.Label) = ("a", "b");
        Figure.Notes.Clear();
    }

    [Fact]
    public void All_must_agree_and_nobody_is_asked_after_a_refusal()
    {
        zt_Activity run = _handler.Run;
        _a.Agrees = false;
        // The first call, with false, only asks: it adds "a asked" and no failure note. The second
        // is a real attempt, so both figures are told of the failure, although b was never asked.
        Assert.True(!run.TryStart(false) && !run.TryStart());
        Assert.Equal("a asked, a asked, a can't run, b can't run", Take());

        _a.Agrees = true;
        // Asking alone leaves the activity inactive, and the real start asks both again. The last
        // TryStart fails because the activity already runs, and it adds no notes.
        Assert.True(run.TryStart(false) && !run.Active && run.TryStart() && run.Active && !run.TryStart());
        Assert.Equal("a asked, b asked, a asked, b asked, a runs, b runs", Take());

        _b.Agrees = false;
        // PingPong tries to stop here because the activity runs; b's refusal makes it return false
        // and tells both figures. Once stopped, a further TryStop returns false without a note.
        Assert.False(run.PingPong());
        _b.Agrees = true;
        Assert.True(run.PingPong() && !run.TryStop());
        Assert.Equal("a can't stop, b can't stop, a stops, b stops", Take());
    }

    /// <summary>What is done at each half second from 0, and when the activity runs.</summary>
    public static TheoryData<string, Action<zt_Activity, int>, string> Times => new()
    {
        { "a pause before the next start", (run, i) => { run.MinPause = 1f; run.PingPong(); }, "1001001001" },
        { "a shortest duration", (run, i) => { run.MinDuration = 1f; run.PingPong(); }, "1101101101" },
        { "an end of its own", (run, i) => { run.AutoDuration = 1f; if (i == 0) { run.Start(); } }, "1100000000" },
        {
            "a new start counts anew",
            (run, i) =>
            {
                // Started at 0 s, stopped at 1 s and started again at 1.5 s, it lasts until 3.5 s.
                // Had the first count gone on, it would have ended at 2 s.
                run.AutoDuration = 2f;
                if (i is 0 or 3) { run.Start(); }
                if (i == 2) { run.Stop(); }
            },
            "1101111000"
        },
        { "not for a while", (run, i) => { if (i == 0) { run.Disallow(1f); } run.TryStart(); }, "0011111111" },
        { "forced to go on", (run, i) => { if (i == 0) { run.Start(1.5f); } run.TryStop(); }, "1110000000" },
        { "forced to rest", (run, i) => { if (i == 0) { run.Start(); run.Stop(1f); } run.TryStart(); }, "0011111111" },
    };

    /// <summary>
    /// Each digit is the state right after the action at that half second, before time moves on.
    /// With an AutoDuration of 1 s, "11" covers 0 s and 0.5 s, and the activity is over when step 2
    /// is read at 1 s.
    /// </summary>
    [Theory]
    [MemberData(nameof(Times), DisableDiscoveryEnumeration = true)]
    public void Times_hold(string rule, Action<zt_Activity, int> act, string expected)
    {
        string active = "";
        for (int i = 0; i < expected.Length; i++)
        {
            act(_handler.Run, i);
            active += _handler.Run.Active ? "1" : "0";
            _test.Run(1, 0.5f);
        }

        // The rule's name is compared with itself so that a failure message shows which case
        // broke.
        Assert.Equal((rule, expected), (rule, active));
    }

    [Fact]
    public void Durations_cap_each_other()
    {
        using var log = new LogNotes();
        zt_Activity run = _handler.Run;
        run.AutoDuration = 2f;
        run.MinDuration = 3f;
        // Whichever duration is set second gives way: 3 is cut to the 2 already set, and then 0.5
        // is raised to that same 2.
        Assert.Equal(2f, run.MinDuration);
        run.AutoDuration = 0.5f;
        Assert.Equal(2f, run.AutoDuration);

        Assert.Equal(
            [
                "Warning: (qk_Activity) Tried to set MinDuration longer than MaxDuration. Capping at MaxDuration.",
                "Warning: (qk_Activity) Tried to set MaxDuration shorter than MinDuration for 'Run'. Capping at MinDuration.",
            ],
            log.Texts);
    }

    [Fact]
    public void An_argument_can_be_read_from_the_first_condition_to_the_last_callback()
    {
        zt_Activity<int> wield = _handler.Wield;
        var seen = new List<object?>();
        wield.StartConditions += () => wield.Argument is not 0;
        wield.StopCallbacks += () => seen.Add(wield.Argument);

        Assert.False(wield.TryStart(0));
        // A refused start leaves no argument behind, even though the condition could read the 0.
        Assert.Null(wield.Argument);
        Assert.True(wield.TryStart(3));
        Assert.Equal(3, wield.Argument);
        Assert.True(wield.TryStop());
        Assert.Null(wield.Argument);
        // The stop callback still saw 3, so the argument is cleared only after the callbacks have
        // run.
        Assert.Equal([3], seen);

        Assert.Null(_handler.Run.Argument);
        Assert.EndsWith("Tried to fetch argument from 'Run' but this activity takes no parameters.", _test.TakeErrors()[0]);
    }

    [Fact]
    public void One_that_stands_alone_hands_its_argument_to_everybody()
    {
        m_Activity<int> apart = _handler.Apart;
        var seen = new List<string>();
        apart.StartConditions += number => number > 1;
        apart.StartCallbacks += number => seen.Add($"start {number}");
        apart.FailStartCallbacks += number => seen.Add($"no {number}");
        apart.StopCallbacks += number => seen.Add($"stop {number}");
        apart.AutoDuration = 1f;

        // A start refused by the condition still hands its 1 to the failure callback, and a stop
        // can bring its own number, 5. The last run is left to end by itself after 1 s, and then
        // the stop callback gets the 3 it was started with.
        Assert.True(!apart.TryStart(1) && apart.TryStart(2) && apart.TryStop(5) && apart.TryStart(3));
        _test.Run(4, 0.5f);
        Assert.Equal(["no 1", "start 2", "stop 5", "start 3", "stop 3"], seen);
    }

    public void Dispose() => _test.Dispose();

    private static string Take()
    {
        string notes = string.Join(", ", Figure.Notes);
        Figure.Notes.Clear();
        return notes;
    }
}
