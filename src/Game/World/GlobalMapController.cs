using Emberwold.Engine;

namespace Emberwold;

/// <summary>The middle of the world map. Who arrives without a place of his own arrives here.</summary>
public sealed class GlobalMapController : Component;
