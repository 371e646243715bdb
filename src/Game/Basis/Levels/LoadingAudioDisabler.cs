using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Silences the sounds of a loading scene of its own from the moment a level is loaded until it can be played. For makers of
/// levels: see MenuYard.
/// </summary>
public sealed class LoadingAudioDisabler : Component
{
    private AudioSource? source;

    protected override void OnCreated()
    {
        source = Entity.GetInChildren<AudioSource>(includeInactive: true);
        SceneLoadManager.Instance.OnLevelLoading += Silence;
        EventManager.Instance.OnLoadFinalStage += BringBack;
    }

    protected override void OnRemoved()
    {
        SceneLoadManager.Instance.OnLevelLoading -= Silence;
        EventManager.Instance.OnLoadFinalStage -= BringBack;
    }

    private void Silence(bool isLoading) => Switch(false);

    private void BringBack() => Switch(true);

    private void Switch(bool isOn)
    {
        if (source != null)
        {
            source.ComponentEnabled = isOn;
        }
    }
}
