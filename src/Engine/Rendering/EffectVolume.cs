namespace Emberwold.Engine;

/// <summary>Takes effects away from the picture while it is enabled.</summary>
public sealed class EffectVolume : Component
{
    [Authored] private PictureEffects _off;

    public PictureEffects Off
    {
        get => _off;
        set => _off = value;
    }

    protected internal override void OnEnabled() => Entity.World.GetSystem<Drawing>().EffectVolumes.Add(this);

    protected internal override void OnDisabled() => Entity.World.GetSystem<Drawing>().EffectVolumes.Remove(this);
}
