using System.Collections.Generic;

namespace Emberwold;

/// <summary>The characters of a level that are made anew when it begins again.</summary>
[SavedAs("NPCLevelSaveInfo")]
public sealed class NPCLevelSaveInfo
{
    public List<NPCSaveInfo> infos = new();
}
