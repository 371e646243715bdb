namespace Emberwold;

/// <summary>The measures of a streamed level's sectors, in metres.</summary>
public sealed class SectorData
{
    /// <summary>The edge of a sector.</summary>
    public int size;

    /// <summary>
    /// How far the outer borders lie within a sector. One goes when the player is 10 m farther away from it than this.
    /// </summary>
    public int distance;

    /// <summary>
    /// How much farther within the inner borders lie, at which the neighbours are brought. With more than 20 somebody could turn
    /// back between the two and find no land.
    /// </summary>
    public int disableDistance;
}
