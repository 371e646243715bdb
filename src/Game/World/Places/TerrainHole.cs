using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Marks a box, as large as its object's scale, in which the land has a hole. The game does nothing with it. For makers of
/// levels: see ViewsYard.
/// </summary>
public sealed class TerrainHole : Component;
