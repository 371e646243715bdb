using Emberwold.Engine;

namespace Emberwold;

/// <summary>Marks what an arrow doesn't stick in.</summary>
public sealed class NotPenetratable : Component
{
}
