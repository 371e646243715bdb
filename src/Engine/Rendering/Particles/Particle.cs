using System.Numerics;

namespace Emberwold.Engine;

internal struct Particle
{
    public Vector3 Place;
    public Vector3 Velocity;

    /// <summary>Up to where its way has been tried against colliders.</summary>
    public Vector3 Tried;

    /// <summary>Something has thrown it back.</summary>
    public bool IsThrownBack;
    public float Age;
    public float Life;
    public float Size;
    public float Turn;
    public float Spin;

    /// <summary>0 to 1, its own for good.</summary>
    public float Seed;

    /// <summary>What it still has to leave behind.</summary>
    public float Shed;
}
