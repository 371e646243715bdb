/*
 * Toggles the player's Run from a button and keeps the icon in step with it. The icon follows the
 * start and stop callbacks of Run, not the click, so it also changes when something else starts or
 * ends the run.
 */
using Emberwold.Engine;

namespace Emberwold;

public partial class UIManager
{
    /// <summary>Switches between walking and running, for fingers.</summary>
    public sealed class WalkRunButton
    {
        [Authored] private Button? button;
        [Authored] private Image? icon;
        [Authored] private Sprite? runSkin;
        [Authored] private Sprite? moveSkin;

        private FPPlayerEventHandler? m_player;

        public void Init(FPPlayerEventHandler player)
        {
            m_player = player;
            // The callbacks tell only of changes, so the first picture has to be set by hand.
            Show(moveSkin);
            button.IfExists()?.onClick.Add(Run);
            m_player.Run.StartCallbacks += () => Show(runSkin);
            m_player.Run.StopCallbacks += () => Show(moveSkin);
        }

        /// <summary>
        /// Needs Init first. A start that is refused raises no start here, and the icon is left to
        /// the callbacks.
        /// </summary>
        public void Run()
        {
            if (m_player!.Run.Active)
            {
                m_player.Run.Stop();
            }
            else
            {
                m_player.Run.TryStart();
            }
        }

        public void SetShown(bool isShown) => button.IfExists()?.Entity.SetActive(isShown);

        public void SetLocked(bool isLocked)
        {
            if (button != null)
            {
                button.Interactable = !isLocked;
            }
        }

        private void Show(Sprite? skin)
        {
            if (icon != null)
            {
                icon.Sprite = skin;
            }
        }
    }
}
