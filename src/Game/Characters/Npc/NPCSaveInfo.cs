using System.Collections.Generic;
using System.Numerics;

namespace Emberwold;

/// <summary>All that is needed to make a character anew as he was.</summary>
[SavedAs("NPCSaveInfo")]
public sealed class NPCSaveInfo
{
    public string prefabPath = "";
    public Vector3 position;
    public Quaternion rotation;
    public List<NPCState> states = new();

    public NPCState? GetState(string tag) => states.Find(state => state.tag == tag);
}
