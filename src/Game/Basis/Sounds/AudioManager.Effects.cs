using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <content>Sounds of things that happen.</content>
public sealed partial class AudioManager
{
    private readonly Dictionary<string, AudioClip> playList = new();
    private readonly Stack<AudioPlayer> sfxAudioPlayerPool = new();

    /// <summary>Prepared players whose turn has not come.</summary>
    private readonly Queue<AudioPlayer> soundBuffer = new();
    private readonly List<AudioPlayer> allPlayers = new();

    /// <summary>The names of the clips that play now, and the clips.</summary>
    private readonly HashSet<string> clipSet = new();
    private readonly HashSet<AudioClip> playingClips = new();

    /// <summary>In real time; below 0 before the first effect.</summary>
    private double lastPlayTime = -1.0;

    private static Transform? PlayerPlace => Player.Instance.IfExists() is { } player ? player.Transform : null;

    public bool CanPlayNow => lastPlayTime < 0.0 || Time.RealNow - lastPlayTime > soundPlayDelay;

    /// <summary>A named sound at the player.</summary>
    public void PlaySound(string name) => PlaySound(PlayerPlace, name);

    /// <summary>A named sound that comes from somewhere and moves along with it.</summary>
    public void PlaySound(Transform? emitter, string name) => PlaySound(emitter, name, out _);

    /// <summary>The same, with the source that plays it; none when nothing will.</summary>
    public void PlaySound(Transform? emitter, string name, out AudioSource? source)
    {
        source = null;
        if (isMuted || emitter == null || string.IsNullOrEmpty(name))
        {
            return;
        }

        if (GetClip(name).IfExists() is not { } clip)
        {
            Log.Error($"Can't find clip with name: {name}", this);
            return;
        }

        source = Prepare(emitter, clip);
    }

    /// <summary>A clip at the player.</summary>
    public void PlaySound(AudioClip? clip)
    {
        if (clip == null && !isMuted)
        {
            Log.Warning("Null clip", this);
        }

        PlaySound(PlayerPlace, clip);
    }

    public void PlaySound(Transform? emitter, AudioClip? clip)
    {
        if (!isMuted && emitter != null && clip != null)
        {
            Prepare(emitter, clip);
        }
    }

    /// <summary>
    /// By the name of the clip's file, which may be another one than that of the sound: see <see cref="GetClipName"/>.
    /// </summary>
    public bool isPlaying(string clipName) => clipSet.Contains(clipName);

    public bool isPlaying(AudioClip clip) => playingClips.Contains(clip);

    public AudioClip? GetClip(string name) => string.IsNullOrEmpty(name) ? null : playList.GetValueOrDefault(name);

    public float GetClipLength(string name) => GetClip(name).IfExists()?.Length ?? 0f;

    public string GetClipName(string name)
    {
        if (GetClip(name).IfExists() is { } clip)
        {
            return clip.Name;
        }

        Log.Error($"No sound in playlist {name}", this);
        return "";
    }

    private void AddSound(SoundHolder holder)
    {
        foreach (AudioPair sound in holder.Sound)
        {
            if (sound.Clip == null)
            {
                Log.Error($"Set clip: {sound.Key}", this);
                continue;
            }

            playList.Add(sound.Key, sound.Clip);
        }
    }

    private AudioSource? Prepare(Transform emitter, AudioClip clip)
    {
        if (sfxSettings == null)
        {
            return null;
        }

        AudioPlayer player = GetAudioPlayer();
        player.Setup(emitter, clip);
        if (CanPlayNow)
        {
            player.Play();
            lastPlayTime = Time.RealNow;
        }
        else
        {
            soundBuffer.Enqueue(player);
        }

        return player.Source;
    }

    /// <summary>A source goes with the emitter that it hangs on; its player is dropped then.</summary>
    private AudioPlayer GetAudioPlayer()
    {
        return sfxAudioPlayerPool.TryPop(out AudioPlayer? player) && player.Source != null ? player : MakePlayer();
    }

    private AudioPlayer MakePlayer()
    {
        Entity copy = sfxSettings!.Entity.Copy(Entity);
        copy.Name = "SFX";
        var player = new AudioPlayer(this, copy.Get<AudioSource>()!);
        allPlayers.RemoveAll(static other => other.Source == null);
        allPlayers.Add(player);
        return player;
    }

    private void UpdateHandler()
    {
        if (soundBuffer.Count == 0 || !CanPlayNow)
        {
            return;
        }

        AudioPlayer player = soundBuffer.Dequeue();
        if (player.Source != null)
        {
            player.Play();
            lastPlayTime = Time.RealNow;
        }
    }

    /// <summary>Silences the player's own effects, such as his breath, when he dies.</summary>
    private void MuteEffects(Player player) => allPlayers.ForEach(static effect => effect.Mute());
}
