using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Plays flat sounds for whoever has no sources; it is there for the whole run.</summary>
public sealed class Sound2DPlayer : Component
{
    private static Sound2DPlayer? instance;

    private readonly List<AudioSource> sources = new();

    /// <summary>For each source the object without which it falls silent, or none.</summary>
    private readonly List<Entity?> owners = new();

    public static Sound2DPlayer? Instance => instance;

    [StartHook(StartMoment.BeforeFirstScene)]
    public static void Init()
    {
        var host = new Entity("2D sound player");
        host.KeepAcrossScenes();
        instance = host.Add<Sound2DPlayer>();
    }

    public Handle PlaySound(AudioClip? clip, float volume, float pitch, MixerGroup? group)
    {
        AudioSource source = GetFreeSource();
        source.Output = group;
        source.Pitch = pitch;
        source.Clip = clip;
        source.Volume = volume;
        source.Play();
        return new Handle(source);
    }

    /// <summary>Stops the sound as soon as the object is switched off or gone.</summary>
    public void PlayWhileEnabled(Handle handle, Entity owner)
    {
        int place = sources.FindIndex(handle.IsOf);
        if (place >= 0)
        {
            owners[place] = owner;
        }
    }

    protected override void OnFrame()
    {
        for (int i = 0; i < sources.Count; i++)
        {
            if (ReferenceEquals(owners[i], null))
            {
                continue;
            }

            if (owners[i] == null || !owners[i]!.IsActive || !sources[i].IsPlaying)
            {
                sources[i].Stop();
                owners[i] = null;
            }
        }
    }

    /// <summary>A source that is used again no longer belongs to whom it played for before.</summary>
    private AudioSource GetFreeSource()
    {
        for (int i = 0; i < sources.Count; i++)
        {
            if (!sources[i].IsPlaying)
            {
                owners[i] = null;
                return sources[i];
            }
        }

        AudioSource source = Entity.Add<AudioSource>();
        sources.Add(source);
        owners.Add(null);
        return source;
    }

    /// <summary>A sound that plays.</summary>
    public readonly struct Handle(AudioSource source)
    {
        private readonly AudioSource source = source;

        public bool IsPlaying => source != null && source.IsPlaying;

        public void Stop()
        {
            if (source != null)
            {
                source.Stop();
            }
        }

        internal bool IsOf(AudioSource other) => source == other;
    }
}
