using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Weaponry;

/// <summary>On the root of whatever sets off detonators and is aimed at by turrets and blasts.</summary>
public sealed class TargetMarker : Component
{
    /// <summary>From its place to where one aims, turned with it.</summary>
    [Authored] private Vector3 targetShift;

    private IDamagable? damagable;

    public Vector3 GetShiftedPosition() => Transform.PointToWorld(targetShift);

    /// <summary>The dead aren't.</summary>
    public bool IsShootable() => damagable is not { IsDead: true };

    protected override void OnCreated() => damagable = Entity.GetInChildren<IDamagable>();
}
