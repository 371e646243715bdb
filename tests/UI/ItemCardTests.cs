/*
 * Shows items in the shipped card and inspector and compares the texts and pages a player would
 * see. The constructor puts both under one canvas. For the card, Show passes the item and runs a
 * frame, and ReadLines then turns the lines into one string to compare. The inspector is driven by
 * its buttons and asked which page it is on. The items come from TestItems, from the tests
 * themselves or as copies out of Inventory.AllItems.
 */
using System;
using System.Linq;
using Emberwold.Engine;
using Emberwold.Localization;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The card of an item and the inspector, with the game's own items.</summary>
public sealed class ItemCardTests : IDisposable
{
    private readonly ShippedWorld _test = new();
    private readonly TestDatabase _database = new();
    private readonly ItemProperties _card;
    private readonly ItemInspector _inspector;

    public ItemCardTests()
    {
        var screen = new Entity("Screen", withRectangle: true);
        screen.Add<Canvas>();
        _card = Assets.Load<Entity>("Interface/ItemActions")!.Copy(screen).GetInChildren<ItemProperties>()!;
        _inspector = Assets.Load<Entity>("Interface/ItemInspector")!.Copy(screen).Get<ItemInspector>()!;
        _test.Run();
    }

    /// <summary>
    /// The expected text has one part for each line, split by a bar. Properties without a line of
    /// their own are left out: the slot count of the armour, and "stackable" and "unheard of" of
    /// the ring. Bonuses of the ring carry their sign, as in "Health +4".
    /// </summary>
    public static TheoryData<BaseItem, string> Cards => new()
    {
        { TestItems.Rifle(), "Accuracy 0|Handling 0|Damage 40|Rate of fire 0|Holds rounds 30|Calibre 5,45x39|Weight, kg 3.45" },
        { TestItems.Ammo(), "Calibre 5,45x39|Weight, kg 0.4" },
        { Armor(), "Against bites and blows 40|Less harm from poison, % 10|Weight, kg 0" },
        { new FoodItem { Calories = 250.5f, Count = 3 }, "Fills 250.5|Weight, kg 0" },
        { new EnergyItem { Energy = 60f }, "Second wind, s 60|Weight, kg 0" },
        { TestItems.Special("Ring", "heal=4\nnegative armor=-3\nstackable=1\nunheard of=1"), "Health +4|Against bites and blows -3|Weight, kg 0.4" },
        { new GarbageItem(), "Weight, kg 0" },
    };

    [Theory]
    [MemberData(nameof(Cards))]
    public void Each_kind_of_item_has_its_lines_and_its_weight(BaseItem item, string lines)
    {
        Show(item);
        Assert.Equal(lines, ReadLines());
    }

    [Theory]
    [InlineData("Bandage", "Health 10|Stops bleeding 60|Lasts, s 4|Weight")]
    [InlineData("PlumBrandy", "Breath 25|Poisons 4|Lasts, s 8|Quenches")]
    public void Medicine_and_drink_say_what_they_do(string item, string lines)
    {
        new Entity("Effects").Add<ScriptExecutor>();
        Show(Find(item));
        // Only the beginning is compared, so the weight and what follows may change with the item.
        Assert.StartsWith(lines, ReadLines(), StringComparison.Ordinal);
    }

    [Fact]
    public void What_is_attached_counts_in_by_whole_points()
    {
        SpecialItem barrel = TestItems.Special("Barrel", "damage=5.7");
        Inventory.AllItems.Add(barrel);
        WeaponItem rifle = TestItems.Rifle();
        rifle.Attachments!.Attach(barrel);
        Show(rifle);
        // 40 of the rifle and 5.7 of the barrel make 45.7, which is shown as 45: the sum is cut
        // and not rounded.
        Assert.Contains("Damage 45|", ReadLines());
    }

