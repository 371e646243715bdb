/*
 * Turns a press on a touch button into a jump: pointer down tries to start the player's Jump,
 * pointer up stops it. Init stores the player before it adds the two handlers, so neither runs
 * without one. Where no trigger is assigned, the methods do nothing.
 */
using Emberwold.Engine;

namespace Emberwold;

public partial class UIManager
{
    /// <summary>The button that makes the player jump, for fingers.</summary>
    public sealed class JumpTrigger
    {
        [Authored] private EventTrigger? eventTrigger;

        private FPPlayerEventHandler? m_player;

        public bool Enabled
        {
            // False also when there is no trigger.
            get => eventTrigger.IfExists() is { ComponentEnabled: true };
            set
            {
                if (eventTrigger != null)
                {
                    eventTrigger.ComponentEnabled = value;
                }
            }
        }

        public void SetShown(bool isShown) => eventTrigger.IfExists()?.Entity.SetActive(isShown);

        /// <summary>
        /// To be called once, as nothing here takes the handlers off again.
        /// </summary>
        public void Init(FPPlayerEventHandler player)
        {
            m_player = player;
            eventTrigger.IfExists()?.Add(PointerEventKind.Down, OnJumpDown);
            eventTrigger.IfExists()?.Add(PointerEventKind.Up, OnJumpUp);
        }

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
