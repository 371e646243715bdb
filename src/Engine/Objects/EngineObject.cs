using System.Threading;

namespace Emberwold.Engine;

/// <summary>
/// The base of everything that can be destroyed while references to it are still held. A destroyed object reads as none:
/// <c>==</c> and <c>!=</c> say so, and so does <see cref="Existence.Exists"/> where the reference is typed as an interface.
/// <c>is null</c>, <c>?.</c> and <c>??</c> look at the bare reference and must not be used on engine objects.
/// </summary>
#pragma warning disable CS0660, CS0661 // Equals and GetHashCode keep to the reference, or sets would lose what was destroyed.
public abstract class EngineObject
#pragma warning restore CS0660, CS0661
{
    private static int s_lastId;

    /// <summary>A number that no other object of this run has or will have.</summary>
    public int InstanceId { get; } = Interlocked.Increment(ref s_lastId);

    internal bool IsDead { get; set; }

    /// <summary>Set only while a copy is being made: the counterpart that inner references are pointed to.</summary>
    internal EngineObject? CopyTarget { get; set; }

    public static bool operator ==(EngineObject? a, EngineObject? b)
    {
        return ReferenceEquals(a, b) || ((a is null || a.IsDead) && (b is null || b.IsDead));
    }

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);
}
