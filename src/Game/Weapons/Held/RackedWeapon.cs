/*
 * Passes the authored item name to the rack on use, to be taken if the catalogue lists it as a
 * weapon and fitted otherwise.
 */
using System.Linq;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>A weapon that lies on a <see cref="WeaponRack"/>, or something to fit to it.</summary>
public sealed class RackedWeapon : Component, InteractionObject
{
    [Authored, UsesName("item")] private string weapon = "";
    [Authored] private WeaponRack rack = null!;

    /// <summary>
    /// Empty until the player first sees the object.
    /// </summary>
    private string shownName = "";

    public Sprite? GetSprite => null;

    public string GetName => shownName;

    public bool CanInteract(Player player) => true;

    public void OnUse(Player player)
    {
        // First throws if no catalogue item has this prefab name.
        if (ItemCatalogue.AllItems.First(item => item.PrefabName == weapon) is WeaponItem)
        {
            rack.Take(weapon);
        }
        else
        {
            rack.Fit(weapon);
        }
    }

    public void OnSeenByPlayer()
    {
        // Looked up at each sighting, so a changed language shows.
        string texts = ItemCatalogue.AllItems.First(item => item.PrefabName == weapon).Name;
        shownName = LocalizationManager.GetLocalized(texts, LocalizationManager.CurrentLanguage, throwOnError: false);
    }
}
