using Emberwold.Engine;

namespace Emberwold.SFX;

/// <summary>An effect that faces away from the surface and moves along with what was hit: of a person that is one limb.</summary>
public sealed class Decal : TemporarySFX
{
    public override void Initialize(SFXHitManager manager, in CastHit hit, Entity prefab)
    {
        base.Initialize(manager, hit, prefab);
        Transform.SetPose(hit.Point, Angles.Look(hit.Normal));
        Transform.SetParent(hit.Collider.Transform);
    }
}
