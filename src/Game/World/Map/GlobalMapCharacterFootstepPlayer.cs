using Emberwold.Engine;

namespace Emberwold;

/// <summary>The steps of the figure on the world map: the faster, the louder.</summary>
public sealed class GlobalMapCharacterFootstepPlayer : Component
{
    [Authored] private float minPitch = 0.2f;
    [Authored] private float maxPitch = 0.8f;
    [Authored] private float minVolume = 0.2f;
    [Authored] private float maxVolume = 0.6f;

    private AudioSource? footstepSource;
    private GlobalMapCharacter? walker;

    /// <summary>Whatever moves its legs calls it.</summary>
    public void OnPlayFootstep()
    {
        if (footstepSource != null && walker != null)
        {
            footstepSource.Pitch = Chance.Effects.Between(minPitch, maxPitch);
            footstepSource.Volume = walker.MovementSpeed * Chance.Effects.Between(minVolume, maxVolume);
            footstepSource.Play();
        }
    }

    protected override void OnStarted()
    {
        footstepSource = Entity.GetInChildren<AudioSource>();
        walker = Entity.GetInParents<GlobalMapCharacter>();
    }
}
