namespace Emberwold;

/// <summary>Something that a worn item gives, and how much of it.</summary>
public abstract class Feature
{
    public int Power;
}
