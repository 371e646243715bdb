using Emberwold.Engine;

namespace Emberwold.Turrets;

/// <summary>Marks, for whoever puts a turret together, the part that goes with its target. It does nothing itself.</summary>
public sealed class TargetRotationFollower : Component;
