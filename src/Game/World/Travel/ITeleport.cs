namespace Emberwold;

/// <summary>Something that takes the player away.</summary>
public interface ITeleport
{
    void Use(Player player);
}
