using Emberwold.Engine;
using Emberwold.SFX;

namespace Emberwold;

/// <summary>Shows an effect for a moment wherever a shot ends or hits something. For makers of levels: see Range.</summary>
public sealed class PlasmaTrail : HitMakerListener
{
    /// <summary>Seconds.</summary>
    [Authored] private float turnOffDelay = 0.5f;
    [Authored] private Entity? effect;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        OnShootEvent.Add(ShowEffect);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        OnShootEvent.Remove(ShowEffect);
    }

    private void ShowEffect(ShotSegment segment)
    {
        if (effect != null)
        {
            Entity shown = effect.Copy(segment.End, effect.Transform.Rotation);
            shown.SetActive(true);
            Objects.Destroy(shown, turnOffDelay);
        }
    }
}
