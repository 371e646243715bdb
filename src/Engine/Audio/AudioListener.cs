namespace Emberwold.Engine;

/// <summary>The ears of the player. Without one, the world is heard from its origin.</summary>
public sealed class AudioListener : Component
{
    /// <summary>0 to 1, over everything that is heard.</summary>
    public static float Volume
    {
        get => World.Current.GetSystem<AudioSystem>().ListenerVolume;
        set => World.Current.GetSystem<AudioSystem>().ListenerVolume = value;
    }

    /// <summary>Holds all sounds; sources go on counting as playing.</summary>
    public static bool IsPaused
    {
        get => World.Current.GetSystem<AudioSystem>().IsPaused;
        set => World.Current.GetSystem<AudioSystem>().IsPaused = value;
    }

    protected internal override void OnEnabled() => World.Current.GetSystem<AudioSystem>().Listener = this;

    protected internal override void OnDisabled()
    {
        AudioSystem audio = World.Current.GetSystem<AudioSystem>();
        if (audio.Listener == this)
        {
            audio.Listener = null;
        }
    }
}
