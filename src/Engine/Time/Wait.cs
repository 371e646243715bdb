using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>
/// What a routine waits for: <c>yield return Wait.Seconds(2)</c>. A plain value, so waiting makes no garbage and one wait
/// may be kept and used again.
/// </summary>
public readonly struct Wait
{
    private Wait(WaitKind kind, float seconds = 0f, object? subject = null)
    {
        Kind = kind;
        Length = seconds;
        Subject = subject;
    }

    /// <summary>After the per-frame hooks of the next frame, also at time scale 0.</summary>
    public static Wait NextFrame => default;

    /// <summary>After drawing.</summary>
    public static Wait EndOfFrame => new(WaitKind.EndOfFrame);

    public static Wait PhysicsStep => new(WaitKind.PhysicsStep);

    internal WaitKind Kind { get; }

    internal float Length { get; }

    internal object? Subject { get; }

    /// <summary>Game time.</summary>
    public static Wait Seconds(float seconds) => new(WaitKind.Seconds, seconds);

    public static Wait RealSeconds(float seconds) => new(WaitKind.RealSeconds, seconds);

    public static Wait Until(Func<bool> condition) => new(WaitKind.Condition, 0f, condition);

    /// <summary>Until another routine has ended; nothing is lost if it already has.</summary>
    public static Wait For(Routine routine) => new(WaitKind.Routine, 0f, routine);

    /// <summary>Runs other steps as part of this routine.</summary>
    public static Wait For(IEnumerator<Wait> steps) => new(WaitKind.Steps, 0f, steps);
}
