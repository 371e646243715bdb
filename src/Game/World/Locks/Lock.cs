/*
 * Decides whether the player may pass by looking for a fitting item in the bag, the main key
 * before the additional ones. TryOpen reports the outcome by its return value and leaves the door
 * itself unchanged; an open connected door counts as success and costs no key. Image and Sprite
 * only look, while TryUnlock may also take items from the bag.
 */
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Opens for who carries the key, or another thing that fits, and shows what that looks like.</summary>
public sealed class Lock : BaseLock
{
    /// <summary>The key stays in the lock.</summary>
    [Authored] private bool removeKey = true;
    [Authored] private ItemReference key = new();
    [Authored] private List<ItemReference> additionalKeys = new();
    [Authored] private LocalizedStringBundle onSuccessMessage = new();

    public GameEvent onSuccess = new();
    public GameEvent onFailure = new();
    public GameEvent onAlreadyOpen = new();

    /// <summary>The door that it keeps, if it doesn't lie on the door itself.</summary>
    [Authored] private Door? connectedDoor;

    public override Sprite? Image
    {
        get
        {
            // Prefers a key the player carries; with none, the main key's picture shows what is
            // wanted. The needed count isn't considered here.
            ItemReference shown = IsCarried(key) ? key : additionalKeys.Find(IsCarried) ?? key;
            return ItemPictures.Find(shown.PrefabName);
        }
    }

    public override Sprite? Sprite => connectedDoor != null && connectedDoor.IsLocked ? Image : null;

    public void Open() => TryOpen();

    public override bool TryOpen()
    {
        if (connectedDoor != null && connectedDoor.IsOpen)
        {
            onAlreadyOpen.Raise();
            return true;
        }

        if (TryUnlock(key))
        {
            onSuccess.Raise();
            return true;
        }

        // TryUnlock takes items as it tests, so it matters that Exists stops at the first fit: at
        // most one kind is spent.
        if (additionalKeys.Exists(TryUnlock))
        {
            return true;
        }

        onFailure.Raise();
        return false;
    }

    private static bool IsCarried(ItemReference item)
    {
        return item.IsSet && Bag.Instance != null && Bag.Instance.HasItem(item.PrefabName);
    }

    private bool TryUnlock(ItemReference item)
    {
        // Too few is the same as none: with 2 held of 3 needed, nothing is taken and no notice
        // shown.
        if (!IsCarried(item) || Bag.Instance!.GetItem(item.PrefabName) is not { } held || held.Count < item.Count)
        {
            return false;
        }

        if (removeKey)
        {
            Bag.Instance.Remove(held, item.Count);
        }

        EventManager.Instance.ShowNotice(onSuccessMessage);
        return true;
    }
}
