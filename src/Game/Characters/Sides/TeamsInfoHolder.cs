using Emberwold.Engine;

namespace Emberwold;

/// <summary>Each level begins with the relations that the game ships with, and with what has changed in them since.</summary>
public sealed class TeamsInfoHolder : Component
{
    private const string SaveKey = "Teams info";

    protected override void OnStarted()
    {
        EventManager.Instance.OnSaveGame += Save;
        EventManager.Instance.OnLevelReloadEnd += Reload;
        Reload();
    }

    protected override void OnRemoved()
    {
        EventManager.Instance.OnSaveGame -= Save;
        EventManager.Instance.OnLevelReloadEnd -= Reload;
    }

    private static void Save() => PlayerSaveManager.AddSave(SaveKey, TeamsInfo.Save());

    private static void Reload()
    {
        TeamsInfo.Reset();
        TeamsInfo.Info.Load(PlayerSaveManager.LoadSave<string>(SaveKey));
    }
}
