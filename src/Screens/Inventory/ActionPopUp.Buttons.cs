using System;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <content>Four buttons, each for one sort of action, so that nobody has to look for them.</content>
public sealed partial class ActionPopUp
{
    /// <summary>On the body and off, into the backpack and out. Of what can be used up, that comes first instead.</summary>
    [Authored] private ActionButton backpackButton = null!;

    /// <summary>Uses or unloads.</summary>
    [Authored] private ActionButton reload = null!;

    /// <summary>Gives to somebody else.</summary>
    [Authored] private ActionButton shareButton = null!;
    [Authored] private ActionButton throwButton = null!;

    [Authored] private ButtonDescription wear = new();

    /// <summary>When something else is worn where this would have to go.</summary>
    [Authored] private ButtonDescription placeTaken = new();
    [Authored] private ButtonDescription toQuickSlot = new();
    [Authored] private ButtonDescription takeOff = new();
    [Authored] private ButtonDescription outOfQuickSlot = new();
    [Authored] private ButtonDescription take = new();

    /// <summary>Puts a sight or the like on a weapon, for whoever uses keys or a gamepad. Others drop it there.</summary>
    [Authored] private ButtonDescription fit = new();
    [Authored] private ButtonDescription use = new();
    [Authored] private ButtonDescription unload = new();
    [Authored] private ButtonDescription put = new();
    [Authored] private ButtonDescription drop = new();
    [Authored] private ButtonDescription chooseToBuy = new();
    [Authored] private ButtonDescription chooseToSell = new();
    [Authored] private ButtonDescription chooseNot = new();

    private ActionButton[] Buttons => [backpackButton, reload, shareButton, throwButton];

    private void FillButtons(IconItem icon)
    {
        Array.ForEach(Buttons, static button => button.ResetButton());
        BaseItem item = icon.Item;
        switch (item.wearState)
        {
            case WearState.Bag:
                Set(backpackButton, take, taken => ItemActions.BagTake(taken, takeAll: false));
                break;
            case WearState.AllBuyItems:
                SetChoice(backpackButton, chooseToBuy, ItemActions.MoveForBuy);
                break;
            case WearState.ItemsForBuy:
                SetChoice(backpackButton, chooseNot, ItemActions.RemoveFromBuy);
                break;
            case WearState.ItemsForSale:
                SetChoice(backpackButton, chooseNot, chosen => ItemActions.RemoveFromSale(chosen, forceAll: false));
                break;
            case WearState.Player or WearState.Inventory or WearState.AllSaleItems:
                SetWearing(item);
                SetFitting(icon);
                SetUse(item);
                SetLeaving(icon);
                break;
        }
    }

    private static bool CanBeUsed(BaseItem item) => item is UsedItem && !item.IsQuestItem;

    private ActionButton WearButton(BaseItem item) => CanBeUsed(item) ? reload : backpackButton;

    private void SetWearing(BaseItem item)
    {
        bool isQuick = BaseItem.IsCompatibleWearTypes(item.WearType, WearTypes.QuickSelect);
        if (item.IsWeared)
        {
            Set(WearButton(item), isQuick ? outOfQuickSlot : takeOff,
                worn => ItemActions.EqupmentTakeOff(worn, updatePositions: true, playSound: true));
        }
        else if (isQuick && item.IsQuestItem)
        {
            return;
        }
        else if (Equpment.Instance!.CanPutOn(item.WearType))
        {
            Set(WearButton(item), isQuick ? toQuickSlot : wear, worn => ItemActions.Equip(worn, WearTypes.None));
        }
        else if (Equpment.Instance.HasPlaceFor(item.WearType))
        {
            WearButton(item).SetupRefusal(placeTaken);
        }
    }

    /// <summary>Only for whoever has no pointer to drop it with. The weapon that gets it is lit, where it isn't worn.</summary>
    private void SetFitting(IconItem icon)
    {
        IconItem? weapon = IconItem.IsChosenByKeys ? ItemActions.FindWeaponFor(icon) : null;
        if (weapon != null)
        {
            weapon.PlacedIn.IfExists()?.ChangeItemBacklight(weapon.Item, true);
            Set(backpackButton, fit, piece => ItemActions.Attach(weapon, piece));
        }
    }

    private void SetUse(BaseItem item)
    {
        if (CanBeUsed(item))
        {
            Set(backpackButton, use, ItemActions.UseItem);
        }
        else if (item is WeaponItem { Ammo.Count: > 0 })
        {
            Set(reload, unload, weapon => ItemActions.UnloadWeapon(weapon, target: null));
        }
    }

    private void SetLeaving(IconItem icon)
    {
        if (ItemActions.CanSell(icon))
        {
            SetChoice(shareButton, chooseToSell, ItemActions.MoveForSale);
        }

        if (!ItemActions.CanDrop(icon))
        {
            return;
        }

        if (DropBag.Instance!.Box.IfExists() is { KeepsThings: true })
        {
            Set(shareButton, put, ItemActions.MoveFromInventoryToDropBag);
        }
        else
        {
            Set(throwButton, drop, ItemActions.DropItem);
        }
    }

    private void Set(ActionButton button, ButtonDescription description, Action<IconItem> action)
    {
        button.SetupButton(description, () =>
        {
            IconItem acted = currentIcon!;
            action(acted);

            // Numbers and buttons may be others now. Where it lies elsewhere, the next frame sees to that. While the player is
            // asked how many, the focus stays there.
            if (IsActive && !WindowStack.IsAnyOpen && acted == currentIcon && !acted.IsSpent
                && acted.Item.wearState == previousWearState)
            {
                ShowActions(acted);
            }
        });
    }

    /// <summary>
    /// For what is chosen for a deal, or no longer. The card goes first and stays away, because no deal is made while it is open.
    /// </summary>
    private void SetChoice(ActionButton button, ButtonDescription description, Action<IconItem> action)
    {
        button.SetupButton(description, () =>
        {
            IconItem chosen = currentIcon!;
            Hide();
            action(chosen);
        });
    }

    private void FocusFirstButton()
    {
        ActionButton? first = Array.Find(Buttons, static button => button.IsSet);
        if (first != null)
        {
            first.Button.Focus();
        }
    }

    /// <summary>What an action is called, and its picture.</summary>
    public sealed class ButtonDescription
    {
        public LocalizedStringBundle name = new();
        public Sprite? icon;

        /// <summary>How the picture lies on whichever button has it.</summary>
        public RectLayoutData rectData = null!;
    }
}
