using Emberwold.Engine;

namespace Emberwold;

/// <summary>The state shows how the empty cases fall out.</summary>
public sealed class DropBullets : StateBehaviour
{
    [Authored] private float delay = 0.5f;

    public override void OnEntered(Animator animator, in StateInfo state)
    {
        animator.Entity.Get<IOnDropBulletsHandler>().IfExists()?.DropBullets(delay);
    }
}