    [Fact]
    public void Small_effects_are_told_by_the_minute()
    {
        Show(Find("HeartEmber"));
        // The pattern leaves the numbers open, so it checks the wording "a minute" and the order
        // of the lines, not the strength of the effects.
        Assert.Matches(@"^Health a minute \+\d+\|Radiation a minute \+\d+\|Weight", ReadLines());
    }

    [Fact]
    public void A_calibre_that_is_a_word_is_told_in_the_language_of_the_player()
    {
        LocalizationManager.CurrentLanguage = Language.Russian;
        // The calibre of arrows is a word, so the value has to be translated as well as its label.
        Show(Find("Arrows"));
        Assert.StartsWith("Калибр Стрелы|", ReadLines(), StringComparison.Ordinal);
    }

    [Fact]
    public void A_notebook_is_turned_and_read_page_by_page()
    {
        BaseItem notebook = Find("Notebook");
        RecipesHolder recipes = new Entity("Book").Add<RecipesHolder>();
        _inspector.SetVisible(notebook);
        // Page -1 asks whether the item is open at all, and other numbers ask for that very page.
        Assert.Equal((true, true, false), (Reads(-1), Reads(0), Reads(1)));

        Click("Next page");
        Assert.True(Reads(0)); // the text is still closed
        Click("Read");
        // Reading the first page has put its recipe into the holder.
        Assert.Equal("FirstAidKit", recipes.GetRecipe(0)!.RecipeID);
        Click("Next page");
        Assert.Equal((false, true), (Reads(0), Reads(1)));
        // Pages out of range are brought to the nearest one: 99 leads to the last page and -1 to
        // the first.
        _inspector.SetPage(99);
        Assert.True(Reads(notebook.Preview!.Length - 1));
        _inspector.SetPage(-1);
        Assert.True(Reads(0));

        _inspector.Hide();
        Assert.False(Reads(-1));

        bool Reads(int page) => _inspector.IsReading(notebook, page);
        void Click(string button) => _inspector.Entity.FindInChildren(button)!.Get<Button>()!.Click();
    }

    [Fact]
    public void Whoever_covers_the_view_says_so_once_and_takes_it_back_once()
    {
        // Adds one for each covering and takes one off for each uncovering. Going from the rope to
        // the bread while open must leave it at 1, and the second Hide must not bring it to -1.
        int covers = 0;
        EventManager.Instance.OnSetCameraRenderingState += Count;
        _inspector.SetVisible(Find("Rope"));
        _inspector.SetVisible(Find("Bread"));
        Assert.Equal(1, covers);
        _inspector.Hide();
        _inspector.Hide();
        Assert.Equal(0, covers);
        EventManager.Instance.OnSetCameraRenderingState -= Count;

        void Count(bool isCovered) => covers += isCovered ? 1 : -1;
    }

    public void Dispose()
    {
        _database.Dispose();
        _test.Dispose();
    }

    private static ArmorItem Armor() => new()
    {
        Strength = 40,
        Features = [new ArmorFeature(ArmorFeature.TYPE.Chemical, 10), new ArmorFeature(ArmorFeature.TYPE.SlotsCount, 2)],
    };

    /// <summary>
    /// Throws if the game has no item of this name. The copy keeps the tests from working on the
    /// entry in Inventory.AllItems.
    /// </summary>
    private static BaseItem Find(string name) => Inventory.AllItems.First(item => item.PrefabName == name).Copy(1);

    private void Show(BaseItem item)
    {
        _card.Show(item);
        _test.Run();
    }

    /// <summary>
    /// Joins label and value of a line with a space and the lines with a bar, in the order of the
    /// hierarchy, so the order on the card is tested too.
    /// </summary>
    private string ReadLines()
    {
        return string.Join('|', _card.Entity.GetAllInChildren<ItemPropertiesLine>()
            .Select(line => string.Join(' ', line.Entity.GetAllInChildren<Text>().Select(text => text.Content))));
    }
}
