using Emberwold.Engine;

namespace Emberwold;

/// <summary>Holds while an object is active. For makers of levels: see PartsYard.</summary>
public sealed class IsObjectEnabled : ConditionBehaviour
{
    [Authored] private bool invert;
    [Authored] private Entity? target;

    public override int Complexity => 100;

    public override bool IsSatisfied => (target != null && target.IsActive) != invert;
}
