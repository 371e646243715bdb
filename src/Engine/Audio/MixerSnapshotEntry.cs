namespace Emberwold.Engine;

public sealed class MixerSnapshotEntry
{
    public MixerGroup? group;

    /// <summary>Decibels; −80 and below is silence.</summary>
    public float volume;

    /// <summary>The share of high frequencies that passes, 0 to 1.</summary>
    public float treble = 1f;

    /// <summary>The share that goes to the reverb, 0 to 1.</summary>
    public float reverb;
}
