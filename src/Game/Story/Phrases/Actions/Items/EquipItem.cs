using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Gives the player things and has him wear them.</summary>
[Phrase("equip")]
public sealed class EquipItem : Action, IOnEnterHandler
{
    [Authored] private List<Item> itemsToAdd = new();

    public void OnEnter(Transition? transition)
    {
        itemsToAdd.ForEach(AddItem);
        Bag.Instance!.Weigh();
    }

    private void AddItem(Item wanted)
    {
        if (GivenItems.Make(wanted.item, this) is not { } given)
        {
            return;
        }

        bool isGiven = wanted.addMode != Item.AddMode.EquipOnly;
        if (isGiven)
        {
            given.Count = given.IsStackable ? wanted.count : 1;
            GivenItems.Give(given);
        }

        if (Bag.Instance!.GetItem(wanted.item.PrefabName) is not { } held)
        {
            Log.Error("There are no item to equip", this);
            return;
        }

        if (isGiven && wanted.fullAmmo)
        {
            (held as WeaponItem)?.SetFullAmmo();
        }

        // What he wears already would lie in two places.
        if (wanted.addMode != Item.AddMode.Add && held.wearState != WearState.Player)
        {
            Outfit.Instance!.AddItem(held, wanted.playSound, WearTypes.None);
        }
    }

    [Phrase("{count} {item}")]
    [Phrase("{item}", Sets = "count: 1")]
    [Phrase("{item} as found", Sets = "count: 1, fullAmmo: no")]
    [Phrase("{item} into the backpack", Sets = "count: 1, addMode: Add")]
    [Phrase("own {item}", Sets = "addMode: EquipOnly")]
    [Phrase("own {item} aloud", Sets = "addMode: EquipOnly, playSound: yes")]
    public sealed class Item
    {
        public ItemReference item = new();
        public int count;

        /// <summary>A given weapon comes loaded. Else it has as many rounds as when one finds it.</summary>
        public bool fullAmmo = true;

        /// <summary>It is heard as when the player puts it on.</summary>
        public bool playSound;
        public AddMode addMode;

        public enum AddMode
        {
            /// <summary>A new one, worn at once.</summary>
            Equip = 0,

            /// <summary>A new one, in the backpack.</summary>
            Add = 1,

            /// <summary>The one that the player has.</summary>
            EquipOnly = 2,
        }
    }
}
