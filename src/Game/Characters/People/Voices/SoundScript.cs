using System.Linq;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// What a person calls out: by chance, one thing at a time, through the audio source beside it. What comes while he still speaks
/// is dropped.
/// </summary>
public sealed class SoundScript : Component
{
    [Authored] private bool audioEnabled = true;

    /// <summary>For each occasion how likely he says anything, from 0 to 1, and what.</summary>
    [Authored] private float oddsToPlayDamagedAudio = 0.5f;
    [Authored] private SoundClip[] damagedAudio = [];
    [Authored] private float oddsToPlayStartDialogueWithWeapon = 0.5f;
    [Authored] private SoundClip[] tryingToStartDialogueWithWeaponAudio = [];
    [Authored] private float oddsToPlayDeathAudio = 0.5f;
    [Authored] private SoundClip[] deathAudio = [];
    [Authored] private float oddsToPlaySpottedTargetAudio = 0.5f;
    [Authored] private SoundClip[] spottedTargetAudio = [];
    [Authored] private float oddsToPlaySuppressedAudio = 0.5f;
    [Authored] private SoundClip[] suppressedAudio = [];
    [Authored] private float oddsToPlayCoverAudio = 0.5f;
    [Authored] private SoundClip[] coverAudio = [];
    [Authored] private float oddsToPlayReloadAudio = 0.5f;
    [Authored] private SoundClip[] reloadAudio = [];
    [Authored] private float oddsToPlayWaitForDialogue = 0.5f;
    [Authored] private SoundClip[] waitForDialogueAudio = [];

    private AudioSource? source;

    public void PlayDamagedAudio() => PlayAClip(damagedAudio, oddsToPlayDamagedAudio);

    /// <summary>The player wants to talk, weapon in hand.</summary>
    public void PlayWeaponDialogueAudio()
    {
        PlayAClip(tryingToStartDialogueWithWeaponAudio, oddsToPlayStartDialogueWithWeapon);
    }

    /// <summary>His own source falls silent with him, so another one has his last words.</summary>
    public void PlayDeathAudio()
    {
        AudioClip? clip = audioEnabled && source != null ? Choose(deathAudio, oddsToPlayDeathAudio) : null;
        if (clip != null)
        {
            source!.Stop();
            var place = new Entity("Last words") { Transform = { Position = Transform.Position } };
            AudioSource last = place.Add<AudioSource>();
            (last.Output, last.SpatialBlend, last.RollOff) = (source.Output, source.SpatialBlend, source.RollOff);
            (last.Nearest, last.Farthest) = (source.Nearest, source.Farthest);
            last.PlayOnce(clip);
            Objects.Destroy(place, clip.Length + 1f);
        }
    }

    /// <summary>His mind sends this when he dies.</summary>
    public void OnAIDeath() => PlayDeathAudio();

    public void PlaySpottedAudio() => PlayAClip(spottedTargetAudio, oddsToPlaySpottedTargetAudio);

    public void PlaySuppressedAudio() => PlayAClip(suppressedAudio, oddsToPlaySuppressedAudio);

    public void PlayCoverAudio() => PlayAClip(coverAudio, oddsToPlayCoverAudio);

    public void PlayReloadAudio() => PlayAClip(reloadAudio, oddsToPlayReloadAudio);

    public void PlayWaitForDialogueAudio() => PlayAClip(waitForDialogueAudio, oddsToPlayWaitForDialogue);

    /// <summary>A talk begins, and he isn't silent in it.</summary>
    public void Greet() => PlayAClip(waitForDialogueAudio, 1f);

    public void PlayAClip(SoundClip[] audios, float odds)
    {
        if (audioEnabled && source != null && !source.IsPlaying)
        {
            source.PlayOnce(Choose(audios, odds));
        }
    }

    protected override void OnCreated() => source = Entity.Get<AudioSource>();

    private static AudioClip? Choose(SoundClip[] audios, float odds)
    {
        if (audios.Length == 0 || Chance.Effects.Share >= odds)
        {
            return null;
        }

        int left = Chance.Effects.Below(audios.Sum(static clip => clip.oddsToPlay));
        foreach (SoundClip clip in audios)
        {
            left -= clip.oddsToPlay;
            if (left < 0)
            {
                return clip.audioClip;
            }
        }

        return null;
    }
}
