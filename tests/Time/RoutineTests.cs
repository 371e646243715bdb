/*
 * Tests when routines go on, how they end and what delayed calls do. Each test starts iterators or
 * calls on the component _host, moves time on with _test.Run, whose frames last 0.02 s by default,
 * and checks the result. The iterators write to _notes, and Take returns and empties these, so
 * that each check sees only what came since the last one. The test runner makes a new instance,
 * and with it a new world, for each test.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class RoutineTests : IDisposable
{
    private readonly TestWorld _test = new();
    private readonly List<string> _notes = new();
    private readonly Recorder _host;

    public RoutineTests()
    {
        // The world is there by now, as field initializers run before the body of the constructor.
        _host = new Entity("Host").Add<Recorder>();
    }

    [Fact]
    public void The_first_step_runs_inside_the_start_call_and_waits_end_where_they_should()
    {
        _host.StartRoutine(Steps());
        Assert.Equal("start", Take());

        _test.Run();
        Assert.Equal("step", Take());
        _test.Run();
        Assert.Equal("next", Take());
        // One frame is enough for two waits: the routine goes on in the next frame and then waits
        // for the end of that same one.
        _test.Run(1);
        Assert.Equal("end", Take());
        // 4 frames are 0.08 s, too short for the wait of 0.1 s; 2 more make 0.12 s. The exact
        // fifth frame is left open, since the sum of floats may fall just short there.
        _test.Run(4);
        Assert.Equal("", Take());
        _test.Run(2);
        Assert.Equal("time", Take());
        // Scaled time stands still from here, so only a wait for real seconds can end within the 6
        // frames.
        Time.Scale = 0f;
        _test.Run(6);
        Assert.Equal("real", Take());

        IEnumerator<Wait> Steps()
        {
            _notes.Add("start");
            yield return Wait.PhysicsStep;
            _notes.Add("step");
            yield return Wait.NextFrame;
            _notes.Add("next");
            yield return Wait.NextFrame;
            yield return Wait.EndOfFrame;
            _notes.Add("end");
            yield return Wait.Seconds(0.1f);
            _notes.Add("time");
            yield return Wait.RealSeconds(0.1f);
            _notes.Add("real");
        }
    }

    [Fact]
    public void A_waiter_goes_on_in_the_moment_in_which_the_other_ends()
    {
        Routine inner = _host.StartRoutine(Inner());
        _host.StartRoutine(Outer());
        _test.Run(2);
        // All four notes belong to the second frame, in which Inner ends.
        Assert.Equal("inner outer again done", Take());

        IEnumerator<Wait> Inner()
        {
            yield return Wait.NextFrame;
            yield return Wait.NextFrame;
            _notes.Add("inner");
        }

        IEnumerator<Wait> Outer()
        {
            yield return Wait.For(inner);
            _notes.Add("outer");
            // This routine has already ended, so the wait costs no frame. Nor does Nested, which
            // ends without waiting.
            yield return Wait.For(inner);
            yield return Wait.For(Nested());
            _notes.Add("done");
        }

        IEnumerator<Wait> Nested()
        {
            _notes.Add("again");
            yield break;
        }
    }

    [Fact]
    public void A_waiter_that_goes_on_at_the_end_of_a_frame_waits_for_the_next_end()
    {
        Routine inner = _host.StartRoutine(Inner());
        _host.StartRoutine(Outer());
        // Inner ends at the end of this frame and wakes Outer there. The wait that Outer then
        // begins must not be met by the same end of frame, or "end" would be noted here already.
        _test.Run();
        Assert.Equal("woken", Take());
        _test.Run();
        Assert.Equal("end", Take());

        static IEnumerator<Wait> Inner()
        {
            yield return Wait.EndOfFrame;
        }

        IEnumerator<Wait> Outer()
        {
            yield return Wait.For(inner);
            _notes.Add("woken");
            yield return Wait.EndOfFrame;
            _notes.Add("end");
        }
    }

    [Theory]
    [InlineData("stop from inside")]
    [InlineData("stop from outside")]
    [InlineData("deactivate")]
    [InlineData("destroy")]
    public void However_a_routine_ends_its_cleanup_runs_once_inner_first(string how)
    {
        // Declared apart from its start because Inner uses it. Inner reads it only after its first
        // wait, when StartRoutine has returned and the variable is set.
        Routine? routine = null;
        routine = _host.StartRoutine(Outer());
        // "stop from inside" has no case here: Inner does it in the first frame. The other three
        // end the routine before any frame has run.
        switch (how)
        {
            case "stop from outside":
                _host.StopRoutine(routine);
                break;
            case "deactivate":
                _host.Entity.SetActive(false);
                break;
            case "destroy":
                Objects.DestroyNow(_host.Entity);
                break;
        }

        // More frames than needed, so that a second cleanup or a routine that still goes on would
        // show in the notes.
        _test.Run(3);
        Assert.Equal("inner outer", Take());

        IEnumerator<Wait> Outer()
        {
            try
            {
                yield return Wait.For(Inner());
                _notes.Add("never");
            }
            finally
            {
                _notes.Add("outer");
            }
        }

        IEnumerator<Wait> Inner()
        {
            try
            {
                yield return Wait.NextFrame;
                // The iterator is still running when it has its own routine stopped, so its
                // finally block can't run before it reaches the next yield.
                _host.StopRoutine(routine);
                yield return Wait.NextFrame;
            }
            finally
            {
                _notes.Add("inner");
            }
        }
    }

    [Fact]
    public void Routines_go_on_in_the_order_of_their_start_and_need_an_active_entity()
    {
        Recorder other = new Entity("Other").Add<Recorder>();
        other.StartRoutine(Noting("a"));
        _host.StartRoutine(Noting("b"));
        other.StartRoutine(Noting("c"));
        _test.Run(2);
        // The order is that of the starts across both components: b comes between the two routines
        // of the other one.
        Assert.Equal("a b c a b c", Take());

        _host.Entity.SetActive(false);
        // Starting on an inactive entity throws at once instead of waiting until it is active
        // again.
        Assert.Throws<InvalidOperationException>(() => _host.StartRoutine(Noting("never")));

        IEnumerator<Wait> Noting(string note)
        {
            while (true)
            {
                yield return Wait.NextFrame;
                _notes.Add(note);
            }
        }
    }

    [Fact]
    public void A_disabled_component_keeps_its_routines_and_an_error_ends_only_one()
    {
        // Started first, so that it fails in the same frame before Counting has its turn.
        _host.StartRoutine(Failing());
        _host.StartRoutine(Counting());
        _host.ComponentEnabled = false;
        _test.Run(2);

        Assert.Equal("one two", Take());
        // The exception is logged rather than thrown out of Run, and it must be taken here or
        // Dispose would fail the test.
        Assert.Single(_test.TakeErrors());

        static IEnumerator<Wait> Failing()
        {
            yield return Wait.NextFrame;
            throw new InvalidOperationException("broken");
        }

        IEnumerator<Wait> Counting()
        {
            yield return Wait.NextFrame;
            _notes.Add("one");
            yield return Wait.NextFrame;
            _notes.Add("two");
        }
    }

    [Fact]
    public void Delayed_calls_survive_deactivation_can_be_cancelled_and_end_with_the_object()
    {
        _host.CallLater(nameof(Recorder.Count), 0.05f);
        _host.Entity.SetActive(false);
        // 3 frames are 0.06 s, enough for the delay of 0.05 s, though the entity is inactive all
        // the while.
        _test.Run(3);
        Assert.Equal(1, _host.Counted);

        _host.CallLater(nameof(Recorder.Count), 0.01f);
        _host.CancelCalls();
        // 2 frames are 0.04 s, well past the delay of 0.01 s, so a call that was still pending
        // would have been counted.
        _test.Run(2);
        Assert.Equal(1, _host.Counted);

        _host.CallLater(nameof(Recorder.Count), 0.01f);
        Objects.DestroyNow(_host.Entity);
        _test.Run(2);
        // The destroyed component can still be read here as a plain object, and its count hasn't
        // changed.
        Assert.Equal(1, _host.Counted);
    }

    public void Dispose()
    {
        // These notes are static and would be carried over to other tests. They are cleared first
        // because the world's Dispose throws if errors are left.
        Recorder.Notes.Clear();
        _test.Dispose();
    }

    private string Take()
    {
        string notes = string.Join(" ", _notes);
        _notes.Clear();
        return notes;
    }
}
