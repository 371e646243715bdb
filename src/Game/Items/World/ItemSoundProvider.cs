using Emberwold.Engine;

namespace Emberwold;

/// <summary>The item's own sounds, on its pick-up template. Where one is missing the usual one is played.</summary>
public sealed class ItemSoundProvider : Component
{
    [Authored] private AudioClip? wearSound;
    [Authored] private AudioClip? unloadSound;
    [Authored] private AudioClip? useItem;
    [Authored] private AudioClip? removeItem;
    [Authored] private AudioClip? pickupSound;
    [Authored] private AudioClip? dropSound;

    public AudioClip? WearSound => wearSound;

    public AudioClip? UnloadSound => unloadSound;

    public AudioClip? UseItem => useItem;

    public AudioClip? RemoveItem => removeItem;

    public AudioClip? PickupSound => pickupSound;

    public AudioClip? DropSound => dropSound;
}
