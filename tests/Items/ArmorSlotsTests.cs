/*
 * Checks, through the running interface, that a worn vest opens frames for plates and gives them
 * back, and that an attachment goes onto a weapon in the bag and comes off again. Each test gets
 * its own BagFixture, carries items in as icons, acts on them, and lets some frames run before it
 * looks at the result.
 */
using System;
using System.Linq;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Frames that armour opens, and pieces that are fitted to a weapon.</summary>
public sealed class ArmorSlotsTests : IDisposable
{
    private readonly BagFixture _bag = new();

    /// <summary>
    /// Counted anew at each read, so the same expression gives the state before and after the vest
    /// comes off.
    /// </summary>
    private static int OpenFrames => Objects.FindFirst<ArmorSlotsManager>()!.Entity.GetAllInChildren<EqupmentFrame>()
        .Count(static frame => frame.Slot.IsOpen);

    [Fact]
    public void A_vest_has_room_for_plates_which_come_back_with_it()
    {
        IconItem plate = BagFixture.Carry("SteelPlate");
        Wear(plate);
        // Tried before the vest is on, the plate stays unworn. The same call succeeds further
        // down, once the vest is worn.
        Assert.False(plate.Item.IsWeared);

        IconItem vest = BagFixture.Carry("FieldVest");
        Wear(vest);
        Assert.Equal(2, OpenFrames);
        Wear(plate);
        Assert.Equal(WearState.Player, plate.Item.wearState);

        ItemActions.EqupmentTakeOff(vest, updatePositions: true, playSound: false);
        _bag.Test.Run(3);
        Assert.Equal((0, WearState.Inventory, true), (OpenFrames, plate.Item.wearState, plate.PlacedIn != null));
    }

    /// <summary>Without a pointer nobody drops it there. The mark goes on.</summary>
    [Fact]
    public void A_piece_goes_on_the_players_weapon_by_its_card_and_comes_off_by_a_tap()
    {
        IconItem rifle = BagFixture.Carry("AssaultRifle");
        IconItem sight = BagFixture.Carry("ReflexSight");
        UIManager.Instance!.OnInventoryButtonClick();
        _bag.Test.Run(2);
        sight.Focus();
        _bag.Test.World.Input.Click(Key.Return);
        _bag.Test.Run(2);
        Buttons.Click("Wear button");
        UIManager.Instance.OnItemClick(rifle);
        _bag.Test.Run(2);
        // Assert.Single also hands back the one tile, which is then focused and pressed to take
        // the sight off.
        AttachmentItem tile = Assert.Single(Objects.FindAll<AttachmentItem>());

        tile.Entity.Get<Button>()!.Focus();
        _bag.Test.World.Input.Click(Key.Return);
        _bag.Test.Run(2);
        Assert.Equal("AssaultRifle 1, ReflexSight 1", BagFixture.List(BagFixture.Bag.Items));
        Assert.Empty(rifle.Item.Attachments!.devices);
        Assert.Empty(Objects.FindAll<AttachmentItem>());
        Assert.Equal("Inspect", _bag.Test.World.GetSystem<InterfaceSystem>().Focus.Current?.Entity.Name);
    }

    public void Dispose() => _bag.Dispose();

    private void Wear(IconItem icon)
    {
        BagFixture.Wear(icon);
        _bag.Test.Run(3);
    }
}
