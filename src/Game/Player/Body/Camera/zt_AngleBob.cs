using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Turns its object to and fro about the rotation that it had at its creation. For makers of levels: see PartsYard.
/// </summary>
public sealed class zt_AngleBob : Component
{
    /// <summary>Degrees on each axis.</summary>
    public Vector3 BobAmp = new(0f, 0.1f, 0f);

    /// <summary>Radians a second.</summary>
    public Vector3 BobRate = new(0f, 4f, 0f);

    /// <summary>Degrees added to the yaw.</summary>
    public float YOffset;

    /// <summary>Draws a yaw of up to 1 degree.</summary>
    public bool RandomizeBobOffset;

    /// <summary>Turns about its own axes.</summary>
    public bool LocalMotion;

    /// <summary>Turns towards its goal instead of being there at once.</summary>
    public bool FadeToTarget;

    private Vector3 m_InitialRotation;
    private Vector3 m_Offset;

    protected override void OnCreated() => m_InitialRotation = Transform.EulerAngles;

    protected override void OnEnabled()
    {
        Transform.EulerAngles = m_InitialRotation;
        if (RandomizeBobOffset)
        {
            YOffset = Chance.Effects.Share;
        }
    }

    protected override void OnFrame()
    {
        zt_Bob.Swing(ref m_Offset.X, BobRate.X, BobAmp.X);
        zt_Bob.Swing(ref m_Offset.Y, BobRate.Y, BobAmp.Y);
        zt_Bob.Swing(ref m_Offset.Z, BobRate.Z, BobAmp.Z);
        Vector3 rest = m_InitialRotation + new Vector3(0f, YOffset, 0f);
        if (LocalMotion)
        {
            Transform.EulerAngles = rest;
            Transform.LocalEulerAngles += Transform.DirectionToWorld(m_Offset);
        }
        else if (FadeToTarget)
        {
            Transform.Rotation =
                Quaternion.Lerp(Transform.Rotation, Angles.ToRotation(rest + m_Offset), Math.Clamp(Time.Frame, 0f, 1f));
        }
        else
        {
            Transform.EulerAngles = rest + m_Offset;
        }
    }
}
