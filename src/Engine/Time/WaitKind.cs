/*
 * Tells the scheduler what ends a routine's wait.
 */
namespace Emberwold.Engine;

internal enum WaitKind : byte
{
    /// <summary>
    /// Must stay zero: Wait.NextFrame is the default value.
    /// </summary>
    NextFrame,
    Seconds,
    RealSeconds,
    EndOfFrame,
    PhysicsStep,
    Condition,
    Routine,
    Steps,
}
