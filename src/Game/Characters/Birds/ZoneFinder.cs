/*
 * At intervals asks FlyableNavigationZone for the nearest zone and for those that the bird's place
 * lies in, and keeps both, so what behaviours read can lag behind the bird until the next look.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Knows in which zones its bird is. The more birds there are, the less often each looks.</summary>
public sealed class ZoneFinder : Component
{
    private const double Pause = 0.2;

    private static int count;

    private readonly List<FlyableNavigationZone> zones = new();
    private FlyableNavigationZone? zone;
    private double nextLook;

    /// <summary>The nearest one.</summary>
    public FlyableNavigationZone? Zone => zone == null ? null : zone;

    public void CopyZones(List<FlyableNavigationZone> list)
    {
        list.Clear();
        foreach (FlyableNavigationZone known in zones)
        {
            if (known != null)
            {
                list.Add(known);
            }
        }
    }

    protected override void OnEnabled() => count++;

    protected override void OnDisabled() => count--;

    protected override void OnFrame()
    {
        if (Time.Now < nextLook)
        {
            return;
        }

        // The pause grows with the number of enabled finders, so together they make about five
        // looks a second: with 10 birds each waits 2 seconds, give or take a fifth.
        nextLook = Time.Now + (Pause * count * Chance.Effects.Between(0.8f, 1.2f));
        zone = FlyableNavigationZone.GetZoneForPosition(Transform.Position);
        FlyableNavigationZone.FetchZonesForPosition(Transform.Position, zones);
    }
}
