using System;
using System.Collections.Generic;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <summary>A weapon with what is loaded into it: a record of its own, which stays when it is empty.</summary>
public sealed class WeaponItem : BaseItem
{
    /// <summary>The player's weapon slot. Stored with the item.</summary>
    public int currentSlot = UsedItem.NoSlot;

    /// <summary>Called with the unloaded stack.</summary>
    public Action<AmmoItem>? OnUnload { get; set; }

    public CALIBER Caliber { get; set; }

    public AmmoItem? Ammo { get; set; }

    /// <summary>The most cartridges that the weapon holds.</summary>
    public int AmmoCount { get; set; }

    public float Accuracy { get; set; }

    public float Comfort { get; set; }

    public float Damage { get; set; }

    public float FireRate { get; set; }

    /// <summary>The template of the weapon in the player's hands.</summary>
    public string ModelPath { get; set; } = "";

    public override float TotalWeight => base.TotalWeight + (Ammo?.TotalWeight ?? 0f);

    public override float TotalPrice => base.TotalPrice + (Ammo?.TotalPrice ?? 0f);

    public bool IsAmmoSupported(AmmoItem ammo) => Ammo is not null && Ammo.PrefabName == ammo.PrefabName;

    /// <summary>Moves cartridges out of a stack; false when none fit. Empty stacks are the caller's to remove.</summary>
    public bool TryReload(AmmoItem ammo)
    {
        if (Ammo is null || !IsAmmoSupported(ammo))
        {
            return false;
        }

        int moved = Math.Min(AmmoCount - Ammo.Count, ammo.Count);
        if (moved < 1)
        {
            return false;
        }

        Ammo = (AmmoItem)ammo.Copy(Ammo.Count + moved);
        Ammo.wearState = WearState.Inventory;
        ammo.Count -= moved;
        return true;
    }

    /// <summary>Gives the loaded cartridges back as a new stack; none for a weapon that takes no ammunition.</summary>
    public AmmoItem? Unload()
    {
        if (Ammo is null)
        {
            return null;
        }

        var unloaded = (AmmoItem)Ammo.Copy(Ammo.Count);
        Ammo.Count = 0;
        OnUnload?.Invoke(unloaded);
        return unloaded;
    }

    public void SetFullAmmo() => Ammo = (AmmoItem?)Ammo?.Copy(AmmoCount);

    public override string ToString()
    {
        return $"{base.ToString()}Caliber:{Caliber}, Damage:{Damage}, Ammo:{Ammo?.Count ?? 0}/{AmmoCount}, "
            + $"WearOn:{wearState}, CanWearOn:{WearType}";
    }

    public override List<SqliteParameter> GetParameters()
    {
        List<SqliteParameter> parameters = base.GetParameters();
        parameters.Add(new SqliteParameter("@ModelPath", ModelPath));
        parameters.Add(new SqliteParameter("@Caliber", (int)Caliber));
        parameters.Add(new SqliteParameter("@AmmoCount", AmmoCount));
        parameters.Add(new SqliteParameter("@Accuracy", Accuracy));
        parameters.Add(new SqliteParameter("@Comfort", Comfort));
        parameters.Add(new SqliteParameter("@Damage", Damage));
        parameters.Add(new SqliteParameter("@FireRate", FireRate));
        parameters.Add(new SqliteParameter("@CurrentSlot", currentSlot));
        return parameters;
    }

    protected override BaseItem Clone()
    {
        var copy = (WeaponItem)base.Clone();
        copy.Ammo = (AmmoItem?)Ammo?.Copy();
        return copy;
    }
}
