using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The figure that walks over the world map in the player's place.</summary>
public class GlobalMapCharacter : Component
{
    private const string SaveKey = "Globalmap character info";

    /// <summary>Puts the walker where it was when the map was left.</summary>
    public void LoadSavedPosition()
    {
        if (PlayerSaveManager.LoadSave<CharacterInfo>(SaveKey) is not { } saved)
        {
            return;
        }

        if (Entity.TryGet(out NavigationAgent? agent))
        {
            agent.Warp(saved.position);
        }

        Transform.SetPose(saved.position, saved.rotation);
    }

    [SavedAs("CharacterInfo")]
    public sealed class CharacterInfo
    {
        public Vector3 position;
        public Quaternion rotation = Quaternion.Identity;
    }
}
