using Emberwold.Engine;

namespace Emberwold;

/// <summary>A place of the world map that is only there once the story has opened it.</summary>
public sealed class GlobalMapLocation : Component
{
    /// <summary>Followed by the id, the key of the saved flag.</summary>
    public const string Key = "Global map location state";

    [Authored] private string id = "";

    public string Id => id;

    /// <summary>Shows it, also whenever the map is entered again.</summary>
    public void Open()
    {
        PlayerSaveManager.AddSave(Key + id, true);
        Entity.SetActive(true);
    }
}
