using System.Numerics;

namespace Emberwold.Engine;

/// <summary>What a character body has met during a move. The normal is that of the surface, towards the body.</summary>
public readonly record struct BodyTouch(Collider Collider, Vector3 Point, Vector3 Normal, Vector3 MoveDirection);
