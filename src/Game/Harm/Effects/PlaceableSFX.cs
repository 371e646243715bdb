using Emberwold.Engine;

namespace Emberwold.SFX;

/// <summary>An effect that keeps its own direction, whatever it is shown on: a splash goes up.</summary>
public sealed class PlaceableSFX : TemporarySFX
{
    public override void Initialize(SFXHitManager manager, in CastHit hit, Entity prefab)
    {
        base.Initialize(manager, hit, prefab);
        Transform.Position = hit.Point;
        Transform.SetParent(hit.Collider.Transform);
    }
}
