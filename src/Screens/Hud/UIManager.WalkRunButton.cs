/*
 * Lets a tap start or stop the player's run. Init subscribes to the player's events, and these set
 * both the picture and whether running is allowed. The button shows only while it is wanted and
 * running is allowed.
 */
using Emberwold.Engine;

namespace Emberwold;

public partial class UIManager
{
    /// <summary>Switches between walking and running, for fingers. It is there while the player's weapon lets him run.</summary>
    public sealed class WalkRunButton
    {
        [Authored] private Button? button;
        [Authored] private Image? icon;
        [Authored] private Sprite? runSkin;
        [Authored] private Sprite? moveSkin;

        private FPPlayerEventHandler? m_player;
        private bool isWanted = true;
        private bool canRun = true;

        /// <summary>
        /// Call it once: a second call would add Run to the button again, and one tap would toggle
        /// twice.
        /// </summary>
        public void Init(Player player)
        {
            m_player = player.FPPlayer;
            player.OnCanRunStateChanged += OnCanRunStateChanged;
            // The event reports later changes only, so the present state is passed in by hand.
            OnCanRunStateChanged(player.IsAllowedToRun);
            Show(moveSkin);
            button.IfExists()?.onClick.Add(Run);
            // The picture follows the run itself, so it also changes when something other than
            // this button starts or stops it.
            m_player.Run.StartCallbacks += () => Show(runSkin);
            m_player.Run.StopCallbacks += () => Show(moveSkin);
        }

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

        public void SetShown(bool isShown)
        {
            // Kept apart from canRun, so a weapon that allows running can't bring back a button
            // that was hidden here.
            isWanted = isShown;
            Show();
        }

        public void SetLocked(bool isLocked)
        {
            if (button != null)
            {
                button.Interactable = !isLocked;
            }
        }

        private void OnCanRunStateChanged(bool state)
        {
            canRun = state;
            Show();
        }

        private void Show() => button.IfExists()?.Entity.SetActive(isWanted && canRun);

        private void Show(Sprite? skin)
        {
            if (icon != null)
            {
                icon.Sprite = skin;
            }
        }
    }
}
