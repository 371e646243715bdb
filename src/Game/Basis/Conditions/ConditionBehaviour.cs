namespace Emberwold;

/// <summary>A condition on the state of the world.</summary>
public abstract class ConditionBehaviour : ConditionalPart
{
    public abstract bool IsSatisfied { get; }
}
