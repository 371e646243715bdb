using Emberwold.Engine;

namespace Emberwold;

/// <summary>The way from an encounter back to the world map, to where the walker was stopped.</summary>
public sealed class EncounterExit : Component, ITeleport
{
    [Authored] private SceneReference globalMapScene = new();

    public void Use(Player player) => ApplicationManager.Instance!.LeaveEncounter(globalMapScene);
}
