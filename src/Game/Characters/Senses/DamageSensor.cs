using Emberwold.Decorations;
using Emberwold.Engine;

namespace Emberwold.Sensors;

/// <summary>Feels what hurts the body that it lies on, and by whom, if anybody is behind it.</summary>
public sealed class DamageSensor : Sensor
{
    [Authored] private GameEvent<DamageSensorDataProvider?> onDamage = new();

    private IDestroyable? body;

    public GameEvent<DamageSensorDataProvider?> OnDamage => onDamage;

    protected override void OnEnabled()
    {
        body = Entity.Get<IDestroyable>();
        body?.OnDamage?.Add(Feel);
    }

    protected override void OnDisabled()
    {
        body?.OnDamage?.Remove(Feel);
        body = null;
    }

    private void Feel(DecorationDamage damage) => onDamage.Raise(damage.Provider);
}
