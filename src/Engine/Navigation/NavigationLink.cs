using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// A way off the mesh between two places, such as a jump over a fence. Usable while it is live, for those who can open doors:
/// beasts have no hands.
/// </summary>
public sealed class NavigationLink : Component
{
    /// <summary>Where the way ends. It begins at this entity.</summary>
    [Authored] private Transform? _end;
    [Authored] private bool _isTwoWay = true;

    /// <summary>How many metres of plain ground it is worth beside its length: who climbs is slower than who runs round.</summary>
    [Authored] private float _cost;

    public Transform? End
    {
        get => _end;
        set => _end = value;
    }

    public bool IsTwoWay => _isTwoWay;

    public float Cost => _cost;

    public Vector3 StartPoint => Transform.Position;
}
