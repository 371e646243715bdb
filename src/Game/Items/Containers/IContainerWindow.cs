namespace Emberwold;

/// <summary>The window in which the player searches a box. It closes the box when it closes itself.</summary>
public interface IContainerWindow
{
    void Open(Box box);
}
