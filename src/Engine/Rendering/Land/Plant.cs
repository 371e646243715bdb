using System.Numerics;

namespace Emberwold.Engine;

/// <summary>One plant on a terrain. The place is relative to the terrain's corner; the turn is in degrees.</summary>
public readonly record struct Plant(int Kind, Vector3 Position, float Turn, float Size, float Shade);
