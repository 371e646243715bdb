using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Saves the game when the player uses it.</summary>
public sealed class SaveButton : Component, InteractionObject
{
    public GameEvent onSeenByPlayer = new();

    [Authored] private LocalizedStringBundle m_name = new();
    [Authored] private Sprite? m_icon;

    /// <summary>Shown to who is dying, in place of the news that the game is saved.</summary>
    [Authored] private LocalizedStringBundle m_laterText = new();

    public Sprite? GetSprite => m_icon;

    public string GetName => m_name;

    /// <summary>Who is dying is saved once he is well: the autosave may be all that he can load.</summary>
    public void OnUse(Player player)
    {
        if (ApplicationManager.IsPlayerDying)
        {
            ApplicationManager.Instance!.SaveByItself();
            EventManager.Instance.ShowNotice(m_laterText);
        }
        else
        {
            ApplicationManager.Instance!.SaveGame(0);
        }
    }

    public bool CanInteract(Player player) => true;

    public void OnSeenByPlayer() => onSeenByPlayer.Raise();
}
