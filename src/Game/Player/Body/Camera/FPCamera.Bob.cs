using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public partial class FPCamera
{
    /// <summary>How fast the head swings while walking: to the side, up, forward, and in its roll.</summary>
    public Vector4 BobRate = new(0f, 1.4f, 0f, 0.7f);

    /// <summary>How far, in the same order.</summary>
    public Vector4 BobAmplitude = new(0f, 0.25f, 0f, 0.5f);
    public float BobInputVelocityScale = 1f;
    public float BobMaxInputVelocity = 100f;
    public bool BobRequireGroundContact = true;

    /// <summary>Below this speed of the bob no steps are heard.</summary>
    public float BobStepThreshold = 10f;

    public float RotationStrafeRoll = 0.01f;

    /// <summary>A foot meets the ground.</summary>
    [RunTimeOnly] public BobStepDelegate? BobStepCallback;

    /// <summary>How far each swing has come. Worked out from the time, it would leap with the rate: a step too many.</summary>
    protected Vector4 m_BobPhase;
    protected float m_LastBobSpeed;
    protected Vector4 m_CurrentBobAmp;
    protected Vector4 m_CurrentBobVal;
    protected float m_BobSpeed;
    protected float m_LastUpBob;
    protected bool m_BobWasElevating;

    public delegate void BobStepDelegate();

    /// <summary>The square of the speed over ground; the bob is tuned to it.</summary>
    public float HorizontalVelocity() => zt_3DUtility.HorizontalVector(FPController.Velocity).LengthSquared();

    protected virtual void UpdateBob()
    {
        if (BobAmplitude.LengthSquared() < 1e-10f || BobRate.LengthSquared() < 1e-10f || !IsFirstPerson)
        {
            return;
        }

        float speed = !BobRequireGroundContact || FPController.Grounded ? HorizontalVelocity() : 0f;
        speed = MathF.Min(speed * BobInputVelocityScale * 50f, BobMaxInputVelocity);
        speed = zt_MathUtility.ReduceDecimals(speed);
        if (speed == 0f)
        {
            speed = MathF.Min(m_LastBobSpeed * 0.93f, BobMaxInputVelocity);
        }

        m_BobSpeed = speed;
        m_CurrentBobAmp = BobAmplitude * (speed * 0.0001f);
        m_CurrentBobAmp.Y = speed * BobAmplitude.Y * -0.00001f * FPController.Velocity.Length();
        m_BobPhase += BobRate * (Time.Frame * 10f);

        // Whole swings are dropped, or after hours a frame would be too little to be added.
        m_BobPhase -= Vector4.Truncate(m_BobPhase / MathF.Tau) * MathF.Tau;
        m_CurrentBobVal = m_CurrentBobAmp * new Vector4(
            MathF.Cos(m_BobPhase.X), MathF.Cos(m_BobPhase.Y), MathF.Cos(m_BobPhase.Z), MathF.Cos(m_BobPhase.W));
        m_PositionSpring.AddForce(new Vector3(m_CurrentBobVal.X, m_CurrentBobVal.Y, m_CurrentBobVal.Z) * Time.Scale);
        AddRollForce(m_CurrentBobVal.W * Time.Scale);
        m_LastBobSpeed = speed;

        // Steps follow the swing alone: its height leaps with the speed, on every stair.
        DetectBobStep(speed, -MathF.Cos(m_BobPhase.Y) * MathF.Sign(BobAmplitude.Y));
    }

    /// <summary>A step is where the head begins to rise again.</summary>
    protected virtual void DetectBobStep(float speed, float upBob)
    {
        bool isElevating = upBob > m_LastUpBob;
        bool isStep = isElevating && !m_BobWasElevating;
        m_LastUpBob = upBob;
        m_BobWasElevating = isElevating;
        if (isStep && speed >= BobStepThreshold)
        {
            BobStepCallback?.Invoke();
        }
    }

    /// <summary>Leans into sideways motion.</summary>
    protected virtual void UpdateSwaying()
    {
        Vector3 local = Transform.DirectionToLocal(FPController.Velocity * 0.016f);
        AddRollForce(local.X * Time.Scale * RotationStrafeRoll);
    }
}
