/*
 * Turns shakes, blows and quakes into motion of the view. Most methods only push the springs: the
 * position spring and its second for the eyes, the rotation spring for the roll. The push shows
 * once UpdateSprings has stepped them and TakePlace has read their states. Only the steady shake
 * also writes to pitch and yaw directly.
 */
using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public partial class FPCamera
{
    public float PositionEarthQuakeFactor = 1f;
    public float RotationEarthQuakeFactor;

    /// <summary>0 for a steady view.</summary>
    public float ShakeSpeed;

    /// <summary>Degrees of pitch and yaw, and the force of the roll.</summary>
    public Vector3 ShakeAmplitude = new(10f, 10f, 0f);

    /// <summary>What the shake has added to pitch and yaw.</summary>
    protected Vector3 m_Shake;

    /// <summary>Moves the eyes.</summary>
    public virtual void AddForce(Vector3 force)
    {
        Log.Debug($"AddForce: {force}");
        m_PositionSpring.AddForce(force);
    }

    public virtual void AddForce(float x, float y, float z) => AddForce(new Vector3(x, y, z));

    /// <summary>A shove from outside, such as the kick of a weapon.</summary>
    public virtual void AddForce2(Vector3 force) => m_PositionSpring2.AddForce(force);

    public void AddForce2(float x, float y, float z) => AddForce2(new Vector3(x, y, z));

    public virtual void AddRollForce(float force) => m_RotationSpring.AddForce(new Vector3(0f, 0f, force));

    public virtual void DoBomb(Vector3 positionForce, float minRollForce, float maxRollForce)
    {
        AddForce2(positionForce);
        float roll = Chance.Between(minRollForce, maxRollForce);
        // The roll goes to either side by chance, its strength drawn between the two bounds.
        AddRollForce(Chance.Share > 0.5f ? -roll : roll);
    }

    protected virtual void UpdateShakes()
    {
        if (ShakeSpeed == 0f)
        {
            return;
        }

        // Only the difference from the last shake goes into pitch and yaw, so shakes don't pile
        // up: from 3 to 5 degrees the pitch gains 2. The roll gets its whole value each time, as a
        // force that the spring works off.
        Vector3 former = m_Shake;
        m_Shake = zt_SmoothRandom.GetVector3Centered(ShakeSpeed) * ShakeAmplitude;
        m_Pitch += m_Shake.X - former.X;
        m_Yaw += m_Shake.Y - former.Y;
        m_RotationSpring.AddForce(new Vector3(0f, 0f, m_Shake.Z * Time.Scale));
    }

    protected virtual void UpdateEarthQuake()
    {
        if (!Player.CameraEarthQuake.Active)
        {
            return;
        }

        // The ground throws the eyes up, then lets them fall.
        Vector3 force = Player.CameraEarthQuakeForce.Get();
        // The turned force is stored, so the next call starts from it. At rest height an upward
        // 0.5 becomes -0.5, and stays so while the eyes are below rest; once they are back at that
        // height it turns again.
        if (m_PositionSpring.State.Y >= m_PositionSpring.RestState.Y)
        {
            Player.CameraEarthQuakeForce.Set(force with { Y = -force.Y });
            force = Player.CameraEarthQuakeForce.Get();
        }

        m_PositionSpring.AddForce(force * PositionEarthQuakeFactor);
        var roll = new Vector3(0f, 0f, force.X * -2f * RotationEarthQuakeFactor);
        Log.Debug($"{Entity.Name} UpdateEarthQuake: {roll}");
        m_RotationSpring.AddForce(roll);
    }

    protected virtual void OnMessage_HeadImpact(float impact)
    {
        // A head already rolled by 30 degrees or more takes no further push, so a run of blows
        // can't keep adding to it.
        if (MathF.Abs(m_RotationSpring.State.Z) < 30f)
        {
            m_RotationSpring.AddForce(new Vector3(0f, 0f, impact * 20f * Time.Scale));
        }
    }

    protected virtual void OnMessage_CameraGroundStomp(float impact)
    {
        Log.Info("OnMessage_CameraGroundStomp");
        AddForce2(0f, -impact, 0f);
    }

    protected virtual void OnMessage_CameraBombShake(float impact)
    {
        Log.Info("OnMessage_CameraBombShake");
        // The impact scales only the shove, mostly downward: 0.1 gives (0.1, -1, 0.1). The roll
        // force lies between 1 and 2 for any impact.
        DoBomb(new Vector3(impact, impact * -10f, impact), 1f, 2f);
    }
}
