/*
 * Holds the state of a cover spot in public fields; a new one is active, free and advanced, with a
 * sight offset one unit upwards.
 */
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Skeleton.</summary>
public sealed class CoverNodeScript : Component
{
    public System.Numerics.Vector3 SightNodeOffSet = System.Numerics.Vector3.UnitY;
    public LayerMask layerMask;
    public bool isActive = true;
    public bool occupied;
    public bool isAdvancedCover = true;
}
