/*
 * Puts a reflex sight's mark on the screen and shifts the camera's zoom while it shows. Init has
 * to run first, because SetupSight and SetActive use the camera it stores. No flag is kept:
 * whether the sight is in use is read from the image itself.
 */
using Emberwold.Engine;

namespace Emberwold;

public partial class UIManager
{
    /// <summary>The mark that a reflex sight shows in the middle of its pane. The pane itself is on the weapon.</summary>
    public sealed class ReflexSightView
    {
        [Authored] private Image? scope;

        private FPCamera m_camera = null!;

        public bool IsActive => scope.IfExists() is { ComponentEnabled: true };

        public void Init(FPCamera camera)
        {
            m_camera = camera;
            Show(false);
        }

        public void SetupSight(GunSight gunSight)
        {
            if (scope != null)
            {
                scope.Sprite = gunSight.ScopeView;
            }

            m_camera.ZoomOffset = gunSight.DefaultFov;
            m_camera.SnapZoom();
            Show(true);
        }

        public void SetActive(bool enable)
        {
            // IsActive reads the image, so this check must come before Show changes it.
            if (!enable && IsActive)
            {
                m_camera.ZoomOffset = 0f;
            }

            Show(enable);
        }

        private void Show(bool isShown)
        {
            if (scope != null)
            {
                scope.ComponentEnabled = isShown;
            }
        }
    }
}
