using Emberwold.Engine;

namespace Emberwold;

/// <summary>A condition on what touches a trigger volume.</summary>
public abstract class TriggerCondition : ConditionalPart
{
    public abstract bool IsMatch(Collider other);
}
