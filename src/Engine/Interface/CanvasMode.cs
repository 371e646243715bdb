namespace Emberwold.Engine;

public enum CanvasMode
{
    /// <summary>Over the whole window, measured in layout units from its corners.</summary>
    Screen,

    /// <summary>A plane in the world with the place and scale of its entity, seen by cameras like any other thing.</summary>
    World,
}
