using Emberwold.Engine;

namespace Emberwold;

/// <summary>Whoever comes here opens a way of the world map, or closes it. For makers of levels: see TravelYard.</summary>
public sealed class GlobalMapEntryPointOpenStateChanger : Component
{
    [Authored] private SceneReference scene = new();
    [Authored] private string tag = "";
    [Authored] private bool newState = true;

    private bool isWaiting;

    protected override void OnTriggerEntered(Collider other)
    {
        if (!isWaiting)
        {
            isWaiting = true;
            NextSave.Do(() =>
            {
                isWaiting = false;
                PlayerSaveManager.AddSave(GlobalMapEntryPoint.GetKey(scene, tag), newState);
            });
        }
    }
}
