using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// The begin of a touch between two solid colliders, as one of them sees it: the normal is that of the other one, towards it.
/// </summary>
public readonly record struct Contact(Collider Own, Collider Other, Vector3 Point, Vector3 Normal, Vector3 RelativeVelocity);
