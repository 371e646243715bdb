using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.AI;

/// <summary>A place that monsters walk to when they look for nobody.</summary>
public sealed class Waypoint : Component
{
    private static readonly List<Waypoint> waypoints = new();

    public static int WaypointsCount => waypoints.Count;

    public static Waypoint? GetWaypoint(int index) => index >= 0 && index < waypoints.Count ? waypoints[index] : null;

    protected override void OnEnabled() => waypoints.Add(this);

    protected override void OnDisabled() => waypoints.Remove(this);
}
