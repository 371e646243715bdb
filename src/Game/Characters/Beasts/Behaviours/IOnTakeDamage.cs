using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>The creature was hurt and lives.</summary>
public interface IOnTakeDamage : IAnimalBehaviourEvent
{
    void OnDamage(TargetScript? target);
}
