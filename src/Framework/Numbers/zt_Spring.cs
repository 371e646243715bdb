using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Pulls <see cref="State"/> towards <see cref="RestState"/> like a damped spring. Its owner calls <see cref="FixedUpdate"/>
/// at every physics step; a spring made with auto-update then writes its state into the transform.
/// </summary>
public sealed partial class zt_Spring
{
    private const int MaxSoftForces = 120;

    public UpdateMode Mode;
    public Vector3 State;
    public Vector3 RestState;

    /// <summary>Share of the distance to rest that is added to the velocity at each step.</summary>
    public Vector3 Stiffness = new(0.5f);

    /// <summary>What remains of the velocity at each step.</summary>
    public Vector3 Damping = new(0.75f);
    public float MaxVelocity = 10000f;

    /// <summary>A slower spring snaps to rest.</summary>
    public float MinVelocity = 0.0000001f;
    public Vector3 MaxState = new(10000f);
    public Vector3 MinState = new(-10000f);

    private readonly bool m_AutoUpdate;

    /// <summary>Forces of the coming steps, the next one first.</summary>
    private readonly Vector3[] m_SoftForceFrame = new Vector3[MaxSoftForces];
    private UpdateDelegate m_UpdateFunc = None;
    private Vector3 m_Velocity;
    private float m_VelocityFadeInCap = 1f;
    private double m_VelocityFadeInEndTime;
    private float m_VelocityFadeInLength;
    private Transform m_Transform;

    public zt_Spring(Transform transform, UpdateMode mode, bool autoUpdate = true)
    {
        Mode = mode;
        m_Transform = transform;
        m_AutoUpdate = autoUpdate;
        RefreshUpdateMode();
    }

    public delegate void UpdateDelegate();

    public Transform Transform
    {
        get => m_Transform;
        set
        {
            m_Transform = value;
            RefreshUpdateMode();
        }
    }

    public void FixedUpdate()
    {
        float left = (float)(m_VelocityFadeInEndTime - Time.Now);
        m_VelocityFadeInCap = left > 0f ? Math.Clamp(1f - (left / m_VelocityFadeInLength), 0f, 1f) : 1f;
        if (!IsZero(m_SoftForceFrame[0]))
        {
            AddForceInternal(m_SoftForceFrame[0]);
            ShiftSoftForces();
        }

        Calculate();
        m_UpdateFunc();
    }

    /// <summary>A push that acts at once. Below normal speed it is stronger, so that slow motion doesn't weaken it.</summary>
    public void AddForce(Vector3 force)
    {
        if (Time.Scale < 1f)
        {
            AddSoftForce(force, 1f);
            return;
        }

        AddForceInternal(force);
    }

    /// <summary>Spreads a push over 1 to 120 steps. While time stands still there is nothing to push.</summary>
    public void AddSoftForce(Vector3 force, float frames)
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
            m_SoftForceFrame[i] += share;
        }
    }

    public void Stop(bool includeSoftForce = false)
    {
        m_Velocity = Vector3.Zero;
        if (includeSoftForce)
        {
            StopSoftForce();
        }
    }

    public void StopSoftForce() => Array.Clear(m_SoftForceFrame);

    /// <summary>Goes to rest at once; forces that are still to come stay.</summary>
    public void Reset()
    {
        State = RestState;
        m_Velocity = Vector3.Zero;
    }

    /// <summary>Lets forces grow in from nothing, so that a new state of the owner doesn't begin with a jerk.</summary>
    public void ForceVelocityFadeIn(float seconds)
    {
        m_VelocityFadeInLength = seconds;
        m_VelocityFadeInEndTime = Time.Now + seconds;
        m_VelocityFadeInCap = 0f;
    }

    private static bool IsZero(Vector3 vector) => zt_MathUtility.IsSame(vector, Vector3.Zero);

    private void ShiftSoftForces()
    {
        for (int i = 0; i < MaxSoftForces; i++)
        {
            m_SoftForceFrame[i] = i < MaxSoftForces - 1 ? m_SoftForceFrame[i + 1] : Vector3.Zero;
            if (IsZero(m_SoftForceFrame[i]))
            {
                return;
            }
        }
    }

    private void AddForceInternal(Vector3 force)
    {
        m_Velocity += force * m_VelocityFadeInCap;
        LimitVelocity();
        Move();
    }

    private void Calculate()
    {
        if (zt_MathUtility.IsSame(State, RestState))
        {
            return;
        }

        m_Velocity = (m_Velocity + ((RestState - State) * Stiffness)) * Damping;
        LimitVelocity();
        if (m_Velocity.LengthSquared() > MinVelocity * MinVelocity)
        {
            Move();
            return;
        }

        Reset();
    }

    private void LimitVelocity()
    {
        if (m_Velocity.LengthSquared() > MaxVelocity * MaxVelocity)
        {
            m_Velocity = Vector3.Normalize(m_Velocity) * MaxVelocity;
        }
    }

    private void Move() => State = Vector3.Min(Vector3.Max(State + (m_Velocity * Time.Scale), MinState), MaxState);
}
