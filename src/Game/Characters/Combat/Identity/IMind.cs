using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// What fights for a <see cref="TargetScript"/>, as the <see cref="ControllerScript"/> and others see it. The player and turrets
/// have none.
/// </summary>
public interface IMind
{
    bool IsAlerted { get; }

    bool IsEngaging { get; }

    /// <summary>Something was heard there.</summary>
    void HearSound(Vector3 place);

    /// <summary>Has him look there. Only for who neither fights nor looks elsewhere already.</summary>
    void CheckPlace(Vector3 place);

    /// <summary>A blast hurts and throws him as a whole.</summary>
    void DamageByExplosion(float damage, Vector3 position, float power, TargetScript? attacker);

    void WarnOfGrenade(Transform grenade, float distance);
}
