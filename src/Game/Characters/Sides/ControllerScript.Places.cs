using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>Places that matter in a fight: covers, the walls that somebody stands behind, ways over obstacles.</content>
public sealed partial class ControllerScript
{
    /// <summary>For levels with crowds: everybody thinks every two seconds only, and only authored covers count.</summary>
    [Authored] private bool usePerformanceMode;

    /// <summary>Two fighters who are nearer to each other than this count as behind the same wall.</summary>
    [Authored] private float minDistForDynamicCoverSimilarity = 3f;

    private readonly List<CoverNodeScript> coverNodeScripts = new();
    private readonly List<Vector3> currentDynamicCoverSpots = new();
    private readonly List<TacticalNavLink> parkourLinks = new();

    public static bool pMode => CurrentController.IfExists() is { usePerformanceMode: true };

    public List<CoverNodeScript> GetCovers => coverNodeScripts;

    /// <summary>The time from which on the next grenade may be thrown: they come one by one.</summary>
    public double NextGrenadeTime { get; set; }

    public void RegisterCover(CoverNodeScript script) => coverNodeScripts.Add(script);

    public void UnregisterCover(CoverNodeScript script) => coverNodeScripts.Remove(script);

    public void AddACoverSpot(Vector3 v) => currentDynamicCoverSpots.Add(v);

    public void RemoveACoverSpot(Vector3 v) => currentDynamicCoverSpots.Remove(v);

    public bool isDynamicCoverSpotCurrentlyUsed(Vector3 v)
    {
        foreach (Vector3 spot in currentDynamicCoverSpots)
        {
            if (Vector3.DistanceSquared(spot, v) < minDistForDynamicCoverSimilarity * minDistForDynamicCoverSimilarity)
            {
                return true;
            }
        }

        return false;
    }

    public void AddParkourLink(TacticalNavLink p) => parkourLinks.Add(p);

    public void RemoveParkourLink(TacticalNavLink p) => parkourLinks.Remove(p);

    /// <summary>However far away it is.</summary>
    public bool GetClosestParkourLink(Vector3 p, [NotNullWhen(true)] out TacticalNavLink? linkObj)
    {
        linkObj = null;
        float least = float.MaxValue;
        foreach (TacticalNavLink link in parkourLinks)
        {
            float distance = Vector3.DistanceSquared(link.Transform.Position, p);
            if (distance < least)
            {
                least = distance;
                linkObj = link;
            }
        }

        return linkObj != null;
    }
}
