using System.Collections.Generic;

namespace Emberwold;

/// <summary>The characters of a level that are made anew when it begins again.</summary>
[SavedAs("NPCLevelSaveInfo")]
public sealed class NPCLevelSaveInfo
{
    public List<NPCSaveInfo> infos = new();

    /// <summary>In seconds of the game's clock. Older saves have none.</summary>
    public double savedAt;
}
