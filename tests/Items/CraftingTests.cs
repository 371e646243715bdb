/*
 * Tests the workbench with the game's own recipes, so changed recipe data can make these tests
 * fail. Open fills the bench and uses it, which brings its things up as icons in the grid of
 * DropBag. Work is then started either with the Make button, which needs frames to finish, or
 * directly with Craft on the bench. The grid is read back as a sorted-out list of names and
 * counts.
 */
using System;
using System.Linq;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>A workbench beside the player, with the game's own recipes.</summary>
public sealed class CraftingTests : IDisposable
{
    private readonly BagFixture _bag = new();
    private readonly Workbench _bench;

    public CraftingTests()
    {
        _bench = _bag.Place("""{ template: "Props/WorkbenchDrawer" }""").Get<Workbench>()!;
        _bag.Test.Run(2);
    }

    private static CellHolder Grid => DropBag.Instance!.Grid;

    private static RecipesHolder Book => Objects.FindFirst<RecipesHolder>()!;

    public void Dispose() => _bag.Dispose();

    [Fact]
    public void Over_ten_thousand_draws_each_result_comes_as_often_as_its_chance_says()
    {
        const int Draws = 10_000;
        // The fixed seed makes each run draw the same numbers. Over 10,000 draws the standard
        // error of a share is at most sqrt(0.25 / 10,000) = 0.005, so the tolerance of 0.015
        // allows three of them.
        Chance.Seed(28);
        foreach (Recipe recipe in Recipe.AllRecipes.Where(recipe => recipe.Type == Recipe.RecipeType.Assembly))
        {
            int[] drawn = new int[recipe.ResultingItems.Count];
            for (int i = 0; i < Draws; i++)
            {
                drawn[CraftPanel.FindResult(recipe, Chance.Between(0f, 1f))]++;
            }

            Assert.All(recipe.ResultingItems.Zip(drawn), pair =>
                Assert.Equal(pair.First.Probability, pair.Second / (float)Draws, 0.015f));
        }
    }

    [Fact]
    public void Recipes_name_things_that_exist_and_make_nothing_dearer()
    {
        Assert.NotEmpty(Recipe.AllRecipes);
        Assert.All(Recipe.AllRecipes, recipe =>
        {
            Assert.All(recipe.Ingredients.Concat(recipe.ResultingItems), item => Assert.True(item.Image != null, item.PrefabName));
            bool isDrawn = recipe.Type == Recipe.RecipeType.Assembly;
            // An assembly gives one drawn result, so each is weighed by its chance: a thing worth
            // 100 with a chance of 0.3 counts as 30. Other recipes give all their results, which
            // count in full.
            float made = recipe.ResultingItems.Sum(item => item.Item!.Price * item.Count * (isDrawn ? item.Probability : 1f));
            Assert.True(made <= recipe.Ingredients.Sum(item => item.Item!.Price * item.Count), $"{recipe.Name} makes value.");
        });
    }

    [Fact]
    public void The_bench_offers_what_he_knows_and_has_the_things_for()
    {
        Open(("Cloth", 7), ("Yarrow", 3), ("Gunpowder", 1), ("ScrapMetal", 2));
        // A bandage takes 3 cloth and 1 yarrow. Seven cloths are enough for two and three yarrows
        // for three, so the slider ends at 2.
        Assert.Equal(("Bandage", 2f), (DropBag.Instance!.SelectedRecipe!.Name, FindSlider().Max));

        // Shells need both steps, the recipe learnt and the tape added, before they join the
        // offers.
        Book.OpenRecipe(Recipe.GetRecipeByID("Shells")!);
        BagFixture.Carry("Tape");
        DropBag.Instance.AddItemFromInventory(BagFixture.Find(BagFixture.Bag.Grid, "Tape"), 1);
        Dropdown offers = DropBag.Instance.Entity.GetInChildren<Dropdown>()!;
        Assert.Equal(["Bandage", "Shells, 12×70"], offers.Options.Select(option => option.text));
        offers.Value = 1;
        Assert.Equal(("Shells", 1f), (DropBag.Instance.SelectedRecipe.Name, FindSlider().Max));
    }

    [Fact]
    public void Work_stops_the_game_and_turns_all_ingredients_into_one_drawn_result()
    {
        Open(("Cloth", 7), ("Yarrow", 3));
        FindSlider().Value = 2f;
        // Half speed instead of 1, so that the check after the work shows the former scale being
        // put back and not a fixed one.
        Time.Scale = 0.5f;
        Buttons.Click("Make");
        Assert.Equal((0f, true), (Time.Scale, CraftPanel.IsAtWork));
        UIManager.Instance!.CloseAndOpenOptions();
        Assert.True(DropBag.Instance!.isActive);
        // The work has to get done in these frames while the time scale is 0, so it cannot depend
        // on scaled time.
        _bag.Test.Run(300);

        Assert.Equal((0.5f, false), (Time.Scale, CraftPanel.IsAtWork));
        // One draw decides for both rounds. Six cloths and two yarrows go in either case, and 1
        // cloth is left beside 2 bandages, or 3 cloths when the other result is drawn.
        Assert.Contains(BagFixture.List(Grid.Icons.Select(icon => icon.Item)), (string[])["Bandage 2, Cloth 1, Yarrow 1", "Cloth 3, Yarrow 1"]);
        UIManager.Instance.OnEqupmentExitClick();
        // Math.Min turns this into "at least two", because one outcome leaves three kinds of
        // things and the other two.
        Assert.Equal(2, Math.Min(2, _bench.Items.Count));
    }

