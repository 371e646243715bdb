using System.Collections.Generic;

namespace Emberwold;

/// <summary>What the containers of all visited levels hold, by their ids. Lies in the save store.</summary>
[SavedAs("ItemSaveInfo")]
public sealed class ItemSaveInfo
{
    public const string SavePath = "Game items save data";

    public Dictionary<int, Holder> holdes = new();

    /// <summary>That of the game in progress; none before anything was saved.</summary>
    public static ItemSaveInfo? Current => PlayerSaveManager.FindSave<ItemSaveInfo>(SavePath);

    public bool HasHolder(int id) => holdes.ContainsKey(id);

    /// <summary>A new, empty one when there is none yet.</summary>
    public Holder GetHolderForId(int id)
    {
        if (!holdes.TryGetValue(id, out Holder? holder))
        {
            holder = new Holder();
            holdes.Add(id, holder);
        }

        return holder;
    }

    public void RemoveHolder(int id) => holdes.Remove(id);
}
