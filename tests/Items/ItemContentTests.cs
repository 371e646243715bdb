/*
 * Checks the content that the game ships with: texts, models and icons of the catalogue's items,
 * the ammunition of its weapons and the loose items of the first level. The tests read live
 * objects from a world and a database that are built for each test and torn down in Dispose. Where
 * a check passes a message, it is the path or prefab name of the item concerned.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Localization;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The catalogue that the game ships with.</summary>
public sealed class ItemContentTests : IDisposable
{
    private readonly ShippedWorld _test = new();
    private readonly TestDatabase _database = new();

    public void Dispose()
    {
        _database.Dispose();
        _test.Dispose();
    }

    [Fact]
    public void Every_item_can_be_read_about_seen_and_picked_up()
    {
        BaseItem[] items = Inventory.AllItems.Where(item => item.Id < 1000).ToArray();

        Assert.True(items.Length >= 100);
        Assert.Equal(items.Length, items.Select(item => item.PrefabName).Distinct().Count());
        foreach (BaseItem item in items)
        {
            foreach (Language language in new[] { Language.English, Language.Russian, Language.Portuguese, Language.Spanish })
            {
                Assert.NotEqual("No localization", LocalizationManager.GetLocalized(item.Name, language, throwOnError: true));
                Assert.NotEqual("No localization",
                    LocalizationManager.GetLocalized(item.ItemDescription, language, throwOnError: true));
            }

            Entity? pickUp = Assets.Load<Entity>(GetAssetPath(item.PickUpPath));
            Assert.True(pickUp != null && pickUp!.GetInChildren<MeshRenderer>(includeInactive: true)!.Mesh != null, item.PickUpPath);
            Entity? icon = Assets.Load<Entity>(GetAssetPath(item.IconPath));
            Assert.True(icon != null && icon!.GetInChildren<Image>(includeInactive: true)!.Sprite != null, item.IconPath);
        }
    }

    [Fact]
    public void Each_weapon_comes_with_what_it_is_loaded_with()
    {
        foreach (WeaponItem weapon in Inventory.AllItems.OfType<WeaponItem>())
        {
            Assert.True(weapon.Ammo is { } ammo && ammo.Count <= weapon.AmmoCount, weapon.PrefabName);
            // A weapon with no room for rounds skips this check. For the others, the pick-up path
            // of the loaded rounds must lead to an ammunition template with an id below 1000.
            Assert.True(weapon.AmmoCount == 0 || ItemCatalogue.FindTemplate(weapon.Ammo.PickUpPath) is AmmoItem { Id: < 1000 },
                weapon.PrefabName);
        }
    }

    [Fact]
    public void What_lies_about_in_the_first_level_stays_where_it_was_put()
    {
        _test.World.Scenes.Load("TestLevel1");
        _test.Run(2);
        PickUpManager.Instance!.CreatePickUpItems("TestLevel1", useDefault: true);
        PickUpItem[] items = Objects.FindAll<PickUpItem>().ToArray();
        // ToArray takes the positions now; a lazy query would read them after the second run and
        // compare each item with itself.
        Vector3[] places = items.Select(item => item.Transform.Position).ToArray();
        _test.Run(25);

        Assert.NotEmpty(items);
        Assert.All(items.Zip(places), pair =>
            Assert.True(Vector3.Distance(pair.First.Transform.Position, pair.Second) < 0.05f, pair.First.Item!.PrefabName));
        Assert.All(Objects.FindAll<Box>(), box => Assert.NotEmpty(box.Items));
    }

    /// <summary>
    /// Cuts by length alone, so the path must have both prefix and extension. With a prefix of 5
    /// characters and an extension of 7, a path of 20 keeps the 8 between.
    /// </summary>
    private static string GetAssetPath(string path) => path[Assets.PathPrefix.Length..^Assets.TemplateExtension.Length];
}
