using System.Collections.Generic;

namespace Emberwold.QuestSystem;

/// <summary>The layers that were switched off for good, as saves hold them.</summary>
public sealed class DeactivatedLayersData
{
    public List<LayerReference> references = new();
}
