using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public partial class FPController
{
    /// <summary>Multiplies all acceleration; a code of the console sets it.</summary>
    [RunTimeOnly] public float speedScaler = 1f;

    /// <summary>Share of the acceleration that is left under the slowdown of the worn armour.</summary>
    public Curve accelerationScalerOverSlowdown = Curve.Linear(0f, 1f, 100f, 0.1f);

    /// <summary>Gained at full input in each step, times 0.1.</summary>
    public float MotorAcceleration = 0.18f;

    /// <summary>The steady speed is acceleration by damping.</summary>
    public float MotorDamping = 0.17f;
    public float MotorBackwardsSpeed = 0.65f;

    /// <summary>How much acceleration and damping are left in the air.</summary>
    public float MotorAirSpeed = 0.35f;

    /// <summary>1 stands for a rule that slows a climb a little.</summary>
    public float MotorSlopeSpeedUp = 1f;

    /// <summary>1 stands for a rule that keeps the speed almost level.</summary>
    public float MotorSlopeSpeedDown = 1f;

    protected Vector3 m_MoveDirection;
    protected float m_SlopeFactor = 1f;
    protected Vector3 m_MotorThrottle;
    protected float m_MotorAirSpeedModifier = 1f;

    protected virtual Vector3 OnValue_MotorThrottle
    {
        get => m_MotorThrottle;
        set => m_MotorThrottle = value;
    }

    /// <summary>
    /// The steady speed that a state leads to, for those who tune it: the throttle of 60 steps, which is twice the metres a
    /// second.
    /// </summary>
    public float CalculateMaxSpeed(string stateName = "Default")
    {
        if (stateName != "Default" && !States.Exists(state => state.Name == stateName))
        {
            Log.Error($"Error ({this}) Controller has no such state: '{stateName}'.");
            return 0f;
        }

        bool[] were = States.ConvertAll(state => state.Enabled).ToArray();
        StateManager.Reset();
        SetState(stateName);
        float speed = 0f;
        for (int i = 0; i < 300; i++)
        {
            speed = (speed + (MotorAcceleration * 0.1f * 60f)) / (MotorDamping + 1f);
        }

        for (int i = 0; i < were.Length; i++)
        {
            States[i].Enabled = were[i];
        }

        StateManager.CombineStates();
        return speed;
    }

    protected virtual bool CanStart_Run() => !Player.Crouch.Active;

    protected virtual void UpdateMotor()
    {
        if (MotorFreeFly)
        {
            UpdateThrottleFree();
        }
        else
        {
            UpdateThrottleWalk();
        }

        m_MotorThrottle = zt_MathUtility.SnapToZero(m_MotorThrottle);
    }

    protected virtual void UpdateThrottleWalk()
    {
        UpdateSlopeFactor();
        m_MotorAirSpeedModifier = Grounded ? 1f : MotorAirSpeed;
        Vector2 input = Player.InputMoveVector.Get();
        float ahead = input.Y > 0f ? input.Y : input.Y * MotorBackwardsSpeed;
        float acceleration = MotorAcceleration * 0.1f * m_MotorAirSpeedModifier * m_SlopeFactor * CalculateSlowdownFactor();
        m_MotorThrottle += ((Transform.Forward * ahead) + (Transform.Right * input.X)) * acceleration;
        DampThrottle(MotorDamping * m_MotorAirSpeedModifier);
    }

    /// <summary>Flies where the player looks.</summary>
    protected virtual void UpdateThrottleFree()
    {
        Vector2 input = Player.InputMoveVector.Get();
        Vector3 ahead = ((FPPlayerEventHandler)Player).CameraLookDirection.Get();
        float acceleration = MotorAcceleration * 0.1f * CalculateSlowdownFactor();
        m_MotorThrottle += ((ahead * input.Y) + (Transform.Right * input.X)) * acceleration;
        DampThrottle(MotorDamping);
    }

    protected virtual void UpdateSlopeFactor()
    {
        m_SlopeFactor = 1f;
        if (!Grounded)
        {
            return;
        }

        // 1 on the level, more on the way down, less on the way up.
        float slope = 2f - (Angles.Between(m_GroundHit.Normal, m_MotorThrottle) / 90f);
        if (MathF.Abs(1f - slope) < 0.01f)
        {
            return;
        }

        if (slope > 1f)
        {
            m_SlopeFactor = MotorSlopeSpeedDown == 1f ? 1.2f / slope : slope * MotorSlopeSpeedDown;
            return;
        }

        m_SlopeFactor = GroundAngle > Player.SlopeLimit.Get() ? 0f : slope * (MotorSlopeSpeedUp == 1f ? 1.2f : MotorSlopeSpeedUp);
    }

    private void DampThrottle(float damping)
    {
        float divisor = 1f + (damping * Time.Scale);
        m_MotorThrottle.X /= divisor;
        m_MotorThrottle.Z /= divisor;
    }

    private float CalculateSlowdownFactor()
    {
        int slowdown = 0;
        foreach (BaseItem worn in PlayerInfo.Equipment)
        {
            if (worn is not ArmorItem { Features: { } features })
            {
                continue;
            }

            foreach (ArmorFeature feature in features)
            {
                slowdown += feature.Type == ArmorFeature.TYPE.Slowdown ? feature.Power : 0;
            }
        }

        return accelerationScalerOverSlowdown.Evaluate(slowdown) * speedScaler;
    }
}
