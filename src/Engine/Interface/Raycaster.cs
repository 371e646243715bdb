namespace Emberwold.Engine;

/// <summary>Lets pointers hit the graphics on its entity and below it. The nearest one above a graphic decides.</summary>
public sealed class Raycaster : Component
{
}
