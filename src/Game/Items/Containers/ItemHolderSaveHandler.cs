using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Puts what all loaded containers hold into the save store. Those of other levels stay there as they are.</summary>
public static class ItemHolderSaveHandler
{
    /// <summary>Before every save and before a level is left.</summary>
    public static void Save()
    {
        if (EventManager.Instance.GetBox is not { } holders)
        {
            return;
        }

        ItemSaveInfo saved = ItemSaveInfo.Current ?? new ItemSaveInfo();
        foreach (EventManager.GetItemHolder get in Delegate.EnumerateInvocationList(holders))
        {
            if (get().IfExists() is { } holder && holder.Id != null)
            {
                saved.GetHolderForId(holder.Id.Id).UpdateItems(ItemWindows.GetItemsOf(holder));
            }
        }

        PlayerSaveManager.AddSave(ItemSaveInfo.SavePath, saved);
    }
}
