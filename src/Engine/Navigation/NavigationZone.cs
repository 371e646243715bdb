namespace Emberwold.Engine;

/// <summary>
/// Ground that is treated alike: all of one area, or a single doorway. Opening and shutting a doorway only changes its state
/// here; the mesh stays as it is.
/// </summary>
internal sealed class NavigationZone(int area, float cost = 1f)
{
    public const int DoorArea = 31;

    /// <summary>0 to 31, a bit of the area mask.</summary>
    public int Area { get; } = area;

    /// <summary>What a metre here is worth to a path.</summary>
    public float Cost { get; } = cost;

    public PassState State { get; set; }

    public bool Lets(int areaMask)
    {
        return (areaMask & (1 << Area)) != 0
            && (State == PassState.Open || (State == PassState.Shut && (areaMask & (1 << DoorArea)) != 0));
    }
}
