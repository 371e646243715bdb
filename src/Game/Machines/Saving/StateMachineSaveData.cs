using System.Collections.Generic;

namespace Emberwold.WorldMachine;

/// <summary>How far a machine of a level has come.</summary>
[SavedAs("StateMachineSaveData")]
public sealed class StateMachineSaveData
{
    /// <summary>The quest that the machine belongs to, or the empty text.</summary>
    public string RelatedQuestId = "";

    /// <summary>By layer.</summary>
    public Dictionary<string, string> States = new();
}
