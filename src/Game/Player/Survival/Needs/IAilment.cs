namespace Emberwold;

/// <summary>Something that takes health from the player as long as he has it.</summary>
public interface IAilment
{
    /// <summary>Damage a second, as it is now.</summary>
    float Harm { get; }
}
