/*
 * Tests two sides of collectibles: a page that is shown on the screen and put back, and the filing
 * of items in categories. Each test gets its own bag fixture. The language is static and outlives
 * a test, so it is noted at the start and restored in Dispose.
 */
using System;
using System.Numerics;
using Emberwold.Collectibles;
using Emberwold.Engine;
using Emberwold.Localization;
using Xunit;

namespace Emberwold.Tests;

public sealed class CollectibleTests : IDisposable
{
    private readonly BagFixture _bag = new();
    private readonly Language _language = LocalizationManager.CurrentLanguage;

    public void Dispose()
    {
        LocalizationManager.CurrentLanguage = _language;
        _bag.Dispose();
    }

    [Fact]
    public void A_page_comes_before_the_eyes_in_the_players_language_and_goes_back_to_its_place()
    {
        LocalizationManager.CurrentLanguage = Language.English;
        Entity hanging = _bag.Place("""
            { template: "Props/TornPage", position: [3, 1, 2],
              inside: { page: { components: [{ $type: "Collectible", textFile: "Collectibles/LampBook10" }] } } }
            """);
        _bag.Test.Run(2);
        Collectible page = hanging.GetInChildren<Collectible>()!;
        var place = (RectTransform)page.Transform;
        (Vector3, Vector3, Vector2) before = (place.Position, place.LocalScale, place.Size);
        hanging.Get<Interactables.InteractableObject>()!.OnUse(Player.Instance!);
        _bag.Test.Run(2);
        Assert.Equal((true, CanvasMode.Screen), (EventManager.Instance.IsInputFreezed, page.Entity.Get<Canvas>()!.Mode));
        Assert.False(UIManager.Instance!.IsVisible);
        Assert.Contains("4 February", page.Entity.GetAllInChildren<Text>().ConvertAll(text => text.Content));
        LocalizationManager.CurrentLanguage = Language.Spanish;
        Assert.Contains("4 de febrero", page.Entity.GetAllInChildren<Text>().ConvertAll(text => text.Content));

        // What the page hangs from moves away while the page is open, yet the page must return to
        // the position noted before, not to one that has moved along.
        hanging.Transform.Position = Vector3.Zero;
        UIManager.Instance.CloseAndOpenOptions();
        _bag.Test.Run(2);
        Assert.Equal((false, true), (EventManager.Instance.IsInputFreezed, UIManager.Instance.IsVisible));
        Assert.Equal(before, (place.Position, place.LocalScale, place.Size));

        // Destroying an open page must give back the input and the interface just as closing it
        // does.
        page.Show();
        Objects.Destroy(page.Entity);
        _bag.Test.Run(2);
        Assert.Equal((false, true), (EventManager.Instance.IsInputFreezed, UIManager.Instance.IsVisible));
    }

    [Fact]
    public void Categories_are_found_by_name_and_an_item_is_in_one()
    {
        CategoriesHolder holder = new();
        CategoriesHolder.CategoryInfo filed = holder.ItemsCategoryInfo;
        filed.SetItemCategory("FoodItem", 1, "bread");
        // Filing the same pair again replaces the category, so cheese wins over bread; a pair that
        // was never filed gives null.
        filed.SetItemCategory("FoodItem", 1, "cheese");
        Assert.Equal(("cheese", null), (filed.GetItemCategory("FoodItem", 1), filed.GetItemCategory("AquaItem", 1)));

        CategoriesHolder.Category category = new();
        string first = category.Guid;
        // Without force an existing Guid stays and the answer is false. 36 is the length of a Guid
        // written with its hyphens.
        Assert.False(category.GenerateGUID(force: false));
        Assert.Equal((36, first), (first.Length, category.Guid));
        Assert.True(category.GenerateGUID(force: true) && category.Guid != first);
        // The holder was never given this category, so it knows no name for its Guid.
        Assert.Null(holder.GetCategoryName(first));
    }
}
