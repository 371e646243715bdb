using Emberwold.Engine;

namespace Emberwold.SFX;

/// <summary>On an effect that is shown for a while and then used again. This kind stays where it was made.</summary>
public class TemporarySFX : Component
{
    /// <summary>Seconds of game time.</summary>
    [Authored] private float lifeTime = 5f;
    [Authored] private GameEvent onReturnToPool = new();
    [Authored] private GameEvent onCreated = new();

    /// <summary>What it was made from.</summary>
    public Entity? Prefab { get; private set; }

    /// <summary>Places it at a hit.</summary>
    public virtual void Initialize(SFXHitManager manager, in CastHit hit, Entity prefab)
    {
        Prefab = prefab;
        onCreated.Raise();
    }

    public void ReturnToPool()
    {
        onReturnToPool.Raise();
        SFXHitManager.ReturnToPool(this);
    }

    protected override void OnEnabled() => CallLater(nameof(ReturnToPool), lifeTime);
}
