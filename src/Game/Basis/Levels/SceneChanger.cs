using Emberwold.Engine;

namespace Emberwold;

/// <summary>Takes the player to another level when a control or an event calls it.</summary>
public sealed class SceneChanger : Component
{
    /// <summary>What the loading screen shows meanwhile.</summary>
    [Authored] private Texture? image;
    [Authored] private Transfer transfer = new();

    public Texture? Image => image;

    public Transfer Transfer => transfer;

    public void ChangeScene()
    {
        EventManager.Instance.SendOnSetLoadingScreen(image);
        ApplicationManager.Instance!.ChangeLevel(transfer);
    }
}
