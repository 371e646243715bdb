using System.Collections.Generic;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>Hands the creature to the first of its attacks that will have one of the targets.</summary>
public sealed class AttackSelector : AnimalBehaviour, IAttackHandler, IStartAnimalBehaviourHandler
{
    private readonly List<IAttack> attacks = new();
    private List<Target>? targets;

    public void Initialize(List<Target> targets) => this.targets = targets;

    public void StartBehaviour()
    {
        attacks.Clear();
        Entity.GetAll(attacks);
        foreach (IAttack attack in targets is { Count: > 0 } ? attacks : [])
        {
            if (attack.TryInitialize(targets!))
            {
                Animal!.OverrideBehaviour(attack, autoStart: true);
                return;
            }
        }

        Animal!.FinishBehaviour();
    }
}
