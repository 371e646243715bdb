/*
 * Schedules delayed calls and runs them from a single component. The In overloads and Start all
 * lead to Schedule, which makes the host entity on first use, fills a record, adds it to the
 * active list and binds the caller's handle. OnFrame then walks that list and lets due or
 * cancelled events execute. Cancelling merely marks a record, and the walk removes it later, so
 * indexes don't shift under a running callback. The lists, the iterator and the id counter are
 * static and shared with Event and Handle.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Calls a method after a time, once or again and again, on game time. The list is walked from its newest event to its
/// oldest with at most <see cref="MaxEventsPerFrame"/> visits a frame, so a flood of timers is spread over frames.
/// A scene change drops all that is pending.
/// </summary>
public sealed partial class Timer : Component
{
    public const int MaxEventsPerFrame = 500;

    private static readonly List<Event> m_Active = new();
    private static readonly List<Event> m_Pool = new();
    private static Entity? m_MainObject;
    private static int m_EventCount;
    /// <summary>
    /// Place of the walk in the active list, kept between frames. Below 0 means that a pass has
    /// ended and the next starts at the newest event.
    /// </summary>
    private static int m_EventIterator;

    public delegate void Callback();

    public delegate void ArgCallback(object? arguments);

    /// <summary>The one on the surviving object that the first scheduling makes; any other removes itself.</summary>
    public bool WasAddedCorrectly => m_MainObject != null && ReferenceEquals(Entity, m_MainObject);

    public static void In(float delay, Callback? callback, Handle? handle = null)
    {
        Schedule(delay, callback, null, null, handle, 1, -1f);
    }

    /// <summary>Calls several times at the distance of the delay; 0 times means for ever.</summary>
    public static void In(float delay, Callback? callback, int iterations, Handle? handle = null)
    {
        Schedule(delay, callback, null, null, handle, iterations, -1f);
    }

    public static void In(float delay, Callback? callback, int iterations, float interval, Handle? handle = null)
    {
        Schedule(delay, callback, null, null, handle, iterations, interval);
    }

    public static void In(float delay, ArgCallback? callback, object? arguments, Handle? handle = null)
    {
        Schedule(delay, null, callback, arguments, handle, 1, -1f);
    }

    public static void In(float delay, ArgCallback? callback, object? arguments, int iterations, Handle? handle = null)
    {
        Schedule(delay, null, callback, arguments, handle, iterations, -1f);
    }

    public static void In(
        float delay, ArgCallback? callback, object? arguments, int iterations, float interval, Handle? handle = null)
    {
        Schedule(delay, null, callback, arguments, handle, iterations, interval);
    }

    /// <summary>Makes the handle a stopwatch that can be paused: it runs for ten years and calls nothing.</summary>
    public static void Start(Handle handle) => Schedule(315360000f, static () => { }, null, null, handle, 1, -1f);

    public static void Cancel(Handle? handle)
    {
        // Active is tested first because setting the id to 0 clears the due time of whichever
        // record the handle still holds.
        if (handle is { Active: true })
        {
            handle.Id = 0;
        }
    }

    public static void CancelAll()
    {
        for (int i = m_Active.Count - 1; i >= 0; i--)
        {
            // Clearing the record's own id makes its handles inactive at once, while the record
            // waits in the list for its next visit.
            m_Active[i].Id = 0;
        }
    }

    public static void CancelAll(string methodName)
    {
        for (int i = m_Active.Count - 1; i >= 0; i--)
        {
            if (m_Active[i].MethodName == methodName)
            {
                m_Active[i].Id = 0;
            }
        }
    }

    public static void DestroyAll()
    {
        m_Active.Clear();
        m_Pool.Clear();
    }

    public static Stats EditorGetStats() => new(m_Active.Count + m_Pool.Count, m_Pool.Count, m_Active.Count);

    public static string EditorGetMethodInfo(int index)
    {
        return index >= 0 && index < m_Active.Count ? m_Active[index].MethodInfo : "Argument out of range.";
    }

    public static int EditorGetMethodId(int index)
    {
        return index >= 0 && index < m_Active.Count ? m_Active[index].Id : 0;
    }

    protected override void OnCreated()
    {
        if (!WasAddedCorrectly)
        {
            Objects.Destroy(this);
            return;
        }

        Entity.World.Scenes.Loaded += DropPending;
    }

    protected override void OnFrame()
    {
        // A surplus component may still get a frame after it asked to be destroyed, and must not
        // move the shared iterator.
        if (!WasAddedCorrectly)
        {
            return;
        }

        float now = (float)Time.Now;
        float frameTime = Time.Frame;
        // With 1200 events one pass takes three frames, visiting 500, 500 and 200. With a short
        // list, a pass ends in the frame in which it began.
        for (int visits = 0; m_Active.Count > 0 && visits < MaxEventsPerFrame; visits++)
        {
            if (m_EventIterator < 0)
            {
                m_EventIterator = m_Active.Count - 1;
                return;
            }

            // The list may have shrunk since the last visit, for example through DestroyAll.
            m_EventIterator = Math.Min(m_EventIterator, m_Active.Count - 1);
            Event visited = m_Active[m_EventIterator];
            // Both kinds of cancelling pass this test: a handle sets the due time to 0, while
            // CancelAll and a scene change clear the id and leave the due time in the future.
            if (now >= visited.DueTime || visited.Id == 0)
            {
                visited.Execute();
            }
            else if (visited.Paused)
            {
                // Moves the due time along with the clock, so an event with 3 seconds to go still
                // has 3 when it is resumed.
                visited.DueTime += frameTime;
            }
            else
            {
                visited.LifeTime += frameTime;
            }

            // Going downward keeps the walk right when the visited event is removed, as just the
            // newer ones move down a place. Events that a callback adds go to the end and wait for
            // the next pass.
            m_EventIterator--;
        }
    }

    protected override void OnRemoved()
    {
        // A surplus component must not clear the lists that the real one works on. Forgetting the
        // host lets the next scheduling make a new one.
        if (WasAddedCorrectly)
        {
            Entity.World.Scenes.Loaded -= DropPending;
            DestroyAll();
            m_EventIterator = 0;
            m_MainObject = null;
        }
    }

    private static void Schedule(
        float time, Callback? func, ArgCallback? argFunc, object? args, Handle? timerHandle, int iterations, float interval)
    {
        if (func is null && argFunc is null)
        {
            Log.Error("Error: (qk_Timer) Aborted event because function is null.");
            return;
        }

        if (m_MainObject == null)
        {
            // While quitting, no new host is made: the call is dropped without a message and the
            // handle is left as it was.
            if (World.Current.IsQuitting)
            {
                return;
            }

            // Assigned before the component is added, because OnCreated compares its entity with
            // this field and destroys the component if they differ.
            m_MainObject = new Entity("Timers");
            m_MainObject.KeepAcrossScenes();
            m_MainObject.Add<Timer>();
        }

        float delay = Math.Max(0f, time);
        Event added = TakeRecord();
        // Raised before use, so the first id is 1 and 0 stays free to mean cancelled.
        added.Id = ++m_EventCount;
        added.Function = func;
        added.ArgFunction = func is null ? argFunc : null;
        added.Arguments = func is null ? args : null;
        added.StartTime = (float)Time.Now;
        added.DueTime = GetDueTime(delay);
        // Negative counts become 0 and therefore repeat for ever.
        added.Iterations = Math.Max(0, iterations);
        // Exactly -1 takes the delay as the interval: a delay of 2 with 3 iterations calls after
        // about 2, 4 and 6 seconds. Other negative values become 0, which makes the event due
        // again at its next visit.
        added.Interval = interval == -1f ? delay : Math.Max(0f, interval);
        added.LifeTime = 0f;
        added.Paused = false;
        m_Active.Add(added);

        if (timerHandle is not null)
        {
            // A handle follows one event, so scheduling with it again cancels the earlier one.
            // Binding comes last, since it looks the id up in the active list and copies the
            // iterations and due time from the record.
            Cancel(timerHandle);
            timerHandle.Id = added.Id;
        }
    }

    private static Event TakeRecord()
    {
        if (m_Pool.Count == 0)
        {
            return new Event();
        }

        // Taken out of the pool before it is filled, so that a record is never in both lists.
        Event record = m_Pool[0];
        m_Pool.RemoveAt(0);
        return record;
    }

    /// <summary>0 marks a cancelled event, so what is due at the very first moment is due just after it.</summary>
    private static float GetDueTime(float delay) => Math.Max((float)Time.Now + delay, float.Epsilon);

    private static void DropPending(Scene scene)
    {
        for (int i = m_Active.Count - 1; i >= 0; i--)
        {
            // Events whose CancelOnLoad was set to false through their handle survive the scene
            // change and keep their due time.
            if (m_Active[i].CancelOnLoad)
            {
                m_Active[i].Id = 0;
            }
        }
    }

    /// <summary>How many records there are, waiting for reuse, and scheduled.</summary>
    public readonly record struct Stats(int Created, int Inactive, int Active);
}
