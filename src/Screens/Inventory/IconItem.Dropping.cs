using Emberwold.Engine;

namespace Emberwold;

/// <content>
/// What is dropped on it: cartridges load a weapon, a weapon is unloaded into its cartridges, a sight is fitted to it. All else
/// belongs to the list or the frame that the icon lies in.
/// </content>
public sealed partial class IconItem : IDropHandler
{
    private IDropHandler? Below => Entity.Parent.IfExists()?.GetInParents<IDropHandler>();

    public bool IsAllowed(IconItem item, bool fromFastSlot)
    {
        return CanLoad(this, item) || CanUnload(item, this) || ItemActions.CanAttach(this, item)
            || (Below is { } below && below.IsAllowed(item, fromFastSlot));
    }

    public void OnItemDrop(IconItem item, bool fromFastSlot)
    {
        bool isTaken = (CanLoad(this, item) && ItemActions.ReloadWeapon(this, item))
            || (CanUnload(item, this) && ItemActions.UnloadWeapon(item, Item))
            || ItemActions.Attach(this, item);
        if (!isTaken)
        {
            Below?.OnItemDrop(item, fromFastSlot);
        }
    }

    private static bool CanLoad(IconItem weapon, IconItem ammo)
    {
        return IsPair(weapon.Item, ammo.Item)
            && weapon.Item is WeaponItem { Ammo: { } loaded } item && loaded.Count < item.AmmoCount;
    }

    private static bool CanUnload(IconItem weapon, IconItem ammo)
    {
        return IsPair(weapon.Item, ammo.Item)
            && weapon.Item is WeaponItem { Ammo.Count: > 0, wearState: not WearState.ItemsForSale };
    }

    /// <summary>Arrows are laid on one by one, not loaded.</summary>
    private static bool IsPair(BaseItem weapon, BaseItem ammo)
    {
        return weapon.IsUsableDueToOwnership && ammo.IsUsableDueToOwnership && ammo.wearState != WearState.ItemsForSale
            && weapon is WeaponItem { Ammo: { } loaded, Caliber: not CALIBER.Arrows } && ammo is AmmoItem
            && loaded.PickUpPath == ammo.PickUpPath;
    }
}
