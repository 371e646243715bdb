using System.Numerics;
using Emberwold.Sensors;

namespace Emberwold.Decorations;

/// <summary>
/// What has just been done to something that can be destroyed. The position is whatever the dealer knows: a shot tells its
/// direction, a flame its place, a blast nothing.
/// </summary>
public readonly record struct DecorationDamage(float Damage, Vector3 Position, DamageSensorDataProvider? Provider);
