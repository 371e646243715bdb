using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A bird far away that only flies from place to place, over all zones, and never lands.</summary>
public sealed class Bird : Component
{
    [Authored] private float flySpeed = 5f;

    /// <summary>Degrees a second.</summary>
    [Authored] private float flyRotationSpeed = 40f;

    /// <summary>Seconds until it flies elsewhere.</summary>
    [Authored] private float minPointUpdateTime = 3f;
    [Authored] private float maxPointUpdateTime = 10f;

    /// <summary>How often it stays in its zone.</summary>
    [Authored] private float selectOtherZoneChance = 0.5f;

    private Vector3 targetPosition;
    private double nextPointUpdate;

    /// <summary>The zone that it leaves; none while it flies about in one.</summary>
    private FlyableNavigationZone? left;

    protected override void OnStarted() => targetPosition = Transform.Position;

    protected override void OnFrame()
    {
        FlyableNavigationZone? zone = FlyableNavigationZone.GetZoneForPosition(Transform.Position);
        if (zone == null)
        {
            return;
        }

        left = left == zone ? left : null;
        if (left == null && (Time.Now > nextPointUpdate || Vector3.DistanceSquared(targetPosition, Transform.Position) < 0.4f))
        {
            ChooseGoal(zone);
        }

        Vector3 way = zone.FlyingBounds.ClosestPoint(targetPosition) - Transform.Position;
        Transform.Position += Transform.Forward * (flySpeed * Time.Frame);
        if (way.LengthSquared() > 0.01f)
        {
            Quaternion wanted = Angles.Look(way);
            float share = flyRotationSpeed * Time.Frame / MathF.Max(0.01f, Angles.Between(Transform.Rotation, wanted));
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, wanted, MathF.Min(1f, share));
        }
    }

    private void ChooseGoal(FlyableNavigationZone zone)
    {
        if (Chance.Share > selectOtherZoneChance)
        {
            targetPosition = zone.RandomPositionInClosest;
            left = zone;
            return;
        }

        Vector3 goal = zone.RandomPosition with { Y = Transform.Position.Y + Chance.Between(-3, 3) };
        targetPosition = zone.FlyingBounds.ClosestPoint(goal);
        nextPointUpdate = Time.Now + Chance.Between(minPointUpdateTime, maxPointUpdateTime);
    }
}
