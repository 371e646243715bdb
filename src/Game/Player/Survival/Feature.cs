namespace Emberwold;

/// <summary>Something that a worn item gives, and how much of it.</summary>
public abstract class Feature(int power)
{
    public int Power { get; set; } = power;
}
