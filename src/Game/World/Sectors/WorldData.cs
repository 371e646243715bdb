namespace Emberwold;

/// <summary>How many sectors a streamed level has: columns run along z, rows along x.</summary>
public sealed class WorldData
{
    public int width;
    public int height;
}
