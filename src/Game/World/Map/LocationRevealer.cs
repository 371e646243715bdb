using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Puts ways into a level into the world map's list of journeys. For makers of levels: see TravelYard.</summary>
public sealed class LocationRevealer : Component
{
    [Authored] private SceneReference scene = new();
    [Authored] private List<string> tags = new();

    public void RevealLocation() => Reveal(scene, tags);

    internal static void Reveal(SceneReference scene, IEnumerable<string> tags)
    {
        foreach (string tag in tags)
        {
            string key = GlobalMapEntryPoint.GetKey(scene, tag) + GlobalMapEntryPoint.VisibleSuffix;
            NextSave.Do(() => PlayerSaveManager.AddSave(key, true));
        }
    }
}
