using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>A way out of the level, which the player looks at and uses.</summary>
public sealed class Teleport : Component, InteractionObject, ITeleport
{
    /// <summary>What the loading screen shows on this way.</summary>
    [Authored] private Texture? image;
    [Authored] private Transfer transfer = new();
    [Authored] private LocalizedStringBundle m_name = new();
    [Authored] private Sprite? m_icon;
    [Authored] private GameEvent onSeenByPlayer = new();

    public Texture? Image => image;

    public Transfer Transfer => transfer;

    public Sprite? GetSprite => m_icon;

    public string GetName => m_name;

    /// <summary>Reads the level beyond ahead of time, since the player probably takes this way out.</summary>
    protected override void OnStarted() => Entity.World.Scenes.ReadAhead(transfer.Scene.SceneName);

    public void OnUse(Player player)
    {
        EventManager.Instance.SendOnSetLoadingScreen(image);
        ApplicationManager.Instance!.ChangeLevel(transfer);
    }

    public void Use(Player player) => OnUse(player);

    public bool CanInteract(Player player) => true;

    public void OnSeenByPlayer() => onSeenByPlayer.Raise();
}
