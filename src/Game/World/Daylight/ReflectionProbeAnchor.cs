using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Says where in its level the reflection probe stands, and how large a box of things it sees.</summary>
public sealed class ReflectionProbeAnchor : Component
{
    /// <summary>In metres, with the anchor in the middle.</summary>
    [Authored] private Vector3 size;

    public Vector3 Size => size;
}
