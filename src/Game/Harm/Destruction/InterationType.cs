namespace Emberwold.Decorations;

/// <summary>How a shot goes on after a hit.</summary>
public enum InterationType
{
    None = 0,
    Penetration = 1,
    Ricochet = 2,
}
