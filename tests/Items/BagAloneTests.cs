/*
 * Tests Bag and Outfit together as bare components, with two wear slots made by hand. The
 * constructor gives the slots to the outfit and runs the world before a test adds items. The tests
 * then follow items through both sides: a stack used up or an item removed in the bag must also
 * leave its slot, and count and weight must agree.
 */
using System;
using System.Linq;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What the player carries and wears, without any screen that shows it.</summary>
public sealed class BagAloneTests : IDisposable
{
    private readonly TestWorld _world = new();
    /// <summary>
    /// Field initialisers run from top to bottom, so the world exists before these entities are
    /// made.
    /// </summary>
    private readonly Bag _bag = new Entity("Bag").Add<Bag>();
    private readonly Outfit _outfit = new Entity("Outfit").Add<Outfit>();
    private readonly WearSlot _quick = new(WearTypes.QuickSelect);
    private readonly WearSlot _body = new(WearTypes.Body);

    public BagAloneTests()
    {
        _outfit.AddSlot(_quick);
        _outfit.AddSlot(_body);
        _world.Run();
    }

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_stack_in_a_quick_slot_leaves_it_with_its_last_unit()
    {
        DrugItem bandages = Bandages(2);
        _bag.AddItem(bandages);
        _bag.AddItem(Bandages(1));
        _outfit.AddItem(bandages, playSound: false, WearTypes.None);
        // The two stacks of 2 and 1 join into the instance that was added first, so the slot and
        // the bag hold the same object with 3 units.
        Assert.Equal((bandages, 3, bandages.Weight * 3), (_quick.Item, _bag.Items.Single().Count, _bag.Weight));

        for (int i = 0; i < 3; i++)
        {
            bandages.UseItem();
            EventManager.Instance.UseItem(bandages);
        }

        Assert.Equal((null, 0f), (_quick.Item, _bag.Weight));
        Assert.Empty(_bag.Items);
    }

    [Fact]
    public void What_is_given_away_is_taken_off_first()
    {
        ArmorItem worn = Jacket(), other = Jacket();
        _bag.AddItem(worn);
        _bag.AddItem(other);
        _outfit.AddItem(worn, playSound: false, WearTypes.None);
        _outfit.AddItem(other, playSound: false, WearTypes.None);
        // The body slot keeps the jacket it has. The second one is not swapped in and stays in the
        // inventory.
        Assert.Equal((WearState.Player, WearState.Inventory), (worn.wearState, other.wearState));

        BaseItem? off = null;
        _outfit.OnTakeOffItem += (item, _) => off = item;
        _bag.RemoveItemFromInventory(worn);
        Assert.Equal((worn, null), (off, _body.Item));
        Assert.Same(other, _bag.Items.Single());
    }

    [Fact]
    public void A_stack_is_gone_with_its_last_unit()
    {
        int gone = 0;
        // Kept in a variable so that the same delegate can be removed again. The event is static
        // and would otherwise hold on to it after the test.
        EventManager.ItemAction count = _ => gone++;
        Bag.OnRemoveItem += count;
        _bag.AddItem(Bandages(5));
        _bag.Remove(Bandages(1), 2);
        Assert.Equal((0, 3, true), (gone, _bag.Items.Single().Count, _bag.HasItem(Bandages(1))));

        // Asking for 4 of the remaining 3 takes what is there and raises the event once, where 5 -
        // 2 = 3 raised none.
        _bag.Remove(Bandages(1), 4);
        Bag.OnRemoveItem -= count;
        Assert.Equal((1, 0f, false), (gone, _bag.Weight, _bag.HasItem(Bandages(1))));
    }

    private static DrugItem Bandages(int count) => TestItems.Make(new DrugItem { Count = count }, "Bandage");

    private static ArmorItem Jacket()
    {
        ArmorItem jacket = TestItems.Make(new ArmorItem { Count = 1 }, "Jacket");
        jacket.WearType = WearTypes.Body;
        return jacket;
    }
}
