using System.Numerics;

namespace Emberwold.Engine;

/// <summary>A way off the mesh between two places, such as a jump over a fence. Usable while it is live.</summary>
public sealed class NavigationLink : Component
{
    /// <summary>Where the way ends. It begins at this entity.</summary>
    [Authored] private Transform? _end;
    [Authored] private bool _isTwoWay = true;

    public Transform? End
    {
        get => _end;
        set => _end = value;
    }

    public bool IsTwoWay => _isTwoWay;

    public Vector3 StartPoint => Transform.Position;
}
