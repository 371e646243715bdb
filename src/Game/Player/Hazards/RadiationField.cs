using Emberwold.Engine;

namespace Emberwold;

/// <summary>A place that irradiates the player evenly, so much at each step, and may hurt him too.</summary>
public sealed class RadiationField : PlayerVolume
{
    [Authored] private float radiation = 1f;

    /// <summary>Seconds between two steps.</summary>
    [Authored] private float injuryTime = 1f;

    /// <summary>Health at each step; 0 for none.</summary>
    [Authored] private float damage = 1f;

    public float RadiationValue => radiation;

    protected override Wait Pause => Wait.Seconds(injuryTime);

    protected override void OnEntered(Player player) => player.RadiationHandler.OnEnterRadiationField();

    protected override void OnLost(Player player) => player.RadiationHandler.OnExitRadiationField();

    protected override void Affect(Player player)
    {
        player.RadiationHandler.Irradiate(radiation);
        if (damage > 0f)
        {
            player.DamageHandler.Damage(new DamageInfo(damage, null, DamageInfo.DamageType.Radiation));
        }
    }
}
