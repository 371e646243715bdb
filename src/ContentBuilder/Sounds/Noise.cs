namespace Emberwold.ContentBuilder;

/// <summary>Random numbers that are the same on every machine and in every version of the runtime.</summary>
public sealed class Noise(int seed)
{
    private uint _state = ((uint)seed * 2654435761u) | 1u;

    /// <summary>0 to 1.</summary>
    public float Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return (_state >> 8) * (1f / 16777216f);
    }

    /// <summary>−1 to 1.</summary>
    public float Signed() => (Next() * 2f) - 1f;

    public float Between(float low, float high) => low + ((high - low) * Next());
}
