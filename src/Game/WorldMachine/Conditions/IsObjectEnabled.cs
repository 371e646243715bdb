/*
 * Compares the target's active state with invert; a missing target counts as inactive, so invert
 * then satisfies it.
 */
using Emberwold.Engine;

namespace Emberwold;

public sealed class IsObjectEnabled : ConditionBehaviour
{
    [Authored] private bool invert;
    [Authored] private Entity? target;

    public override int Complexity => 100;

    public override bool IsSatisfied => (target != null && target.IsActive) != invert;
}
