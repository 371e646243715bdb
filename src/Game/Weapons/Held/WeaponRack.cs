using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Where weapons lie to be tried. Whoever takes one has it in hand at once, with rounds for it, and leaves the former one here.
/// What can be fitted to it is put on by one touch and taken off by another.
/// </summary>
public sealed class WeaponRack : Component
{
    /// <summary>How often he can reload.</summary>
    [Authored] private int magazines = 5;

    private BaseItem? weapon;
    private BaseItem? rounds;

    public void Take(string name)
    {
        PutBack(weapon);
        PutBack(rounds);
        weapon = ItemCatalogue.AllItems.First(item => item.PrefabName == name).Copy();
        Bag.Instance!.AddItem(weapon);
        if (weapon is WeaponItem { Ammo: { } loaded, AmmoCount: > 0 } gun)
        {
            gun.SetFullAmmo();
            rounds = loaded.Copy(gun.AmmoCount * magazines);
            Bag.Instance.AddItem(rounds);
        }

        Outfit.Instance!.AddItem(weapon, playSound: true, WearTypes.None);
        Player.Instance!.FPPlayer.WearWeapon.TryStart(Player.Instance.WeaponHolder!.GetWeaponIndex(weapon));
    }

    public void Fit(string name)
    {
        BaseItem fitted = ItemCatalogue.AllItems.First(item => item.PrefabName == name);
        if (weapon?.Attachments is { } attachments)
        {
            if (attachments.IsAttached(fitted))
            {
                attachments.Detach(fitted);
            }
            else if (attachments.CanBeAttached(fitted))
            {
                attachments.Attach(fitted);
            }
        }
    }

    private static void PutBack(BaseItem? item)
    {
        if (item is not null && Bag.Instance!.Holds(item))
        {
            Bag.Instance.RemoveItemFromInventory(item);
        }
    }
}
