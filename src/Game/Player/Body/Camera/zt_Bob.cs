using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Swings its object about the place that it had at its creation. For makers of levels: see PartsYard.</summary>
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
    private Vector3 m_Offset;

    /// <summary>Swings one axis. One that is switched off stays where it is.</summary>
    internal static void Swing(ref float offset, float rate, float amplitude, float ahead = 0f)
    {
        if (rate != 0f && amplitude != 0f)
        {
            offset = zt_MathUtility.Sinus(rate, amplitude, ahead);
        }
    }

    protected override void OnCreated() => m_InitialPosition = Transform.Position;

    protected override void OnEnabled()
    {
        Transform.Position = m_InitialPosition;
        if (RandomizeBobOffset)
        {
            BobOffset = Chance.Effects.Share;
        }
    }

    protected override void OnFrame()
    {
        Swing(ref m_Offset.X, BobRate.X, BobAmp.X, BobOffset);
        Swing(ref m_Offset.Y, BobRate.Y, BobAmp.Y, BobOffset);
        Swing(ref m_Offset.Z, BobRate.Z, BobAmp.Z, BobOffset);
        Transform.Position = m_InitialPosition + new Vector3(0f, GroundOffset, 0f);
        if (LocalMotion)
        {
            Transform.LocalPosition += Transform.DirectionToWorld(m_Offset);
        }
        else
        {
            Transform.Position += m_Offset;
        }
    }
}
