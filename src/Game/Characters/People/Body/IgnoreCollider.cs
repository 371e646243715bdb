using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Marks a collider of a creature that keeps its layer when the creature dies. For makers of levels: see BeastYard.
/// </summary>
public sealed class IgnoreCollider : Component;
