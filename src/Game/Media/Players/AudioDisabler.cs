using Emberwold.Engine;

namespace Emberwold;

/// <summary>Silences the source beside it while the options are open. For makers of levels: see PartsYard.</summary>
public sealed class AudioDisabler : Component
{
    private AudioSource? source;

    protected override void OnStarted()
    {
        source = Entity.Get<AudioSource>();
        EventManager.Instance.OnOpenOptionsMenu += OnMenuStateChanged;
    }

    protected override void OnRemoved() => EventManager.Instance.OnOpenOptionsMenu -= OnMenuStateChanged;

    private void OnMenuStateChanged(bool isOpen)
    {
        if (source != null)
        {
            source.ComponentEnabled = !isOpen;
        }
    }
}
