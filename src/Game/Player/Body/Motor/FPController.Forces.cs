using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public partial class FPController
{
    private const int MaxSoftForces = 120;

    public float PhysicsForceDamping = 0.05f;

    protected Vector3 m_ExternalForce;

    /// <summary>Forces of the coming steps, the next one first. The first empty place ends the list.</summary>
    protected readonly Vector3[] m_SmoothForceFrame = new Vector3[MaxSoftForces];

    public virtual void AddForce(float x, float y, float z) => AddForce(new Vector3(x, y, z));

    /// <summary>Pushes the player. In slow motion the push is made stronger, so that it carries him as far.</summary>
    public virtual void AddForce(Vector3 force)
    {
        if (Time.Scale >= 1f)
        {
            AddForceInternal(force);
        }
        else
        {
            AddSoftForce(force, 1f);
        }
    }

    /// <summary>Spreads a push over 1 to 120 physics steps. While time stands still there is nobody to push.</summary>
    public virtual void AddSoftForce(Vector3 force, float frames)
    {
        if (Time.Scale <= 0f)
        {
            return;
        }

        frames = Math.Clamp(frames, 1f, MaxSoftForces);
        Vector3 share = force / Time.Scale / frames;
        AddForceInternal(share);
        int count = (int)MathF.Round(frames);
        for (int i = 0; i < count - 1; i++)
        {
            m_SmoothForceFrame[i] += share;
        }
    }

    public virtual void StopSoftForce()
    {
        for (int i = 0; i < MaxSoftForces && m_SmoothForceFrame[i] != Vector3.Zero; i++)
        {
            m_SmoothForceFrame[i] = Vector3.Zero;
        }
    }

    protected virtual void AddForceInternal(Vector3 force) => m_ExternalForce += force;

    protected override void UpdateForces()
    {
        base.UpdateForces();
        if (m_SmoothForceFrame[0] != Vector3.Zero)
        {
            AddForceInternal(m_SmoothForceFrame[0]);
            ShiftSoftForces();
        }

        m_ExternalForce /= 1f + (PhysicsForceDamping * zt_TimeUtility.AdjustedTimeScale);
    }

    protected virtual void OnMessage_ForceImpact(Vector3 force) => AddForce(force);

    private void ShiftSoftForces()
    {
        for (int i = 0; i < MaxSoftForces; i++)
        {
            m_SmoothForceFrame[i] = i < MaxSoftForces - 1 ? m_SmoothForceFrame[i + 1] : Vector3.Zero;
            if (m_SmoothForceFrame[i] == Vector3.Zero)
            {
                return;
            }
        }
    }
}
