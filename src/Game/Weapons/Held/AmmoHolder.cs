using System;

namespace Emberwold;

/// <summary>
/// The rounds of a weapon in hand. Those that are loaded lie in its item, so they stay with it wherever it goes; the others are
/// the stack in the player's backpack.
/// </summary>
public sealed class AmmoHolder
{
    private readonly Weapon weaponObject;

    public AmmoHolder(WeaponItem item, Weapon weapon)
    {
        Weapon = item;
        weaponObject = weapon;
        OnAmmoAmountChanged += EventManager.Instance.SendOnAmmoChanged;
    }

    /// <summary>Before and after.</summary>
    public event Action<int, int>? OnAmmoAmountChanged;

    /// <summary>Shows what is loaded, what fits in and what is left.</summary>
    public Action<int, int, int>? OnUpdateAmmo { get; set; }

    public WeaponItem Weapon { get; }

    public int Ammo
    {
        get => Weapon.Ammo?.Count ?? 0;
        set
        {
            int former = Ammo;
            if (Weapon.Ammo is { } loaded)
            {
                loaded.Count = value;
            }

            UpdateAmmoView();
            OnAmmoAmountChanged?.Invoke(former, value);
        }
    }

    public bool Full => Ammo >= Weapon.AmmoCount;

    /// <summary>Rounds in the backpack.</summary>
    public int Reserve => Bag.Instance == null ? 0 : Bag.Instance.GetAmmoCount(Weapon);

    public int ReloadPossibility => Math.Max(0, Math.Min(Weapon.AmmoCount - Ammo, Reserve));

    /// <summary>Loads as many of these as there are and fit in.</summary>
    public int ReloadAmmo(int count)
    {
        count = Math.Min(count, ReloadPossibility);
        if (count > 0)
        {
            BaseItem rounds = Bag.Instance!.GetAmmo(Weapon)!;
            Weapon.Ammo!.Count += count;
            Bag.Instance.Remove(rounds, count);
        }

        UpdateAmmoView();
        return count;
    }

    public int ReloadAllAmmo() => ReloadAmmo(ReloadPossibility);

    public void UpdateAmmoView()
    {
        if (weaponObject.Entity.IsActive)
        {
            OnUpdateAmmo?.Invoke(Ammo, Weapon.AmmoCount, Reserve);
        }
    }
}
