/*
 * Gives each occasion for a character's voice a method of its own; the bodies are empty, so a call
 * plays nothing and returns at once.
 */
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Skeleton.</summary>
public sealed class SoundScript : Component
{
    public void PlayDamagedAudio() { }

    public void PlayWeaponDialogueAudio() { }

    public void PlayDeathAudio() { }

    public void PlaySpottedAudio() { }

    public void PlaySuppressedAudio() { }

    public void PlayCoverAudio() { }

    public void PlayReloadAudio() { }

    public void PlayWaitForDialogueAudio() { }
}
