using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A piece that moves against the weapon: slide, magazine, barrels. Its shape and its pivot are in the weapon's space. It goes
/// along with the weapon itself or with an earlier part.
/// </summary>
internal sealed record WeaponPart(string Name, string On, Vector3 Pivot, Vector3 Offset, Shape Shape);
