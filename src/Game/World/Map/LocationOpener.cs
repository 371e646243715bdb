using Emberwold.Engine;

namespace Emberwold;

/// <summary>Shows or hides a <see cref="GlobalMapLocation"/> from within a level. For makers of levels: see TravelYard.</summary>
public sealed class LocationOpener : Component
{
    [Authored] private string locationID = "";
    [Authored] private bool state = true;

    public void OpenLocation() => Change(locationID, state);

    internal static void Change(string id, bool state)
    {
        NextSave.Do(() => PlayerSaveManager.AddSave(GlobalMapLocation.Key + id, state));
    }
}
