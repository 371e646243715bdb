using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Runs a routine that can be stopped, put to sleep and woken. Each operation tells whether it changed the status.
/// </summary>
public sealed partial class RoutineController(Component host, IEnumerator<Wait> routine)
{
    private IEnumerator<Wait> routine = routine;
    private Timer? timer;

    public enum STATUS
    {
        None = 0,
        Running = 1,
        Sleep = 2,
        Stopped = 3,
    }

    public STATUS Status { get; private set; }

    public Routine? RunningRoutine { get; private set; }

    public void Setup(IEnumerator<Wait> newRoutine) => routine = newRoutine;

    public bool Start()
    {
        if (Status is STATUS.Running or STATUS.Sleep)
        {
            return false;
        }

        // One that was just stopped hasn't noticed it yet and would go on beside the new one.
        host.StopRoutine(RunningRoutine);
        Status = STATUS.Running;
        RunningRoutine = host.StartRoutine(Drive());
        return true;
    }

    public bool Stop() => Change(STATUS.Running, STATUS.Stopped);

    /// <summary>Sleeps until <see cref="WakeUp"/>.</summary>
    public bool Sleep() => Change(STATUS.Running, STATUS.Sleep);

    public bool Sleep(float time) => Sleep(new TimeTimer(time));

    public bool Sleep(Timer until)
    {
        if (!Change(STATUS.Running, STATUS.Sleep))
        {
            return false;
        }

        timer = until;
        return true;
    }

    /// <summary>A timer that hasn't rung stays, and the next sleep goes on counting it.</summary>
    public bool WakeUp() => Change(STATUS.Sleep, STATUS.Running);

    private bool Change(STATUS from, STATUS to)
    {
        if (Status != from)
        {
            return false;
        }

        Status = to;
        return true;
    }

    private IEnumerator<Wait> Drive()
    {
        while (true)
        {
            while (Status == STATUS.Sleep)
            {
                if (timer is null)
                {
                    yield return Wait.NextFrame;
                }
                else if (timer.AlarmOn)
                {
                    timer = null;
                    Status = STATUS.Running;
                }
                else
                {
                    timer.Count();
                    yield return timer.Pause;
                }
            }

            if (Status == STATUS.Stopped)
            {
                yield break;
            }

            if (!routine.MoveNext())
            {
                Status = STATUS.None;
                yield break;
            }

            yield return routine.Current;
        }
    }
}
