using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public sealed partial class AudioManager
{
    /// <summary>Plays one effect at a time, at whatever it is hung on, and goes back into the pool.</summary>
    private sealed class AudioPlayer(AudioManager manager, AudioSource source)
    {
        public AudioSource Source { get; } = source;

        public void Setup(Transform emitter, AudioClip clip)
        {
            Source.Transform.SetParent(emitter, keepWorldPose: false);
            Source.Transform.LocalPosition = Vector3.Zero;

            Source.Clip = clip;
        }

        public void Play()
        {
            if (!Source.IsPlaying && Source.Clip.IfExists() is { } clip)
            {
                Source.Mute = false;
                manager.StartRoutine(MakeSound(clip));
            }
        }

        public void Mute()
        {
            if (Source != null && Source.IsPlaying)
            {
                Source.Mute = true;
                manager.clipSet.Remove(Source.Clip!.Name);
            }
        }

        /// <summary>
        /// The clip counts as playing for its whole length, but no longer, also when its source has gone meanwhile.
        /// </summary>
        private IEnumerator<Wait> MakeSound(AudioClip clip)
        {
            manager.clipSet.Add(clip.Name);
            manager.playingClips.Add(clip);
            Source.Play();
            yield return Wait.RealSeconds(clip.Length);

            manager.sfxAudioPlayerPool.Push(this);
            manager.clipSet.Remove(clip.Name);
            manager.playingClips.Remove(clip);
        }
    }
}
