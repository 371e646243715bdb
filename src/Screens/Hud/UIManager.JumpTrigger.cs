/*
 * Shows the jump button only while two separate wishes agree: the HUD's, set by SetShown, and the
 * player's, sent by his event. Each is kept in its own field, so that one can change while the
 * other still hides the button. Init links the button's press and release to the start and stop of
 * the jump.
 */
using Emberwold.Engine;

namespace Emberwold;

public partial class UIManager
{
    /// <summary>The button that makes the player jump, for fingers. It is there while his weapon lets him.</summary>
    public sealed class JumpTrigger
    {
        [Authored] private EventTrigger? eventTrigger;

        private FPPlayerEventHandler? m_player;
        private bool isWanted = true;
        private bool canJump = true;

        public bool Enabled
        {
            // Without a trigger this is false, and setting it does nothing.
            get => eventTrigger.IfExists() is { ComponentEnabled: true };
            set
            {
                if (eventTrigger != null)
                {
                    eventTrigger.ComponentEnabled = value;
                }
            }
        }

        public void SetShown(bool isShown)
        {
            isWanted = isShown;
            Show();
        }

        public void Init(Player player)
        {
            m_player = player.FPPlayer;
            player.OnCanJumpStateChanged += OnCanJumpStateChanged;
            // The event tells only of later changes, so the present state is taken over by hand.
            OnCanJumpStateChanged(player.IsAllowedToJump);
            eventTrigger.IfExists()?.Add(PointerEventKind.Down, OnJumpDown);
            eventTrigger.IfExists()?.Add(PointerEventKind.Up, OnJumpUp);
        }

        private void OnCanJumpStateChanged(bool state)
        {
            canJump = state;
            Show();
        }

        /// <summary>
        /// Switches the whole entity, apart from Enabled, which touches only the trigger component.
        /// </summary>
        private void Show() => eventTrigger.IfExists()?.Entity.SetActive(isWanted && canJump);

        private void OnJumpDown(PointerEvent pointer)
        {
            pointer.Use();
            m_player!.Jump.TryStart();
        }

        private void OnJumpUp(PointerEvent pointer)
        {
            pointer.Use();
            m_player!.Jump.Stop();
        }
    }
}
