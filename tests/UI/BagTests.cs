/*
 * Drives the item screens as a player would, by mouse, finger, keys and gamepad, or by calling the
 * item actions directly, and then checks the items, frames and windows. Each test begins with a
 * new fixture, puts things into the backpack through it and opens a window if it needs one. Input
 * takes effect only when frames are run, so steps alternate between giving input and running the
 * world. Windows, player and equipment are reached through static instances, which is why the
 * fixture has to exist first and is disposed of after each test.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.WorldMachine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The item screens under the player's hands.</summary>
public sealed class BagTests : IDisposable
{
    private readonly BagFixture _fixture = new();
    private readonly InputState _input;

    /// <summary>
    /// Field initialisers run before this body, so the fixture's world is already there.
    /// </summary>
    public BagTests() => _input = _fixture.Test.World.Input;

    private static Inventory Bag => BagFixture.Bag;

    private static UIManager Windows => UIManager.Instance!;

    public void Dispose() => _fixture.Dispose();

    [Fact]
    public void A_jacket_is_dragged_onto_the_body_and_back()
    {
        IconItem jacket = BagFixture.Carry("LeatherJacket");
        Windows.OnInventoryButtonClick();
        _fixture.Test.Run(2);
        EqupmentFrame body = FindFrame(WearTypes.Body);

        // The wrong frame must refuse the jacket, which then still counts as carried.
        DragByMouse(jacket, FindFrame(WearTypes.Head));
        Assert.Equal(WearState.Inventory, jacket.Item.wearState);

        DragByMouse(jacket, body);
        // The jacket is the only thing carried, so wearing it leaves no cell of the grid filled.
        Assert.Equal((true, WearState.Player, 0), (body.Holds(jacket.Item), jacket.Item.wearState, Bag.Grid.FullCells));
        Assert.Equal([jacket.Item], Player.Instance!.Equipment);

        DragByMouse(jacket, Bag.Grid);
        Assert.Equal((false, WearState.Inventory), (body.Full, jacket.Item.wearState));
        Assert.Empty(Player.Instance.Equipment);
    }

    [Fact]
    public void What_the_story_takes_out_of_the_backpack_is_no_longer_worn()
    {
        BagFixture.Carry("Rope");
        BaseItem jacket = BagFixture.Carry("LeatherJacket").Item;
        BagFixture.Wear("LeatherJacket");
        Assert.Equal([jacket], Player.Instance!.Equipment);

        // The story's action is run by hand, without a machine around it: its fields are filled in
        // by name and OnEnter does the work.
        var change = new ChangeItemInHolder();
        Set("id", Bag.Id!.Id);
        Set("changeType", ChangeItemInHolder.ChangeType.Clear);
        change.OnEnter(null);
        // Clearing the backpack has to reach the frame and the player's equipment too, since worn
        // things still belong to the bag's items.
        Assert.Equal((false, 0), (FindFrame(WearTypes.Body).Full, Bag.Grid.FullCells));
        Assert.Empty(Player.Instance.Equipment);
        Assert.Empty(Bag.Items);

        // Sets a field by its name through reflection, so renaming a field of ChangeItemInHolder
        // breaks this only when the test runs.
        void Set(string field, object value) =>
            ClassInfo.Of(typeof(ChangeItemInHolder)).FindField(field)!.Info.SetValue(change, value);
    }

    [Fact]
    public void A_thing_without_a_size_takes_one_cell()
    {
        BaseItem odd = BagFixture.Make("Rope");
        // Sizes below one must still count as one cell; multiplied as they stand, -1 and -2 would
        // give two.
        odd.IconSize = new ItemSize(-1, -2);
        Bag.AddItem(odd);
        Assert.Equal(1, Bag.Grid.FullCells);
    }

    [Theory]
    [InlineData(0.1f, true)]
    [InlineData(0.4f, false)]
    public void A_finger_carries_when_it_is_quick_and_else_scrolls(float secondsUntilDrag, bool carries)
    {
        IconItem icon = BagFixture.Carry("Rope");
        Windows.OnInventoryButtonClick();
        _fixture.Test.Run(2);
        Vector2 place = Buttons.FindMiddle(icon);
        _input.PutFinger(7, place);
        _fixture.Test.Run(1, 0.02f);
        // The finger rests for this long before it moves. With the 0.02 s frame before it that
        // makes 0.12 s, which carries the icon, or 0.42 s, which scrolls the list.
        _fixture.Test.Run(1, secondsUntilDrag);
        for (int i = 1; i <= 3; i++)
        {
            // The place is reckoned from the start, so the finger is 20, 40 and then 60 away, with
            // a frame after each move.
            _input.MoveFinger(7, place + new Vector2(0f, 20f * i));
            _fixture.Test.Run();
        }

        Assert.Equal(carries, icon.IsDragging);
        // A position of 1 means that the list has not moved. Carrying must leave it there and
        // scrolling must change it, so both cases check that only one of the two happens.
        Assert.Equal(carries, Bag.Entity.GetInChildren<ScrollView>()!.VerticalPosition == 1f);
    }

    /// <summary>In the colour of the sign that warns on the HUD.</summary>
    [Fact]
    public void The_bag_says_when_it_is_too_heavy()
    {
        UIManager.Instance!.OnInventoryButtonClick();
        Text weight = Inventory.Instance!.Entity.FindInChildren("Weight")!.Get<Text>()!;
        // Taken while the bag is empty, to compare with later.
        Color usual = weight.Color;
        for (int i = 0; i < 4; i++)
        {
            BagFixture.Carry("RotaryGun");
        }

        // Four guns at 18.4 kg make 73.6, over the limit of 70. Without one of them it is 55.2,
        // and the usual colour has to return.
        Assert.Equal("73.6 of 70 kg", weight.Content);
        Assert.NotEqual(usual, weight.Color);
        BagFixture.Bag.RemoveItemFromInventory(BagFixture.Bag.Items[0]);
        Assert.Equal(usual, weight.Color);
    }

    [Fact]
    public void A_drag_that_is_cut_off_drops_nothing()
    {
        IconItem icon = BagFixture.Carry("Rope");
        Windows.OnInventoryButtonClick();
        _fixture.Test.Run(2);
        Press(Buttons.FindMiddle(icon));
        Move(new Vector2(640f, 300f));
        Assert.True(icon.IsDragging);

        // Another window takes the mouse.
        Windows.CloseAndOpenOptions();
        _fixture.Test.Run(3);
        // The icon must lie in the grid again, not stay where a dragged icon hangs.
        Assert.Equal((false, Bag.Grid.Transform), (icon.IsDragging, icon.Transform.Parent));
        Assert.Equal("Rope 1", BagFixture.List(Bag.Items));
    }

    [Theory]
    [InlineData("backpack")]
    [InlineData("crate")]
    [InlineData("actions")]
    public void One_back_key_closes_everything_and_the_next_opens_the_options(string opened)
    {
        // Three bandages are carried in every case, so that there is an icon whose actions can be
        // shown.
        IconItem icon = BagFixture.Carry("Bandage", 3);
        if (opened == "crate")
        {
            _fixture.Crate.OnUse(Player.Instance!);
        }
        else
        {
            Windows.OnInventoryButtonClick();
        }

        if (opened == "actions")
        {
            Windows.OnItemClick(icon);
        }

        _fixture.Test.Run(2);
        // An open bag or crate freezes the player's input but does not count as the options being
        // visible.
        Assert.Equal((true, false), (EventManager.Instance.IsInputFreezed, Windows.IsVisible));

        Windows.CloseAndOpenOptions();
        _fixture.Test.Run(2);
        // The first call only closes: input is free again and time runs on. The second, below,
        // opens the options, which stops time at once, without a frame being run.
        Assert.Equal((false, true, 1f), (EventManager.Instance.IsInputFreezed, Windows.IsVisible, Time.Scale));
        Assert.False(Objects.FindFirst<ActionPopUp>()!.IsActive);

        Windows.CloseAndOpenOptions();
        Assert.Equal(0f, Time.Scale);
    }

    [Fact]
    public void The_card_says_that_another_ember_is_worn()
    {
        IconItem worn = BagFixture.Carry("HeartEmber");
        BagFixture.Wear(worn);
        IconItem other = BagFixture.Carry("StoneEmber");
        Windows.OnInventoryButtonClick();
        ActionPopUp card = Objects.FindFirst<ActionPopUp>()!;
        card.ShowActions(other);
        // The refusal is the one button that is shown although no action is set on it. Single
        // fails if there are none or several.
        ActionButton refusal = Assert.Single(
            card.Entity.GetAllInChildren<ActionButton>(), static button => !button.IsSet && button.Button.Entity.IsSelfActive);
        Assert.False(refusal.Button.Interactable);

        // Once the worn ember is off, the same button has to become a working one when the card is
        // shown again.
        ItemActions.EqupmentTakeOff(worn, updatePositions: true, playSound: false);
        card.ShowActions(other);
        Assert.Equal((true, true), (refusal.IsSet, refusal.Button.Interactable));
    }

    [Theory]
    [InlineData(Key.Return, 2)]
    [InlineData(Key.Escape, 3)]
    public void Keys_answer_a_question_and_leave_the_bag_open(Key key, int left)
    {
        IconItem bandages = BagFixture.Carry("Bandage", 3);
        Windows.OnInventoryButtonClick();
        // With several in the stack this only asks how many. Return accepts the one that is
        // proposed, leaving 2 of 3; Escape leaves all 3.
        ItemActions.DropItem(bandages);
        _fixture.Test.Run(2);

        _input.Click(key);
        _fixture.Test.Run(2);
        Assert.Equal((false, true, left), (Objects.FindFirst<PopUpHowMany>()!.isActive, Bag.isActive, bandages.Item.Count));
    }

    [Fact]
    public void A_question_answers_for_what_is_left()
    {
        IconItem bandages = BagFixture.Carry("Bandage", 5);
        // No body slot is named, so the bandages go to a quick slot, from which they are used up
        // below while the question is open.
        ItemActions.Equip(bandages, WearTypes.None);
        Windows.OnInventoryButtonClick();
        ItemActions.DropItem(bandages);
        // Four are asked for while five are there. Three uses then leave two, so the answer must
        // throw two and not four.
        Objects.FindFirst<PopUpHowMany>()!.Entity.GetInChildren<Slider>()!.Value = 4f;
        for (int i = 0; i < 3; i++)
        {
            EventManager.Instance.UseSlot(1);
        }

        PickUpItem? thrown = null;
        // The event is static and would outlive this test, so the handler is taken off again right
        // after the click.
        Inventory.OnDropItem += Note;
        Buttons.Click("Move items");
        Inventory.OnDropItem -= Note;
        Assert.Equal(("", 2), (BagFixture.List(Bag.Items), thrown!.Item!.Count));
        // With the last bandage gone from the bag, the quick slot must not go on showing it.
        Assert.DoesNotContain(Equpment.Instance!.QuickFrames, frame => frame.Full);

        // Finds the thing on the ground that holds this very item; an equal one would not do.
        void Note(BaseItem item) => thrown = Objects.FindAll<PickUpItem>().Find(lying => ReferenceEquals(lying.Item, item));
    }

    [Fact]
    public void Cartridges_load_a_weapon_and_come_out_of_it()
    {
        IconItem pistol = BagFixture.Carry("ServicePistol"), rounds = BagFixture.Carry("Cartridges9x18", 20);
        var weapon = (WeaponItem)pistol.Item;
        // The weapon starts empty, so that everything in it later came from the 20 rounds.
        // AmmoCount is what it can hold and Ammo.Count what is in it.
        weapon.Ammo!.Count = 0;

        // The rounds are dropped on the pistol, which takes what it can hold and leaves the rest
        // in the stack. A full one no longer accepts them.
        pistol.OnItemDrop(rounds, fromFastSlot: false);
        Assert.Equal((weapon.AmmoCount, 20 - weapon.AmmoCount), (weapon.Ammo!.Count, rounds.Item.Count));
        Assert.False(pistol.IsAllowed(rounds, fromFastSlot: false));

        // The other way round, the pistol dropped on the rounds empties itself into them, and all
        // 20 are back.
        rounds.OnItemDrop(pistol, fromFastSlot: false);
        Assert.Equal((0, 20), (weapon.Ammo.Count, rounds.Item.Count));
    }

    [Fact]
    public void A_part_of_what_is_worn_lies_in_the_crate_like_anything_else()
    {
        IconItem grenades = BagFixture.Carry("Grenade", 3);
        BagFixture.Wear(grenades);
        _fixture.Crate.OnUse(Player.Instance!);
        DropBag.Instance!.AddItemFromInventory(grenades, 1);
        IconItem part = BagFixture.Find(DropBag.Instance.Grid, "Grenade");
        // The part is an item of its own with its own wear state. It must not inherit that of the
        // two still worn.
        Assert.Equal((DropBag.Instance.Grid, WearState.Bag, 1), (part.PlacedIn, part.Item.wearState, part.Item.Count));
        Assert.Equal((WearState.Player, 2), (grenades.Item.wearState, grenades.Item.Count));
    }

    [Fact]
    public void What_is_put_to_a_body_lies_beside_it()
    {
        var body = new Entity("Body");
        // A box on an owner who has died stands for a body. What is put there ends up on the
        // ground, in neither the pockets nor the backpack.
        body.Add<TestOwner>().HasDied = true;
        Box pockets = body.Add<Box>();
        IconItem lantern = BagFixture.Carry("Lantern");
        pockets.OnUse(Player.Instance!);
        ItemActions.MoveFromInventoryToDropBag(lantern);
        Assert.Equal((0, 0), (pockets.Items.Count, Bag.Items.Count));
        Assert.Equal("Lantern", Assert.Single(Objects.FindAll<PickUpItem>()).Item!.PrefabName);
    }

    [Fact]
    public void Nothing_of_before_can_be_taken_out_of_a_crate_that_was_refilled_while_open()
    {
        _fixture.Crate.AddItem(BagFixture.Make("Lantern"));
        _fixture.Crate.OnUse(Player.Instance!);
        // Refills the crate while its window is open. The icons must match the new contents, or
        // the lantern could still be taken.
        _fixture.Crate.ClearSave();
        Assert.Equal(BagFixture.List(_fixture.Crate.Items), BagFixture.List(DropBag.Instance!.Grid.Icons.Select(icon => icon.Item)));
    }

    [Fact]
    public void Nobody_is_told_to_reload_what_he_has_taken_off()
    {
        // Spare cartridges and an empty weapon together give a reason for the hint.
        BagFixture.Carry("Cartridges9x18", 20);
        IconItem pistol = BagFixture.Carry("ServicePistol");
        ((WeaponItem)pistol.Item).Ammo!.Count = 0;
        BagFixture.Wear(pistol);
        _fixture.Run(3f);
        Assert.True(IsToldToReload());

        // Removes the worn pistol straight from the bag, without taking it off first; the hint has
        // to go all the same.
        Bag.RemoveItemFromInventory(pistol.Item);
        _fixture.Test.Run(2);
        Assert.False(IsToldToReload());

        static bool IsToldToReload() => Objects.FindByName("Reload key")!.FindInChildren("Hint")!.IsSelfActive;
    }

    [Fact]
    public void A_gamepad_opens_the_bag_wears_a_helmet_and_leaves()
    {
        BagFixture.Carry("Rope");
        IconItem helmet = BagFixture.Carry("SteelHelmet");
        foreach (Key key in (Key[])[Key.GamepadBack, Key.GamepadRight, Key.GamepadRight, Key.GamepadSouth, Key.GamepadSouth])
        {
            // Press and release each get a frame of their own. Without the release, the second of
            // two equal keys would not be a new press.
            _input.Press(key, down: true);
            _fixture.Test.Run();
            _input.Press(key, down: false);
            _fixture.Test.Run();
        }

        Assert.Equal(WearState.Player, helmet.Item.wearState);
        _input.Press(Key.GamepadEast, down: true);
        _fixture.Test.Run(2);
        Assert.Equal((false, false), (Bag.isActive, EventManager.Instance.IsInputFreezed));
    }

    [Fact]
    public void The_card_tells_of_what_is_left()
    {
        IconItem bandages = BagFixture.Carry("Bandage", 5);
        Windows.OnInventoryButtonClick();
        Objects.FindFirst<ActionPopUp>()!.ShowActions(bandages);
        string[] all = Read();
        // Four of five go while the card is open and is not shown again, so it has to renew its
        // price and weight by itself.
        Bag.DropItem(bandages.Item, 4, fullyRemove: false);
        string[] rest = Read();
        Assert.All(all.Zip(rest), static pair => Assert.NotEqual(pair.First, pair.Second));

        // Reads both texts from the card at the moment of the call, in a fixed order, so that two
        // readings can be paired.
        static string[] Read() => [.. ((string[])["Price", "Weight"]).Select(
            static name => Objects.FindFirst<ItemProperties>()!.Entity.FindInChildren(name)!.Get<Text>()!.Content)];
    }

    [Fact]
    public void Keys_begin_in_the_crate_and_go_along_with_what_is_taken()
    {
        BagFixture.Carry("Rope");
        _fixture.Crate.AddItem(BagFixture.Make("Lantern"));
        _fixture.Crate.AddItem(BagFixture.Make("Bread"));
        _fixture.Crate.OnUse(Player.Instance!);
        _fixture.Test.Run(2);
        Focus focus = _fixture.Test.World.GetSystem<InterfaceSystem>().Focus;
        // The backpack holds a rope as well, yet the focus must begin in the crate.
        Assert.Equal(DropBag.Instance!.Grid, (focus.Current as IconItem)?.PlacedIn);

        Objects.FindByName("Take all")!.Get<Button>()!.Focus();
        // Taking all empties the crate, so the focus has to move on to an icon in the backpack and
        // stay visible there.
        _input.Click(Key.Return);
        _fixture.Test.Run(2);
        Assert.Equal((Bag.Grid, true), ((focus.Current as IconItem)?.PlacedIn, focus.IsShown));
    }

    [Fact]
    public void Keys_go_on_in_the_backpack_when_something_worn_was_dropped()
    {
        BagFixture.Carry("Rope");
        IconItem hatchet = BagFixture.Carry("Hatchet");
        BagFixture.Wear(hatchet);
        Windows.OnInventoryButtonClick();
        _fixture.Run(0.5f);
        hatchet.Focus();
        // The first Return opens the hatchet's actions and the second, on the throw button, drops
        // it. The short runs between them give the windows time to change.
        _input.Click(Key.Return);
        _fixture.Run(0.2f);
        Objects.FindByName("Throw button")!.Get<Button>()!.Focus();
        _input.Click(Key.Return);
        _fixture.Run(0.2f);
        Focus focus = _fixture.Test.World.GetSystem<InterfaceSystem>().Focus;
        // The focused icon is gone, and the rope is what remains to receive the focus.
        Assert.Equal(("Rope", true), ((focus.Current as IconItem)?.Item.PrefabName, focus.IsShown));
    }

    private static EqupmentFrame FindFrame(WearTypes slot) => Equpment.Instance!.BodyFrames.First(frame => frame.WearType == slot);

    /// <summary>
    /// Carries an icon to a target with the left button held. The step halfway gives the drag a
    /// frame before it arrives, and the 20 frames at the end let the drop settle. For a grid a
    /// fixed point is used instead of its middle.
    /// </summary>
    private void DragByMouse(IconItem icon, Component target)
    {
        Press(Buttons.FindMiddle(icon));
        Vector2 end = target is CellHolder ? new Vector2(1000f, 300f) : Buttons.FindMiddle(target);
        Move(Vector2.Lerp(Buttons.FindMiddle(icon), end, 0.5f));
        Move(end);
        _input.Press(Key.MouseLeft, down: false);
        _fixture.Test.Run(20);
    }

    /// <summary>
    /// Moves first, so that the pointer is already over the place when the button goes down.
    /// </summary>
    private void Press(Vector2 place)
    {
        Move(place);
        _input.Press(Key.MouseLeft, down: true);
        _fixture.Test.Run();
    }

    private void Move(Vector2 place)
    {
        _input.MoveMouse(place, Vector2.Zero);
        _fixture.Test.Run();
    }
}
