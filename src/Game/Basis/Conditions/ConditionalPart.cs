using Emberwold.Engine;

namespace Emberwold;

/// <summary>A component that gates what stands on the same object; see <see cref="ConditionChecker"/>.</summary>
public abstract class ConditionalPart : Component
{
    /// <summary>What a test costs. The cheap ones come first.</summary>
    public abstract int Complexity { get; }
}
