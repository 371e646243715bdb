/*
 * Runs the telescope view: its picture, its step buttons and the camera's zoom offset. Init stores
 * the camera and wires the buttons, then SetupSight takes a sight and starts at step 1. Buttons
 * and the zoom event both end in SetZoom, and SetActive(false) returns the step and the offset to
 * 0.
 */
using System;
using Emberwold.Engine;

namespace Emberwold;

public partial class UIManager
{
    /// <summary>What one sees through a telescope on a weapon. The mouse wheel and three buttons bring it nearer.</summary>
    public sealed class SniperView
    {
        [Authored] private Image? scope;

        /// <summary>One for each step, for fingers.</summary>
        [Authored] private Button[] zoomButtons = [];

        private FPCamera m_camera = null!;
        private GunSight? m_sight;

        /// <summary>Counted from 1; 0 while nobody looks through.</summary>
        private int currentZoom;

        public bool IsActive => currentZoom > 0;

        public void Init(FPCamera camera)
        {
            m_camera = camera;
            for (int i = 0; i < zoomButtons.Length; i++)
            {
                // The lambda needs its own copy, as the loop shares one i. With three buttons, i +
                // 1 read at the click would give 4 for each.
                int step = i + 1;
                zoomButtons[i].onClick.Add(() => SetZoom(step, force: false));
            }

            SetActive(false);
        }

        public void SetupSight(GunSight gunSight)
        {
            // Stored before SetActive(true), which reads the step count from it.
            m_sight = gunSight;
            if (scope != null && gunSight.ScopeView.IfExists() is { } picture)
            {
                // It covers the whole view, whatever is cut off at its edges.
                scope.Sprite = picture;
                scope.Entity.Get<AspectFitter>()!.Ratio = picture.Size.X / picture.Size.Y;
            }

            SetActive(true);
            // Forced, because step 1 may still be set from an earlier sight, and the offset must
            // be worked out anew.
            SetZoom(1, force: true);
        }

        public void SetZoom(int xZoom, bool force)
        {
            if (m_sight == null || (!force && xZoom == currentZoom))
            {
                return;
            }

            currentZoom = xZoom;
            // Steps count from 1, the sight's values from 0. The offset is a difference: a value
            // of 20 with a rendering field of view of 60 gives -40.
            m_camera.ZoomOffset = m_sight[xZoom - 1] - m_camera.RenderingFieldOfView;
            m_camera.SnapZoom();
            AudioManager.Instance.IfExists()?.PlaySound(AudioManager.SoundName.zoom);
        }

        public void SetActive(bool enable)
        {
            // Removed first, so that enabling twice leaves one subscription and one wheel notch
            // isn't counted twice.
            EventManager.Instance.OnUpdateZoom -= UpdateZoom;
            if (enable)
            {
                EventManager.Instance.OnUpdateZoom += UpdateZoom;
            }
            else if (IsActive)
            {
                currentZoom = 0;
                m_camera.ZoomOffset = 0f;
                m_camera.SnapZoom();
            }

            if (scope != null)
            {
                scope.ComponentEnabled = enable;
            }

            int steps = enable ? m_sight!.ZoomStepCount : 0;
            for (int i = 0; i < zoomButtons.Length; i++)
            {
                // A sight with one step shows no buttons; one with two shows the first two.
                zoomButtons[i].Entity.SetActive(steps > 1 && i < steps);
            }
        }

        private void UpdateZoom(int step)
        {
            if (m_sight != null)
            {
                // At step 1, a step of -1 is clamped back to 1, and SetZoom then returns without a
                // sound.
                SetZoom(Math.Clamp(currentZoom + step, 1, m_sight.ZoomStepCount), force: false);
            }
        }
    }
}
