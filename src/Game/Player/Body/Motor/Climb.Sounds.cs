/*
 * Chooses and times the sounds of a ladder. Climb calls PlaySound directly for getting on and off,
 * while SoundSteps, called in the physics steps of climbing, sets a timer that plays one step
 * sound each time it runs out. OnUse has to set the AudioSource first, or nothing is heard.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public partial class Climb
{
    private readonly Timer.Handle m_ClimbingSoundTimer = new();
    private readonly Timer.Callback _playStep;
    private readonly List<AudioClip> _others = new();
    private AudioClip? m_LastPlayedSound;

    public Climb()
    {
        // One delegate serves all steps, and reads the list only when the timer runs out.
        _playStep = () => PlaySound(climbingSounds.Sounds);
    }

    /// <summary>Plays one of the clips, but not the last one again where there are others.</summary>
    protected virtual void PlaySound(List<AudioClip>? sounds)
    {
        AudioSource? source = climbingSounds.AudioSource;
        if (sounds is null || sounds.Count == 0 || source == null)
        {
            return;
        }

        _others.Clear();
        foreach (AudioClip sound in sounds)
        {
            if (!ReferenceEquals(sound, m_LastPlayedSound))
            {
                _others.Add(sound);
            }
        }

        // With clips a, b, c and b played last, a or c is chosen. A list that holds only the last
        // clip leaves _others empty, so that clip plays again.
        AudioClip chosen = _others.Count > 0 ? _others[Chance.Effects.Below(_others.Count)] : sounds[0];
        // Steps are known by the list itself, so a copy of it would play at pitch 1.
        bool isStep = ReferenceEquals(sounds, climbingSounds.Sounds);
        Vector2 pitch = climbingSounds.Pitch;
        source.Pitch = isStep ? Chance.Effects.Between(pitch.X, pitch.Y) * Time.Scale : 1f;
        source.PlayOnce(chosen);
        m_LastPlayedSound = chosen;
    }

    /// <summary>Hands and feet are heard as long as he moves.</summary>
    private void SoundSteps(float input, float upward)
    {
        if (input == 0f)
        {
            m_ClimbingSoundTimer.Cancel();
        }
        else if (!m_ClimbingSoundTimer.Active && climbingSounds.Sounds.Count > 0)
        {
            // With upward 1, a frame of 0.02 and speed 4 this gives 0.125 seconds, or 0.375 on a
            // simple climb. An upward of 0.5 doubles it, and Abs keeps it positive where the
            // ladder's up points downward.
            float delay = MathF.Abs(5f / upward * (Time.Frame * 5f) / climbingSounds.ClimbingSoundSpeed);
            Timer.In(SimpleClimb ? delay * 3f : delay, _playStep, m_ClimbingSoundTimer);
        }
    }

    /// <summary>What is heard on this ladder.</summary>
    public sealed class ClimbingSounds
    {
        /// <summary>That of the player.</summary>
        [RunTimeOnly] public AudioSource? AudioSource;

        [Authored] private List<AudioClip> mountSounds = new();
        [Authored] private List<AudioClip> dismountSounds = new();
        [Authored] private float climbingSoundSpeed = 4f;

        /// <summary>Lowest and highest pitch of the steps.</summary>
        [Authored] private Vector2 climbingPitch = new(1f, 1.5f);
        [Authored] private List<AudioClip> sounds = new();

        public List<AudioClip> MountSounds => mountSounds;

        public List<AudioClip> DismountSounds => dismountSounds;

        public float ClimbingSoundSpeed => climbingSoundSpeed;

        public Vector2 Pitch => climbingPitch;

        public List<AudioClip> Sounds => sounds;
    }
}
