using Emberwold.Engine;

namespace Emberwold;

/// <summary>Saves and restores the characters of a level.</summary>
public class NPCSaveHandler : Component
{
    private const string SaveKey = "NPC state info ";

    /// <summary>Lets the level begin with the characters that it was shipped with.</summary>
    public static void ClearForScene(string sceneName) => PlayerSaveManager.RemoveSave(SaveKey + sceneName);
}
