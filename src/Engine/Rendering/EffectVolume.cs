namespace Emberwold.Engine;

/// <summary>Chooses the effects on the picture while it is enabled. Without one there are all.</summary>
public sealed class EffectVolume : Component
{
    private PictureEffects _active = PictureEffects.All;

    public PictureEffects Active
    {
        get => _active;
        set
        {
            _active = value;
            if (IsLive)
            {
                Apply(value);
            }
        }
    }

    protected internal override void OnEnabled() => Apply(_active);

    protected internal override void OnDisabled() => Apply(PictureEffects.All);

    private void Apply(PictureEffects effects) => Entity.World.GetSystem<Drawing>().Effects = effects;
}
