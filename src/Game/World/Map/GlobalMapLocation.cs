using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A place of the world map that is only there while the story has it open. It follows what is saved. For makers of levels:
/// see MachineYard.
/// </summary>
public sealed class GlobalMapLocation : Component
{
    /// <summary>Followed by the id, the key of the saved flag.</summary>
    public const string Key = "Global map location state";

    private const float Period = 0.5f;

    [Authored, GivesName("place of the map")] private string id = "";
    [Authored] private bool isOpenByDefault;

    public string Id => id;

    /// <summary>Shows it, also whenever the map is entered again.</summary>
    public void Open()
    {
        PlayerSaveManager.AddSave(Key + id, true);
        Entity.SetActive(true);
    }

    /// <summary>The task goes on while the place is hidden.</summary>
    protected override void OnStarted() => this.StartTask(Follow());

    private IEnumerator<Wait> Follow()
    {
        yield return Wait.For(SceneLoadManager.WaitForDatabase());
        while (this != null)
        {
            Entity.SetActive(PlayerSaveManager.HasKey(Key + id) ? PlayerSaveManager.LoadSave<bool>(Key + id) : isOpenByDefault);
            yield return Wait.Seconds(Period);
        }
    }
}
