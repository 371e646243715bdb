using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Saves the game when the player uses it.</summary>
public sealed class SaveButton : Component, InteractionObject
{
    public GameEvent onSeenByPlayer = new();

    [Authored] private LocalizedStringBundle m_name = new();
    [Authored] private Sprite? m_icon;

    public Sprite? GetSprite => m_icon;

    public string GetName => m_name;

    public void OnUse(Player player) => ApplicationManager.Instance!.SaveGame(0);

    public bool CanInteract(Player player) => true;

    public void OnSeenByPlayer() => onSeenByPlayer.Raise();
}
