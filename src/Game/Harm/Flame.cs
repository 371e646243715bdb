using Emberwold.Engine;
using Emberwold.Sensors;

namespace Emberwold;

/// <summary>
/// Beside particles that try what they touch: tells that it burns. What becomes of it is the thing's own affair.
/// </summary>
public sealed class Flame : Component
{
    /// <summary>In degrees.</summary>
    [Authored] private float temperature = 1000f;

    private Particles? particles;
    private DamageSensorDataProvider? damageDataProvider;

    public float Temperature => temperature;

    protected override void OnEnabled()
    {
        particles = Entity.Get<Particles>();
        if (particles != null)
        {
            particles.Touched += Touch;
        }
    }

    protected override void OnStarted() => damageDataProvider = Entity.GetInParents<DamageSensorDataProvider>();

    protected override void OnDisabled()
    {
        if (particles != null)
        {
            particles.Touched -= Touch;
        }
    }

    private void Touch(CastHit hit)
    {
        Entity touched = hit.Collider.Entity;
        touched.Get<IFlameInteractionHandler>()?.Interact(this, damageDataProvider);
        touched.Get<IFlamable>()?.OnFlameHit(this, damageDataProvider);
    }
}
