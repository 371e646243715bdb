using Emberwold.Engine;

namespace Emberwold;

/// <summary>Where the player stands and looks when a new game begins in this level.</summary>
public sealed class PlayerStartPoint : Component;
