using Emberwold.Engine;

namespace Emberwold;

/// <summary>The state shows how one round is loaded.</summary>
public sealed class ActivateBullet : StateBehaviour
{
    [Authored] private int index;
    [Authored] private float delay = 0.2f;

    public override void OnEntered(Animator animator, in StateInfo state)
    {
        animator.Entity.Get<IOnActivateBulletHandler>().IfExists()?.Activate(index, delay);
    }
}
