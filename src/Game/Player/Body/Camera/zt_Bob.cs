using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Swings its object about the place that it had at its creation.</summary>
public sealed class zt_Bob : Component
{
    /// <summary>Metres on each axis.</summary>
    public Vector3 BobAmp = new(0f, 0.1f, 0f);

    /// <summary>Radians a second.</summary>
    public Vector3 BobRate = new(0f, 4f, 0f);

    /// <summary>Seconds by which it is ahead of others.</summary>
    public float BobOffset;

    /// <summary>Added to the height.</summary>
    public float GroundOffset;
    public bool RandomizeBobOffset;

    /// <summary>Swings along its own axes.</summary>
    public bool LocalMotion;

    private Vector3 m_InitialPosition;

    protected override void OnCreated() => m_InitialPosition = Transform.Position;

    protected override void OnEnabled()
    {
        Transform.Position = m_InitialPosition;
        if (RandomizeBobOffset)
        {
            BobOffset = Chance.Share;
        }
    }

    protected override void OnFrame()
    {
        var offset = new Vector3(Swing(BobRate.X, BobAmp.X), Swing(BobRate.Y, BobAmp.Y), Swing(BobRate.Z, BobAmp.Z));
        Transform.Position = m_InitialPosition + new Vector3(0f, GroundOffset, 0f);
        if (LocalMotion)
        {
            Transform.LocalPosition += Transform.DirectionToWorld(offset);
        }
        else
        {
            Transform.Position += offset;
        }
    }

    private float Swing(float rate, float amplitude) => rate == 0f ? 0f : zt_MathUtility.Sinus(rate, amplitude, BobOffset);
}
