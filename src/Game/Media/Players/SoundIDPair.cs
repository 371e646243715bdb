using Emberwold.Engine;

namespace Emberwold;

/// <summary>A clip under the name by which animations ask for it.</summary>
public sealed class SoundIDPair
{
    [Authored, GivesName("sound")] private string id = "";

    /// <summary>Seconds that this clip waits besides what is asked for.</summary>
    [Authored] private float delayChange;
    [Authored] private AudioClip? clip;

    public string Id => id;

    public float DelayChange => delayChange;

    public AudioClip? Clip => clip;
}
