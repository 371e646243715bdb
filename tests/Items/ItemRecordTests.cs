/*
 * Checks item records from TestItems: copying, reloading, attachments, equality, description text,
 * wearing, use and price. xUnit creates a new instance for each case, so each runs with its own
 * TestWorld, whose TakeErrors hands over what was logged. The catalogue and the ItemContext hooks
 * are static and outlive an instance: Dispose clears the catalogue, and the tests that set hooks
 * put them back to null themselves.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Xunit;

namespace Emberwold.Tests;

public sealed class ItemRecordTests : IDisposable
{
    private readonly TestWorld _test = new();

    /// <summary>
    /// The cases carry only the table name, and each test builds its own records from it. xUnit
    /// reads this property without an instance, so building the items must not depend on _test.
    /// </summary>
    public static TheoryData<string> Kinds => new(TestItems.OneOfEach().Select(item => item.Table));

    public void Dispose()
    {
        // Static, so the four items set by the attachment test would otherwise still be there for
        // the next test.
        ItemCatalogue.allItems = null;
        _test.Dispose();
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void Copies_share_nothing_that_can_change(string kind)
    {
        BaseItem source = TestItems.OneOfEach().First(item => item.Table == kind);
        // Both overloads must give an equal record of the same type, whichever count was asked
        // for. The loop then changes whatever a shallow copy would still share with its source.
        foreach (BaseItem copy in new[] { source.Copy(), source.Copy(7) })
        {
            Assert.Same(source.GetType(), copy.GetType());
            Assert.Equal(source, copy);
            copy.Meta.AddTag("quest_item");
            copy.SetProperty("turned on", false);
            copy.Attachments!.devices.Clear();
            copy.Count = 99;
            (copy as WeaponItem)?.Unload();
            (copy as ArmorItem)?.Features!.Clear();
        }

        // These are the values OneOfEach gave the source: no quest tag, the property on, and one
        // attachment.
        Assert.Equal((false, true, 1),
            (source.IsQuestItem, source.GetPropertyOrDefault("turned on", false), source.Attachments!.devices.Count));
        Assert.NotEqual(99, source.Count);
        // For other kinds the fallback supplies the expected number, so this line tests only the
        // rifle, whose 25 cartridges must survive the unloading of its copy. The next line does
        // the same for the vest's single feature.
        Assert.Equal(25, (source as WeaponItem)?.Ammo!.Count ?? 25);
        Assert.Equal(1, (source as ArmorItem)?.Features!.Count ?? 1);
    }

    /// <summary>
    /// The magazine holds 30. With 25 loaded there is room for 5, so 40 offered become 35; with 10
    /// loaded, all 5 offered go in. TryReload answers whether anything moved, so a full magazine or
    /// an empty stack gives false.
    /// </summary>
    [Theory]
    [InlineData(25, 40, true, 30, 35)]
    [InlineData(30, 40, false, 30, 40)]
    [InlineData(10, 5, true, 15, 0)]
    [InlineData(10, 0, false, 10, 0)]
    public void Reloading_moves_as_many_cartridges_as_fit(int loaded, int offered, bool moves, int loadedAfter, int offeredAfter)
    {
        WeaponItem rifle = TestItems.Rifle(loaded);
        AmmoItem stack = TestItems.Ammo(offered);

        Assert.Equal(moves, rifle.TryReload(stack));
        Assert.Equal((loadedAfter, offeredAfter), (rifle.Ammo!.Count, stack.Count));
        // Only the cases that end at 15 and 10 still have room, so they show that other cartridges
        // are refused although the caliber is the same.
        Assert.False(rifle.TryReload(TestItems.Ammo(10, "OtherCartridges")));
    }

    [Fact]
    public void Unloading_gives_the_cartridges_back_once_and_the_weapon_still_knows_its_kind()
    {
        WeaponItem rifle = TestItems.Rifle(12);
        var heard = new List<int>();
        rifle.OnUnload = stack => heard.Add(stack.Count);

        // Twelve cartridges at 0.01 add 0.12 to the rifle's own 3.2.
        Assert.Equal(3.2f + 0.12f, rifle.TotalWeight, 3);
        // The tuple is evaluated from left to right: the first call returns the 12, the second an
        // empty stack and not null. OnUnload is called both times, hence 12 and 0 in the list.
        Assert.Equal((12, 0), (rifle.Unload()!.Count, rifle.Unload()!.Count));
        Assert.Equal([12, 0], heard);
        Assert.True(rifle.TryReload(TestItems.Ammo(3)));
        // A weapon that was given no cartridges has no stack to return, unlike one that was
        // emptied.
        Assert.Null(new WeaponItem { Name = "Club" }.Unload());
    }

    [Fact]
    public void Attachments_need_slots_of_their_own_and_count_in_weight_and_price()
    {
        SpecialItem sight = TestItems.Special("Sight", "attachment slot=1");
        // Each line of the text is a feature, so the scope takes up two slots and collides with
        // the sight on slot 1.
        SpecialItem scope = TestItems.Special("Scope", "attachment slot=1\nattachment slot=3");
        SpecialItem silencer = TestItems.Special("Silencer", "attachment slot=2");
        SpecialItem charm = TestItems.Special("Charm", "");
        ItemCatalogue.allItems = [sight, scope, silencer, charm];
        WeaponItem rifle = TestItems.Rifle(0);
        AttachmentsState state = rifle.Attachments!;

        // An item that names no slot can go on while nothing is attached, but is refused below
        // once the sight is on.
        Assert.True(state.CanBeAttached(charm));
        state.Attach(sight);
        Assert.Equal([false, true, false, false],
            new BaseItem[] { scope, silencer, charm, rifle }.Select(state.CanBeAttached));
        state.Attach(silencer);
        // Attached twice on purpose, and counted twice: three items at 0.4 and 100 add 1.2 to the
        // weight and 300 to the rifle's price of 900. A single Detach then removes both.
        state.Attach(silencer);
        Assert.Equal((3.2f + 1.2f, 1200f), (rifle.TotalWeight, rifle.TotalPrice));
        // A listener that throws must not stop the detaching; its exception ends up in the log as
        // one error.
        state.AttachmentsChanged += () => throw new InvalidOperationException("deaf");
        state.Detach(silencer);
        Assert.Equal([sight], state.AttachedItems);
        Assert.True(state.IsAttached(sight) && !state.IsAttached(silencer));
        Assert.Contains("Error notifying all about attachments changed", Assert.Single(_test.TakeErrors()));
    }

    [Fact]
    public void Stacks_are_alike_by_icon_and_other_items_by_pickup()
    {
        AmmoItem ammo = TestItems.Ammo();
        AmmoItem sameIcon = TestItems.Ammo();
        sameIcon.PickUpPath = TestItems.PickUp("Else");
        WeaponItem rifle = TestItems.Rifle();
        AmmoItem samePickup = TestItems.Ammo();
        samePickup.PickUpPath = rifle.PickUpPath;

        // The record on the left decides what is compared, so equality is not symmetric here. Ammo
        // compares icons and finds the rifle different, while the rifle compares pickups and finds
        // the ammo alike.
        Assert.Equal([true, true, false, true],
            new[] { ammo.Equals(sameIcon), sameIcon.Equals(ammo), samePickup.Equals(rifle), rifle.Equals(samePickup) });
        // Equal stacks need equal hashes, so the hash of a stack can't depend on its pickup, which
        // differs here.
        Assert.Equal(ammo.GetHashCode(), sameIcon.GetHashCode());
        Assert.Equal("Cartridges", ammo.PrefabName);
    }

    /// <summary>
    /// The text before the marker is the description, and each closed pair of page and end marks is
    /// one page. Without a closed pair Preview is null, not an empty list.
    /// </summary>
    [Theory]
    [InlineData("A note.", "A note.", null)]
    [InlineData("Lead--preview--[page]One[end] [page]Two[end]", "Lead", "One/Two")]
    [InlineData("Lead--preview--nothing", "Lead", null)]
    [InlineData("Lead--preview--[page]open", "Lead", null)]
    public void A_description_ends_where_its_pages_begin(string stored, string description, string? pages)
    {
        BaseItem item = new GarbageItem { Description = stored, Price = 12.9f };

        // The price is cut to whole coins, not rounded: 12.9 reads as 12.
        Assert.Equal((description, pages, 12f),
            (item.ItemDescription, item.Preview is null ? null : string.Join('/', item.Preview), item.Price));
    }

    [Fact]
    public void One_slot_is_worn_at_a_time_and_quick_slots_count_only_for_the_very_record()
    {
        BaseItem item = TestItems.OneOfEach().First(known => known is DrugItem);
        item.WearType = WearTypes.Head | WearTypes.Body;
        item.MarkWeared(WearTypes.Head);
        // The slots an item may be worn in stay in the low bits, here 6 for Head with Body, and
        // the slot in use is kept above them: 65536 + 6, then 131072 + 6. Marking another slot
        // replaces the first, and Unwear leaves the 6.
        Assert.Equal(65542, (int)item.WearType);
        item.MarkWeared(WearTypes.Body);
        Assert.Equal(131078, (int)item.WearType);
        item.Unwear();
        Assert.Equal(6, (int)item.WearType);

        // No slot is marked any more, so the hook alone decides. It compares references, because a
        // copy equals its source and would otherwise count as worn too.
        ItemContext.IsInQuickSlot = held => ReferenceEquals(held, item);
        Assert.True(item.IsWeared);
        Assert.False(item.Copy().IsWeared);
        ItemContext.IsInQuickSlot = null;
    }

    [Fact]
    public void A_use_takes_one_unit_and_is_told_only_to_those_who_listen_to_that_stack()
    {
        var heard = new List<string>();
        var drug = new DrugItem { Count = 2, HealPower = "include: Bandage " };
        drug.OnUpdateCount = count => heard.Add($"{count} left");
        drug.OnUseItem = () => heard.Add("used");

        // Changing the copy must not reach the listeners of the original, or "4 left" would be
        // heard first.
        drug.Copy(5).Count = 4;
        drug.UseItem();
        // The new count is told before the use itself.
        Assert.Equal(["1 left", "used"], heard);
        Assert.Equal("Bandage", drug.ScriptName);
        // The script name is read only when the text begins with the include mark, and is trimmed.
        Assert.Null(new DrugItem { HealPower = "no include: Bandage" }.ScriptName);
    }

    [Fact]
    public void Only_a_traders_goods_cost_what_he_and_the_players_charisma_make_of_them()
    {
        WeaponItem rifle = TestItems.Rifle(loaded: 10);
        ItemContext.TraderMarkup = () => 1.5f;
        ItemContext.CharismaFactor = () => 0.8f;
        rifle.wearState = WearState.AllSaleItems;
        // The rifle's 900 and ten cartridges at 2 make 920, which the hooks leave alone in this
        // state. Among the goods for buying it becomes 920 × 1.5 × 0.8 = 1104.
        Assert.Equal(920f, rifle.ScaledPrice);
        rifle.wearState = WearState.ItemsForBuy;
        Assert.Equal(1104f, rifle.ScaledPrice, 2);
        ItemContext.TraderMarkup = null;
        ItemContext.CharismaFactor = null;
    }

    [Fact]
    public void A_feature_text_reads_line_by_line_and_names_the_lines_that_dont_read()
    {
        // Both kinds of line end are accepted. Only a lower-case "positive" or "negative" sets the
        // sign and the colouring; "Negative" stays part of the name, and the feature counts as
        // positive.
        SpecialItem item = TestItems.Special("Badge",
            "negative radiation=0.5\r\npositive weight=10\nstackable=1\nNegative heat=2\nodd\na=b=c\nbad=x", 3);

        Assert.Equal(["radiation 0.5 False True", "weight 10 True True", "stackable 1 True False", "Negative heat 2 True False"],
            item.Infos.features.Select(
                f => FormattableString.Invariant($"{f.featureName} {f.featureValue} {f.isPositive} {f.useColoring}")));
        Assert.True(item.IsStackable);
        // Lines are counted from 0. The three fail for having no equals sign, two of them, and a
        // value that is no number; the good lines are kept all the same.
        Assert.Equal(
            ["Line index 4 'odd", "Line index 5 'a=b=c", "Line index 6 bad=x"],
            _test.TakeErrors().Select(error => error.Replace("Error in info of the special item. ", "")));
    }
}
