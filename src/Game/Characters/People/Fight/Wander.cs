/*
 * Sends somebody from one random point to the next. A cycle with a point only checks whether he is
 * there; the next one chooses anew, from a zone of the location about the middle or, without a
 * zone, from a square round it.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// Walks about his post, or about where he is, without rest. Who also has a life has a <see cref="PeacefulBehaviour"/>.
/// </summary>
public sealed class Wander : CustomAIBehaviour
{
    private const int Tries = 3;
    private const float ShortestWay = 6f;

    private bool haveCurrentWanderPoint;

    public override void AICycle()
    {
        NavmeshInterface ways = baseScript.navmeshInterfaceClass;
        if (haveCurrentWanderPoint)
        {
            haveCurrentWanderPoint = ways.GetRemainingDistance() >= baseScript.distToChooseNewWanderPoint
                && !ways.ReachedDestination();
            return;
        }

        Vector3 middle = baseScript.keyTransform == null ? myTransform.Position : baseScript.keyTransform.Position;
        Location? location = Location.GetLocationForPoint(middle);
        LocationZone? zone = location == null ? null : location.GetRandomZone([]);
        if (zone == null)
        {
            // With a diameter of 10, shares of 0.9 and 0.2 give 4 metres along X and -3 along Z.
            Vector3 aside = new Vector3(Chance.Share - 0.5f, 0f, Chance.Share - 0.5f) * baseScript.wanderDiameter;
            TargetVector = middle + aside;
            haveCurrentWanderPoint = true;
            return;
        }

        // If no try gives a point at least 6 metres from him, the flag stays false and the next
        // cycle tries again.
        for (int i = 0; i < Tries && !haveCurrentWanderPoint; i++)
        {
            if (zone.GetRandomZonePoint(ways.GetAreaMask()) is { } point
                && Vector3.Distance(point, myTransform.Position) >= ShortestWay)
            {
                TargetVector = point;
                haveCurrentWanderPoint = true;
            }
        }
    }
}
