using Emberwold.Engine;

namespace Emberwold;

/// <summary>Stands in scenes as a mark and does nothing. For makers of levels: see MenuYard.</summary>
public sealed class MemoryCounter : Component
{
}
