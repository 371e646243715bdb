/*
 * Counts on the entity's StepTaker, which must be there, at 0.3 of a pass.
 */
using Emberwold.Engine;

namespace Emberwold.Tests;

public sealed class OnceAPass : PassBehaviour
{
    protected override float Share => 0.3f;

    protected override void OnReached(Animator animator, in StateInfo state) => animator.Entity.Get<StepTaker>()!.Count();
}
