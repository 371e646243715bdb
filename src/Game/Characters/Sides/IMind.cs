using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// What fights for a <see cref="TargetScript"/>, as that, the <see cref="ControllerScript"/> and others see it. The player and
/// turrets have none.
/// </summary>
public interface IMind
{
    /// <summary>Whether he is awake. A mind that isn't neither looks round nor chooses an enemy.</summary>
    bool IsLive { get; }

    bool IsAlerted { get; }

    bool IsEngaging { get; }

    bool IsAsleep { get; }

    void StartEngage();

    void EndEngage();

    /// <summary>The second is what he must have a free line to.</summary>
    void SetMyTarget(Transform currentEnemyTransform, Transform losTargetTransform);

    void RemoveMyTarget();

    /// <summary>Something was heard there.</summary>
    void HearSound(Vector3 place);

    /// <summary>Has him look there. Only for who neither fights nor looks elsewhere already.</summary>
    void CheckPlace(Vector3 place);

    /// <summary>A blast hurts and throws him as a whole.</summary>
    void DamageByExplosion(float damage, Vector3 position, float power, TargetScript? attacker);

    void WarnOfGrenade(Transform grenade, float distance);
}
