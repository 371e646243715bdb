using Emberwold.Engine;

namespace Emberwold;

/// <summary>On a state that is an attack: names it once in each pass.</summary>
public sealed class MeleeAttack : PassBehaviour
{
    [Authored] private string attackName = "";

    protected override float Share => 0f;

    protected override void OnReached(Animator animator, in StateInfo state)
    {
        animator.Entity.Get<IMeleeAttackListener>().IfExists()?.Attack(attackName);
    }
}
