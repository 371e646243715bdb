/*
 * Opens a copy of the panel when the player walks in, and keeps input locked while the question
 * stands. Yes hands the player to the teleport found through the parents; No, cancel and the
 * removal of this component take him nowhere. Each way out goes through Free, which unlocks input
 * and destroys the window.
 */
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold.Link;

/// <summary>Asks whoever walks into its volume before the <see cref="ITeleport"/> above it takes him away.</summary>
public sealed class Link : Component, IInputLocker
{
    /// <summary>The question.</summary>
    [Authored] private LocalizedStringBundle text = new();

    /// <summary>With a <see cref="ModalWindow"/>.</summary>
    [Authored] private Entity? panel;

    private ModalWindow? windowInstance;
    private bool isAsking;

    protected override void OnTriggerEntered(Collider other)
    {
        Player? player = other.Entity.Get<Player>();
        if (windowInstance != null || SceneLoadManager.Instance.LevelLoading || player == null || player.FPPlayer.Zoom.Active)
        {
            return;
        }

        if (panel == null)
        {
            Log.Error("No panel to show", this);
            return;
        }

        windowInstance = panel.Copy().Get<ModalWindow>()!;
        windowInstance.YesButton.onClick.Add(OnYes);
        windowInstance.NoButton.onClick.Add(OnNo);
        windowInstance.OnCancel.Add(OnNo);
        windowInstance.TextField.Content = text;
        isAsking = true;
        EventManager.Instance.LockInput(this);
    }

    protected override void OnRemoved() => Free();

    private void OnYes()
    {
        // Without a player or a teleport only an error is logged: the question stays open, and No
        // can still end it.
        if (Player.Instance.IfExists() is not { } player)
        {
            Log.Error("No player found", this);
        }
        else if (Entity.GetInParents<ITeleport>() is not { } teleport)
        {
            Log.Error("No teleport found", this);
        }
        else
        {
            teleport.Use(player);
            Free();
        }
    }

    private void OnNo() => Free();

    private void Free()
    {
        // Removal may come with no question open or after an answer, so the flag lets each lock be
        // undone just once.
        if (isAsking)
        {
            isAsking = false;
            EventManager.Instance.UnlockInput(this);
            Objects.Destroy(windowInstance.IfExists()?.Entity);
        }
    }
}
