/*
 * Tests the order in which UpdateManager calls registered handlers, and what happens when they
 * fail or change the registration while they run. The manager is reached through static methods,
 * so each test unregisters what it has added, in its own body or in Dispose. Init connects the
 * manager to the test's world, and every TestWorld.Run then gives one round of calls. Handlers
 * leave their names in _calls or in the static Recorder.Notes.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class UpdateManagerTests : IDisposable
{
    private readonly TestWorld _test = new();
    private readonly List<string> _calls = new();

    [Fact]
    public void Handlers_run_after_the_hooks_of_all_components()
    {
        Recorder.Notes.Clear();
        UpdateManager.RegisterUpdateHandler(Frame);
        UpdateManager.RegisterLateUpdateHandler(Late);
        UpdateManager.RegisterFixedUpdateHandler(Step);
        UpdateManager.Init();
        // What the component notes during Add comes before its label is set, so the list is
        // cleared once more below.
        new Entity("E").Add<Recorder>().Label = "E";
        Recorder.Notes.Clear();

        _test.Run();

        // In each of the three phases the component's hook comes first and the handler after it.
        // The start is noted in the first frame only, as the second result shows.
        Assert.Equal("E.started E.step step E.frame frame E.late late", Recorder.TakeNotes());
        UpdateManager.UnregisterUpdateHandler(Frame);
        UpdateManager.UnregisterLateUpdateHandler(Late);
        UpdateManager.UnregisterFixedUpdateHandler(Step);

        _test.Run();
        Assert.Equal("E.step E.frame E.late", Recorder.TakeNotes());

        static void Frame() => Recorder.Notes.Add("frame");
        static void Late() => Recorder.Notes.Add("late");
        static void Step() => Recorder.Notes.Add("step");
    }

    [Fact]
    public void Who_comes_back_comes_last()
    {
        UpdateManager.Init();
        // The array keeps the delegates, because the same ones have to be handed in again to
        // unregister them.
        Action[] handlers = [() => _calls.Add("a"), () => _calls.Add("b"), () => _calls.Add("c")];
        foreach (Action handler in handlers)
        {
            UpdateManager.RegisterUpdateHandler(handler);
        }

        UpdateManager.UnregisterUpdateHandler(handlers[0]);
        UpdateManager.UnregisterUpdateHandler(handlers[1]);
        UpdateManager.RegisterUpdateHandler(handlers[0]);
        UpdateManager.RegisterUpdateHandler(handlers[1]);
        _test.Run();
        // Only c kept its place; a and b joined again behind it.
        Assert.Equal(["c", "a", "b"], _calls);
        foreach (Action handler in handlers)
        {
            UpdateManager.UnregisterUpdateHandler(handler);
        }
    }

    [Fact]
    public void One_that_fails_is_logged_each_time_and_changes_count_from_the_next_round()
    {
        UpdateManager.Init();
        UpdateManager.RegisterUpdateHandler(Fail);
        UpdateManager.RegisterUpdateHandler(Change);
        // Registered twice, yet called once in the round, as the single "change" below shows.
        UpdateManager.RegisterUpdateHandler(Change);
        UpdateManager.RegisterUpdateHandler(Removed);

        _test.Run();
        // Removed still runs in the round in which it is unregistered, and Added waits for the
        // next. The names are sorted, so the check doesn't depend on the sequence of the two.
        Assert.Equal(["change", "removed"], _calls.Order());
        _calls.Clear();
        _test.Run();
        Assert.Equal(["added"], _calls);
        Assert.Equal(2, _test.TakeErrors().Count);
    }

    public void Dispose()
    {
        // These two are still registered when the last test ends. After the other tests they were
        // never registered, and unregistering them has to do nothing.
        UpdateManager.UnregisterUpdateHandler(Fail);
        UpdateManager.UnregisterUpdateHandler(Added);
        _test.Dispose();
    }

    private void Fail() => throw new InvalidOperationException("broken");

    private void Change()
    {
        _calls.Add("change");
        UpdateManager.UnregisterUpdateHandler(Change);
        UpdateManager.UnregisterUpdateHandler(Removed);
        UpdateManager.RegisterUpdateHandler(Added);
    }

    private void Added() => _calls.Add("added");

    private void Removed() => _calls.Add("removed");
}
