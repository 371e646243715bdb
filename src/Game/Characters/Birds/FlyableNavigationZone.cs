using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A room in the air where birds fly, with the perches near it. From one to another they go where the rooms overlap. It never
/// moves.
/// </summary>
public sealed class FlyableNavigationZone : Component
{
    private const float Near = 0.1f;

    private static readonly List<FlyableNavigationZone> zones = new();

    /// <summary>Whose perches are in it belongs to it.</summary>
    [Authored] private ZoneBox bounds;

    /// <summary>Where birds fly.</summary>
    [Authored] private ZoneBox flyingBounds;

    private readonly List<FlyableNavigationZone> connectedZones = new();
    private readonly List<BirdTarget> targets = new();
    private readonly List<BirdTarget> freeTargets = new();

    public Bounds Bounds { get; private set; }

    public Bounds FlyingBounds { get; private set; }

    /// <summary>Whether the zone has found its neighbouring zones and its perches.</summary>
    public bool IsReady { get; private set; }

    public Vector3 RandomPosition => GetRandom(1f);

    /// <summary>A neighbour, or none.</summary>
    public FlyableNavigationZone? RandomNearest
    {
        get => connectedZones.Count == 0 ? null : connectedZones[Chance.Below(connectedZones.Count)];
    }

    public Vector3 RandomPositionInClosest
    {
        get
        {
            FlyableNavigationZone? neighbour = RandomNearest;
            return neighbour == null ? RandomPosition : neighbour.RandomPosition;
        }
    }

    /// <summary>A perch that nobody has and nothing scares birds from, or none.</summary>
    public BirdTarget? RandomTarget
    {
        get
        {
            freeTargets.Clear();
            foreach (BirdTarget perch in targets)
            {
                if (perch != null && perch.UsedBy == null && !perch.HasRepellerNearby)
                {
                    freeTargets.Add(perch);
                }
            }

            return freeTargets.Count == 0 ? null : freeTargets[Chance.Below(freeTargets.Count)];
        }
    }

    /// <summary>The nearest one, or none in a level without any.</summary>
    public static FlyableNavigationZone? GetZoneForPosition(Vector3 position)
    {
        FlyableNavigationZone? nearest = null;
        float least = float.MaxValue;
        foreach (FlyableNavigationZone zone in zones)
        {
            float distance = zone.IsReady ? zone.DistanceTo(position) : float.MaxValue;
            if (distance < least)
            {
                (nearest, least) = (zone, distance);
            }

            if (distance < Near)
            {
                break;
            }
        }

        return nearest;
    }

    /// <summary>Fills a list with all zones that a place lies in.</summary>
    public static void FetchZonesForPosition(Vector3 position, List<FlyableNavigationZone> zonesToAdd)
    {
        zonesToAdd.Clear();
        foreach (FlyableNavigationZone zone in zones)
        {
            if (zone.IsReady && zone.DistanceTo(position) < Near)
            {
                zonesToAdd.Add(zone);
            }
        }
    }

    /// <summary>A place within a share of the room, from its middle.</summary>
    public Vector3 GetRandom(float scaler)
    {
        var share = new Vector3(Chance.Between(-1f, 1f), Chance.Between(-1f, 1f), Chance.Between(-1f, 1f));
        return FlyingBounds.Center + (FlyingBounds.Size * 0.5f * share * scaler);
    }

    /// <summary>Squared.</summary>
    public float DistanceTo(Vector3 position)
    {
        return MathF.Min(
            Vector3.DistanceSquared(FlyingBounds.ClosestPoint(position), position),
            Vector3.DistanceSquared(Bounds.ClosestPoint(position), position));
    }

    protected override void OnCreated()
    {
        Bounds = bounds.ToWorld(Transform.Position);
        FlyingBounds = flyingBounds.ToWorld(Transform.Position);
        zones.Add(this);
    }

    protected override void OnStarted()
    {
        foreach (FlyableNavigationZone zone in zones)
        {
            if (zone != this && FlyingBounds.Overlaps(zone.FlyingBounds))
            {
                connectedZones.Add(zone);
            }
        }

        foreach (BirdTarget perch in BirdTarget.Targets)
        {
            if (Bounds.ClosestPoint(perch.Transform.Position) == perch.Transform.Position)
            {
                targets.Add(perch);
            }
        }

        IsReady = true;
    }

    protected override void OnRemoved() => zones.Remove(this);
}
