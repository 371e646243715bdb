namespace Emberwold.Engine;

/// <summary>The measures of a sort of walker. Each kind has a mesh of its own, since it fits through other gaps.</summary>
/// <param name="Radius">Kept from walls and drops, in metres; a little more than the body's own.</param>
/// <param name="Height">Head room that it needs.</param>
/// <param name="Step">The highest step that it climbs.</param>
/// <param name="Slope">The steepest ground, in degrees.</param>
public sealed record AgentKind(string Name, float Radius = 0.35f, float Height = 1.8f, float Step = 0.4f, float Slope = 45f);
