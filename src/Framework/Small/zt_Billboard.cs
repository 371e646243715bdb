using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Faces the way the camera faces, upright. For makers of levels.</summary>
public sealed class zt_Billboard : Component
{
    /// <summary>The player's camera unless set.</summary>
    public Transform? m_CameraTransform;

    protected override void OnStarted()
    {
        if (m_CameraTransform == null)
        {
            m_CameraTransform = CameraExtention.GetDisabledMainCamera().IfExists()?.Transform;
        }
    }

    protected override void OnFrame()
    {
        if (m_CameraTransform != null)
        {
            Vector3 angles = m_CameraTransform.EulerAngles;
            Transform.LocalEulerAngles = new Vector3(angles.X, angles.Y, 0f);
        }
    }
}
