using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// What is kept ready round one place, so that the land can be seen well from there: the sun's shadows and the grass.
/// </summary>
internal sealed class Vicinity(Gpu gpu, int number, Burns burns)
{
    /// <summary>As many there are at most.</summary>
    public const int Most = 4;

    private GrassField? _grass;

    public ShadowMap Shadow { get; } = new(gpu, number);

    /// <summary>Made when somebody first wants to see any: from above nobody does.</summary>
    public GrassField Grass => _grass ??= new GrassField(gpu, burns);

    public Vector3 Center { get; set; }

    public Vector3 TowardsSun { get; set; }

    /// <summary>How far its shadows go, in metres.</summary>
    public float Reach { get; set; }

    /// <summary>The number of the frame in which it was brought up to date.</summary>
    public int LastUse { get; set; } = -10;

    /// <summary>The round of drawing in which this was last made ready.</summary>
    public int Round { get; set; }

    /// <summary>A land is no longer shown.</summary>
    public void Forget(TerrainPicture land) => _grass?.Forget(land);
}
