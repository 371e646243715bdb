namespace Emberwold.ContentBuilder;

/// <summary>What steps sound like, in the order of the list in Player/Player.object.</summary>
public enum Footing
{
    Grass,
    Earth,
    Stone,
    Wood,
    Metal,
    Gravel,
}
