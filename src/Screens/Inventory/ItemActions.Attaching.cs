using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

/// <content>Sights, silencers and grips, on weapons and off again.</content>
public static partial class ItemActions
{
    private static readonly List<WeaponAttachment> places = new();

    /// <summary>What the weapon's model has a place for, whether something is there or not.</summary>
    public static List<WeaponAttachment> GetAttachmentPlaces(WeaponItem weapon)
    {
        places.Clear();
        ObjectManager.Instance.GetTemplate(weapon.ModelPath).IfExists()?.GetAllInChildren(places, includeInactive: true);
        return places;
    }

    public static bool CanAttach(IconItem icon, IconItem piece)
    {
        return icon.Item is WeaponItem { IsUsableDueToOwnership: true, Attachments: { } state } weapon
            && piece.Item is SpecialItem { IsUsableDueToOwnership: true, wearState: not WearState.ItemsForSale }
            && GetAttachmentPlaces(weapon).Exists(place => place.Item.PrefabName == piece.Item.PickUpPath)
            && state.CanBeAttached(piece.Item);
    }

    /// <summary>The player's weapon that takes the piece, first the one in his hand and then a worn one; or none.</summary>
    public static IconItem? FindWeaponFor(IconItem piece)
    {
        BaseItem? inHand = Player.Instance!.UsedWeapon.IfExists()?.Item;
        return OwnList.Icons.FindAll(icon => CanAttach(icon, piece))
            .MaxBy(icon => ReferenceEquals(icon.Item, inHand) ? 2 : icon.Item.IsWeared ? 1 : 0);
    }

    /// <summary>The piece is part of the weapon then, and goes where it goes.</summary>
    public static bool Attach(IconItem icon, IconItem piece)
    {
        if (!CanAttach(icon, piece))
        {
            return false;
        }

        BaseItem item = piece.Item;
        icon.Item.Attachments!.Attach(item);
        RemoveUnit(piece);
        PlayOwn(AttachmentSounds.Of(item).IfExists()?.Attach, AudioManager.SoundName.wearItem);
        CellHolder.WeighAll();
        return true;
    }

    /// <summary>Takes a piece off, which is then among the player's things; false for what isn't his.</summary>
    public static bool Detach(BaseItem weapon, BaseItem piece)
    {
        if (!weapon.IsOwnedByPlayer || weapon.Attachments is not { } state || !state.IsAttached(piece))
        {
            return false;
        }

        state.Detach(piece);
        PlayOwn(AttachmentSounds.Of(piece).IfExists()?.Detach, AudioManager.SoundName.removeItem);
        UIManager hud = UIManager.Instance!;
        if (hud.CurrentShopNPC.IfExists() is { } trader)
        {
            OwnList.CreateItem(piece, countWeight: true);
            EventManager.Instance.RefreshIconsHighlight(trader);
        }
        else
        {
            Inventory.Instance!.AddItem(piece);
        }

        CellHolder.WeighAll();
        return true;
    }

    private static void RemoveUnit(IconItem icon)
    {
        icon.Item.Count--;
        if (icon.Item.Count < 1)
        {
            DestroyItem(icon);
        }
    }

    private static void PlayOwn(AudioClip? own, string usual)
    {
        if (own != null)
        {
            AudioManager.Instance.IfExists()?.PlaySound(own);
        }
        else
        {
            Play(usual);
        }
    }
}
