using System.Collections.Generic;

namespace Emberwold.QuestSystem;

/// <summary>How far the layers of a quest have come.</summary>
public sealed class QuestState
{
    public List<LayerState> States = new();
}
