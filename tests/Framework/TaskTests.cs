/*
 * Runs coroutines and timed helpers frame by frame and counts how far they get. Most routines use
 * Count, which adds to a shared counter once at the start and once per frame, so the expected
 * numbers are frames plus one. The managers have to be initialized after the test world and before
 * a task starts, which the constructor sees to. Further tests cover the queue for other threads
 * and the lookup of singletons.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Routines with owners, controlled ones, ones with a result, and actions from other threads.</summary>
public sealed class TaskTests : IDisposable
{
    private readonly TestWorld _test = new();
    private int _steps;

    public TaskTests()
    {
        UpdateManager.Init();
        TaskManager.Init();
    }

    [Fact]
    public void A_task_outlives_its_owners_sleep_but_not_its_end()
    {
        Recorder owner = new Entity("Owner").Add<Recorder>();
        owner.StartTask(Count());
        owner.Entity.SetActive(false);
        _test.Run(3);
        // One step at the start and three in the frames, although the owner was switched off.
        Assert.Equal(4, _steps);

        Objects.Destroy(owner.Entity);
        // Destroy doesn't act at once, so some frames pass before the count is taken as final.
        _test.Run(2);
        int atEnd = _steps;
        _test.Run(3);
        Assert.Equal(atEnd, _steps);
    }

    [Fact]
    public void A_controlled_routine_sleeps_wakes_and_stops()
    {
        Recorder host = new Entity("Host").Add<Recorder>();
        RoutineController controller = host.CreateRoutineController(Count());
        // A routine that hasn't started can't be stopped, and the call says so with false.
        Assert.False(controller.Stop());
        Assert.True(controller.Start());
        _test.Run(2);
        Assert.Equal(3, _steps);

        // A sleeping routine refuses to stop as well. Three frames are within the 0.1 seconds, the
        // ten that follow go beyond them.
        Assert.True(controller.Sleep(0.1f) && !controller.Stop());
        _test.Run(3);
        Assert.Equal(3, _steps);
        _test.Run(10);
        Assert.True(_steps > 3 && controller.Status == RoutineController.STATUS.Running);

        int before = _steps;
        // The order matters, since && goes on only after a success. WakeUp fails because the
        // routine is running, not asleep.
        Assert.True(controller.Stop() && controller.Start() && !controller.WakeUp());
        _test.Run();
        // The new start makes one step at once, the frame makes the second.
        Assert.Equal(before + 2, _steps);
    }

    [Fact]
    public void The_first_value_of_its_type_ends_a_routine_with_a_result()
    {
        Recorder host = new Entity("Host").Add<Recorder>();
        ResultRoutine<string> result = host.StartResultRoutine<string>(Answer());
        // Two frames reach 0.8 seconds, short of the wait of 1; two more reach 1.6.
        _test.Run(2, 0.4f);
        Assert.Null(result.Value);
        _test.Run(2, 0.4f);
        Assert.Equal(("yes", true, 0), (result.Value, result.Routine.IsDone, _steps));

        IEnumerator<object?> Answer()
        {
            yield return Wait.Seconds(1f);
            yield return "yes";
            // Not reached: the string before it has the asked type and ends the routine, while the
            // wait was passed over as an ordinary yield.
            _steps++;
        }
    }

    [Fact]
    public void An_invoker_repeats_its_two_events_and_starts_over_when_enabled()
    {
        var times = new List<string>();
        var entity = new Entity("Lamp");
        // Off while the delays and events are set, because the countdown starts when it is
        // enabled.
        entity.SetActive(false);
        RepeatingInvoker invoker = entity.Add<RepeatingInvoker>();
        (invoker.initialDelay, invoker.updateLength, invoker.updateDelay) = (2f, 1f, 3f);
        invoker.onStart.Add(() => times.Add($"on {Time.Now}"));
        invoker.onEnd.Add(() => times.Add($"off {Time.Now}"));
        entity.SetActive(true);

        // Seven seconds: on after the initial 2, off 1 later, on again after 3, off at 7. Enabling
        // it anew at 7 starts with the initial delay again, so the next event comes at 9.
        _test.Run(14, 0.5f);
        entity.SetActive(false);
        entity.SetActive(true);
        _test.Run(4, 0.5f);

        Assert.Equal(["on 2", "off 3", "on 6", "off 7", "on 9"], times);
    }

    [Fact]
    public void Actions_of_other_threads_run_in_order_and_one_that_fails_holds_up_nobody()
    {
        MainThreadExecutor.Init();
        var done = new List<string>();
        var thread = new Thread(() =>
        {
            MainThreadExecutor.ExecuteOnMainThread(() => throw new InvalidOperationException("broken"));
            MainThreadExecutor.ExecuteOnMainThread(() => MainThreadExecutor.ExecuteOnMainThread(() => done.Add("inner")));
            MainThreadExecutor.ExecuteOnMainThread(() => done.Add("last"));
        });
        thread.Start();
        // Joining makes sure that the three actions are queued, so the empty list proves that they
        // wait for a frame.
        thread.Join();
        Assert.Empty(done);

        _test.Run();

        // The inner action is queued while the others run, so it lands behind 'last', yet still
        // runs in the same frame. The failing one costs one error and nothing more.
        Assert.Equal(["last", "inner"], done);
        Assert.Single(_test.TakeErrors());
    }

    [Fact]
    public void The_first_instance_stays_the_one_until_its_end()
    {
        // Also shows that no instance is left over from another test.
        Assert.True(OnlyOne.Instance == null);
        OnlyOne first = new Entity("First").Add<OnlyOne>();
        OnlyOne second = new Entity("Second").Add<OnlyOne>();
        Assert.Same(first, OnlyOne.Instance);

        Objects.DestroyNow(first);
        Assert.Same(second, OnlyOne.Instance);
    }

    [Fact]
    public void An_instance_is_there_for_all_that_comes_to_life_with_it_but_counts_from_its_own_hook_on()
    {
        Assert.True(OnlyOne.Instance == null);
        var level = new Entity("Level");
        level.SetActive(false);
        // Added before the singleton, so that its hook runs while the singleton's own is still to
        // come.
        var early = level.Add<Early>();
        OnlyOne only = level.Add<OnlyOne>();

        level.SetActive(true);

        Assert.Same(only, early.Found);
        Assert.Equal((false, true), (early.HadInstance, OnlyOne.HasInstance));
    }

    public void Dispose() => _test.Dispose();

    private IEnumerator<Wait> Count()
    {
        while (true)
        {
            // Counts before yielding, so starting the routine already adds one.
            _steps++;
            yield return Wait.NextFrame;
        }
    }

    private sealed class OnlyOne : Singleton<OnlyOne>;

    private sealed class Early : Component
    {
        public OnlyOne? Found { get; private set; }

        public bool HadInstance { get; private set; }

        /// <summary>
        /// The tuple is evaluated from left to right: Instance is looked up first, and HasInstance
        /// is still false after that. The lookup alone doesn't make it count.
        /// </summary>
        protected internal override void OnCreated() => (Found, HadInstance) = (OnlyOne.Instance, OnlyOne.HasInstance);
    }
}
