namespace Emberwold;

/// <summary>A usable thing that is noticed from farther off, or only from nearer, than others.</summary>
public interface ILookDistanceProvider
{
    float LookDistance { get; }
}
