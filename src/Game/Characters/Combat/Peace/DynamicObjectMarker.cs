using Emberwold.Engine;

namespace Emberwold;

/// <summary>Skeleton; belongs to whoever builds peaceful behaviours.</summary>
public sealed class DynamicObjectMarker : Component
{
    public bool requireEngaging;
}
