using Emberwold.Engine;

namespace Emberwold;

/// <summary>Silences the source beside it while the options are open. For makers of levels: see PartsYard.</summary>
public sealed class AudioDisabler : Component
{
    private AudioSource? source;
    private UIManager? manager;

    protected override void OnStarted()
    {
        source = Entity.Get<AudioSource>();
        manager = UIManager.Instance;
        if (manager != null)
        {
            manager.OnOpenOptionsMenu += OnMenuStateChanged;
        }
    }

    protected override void OnRemoved()
    {
        if (manager != null)
        {
            manager.OnOpenOptionsMenu -= OnMenuStateChanged;
        }
    }

    private void OnMenuStateChanged(bool isOpen)
    {
        if (source != null)
        {
            source.ComponentEnabled = !isOpen;
        }
    }
}
