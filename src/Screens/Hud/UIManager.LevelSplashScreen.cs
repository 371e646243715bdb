using Emberwold.Engine;

namespace Emberwold;

public partial class UIManager
{
    /// <summary>Covers the change from one level to another.</summary>
    public sealed class LevelSplashScreen
    {
        private const float FadeTime = 0.5f;

        [Authored] private RectTransform? root;
        [Authored] private Image? progressbar;
        [Authored] private RawImage? image;

        public RawImage? Image => image;

        public bool IsActive { get; private set; }

        public bool Exists => root != null;

        /// <summary>
        /// It covers the level at once, for the player is taken out of it in the next frame, and fades away from the new one.
        /// </summary>
        public void SetActive(bool enable)
        {
            bool wasActive = IsActive;
            IsActive = enable;
            if (enable == wasActive || root == null || progressbar == null)
            {
                return;
            }

            CanvasGroup group = root.Entity.Get<CanvasGroup>()!;
            Tweens.Complete(group);
            group.BlocksPointer = enable;
            if (enable)
            {
                ShowNewHint();
                group.Alpha = 1f;
            }
            else
            {
                Tweens.Change(group, () => group.Alpha, alpha => group.Alpha = alpha, 0f, FadeTime).OnRealTime();
                progressbar.FillAmount = 0f;
            }

            EventManager.Instance.SendLevelSplashScreenStateChanged(enable);
        }

        /// <summary>A way may lead through several levels. The bar never goes back.</summary>
        public void UpdateProgressBar(float progress)
        {
            if (progressbar != null)
            {
                progressbar.FillAmount = float.Max(progressbar.FillAmount, progress);
            }
        }

        public void SetLoadingScreen(Texture? texture)
        {
            if (image != null)
            {
                image.Entity.SetActive(texture != null);
                image.Texture = texture;
            }
        }

        private void ShowNewHint()
        {
            if (root!.Entity.GetInChildren<HintDisplayer>(includeInactive: true) is { } hint)
            {
                hint.Entity.SetActive(false);
                hint.Entity.SetActive(true);
            }
        }
    }
}
