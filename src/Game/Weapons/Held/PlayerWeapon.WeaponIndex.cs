using System;

namespace Emberwold;

public sealed partial class PlayerWeapon
{
    /// <summary>The weapons that the player carries, and which of them he has in hand.</summary>
    public sealed class WeaponIndex(int size)
    {
        private readonly Weapon?[] playerWeapon = new Weapon?[size];

        public event Action? SelectedWeaponChanged;

        /// <summary>None is −1; the slot may be empty.</summary>
        public int SelectedWeaponIndex { get; private set; }

        public int MaxWeaponCount => playerWeapon.Length;

        public int WeaponCount => Array.FindAll(playerWeapon, IsWorn).Length;

        public Weapon? Used => GetWeapon(SelectedWeaponIndex);

        /// <summary>For each slot, whether the player keeps that weapon away.</summary>
        public bool[] IsHiden
        {
            get => Array.ConvertAll(playerWeapon, static weapon => weapon != null && weapon.InHideState);
            set
            {
                for (int i = 0; i < Math.Min(value.Length, playerWeapon.Length); i++)
                {
                    Weapon? weapon = playerWeapon[i];
                    if (weapon != null)
                    {
                        weapon.InHideState = value[i];
                    }
                }
            }
        }

        public Weapon? GetWeapon(int slot)
        {
            Weapon? weapon = slot >= 0 && slot < playerWeapon.Length ? playerWeapon[slot] : null;
            return weapon == null ? null : weapon;
        }

        /// <summary>The slot of a weapon's item, or −1.</summary>
        public int GetWeaponIndex(BaseItem? item)
        {
            return Array.FindIndex(playerWeapon, weapon => weapon != null && ReferenceEquals(weapon.Item, item));
        }

        /// <summary>Puts a weapon where it was when it was saved, or into the first free slot; false without one.</summary>
        public bool AddWeapon(Weapon weapon)
        {
            int saved = weapon.Item.currentSlot;
            bool isFree = saved >= 0 && saved < playerWeapon.Length && playerWeapon[saved] == null;
            int slot = isFree ? saved : Array.FindIndex(playerWeapon, static held => held == null);
            if (slot < 0)
            {
                return false;
            }

            playerWeapon[slot] = weapon;
            weapon.Item.currentSlot = slot;
            if (SelectedWeaponIndex < 0)
            {
                SelectedWeaponIndex = slot;
            }

            return true;
        }

        /// <summary>Takes a weapon out, which stays selected as an empty slot.</summary>
        public Weapon? RemoveWeapon(BaseItem item)
        {
            int slot = GetWeaponIndex(item);
            if (slot < 0)
            {
                return null;
            }

            Weapon weapon = playerWeapon[slot]!;
            weapon.Item.currentSlot = UsedItem.NoSlot;
            playerWeapon[slot] = null;
            return weapon;
        }

        public void SetIndex(int slot)
        {
            SelectedWeaponIndex = slot >= 0 && slot < playerWeapon.Length ? slot : -1;
            SelectedWeaponChanged?.Invoke();
        }

        /// <summary>One step on or back, round and round. Empty slots count: he has free hands there.</summary>
        public void Next(int step)
        {
            if (SelectedWeaponIndex < 0)
            {
                // They are free already: it is a weapon that he wants.
                SetIndex(step > 0 ? Array.FindIndex(playerWeapon, IsWorn) : Array.FindLastIndex(playerWeapon, IsWorn));
                return;
            }

            int next = SelectedWeaponIndex + step;
            SetIndex(next >= playerWeapon.Length ? 0 : next < 0 ? playerWeapon.Length - 1 : next);
        }

        private static bool IsWorn(Weapon? weapon) => weapon != null;
    }
}
