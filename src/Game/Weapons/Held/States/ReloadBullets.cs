using Emberwold.Engine;

namespace Emberwold;

/// <summary>Loads rounds once in each pass of a state, at a share of it.</summary>
public sealed class ReloadBullets : PassBehaviour
{
    [Authored] private int count = 1;
    [Authored] private float normalizedDelay;

    protected override float Share => normalizedDelay;

    protected override void OnReached(Animator animator, in StateInfo state)
    {
        animator.Entity.Get<IReloadBulletsListener>().IfExists()?.OnReload(count);
    }
}
