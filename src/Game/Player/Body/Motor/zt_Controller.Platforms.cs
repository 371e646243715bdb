using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public abstract partial class zt_Controller
{
    /// <summary>What carries the body.</summary>
    protected Transform? m_Platform;

    /// <summary>Where it stood on that at the end of the last physics step.</summary>
    protected Vector3 m_PositionOnPlatform;
    protected float m_LastPlatformAngle;
    protected Vector3 m_LastPlatformPos;

    protected virtual void UpdatePlatformMove()
    {
        if (m_Platform != null)
        {
            m_PositionOnPlatform = m_Platform.PointToLocal(Transform.Position);
            m_LastPlatformPos = m_Platform.Position;
        }
    }

    /// <summary>The view turns with the platform.</summary>
    protected virtual void UpdatePlatformRotation()
    {
        if (m_Platform == null)
        {
            return;
        }

        float angle = m_Platform.EulerAngles.Y;
        Vector2 rotation = Player.Rotation.Get();
        Player.Rotation.Set(rotation with { Y = rotation.Y + Angles.Difference(m_LastPlatformAngle, angle) });
        m_LastPlatformAngle = angle;
    }
}
