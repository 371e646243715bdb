namespace Emberwold;

/// <summary>The window in which the player searches a box. It puts back what he leaves and then closes the box.</summary>
public interface IContainerWindow : IItemWindow
{
    void Open(Box box);
}
