using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Dark water in the peat; the level is that of its surface.</summary>
internal readonly record struct MoorPool(Vector2 Middle, float Radius, float Level, float Depth);
