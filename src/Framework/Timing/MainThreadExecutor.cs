/*
 * Hands work from other threads to the engine's frame loop. ExecuteOnMainThread fills a static
 * queue, and the component that Init puts on a surviving entity empties it in OnFrame.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Takes actions from any thread and runs them in the next frame, in the order in which they came.</summary>
public sealed class MainThreadExecutor : Component
{
    private static readonly Lock locker = new();
    private static readonly Queue<Action> actionsToPerform = new();

    [StartHook(StartMoment.AfterFirstScene)]
    public static void Init()
    {
        var host = new Entity("Main thread executor");
        host.KeepAcrossScenes();
        host.Add<MainThreadExecutor>();
    }

    public static void ExecuteOnMainThread(Action action)
    {
        lock (locker)
        {
            actionsToPerform.Enqueue(action);
        }
    }

    protected override void OnFrame()
    {
        // The lock is free again before the action runs, so other threads can queue meanwhile.
        // What an action queues is still taken by this loop, in the same frame.
        while (TryTake(out Action? action))
        {
            try
            {
                action!();
            }
            catch (Exception error)
            {
                // One failing action is logged and doesn't keep the rest from running.
                Log.Exception(error, action!.Target);
            }
        }
    }

    private static bool TryTake(out Action? action)
    {
        lock (locker)
        {
            return actionsToPerform.TryDequeue(out action);
        }
    }
}
