/*
 * Drives routines from wait to wait. Start registers a routine with the world and its owner and
 * runs it at once to its first wait; Resume then runs once per phase and steps those that IsDue
 * lets through. Step hands over to RunToNextWait and, when that reports an end, closes the routine
 * through End. An ended routine leaves its owner's list immediately, but the scheduler's only in
 * the sweep after a Resume pass, so indexes hold during the pass.
 */
using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>Runs all routines of a world in the order in which they were started.</summary>
internal sealed class RoutineScheduler(World world)
{
    private readonly List<Routine> _routines = new();
    private int _round;

    public static void StopAll(Component owner)
    {
        if (owner.Routines is not { } routines)
        {
            return;
        }

        // Backwards, as End removes entries. Cleanup code may stop further routines and shrink the
        // list by more than one, hence the check of the index.
        for (int i = routines.Count - 1; i >= 0; i--)
        {
            if (i < routines.Count)
            {
                Stop(routines[i]);
            }
        }
    }

    /// <summary>
    /// One that is stopped by its own code is only marked: disposing it here would run its cleanup now and once more later.
    /// </summary>
    public static void Stop(Routine routine)
    {
        if (routine.IsDone)
        {
            return;
        }

        if (routine.IsStepping)
        {
            routine.IsStopAsked = true;
        }
        else
        {
            End(routine);
        }
    }

    public Routine Start(Component owner, IEnumerator<Wait> steps)
    {
        if (!owner.Entity.IsActive)
        {
            throw new InvalidOperationException(
                $"A routine of {owner.GetType().Name} can't start: its entity '{owner.Entity.Name}' is inactive.");
        }

        var routine = new Routine(owner, steps);
        _routines.Add(routine);
        (owner.Routines ??= new List<Routine>(2)).Add(routine);
        // The first stretch runs inside Start, so the routine returned may already be done.
        Step(routine);
        return routine;
    }

    public void Resume(FramePhase phase)
    {
        _round++;
        // Routines started during the pass have just run to their first wait and aren't visited in
        // it.
        int count = _routines.Count;
        bool hasEnded = false;
        for (int i = 0; i < count; i++)
        {
            Routine routine = _routines[i];
            if (!routine.IsDone && !routine.IsStepping && IsDue(routine, phase))
            {
                Step(routine);
            }

            hasEnded |= routine.IsDone;
        }

        if (hasEnded)
        {
            _routines.RemoveAll(static routine => routine.IsDone);
        }
    }

    private static void End(Routine routine)
    {
        if (routine.IsDone)
        {
            return;
        }

        // Set before the cleanup, so a finally block that stops its own routine comes back at once
        // instead of ending it twice.
        routine.IsDone = true;
        routine.Owner.Routines?.Remove(routine);
        while (routine.Steps is not null)
        {
            try
            {
                // Disposes from the innermost steps outwards. Leave moves on to the caller before
                // it disposes, so a cleanup that throws can't keep this loop from ending.
                routine.Leave();
            }
            catch (Exception error)
            {
                Log.Exception(error, routine.Owner);
            }
        }
    }

    private static bool IsConditionMet(Routine routine)
    {
        try
        {
            return ((Func<bool>)routine.Wait.Subject!)();
        }
        catch (Exception error)
        {
            Log.Exception(error, routine.Owner);
            // A condition that throws ends its routine, rather than throwing again each frame.
            End(routine);
            return false;
        }
    }

    private bool IsDue(Routine routine, FramePhase phase)
    {
        switch (routine.Wait.Kind)
        {
            case WaitKind.EndOfFrame:
                // A waiter resumed in round 7 may wait for the end of the frame again before the
                // loop reaches it; its Round is then 7 too, and it stays until round 8.
                return phase == FramePhase.End && routine.Round != _round;
            case WaitKind.PhysicsStep:
                return phase == FramePhase.Step && routine.Round != _round;
        }

        // The other waits end only in the Frame phase of a later frame, so even Seconds(0) lasts
        // until the next one.
        if (phase != FramePhase.Frame || routine.WaitsSince == world.Clock.FrameNumber)
        {
            return false;
        }

        // The last arm is a wait for a routine. It catches waiters that Step didn't resume
        // directly, such as those of a stopped routine or one whose place in Waiter was taken by
        // another.
        return routine.Wait.Kind switch
        {
            WaitKind.NextFrame => true,
            WaitKind.Seconds => world.Clock.Now >= routine.Due,
            WaitKind.RealSeconds => world.Clock.RealNow >= routine.Due,
            WaitKind.Condition => IsConditionMet(routine),
            _ => ((Routine)routine.Wait.Subject!).IsDone,
        };
    }

    /// <summary>Runs a routine to its next wait. One that ends lets its waiter go on in the same moment.</summary>
    private void Step(Routine routine)
    {
        routine.IsStepping = true;
        try
        {
            if (RunToNextWait(routine))
            {
                routine.IsStepping = false;
                return;
            }
        }
        catch (Exception error)
        {
            Log.Exception(error, routine.Owner);
        }

        bool wasStopped = routine.IsStopAsked;
        routine.IsStepping = false;
        End(routine);
        // The subject is compared to make sure that the waiter still waits for this routine. After
        // an error it goes on here as well; after a stop it isn't resumed here.
        if (!wasStopped && routine.Waiter is { IsDone: false, IsStepping: false } waiter && waiter.Wait.Subject == (object)routine)
        {
            Step(waiter);
        }
    }

    /// <summary>False when the routine has come to its end or was stopped on the way.</summary>
    private bool RunToNextWait(Routine routine)
    {
        while (true)
        {
            IEnumerator<Wait> steps = routine.Steps!;
            bool goesOn = steps.MoveNext();
            if (routine.IsStopAsked)
            {
                return false;
            }

            if (!goesOn)
            {
                // Back in the caller, the loop continues at once, so nested steps cost no extra
                // frame at their end.
                routine.Leave();
                if (routine.Steps is null)
                {
                    return false;
                }

                continue;
            }

            Wait wait = steps.Current;
            switch (wait.Kind)
            {
                case WaitKind.Steps:
                    // An error in nested steps isn't thrown into the caller's code; it goes up to
                    // Step and ends the whole routine.
                    routine.Enter((IEnumerator<Wait>)wait.Subject!);
                    continue;
                case WaitKind.Routine when ((Routine)wait.Subject!).IsDone:
                    continue;
                case WaitKind.Routine:
                    ((Routine)wait.Subject!).Waiter = routine;
                    break;
            }

            routine.Wait = wait;
            routine.WaitsSince = world.Clock.FrameNumber;
            routine.Round = _round;
            // Seconds(2) begun at game time 10 is due at 12. Kinds without a length ignore this
            // value.
            routine.Due = wait.Length + (wait.Kind == WaitKind.RealSeconds ? world.Clock.RealNow : world.Clock.Now);
            return true;
        }
    }
}
