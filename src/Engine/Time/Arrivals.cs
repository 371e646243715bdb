using System;
using System.Collections;
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Threading;

namespace Emberwold.Engine;

/// <summary>
/// What comes into a running level without holding it up: a worker prepares it, one thing after the other, and the main thread
/// takes it in by small steps, as many in a frame as its time allows. What a level begins with is all there before it is first
/// drawn.
/// </summary>
public sealed class Arrivals : WorldSystem
{
    /// <summary>Of the main thread's time in each frame. A step should be shorter than that.</summary>
    private static readonly TimeSpan s_timeEachFrame = TimeSpan.FromMilliseconds(3);

    private readonly BlockingCollection<Arrival> _wanted = new();
    private readonly ConcurrentQueue<Arrival> _prepared = new();
    private readonly ConcurrentQueue<IEnumerator> _idle = new();
    private Arrival? _present;
    private Thread? _worker;
    private int _waiting;
    private bool _isBeginning = true;

    public bool IsBusy => _waiting > 0;

    /// <summary>Before drawing.</summary>
    protected internal override int Order => -100;

    /// <summary>The function runs on the worker and gives the steps for the main thread, or none.</summary>
    public Arrival Add(Func<IEnumerator?> prepare)
    {
        var arrival = new Arrival(prepare);
        _waiting++;
        _wanted.Add(arrival);
        BeginWork();
        return arrival;
    }

    /// <summary>
    /// Work for the worker alone, whose steps it takes while nothing else is wanted. It only saves time later, so nobody does it
    /// where all work is awaited.
    /// </summary>
    public void AddIdle(IEnumerator work)
    {
        if (!World.SideWork.IsAwaited)
        {
            _idle.Enqueue(work);
            BeginWork();
        }
    }

    /// <summary>Waits for all that is on its way, as one does behind a dark screen.</summary>
    public void Finish()
    {
        while (_waiting > 0)
        {
            if (!TakeStep())
            {
                Thread.Sleep(1);
            }
        }
    }

    protected internal override void OnInput()
    {
        if (World.SideWork.IsAwaited)
        {
            Finish();
            return;
        }

        long start = Stopwatch.GetTimestamp();
        while (_waiting > 0 && TakeStep() && Stopwatch.GetElapsedTime(start) < s_timeEachFrame)
        {
        }
    }

    protected internal override void OnSceneLoaded() => _isBeginning = true;

    protected internal override void OnDraw()
    {
        if (_isBeginning)
        {
            _isBeginning = false;
            Finish();
        }
    }

    protected internal override void OnShutdown()
    {
        _wanted.CompleteAdding();
        _worker?.Join();
    }

    /// <summary>Here each thread has a niceness of its own: what draws goes first. The runtime's priorities do nothing.</summary>
    [DllImport("libc", EntryPoint = "setpriority")]
    private static extern int SetNiceness(int which, int thread, int niceness);

    private void BeginWork()
    {
        if (_worker is null)
        {
            _worker = new Thread(Work) { IsBackground = true, Name = "Arrivals", Priority = ThreadPriority.BelowNormal };
            _worker.Start();
        }
    }

    private void Work()
    {
        const int Niceness = 10;
        if (OperatingSystem.IsLinux() && !World.SideWork.IsAwaited)
        {
            _ = SetNiceness(0, 0, Niceness);
        }

        while (!_wanted.IsCompleted)
        {
            if (_wanted.TryTake(out Arrival? arrival, _idle.IsEmpty ? 100 : 0))
            {
                arrival.Prepare();
                _prepared.Enqueue(arrival);
            }
            else if (_idle.TryDequeue(out IEnumerator? work) && TryMove(work))
            {
                _idle.Enqueue(work);
            }
        }
    }

    private static bool TryMove(IEnumerator steps)
    {
        try
        {
            return steps.MoveNext();
        }
        catch (Exception error)
        {
            Log.Exception(error);
            return false;
        }
    }

    /// <summary>False when there is nothing to take in yet.</summary>
    private bool TakeStep()
    {
        if (_present is null && !_prepared.TryDequeue(out _present))
        {
            return false;
        }

        if (_present.Steps is null || !TryMove(_present.Steps))
        {
            _present.IsDone = true;
            _present = null;
            _waiting--;
        }

        return true;
    }
}
