namespace Emberwold.ContentBuilder;

/// <summary>Random numbers that are the same for the same seed, on every machine and with every version of .NET.</summary>
public sealed class Dice(int seed)
{
    private ulong _state = ((ulong)(uint)seed * 0x9E3779B97F4A7C15UL) + 0x1234567UL;

    /// <summary>From 0 up to, but without, 1.</summary>
    public float Next()
    {
        _state += 0x9E3779B97F4A7C15UL;
        ulong mixed = _state;
        mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9UL;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EBUL;
        mixed ^= mixed >> 31;
        return (mixed >> 40) / (float)(1 << 24);
    }

    public float Range(float from, float to) => from + ((to - from) * Next());

    /// <summary>A whole number from 0 up to, but without, the limit.</summary>
    public int Below(int limit) => (int)(Next() * limit);

    /// <summary>Around 1, by at most the share to either side.</summary>
    public float Vary(float share) => Range(1f - share, 1f + share);

    public T Pick<T>(params System.ReadOnlySpan<T> choices) => choices[Below(choices.Length)];
}
