using System.Numerics;
using Emberwold.Decorations;
using Emberwold.Engine;
using Emberwold.Sensors;

namespace Emberwold;

/// <summary>Something that shots, blasts and fire can destroy without its being anybody.</summary>
public interface IDestroyable
{
    GameEvent<DecorationDamage>? OnDestroyed { get; }

    GameEvent<DecorationDamage>? OnDamage { get; }

    void GetDamage(float damage, Vector3 position, DamageSensorDataProvider? dataProvider);
}
