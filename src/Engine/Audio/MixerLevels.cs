namespace Emberwold.Engine;

/// <summary>What a group does to its sounds: loudness, the share of treble that passes, the share sent to the reverb.</summary>
internal readonly record struct MixerLevels(float Gain, float Treble, float Reverb)
{
    public static readonly MixerLevels Open = new(1f, 1f, 0f);

    public static MixerLevels Lerp(MixerLevels a, MixerLevels b, float share)
    {
        return new MixerLevels(
            float.Lerp(a.Gain, b.Gain, share), float.Lerp(a.Treble, b.Treble, share), float.Lerp(a.Reverb, b.Reverb, share));
    }
}
