using Emberwold.Engine;

namespace Emberwold;

/// <summary>Stands in scenes as a mark and does nothing.</summary>
public sealed class MemoryCounter : Component
{
}