    [Fact]
    public void What_was_in_a_weapon_stays_when_it_is_taken_apart()
    {
        Open(("ServicePistol", 1), ("ServicePistol", 1), ("ScrapMetal", 1));
        // Counted before the work, since the pistols are gone afterwards. What is no weapon adds
        // 0.
        int loaded = Grid.Icons.Sum(icon => (icon.Item as WeaponItem)?.Ammo?.Count ?? 0);
        Recipe recipe = Recipe.GetRecipeByID("StripPistol")!;
        Assert.Equal(2, _bench.GetPossibleCraftCount(recipe));

        _bench.Craft(recipe, 2, -1, create: true);
        Assert.Equal($"Cartridges9x18 {loaded}, ScrapMetal 3", BagFixture.List(Grid.Icons.Select(icon => icon.Item)));
        Assert.Equal(ItemSize.Zero, BagFixture.Find(Grid, "Cartridges9x18").position);
    }

    /// <summary>Of four cloths in all; units left in each stack, which are two icons as after a stack was parted.</summary>
    [Theory]
    [InlineData("Bandage", 0, 1, "Bandage 1")]
    [InlineData("Bandage", -1, 1, "Cloth 3, Yarrow 1")]
    [InlineData("Bandage", 0, 2, "Cloth 3, Yarrow 1")]
    public void Nothing_goes_unless_something_comes_of_it(string recipe, int drawn, int times, string left)
    {
        // Index 0 picks the bandage and -1 no result at all, while two rounds would need 6 cloths
        // where 3 lie. In the last two cases the ingredients must stay untouched.
        Open(("Cloth", 3), ("Yarrow", 1));
        _bench.Craft(Recipe.GetRecipeByID(recipe)!, times, drawn, create: true);
        Assert.Equal(left, BagFixture.List(Grid.Icons.Select(icon => icon.Item)));
    }

    [Fact]
    public void An_empty_bench_says_so_and_the_next_box_is_a_plain_one()
    {
        Open();
        Buttons.Click("Make");
        Assert.True(WindowStack.IsAnyOpen);
        Buttons.Click("Fetch something");
        Assert.False(WindowStack.IsAnyOpen);
        Buttons.Click("Make");
        // With the message open, this closes the message and leaves the bench on screen.
        UIManager.Instance!.CloseAndOpenOptions();
        Assert.Equal((false, true), (WindowStack.IsAnyOpen, DropBag.Instance!.isActive));
        UIManager.Instance!.OnEqupmentExitClick();
        _bag.Crate.OnUse(Player.Instance!);
        // The crate is shown after the bench, so the Make button must have been hidden again.
        Assert.False(Objects.FindByName("Make") is { IsActive: true });
    }

    [Fact]
    public void Found_recipes_are_remembered_in_the_order_in_which_they_were_found()
    {
        // Recipes known from the start come first in the book, so the new ones are read from this
        // index on. The bandage is already among them and adds no entry.
        int known = Book.RecipesCount;
        Entity note = _bag.Place("""
            { components: [
              { $type: "InteractableObject" },
              { $type: "RecipeOpener", recipesToBeOpened: ["Recipes/Shells", "Recipes/Bandage", "Recipes/Arrows"] },
            ] }
            """);
        _bag.Test.Run(1);
        note.Get<Interactables.InteractableObject>()!.OnUse(Player.Instance!);
        EventManager.Instance.SaveGame();
        // Learnt after the save, so loading has to take it out again.
        Book.OpenRecipe(Recipe.GetRecipeByID("Grenade")!);
        EventManager.Instance.StartGameLoading();
        EventManager.Instance.LoadGame();
        _bag.Test.Run(5);

        Assert.Equal(["Shells", "Arrows"], Enumerable.Range(known, Book.RecipesCount - known).Select(i => Book.GetRecipe(i)!.Name));
    }

    private static Slider FindSlider() => Objects.FindByName("How many times")!.Get<Slider>()!;

    private void Open(params (string Name, int Count)[] things)
    {
        // The bench is emptied and filled before it is used, so the panel shows exactly the things
        // named by the test.
        _bench.Items.Clear();
        foreach ((string name, int count) in things)
        {
            _bench.AddItem(BagFixture.Make(name, count));
        }

        _bench.OnUse(Player.Instance!);
        _bag.Test.Run(2);
    }
}
