/*
 * Takes boxes, the inventory and loose items through level changes, saves and restarts in a
 * headless game whose content the fixture writes itself. The constructor puts a backpack on the
 * player, so Inventory.Instance has started before a test begins. Tests change items through the
 * shared Inventory, PickUpManager and SQLite instances, then travel, or save, take the slot,
 * restart and finish loading, in that order. DescribeAll turns what lies in the crate, the
 * inventory and the level into text, so that one comparison shows a loss, a double or a change.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Boxes, the inventory and loose items in the headless game, with two levels.</summary>
public sealed class ContainerTests : IDisposable
{
    private readonly TestLevels _levels = new(
        """
        { name: "Crate 7", components: [ { $type: "Box", id: "Mapping/Crate", locked: true }, { $type: "TestLock" } ] },
        { name: "Body", components: [ { $type: "Box", loot: "Loot/Rabbit" }, { $type: "TestOwner" } ] },
        """,
        content =>
        {
            content.Write("Mapping/Crate.asset", "{ $type: \"IDKeyPair\", key: \"Key 7\", id: 7 }");
            content.Write("Mapping/Backpack.asset", "{ $type: \"IDKeyPair\", key: \"Key 1\", id: 1 }");
            // The group of weight 0 is never drawn, so the pistol cannot turn up. The other is,
            // and since NoSuchThing names no item, each filling gives exactly two apples, which
            // later tests count on.
            content.Write("Loot/Rabbit.asset", """
                { $type: "ItemsGroupSet", groups: [
                  { weight: 0, items: [ "ServicePistol" ] },
                  { weight: 3,
                      items: [ "Apple", "Apple", "NoSuchThing" ] },
                ] }
                """);
            // Nest is inactive and is refilled on entry, while Chest opts out with
            // resetOnEnterEncounter. Their order here is the order of the counts in the encounter
            // test.
            content.Write("Levels/Cave.scene", """
                { entities: [
                  { name: "Items", components: [ { $type: "ItemDatabase" } ] },
                  { name: "Encounter", components: [ { $type: "EncounterController" } ] },
                  { name: "Nest", active: false, components: [ { $type: "Box", id: "Mapping/Crate", loot: "Loot/Rabbit" } ] },
                  { name: "Chest", components: [ { $type: "Box", loot: "Loot/Rabbit", resetOnEnterEncounter: false } ] },
                ] }
                """);
            // A second PickUpManager that leaves out bread when it puts saved items into a level.
            content.Write("Keeper.object", """
                { components: [ { $type: "PickUpManager", itemsToIgnoreOnLoad: [ "Bread" ] } ] }
                """);
            content.Write("Backpack.object", """
                { id: "root", name: "Backpack", rect: {},
                  components: [
                    { $type: "CanvasGroup" }, { $type: "ScrollView" },
                    { $type: "Inventory", id: "Mapping/Backpack", view: "#root", m_ScrollRect: "#root", cellHolder: "#cells",
                      weight: "#label", money: "#label" },
                  ],
                  children: [
                    { id: "cells", rect: { sizeDelta: [352, 528] }, components: [ { $type: "CellHolder", holderWear: "Inventory" } ] },
                    { id: "label", rect: {}, components: [ { $type: "Text" } ] },
                  ] }
                """);
            content.Write("Icon.object", """
                { rect: {}, components: [ { $type: "IconItem", m_image: "#picture", count: "#count", plate: "#picture" } ],
                  children: [
                    { id: "picture", rect: {}, components: [ { $type: "Image" } ] },
                    { id: "count", rect: {}, components: [ { $type: "Text" } ] },
                  ] }
                """);
            // The names come from the built icons, so an item whose icon is added there gets a
            // plain one here without a change to this test.
            foreach (string icon in Directory.EnumerateFiles(Path.Combine(Project.Root, "Content/Built/Items/Icons")))
            {
                content.Write("Items/Icons/" + Path.GetFileName(icon), "{ template: \"Icon\" }");
            }

            foreach (BaseItem item in TestItems.FromCatalogue())
            {
                // PickUpPath begins with the asset prefix, which is cut off because Write takes
                // paths without it, as in the calls above.
                content.Write(item.PickUpPath[Assets.PathPrefix.Length..], "{ components: [ { $type: \"PickUpItem\" } ] }");
            }
        });

    /// <summary>
    /// The frames let the copied inventory start. One test below covers what is added before that
    /// has happened.
    /// </summary>
    public ContainerTests()
    {
        Assets.Load<Entity>("Backpack")!.Copy(Player.Instance!.Entity);
        _levels.World.Run(2);
    }

    /// <summary>
    /// Looked up at each read, so that a test which has reloaded the level gets the box that is
    /// there now.
    /// </summary>
    private static Box Crate => Objects.FindByName("Crate 7")!.Get<Box>()!;

    public void Dispose() => _levels.Dispose();

    [Fact]
    public void Nothing_is_lost_or_doubled_on_the_way_through_levels_saves_and_restarts()
    {
        List<BaseItem> kinds = TestItems.FromCatalogue();
        // Guards the test itself: the catalogue must yield one item for each table, in table
        // order, or some kind would go through the round trip unchecked.
        Assert.Equal(ItemTables.OfItems, kinds.Select(item => item.Table));
        foreach (BaseItem item in kinds)
        {
            Crate.AddItem(item.Copy());
            Inventory.Instance!.AddItem(item.Copy());
            // The price serves as X, so the position in DescribeAll shows whether a piece came
            // back to its own place.
            PickUpManager.Instance!.GetPickUp(item.Copy())!.Transform.Position = new Vector3(item.Price, 1f, 2f);
        }

        string all = DescribeAll();
        Travel("Mine", "shaft");
        Assert.Empty(Objects.FindAll<PickUpItem>());
        Travel("Farm", "gate");
        Assert.Equal(all, DescribeAll());

        _levels.Facade.SaveGame(2);
        // From here each part of the saved state is spoiled: a loose piece, the crate, the
        // ammunition in a weapon and the attachments of the last item. The NotEqual below proves
        // that DescribeAll notices, without which the later equality would mean little.
        Objects.FindFirst<PickUpItem>()!.OnUse(Player.Instance!);
        Crate.Items.Clear();
        ((WeaponItem)Inventory.Instance!.Items.First(item => item is WeaponItem)).Unload();
        Inventory.Instance.Items[^1].Attachments!.devices.Clear();
        _levels.World.Run();
        Assert.NotEqual(all, DescribeAll());
        // Loading the same slot twice shows that a load neither alters the save nor adds to what
        // is already there.
        for (int i = 0; i < 2; i++)
        {
            ApplicationManager.TakeSlot(2);
            EventManager.Instance.RestartGame();
            _levels.FinishLoading();
            Assert.Equal(all, DescribeAll());
        }
    }

    [Fact]
    public void A_level_that_was_emptied_stays_empty_and_a_taken_item_is_carried()
    {
        BaseItem bread = TestItems.FromCatalogue().First(item => item is FoodItem);
        // The player may already carry bread, in more than one stack, so the sum is taken first
        // and compared as a difference of 3.
        int carried = Inventory.Instance!.Items.Sum(item => item.Equals(bread) ? item.Count : 0);
        PickUpManager.Instance!.GetPickUp(bread.Copy(3))!.OnUse(Player.Instance!);
        // A piece with no item set. It must be gone after two frames, and must not come back from
        // the level's saved state either.
        new Entity("Left by hand").Add<PickUpItem>();
        _levels.World.Run(2);

        Assert.Equal(carried + 3, Inventory.Instance.Items.Where(item => item.Equals(bread)).Sum(item => item.Count));
        Assert.Empty(Objects.FindAll<PickUpItem>());
        Travel("Mine", "shaft");
        Travel("Farm", "gate");
        Assert.Empty(Objects.FindAll<PickUpItem>());
    }

    [Fact]
    public void A_locked_box_opens_at_the_second_use_and_stays_unlocked()
    {
        var window = new TestWindow();
        ItemWindows.Add(window);
        ItemWindows.Container = window;
        Player player = Player.Instance!;
        // Three uses, three outcomes: without the key the box stays locked, with it the lock opens
        // but no window does, and the third use shows the items.
        Crate.OnUse(player);
        Assert.True(Crate.Locked);
        TestLock.HasKey = true;
        Crate.OnUse(player);
        Assert.Null(window.Shown);
        Crate.AddItem(TestItems.FromCatalogue()[0]);
        Crate.OnUse(player);
        // Opening moves the item out of the box and into the window, hence 0 in one and 1 in the
        // other.
        Assert.Equal((Crate, 0, 1), (window.Shown, Crate.ItemsCount, window.Items.Count));

        // The window holds the items while the game is saved.
        _levels.Facade.SaveGame(1);
        // The window is taken away before the restart, so the one item counted afterwards has to
        // come from the save.
        ItemWindows.Remove(window);
        ItemWindows.Container = null;
        ApplicationManager.TakeSlot(1);
        EventManager.Instance.RestartGame();
        _levels.FinishLoading();
        Assert.Equal((false, 1), (Crate.Locked, Crate.Items.Count));
        TestLock.HasKey = false;
    }

    [Fact]
    public void A_body_can_be_searched_once_it_is_one_and_holds_what_luck_gives()
    {
        Box body = Objects.FindByName("Body")!.Get<Box>()!;
        TestOwner owner = body.Entity.Get<TestOwner>()!;

        Assert.False(body.CanInteract(Player.Instance!));
        owner.HasDied = true;
        Assert.True(body.CanInteract(Player.Instance!));
        // Two apples are what the loot table always yields, so the draw needs no seed.
        Assert.Equal(["Apple", "Apple"], body.Items.Select(item => item.PrefabName));
        Assert.Null(body.SaveKey);

        // SaveKey is the key and the id with a space between, here "Key 7" and 7. Saved info with
        // an empty key leaves the box without an Id, even though an id number is given.
        body.Restore(new Box.BoxSaveInfo { key = ((Box.BoxSaveInfo)Crate.SaveInfo).key });
        Assert.Equal("Key 7 7", body.SaveKey);
        body.Restore(new Box.BoxSaveInfo { key = """{"key":"","id":3}""" });
        Assert.Null(body.Id);
        // Taken before Restore, so the check holds whether or not restoring makes a new key
        // object.
        IDKeyPair own = Crate.Id!;
        Crate.Restore(Crate.SaveInfo);
        Assert.True(Crate.IsOwnerOf(own));
    }

    /// <summary>
    /// The bag holds one stack of 5 bread and three single knives, one tagged as a gift. Two of 5
    /// bread leave 3. Asking for 9 takes all 5 and still succeeds, and 0 also empties the stack,
    /// while 0 knives leaves all three. With -1 and the filter 'gift' the one tagged knife goes and
    /// 2 remain. An item that is not carried, or that fails the filter, gives false and changes
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData("Bread", 2, "~", true, 3)]
    [InlineData("Bread", 9, "~", true, 0)]
    [InlineData("Bread", 0, "~", true, 0)]
    [InlineData("Bread", 1, "'gift'", false, 5)]
    [InlineData("HuntingKnife", 2, "~", true, 1)]
    [InlineData("HuntingKnife", 0, "~", true, 3)]
    [InlineData("HuntingKnife", -1, "'gift'", true, 2)]
    [InlineData("Apple", 1, "~", false, 0)]
    public void Items_are_asked_of_the_player(string name, int count, string filter, bool has, int left)
    {
        var wanted = new ItemReference { prefabName = TestItems.PickUp(name) };
        BaseItem knife = ItemCatalogue.FindTemplate(TestItems.PickUp("HuntingKnife"))!;
        Inventory bag = Inventory.Instance!;
        // ToList makes a copy to walk over, because each removal changes the list itself.
        bag.Items.ToList().ForEach(bag.RemoveItemFromInventory);
        bag.AddItem(ItemCatalogue.FindTemplate(TestItems.PickUp("Bread"))!.Copy(5));
        for (int i = 0; i < 3; i++)
        {
            bag.AddItem(knife.Copy());
        }

        // Bread is at index 0 and the knives at 1 to 3, so this tags the middle knife.
        bag.Items[2].Meta.AddTag("gift");

        Assert.Equal(has, ItemUtility.TryRemoveItem(wanted, count, filter));
        Assert.Equal(left, ItemUtility.GetItemCount(wanted));
    }

    [Fact]
    public void A_box_holds_what_was_saved_else_what_the_world_put_in_and_when_cleared_what_the_game_ships_with()
    {
        BaseItem bread = ItemCatalogue.FindTemplate(TestItems.PickUp("Bread"))!;
        Box box = Crate;
        box.SetID(new IDKeyPair { Key = "Key 10", Id = 10 });
        // Nothing has been saved under id 10 yet, so the box must show the default rows that are
        // read here for comparison.
        string[] shipped = Names(SQLite.Instance.GetItems(10, useDefault: true));
        Assert.Equal(shipped, Names(box.Items));

        SQLite.Instance.UpdateBoxItems([(10, [bread.Copy(2)])]);
        // Unload makes the box forget its items, and the next use reads them again. AddItem must
        // load first: 2 saved and 3 added give 5, where adding to an empty box would give 3.
        box.Unload();
        box.AddItem(bread.Copy(3));
        Assert.Equal(["Bread 5"], Names(box.Items));

        ItemHolderSaveHandler.Save();
        box.Unload();
        box.LoadItemsImmediately(useDefault: false, exactKey: null);
        Assert.Equal(["Bread 5"], Names(box.Items));
        // Asking for the defaults passes over the save without deleting it. ClearSave below
        // removes it, after which the plain read gives the shipped items too.
        box.LoadItemsImmediately(useDefault: true, exactKey: null);
        Assert.Equal(shipped, Names(box.Items));

        box.ClearSave();
        Assert.Equal(shipped, Names(box.Items));

        static string[] Names(List<BaseItem> items) => items.Select(item => $"{item.PrefabName} {item.Count}").ToArray();
    }

    [Fact]
    public void What_the_player_gets_before_his_inventory_has_started_stays()
    {
        // The inventory that the constructor started is replaced, and no frame runs before
        // AddItem, so the scrap arrives ahead of the new one's start. Its own loading must then
        // not wipe the 7 units.
        Objects.DestroyNow(Inventory.Instance!.Entity);
        Assets.Load<Entity>("Backpack")!.Copy(Player.Instance!.Entity);
        BaseItem scrap = ItemCatalogue.FindTemplate(TestItems.PickUp("ScrapMetal"))!;
        Inventory.Instance.AddItem(scrap.Copy(7));
        _levels.World.Run(5);
        Assert.Equal(7, ItemUtility.GetItemCount(new ItemReference { prefabName = scrap.PickUpPath }));
    }

    [Fact]
    public void An_item_is_taken_once_and_a_save_at_that_very_moment_has_it_once()
    {
        BaseItem scrap = ItemCatalogue.FindTemplate(TestItems.PickUp("ScrapMetal"))!;
        PickUpItem lying = PickUpManager.Instance!.GetPickUp(scrap.Copy(3))!;
        // Runs inside OnUse, at the moment the pick-up is announced. By then the piece must no
        // longer count as lying in the level, or the save would hold it a second time.
        void Save(BaseItem item) => PickUpManager.Instance!.SavePickUpItems("Yard");
        EventManager.Instance.OnPickUpItem += Save;
        lying.OnUse(Player.Instance!);
        // A second use of the same piece must do nothing, else the count would be 6.
        lying.OnUse(Player.Instance!);
        EventManager.Instance.OnPickUpItem -= Save;

        Assert.Equal(3, Inventory.Instance!.Items.Single(item => item.Equals(scrap)).Count);
        Assert.Empty(SQLite.Instance.GetPickUp("Yard", useDefault: false));
    }

    [Fact]
    public void Stacks_join_and_are_taken_apart_and_what_has_no_place_is_refused()
    {
        BaseItem bread = ItemCatalogue.FindTemplate(TestItems.PickUp("Bread"))!;
        BaseItem knife = ItemCatalogue.FindTemplate(TestItems.PickUp("HuntingKnife"))!;
        Crate.AddItem(bread.Copy(10));
        Crate.AddItem(knife.Copy());
        Crate.AddItem(bread.Copy(5));
        Crate.AddItem(knife.Copy());
        Crate.RemoveItem(bread.Copy(4));
        // Bread joins into one stack, 10 + 5 - 4 = 11, while each knife keeps a place of its own.
        Assert.Equal([11, 1, 1], Crate.Items.Select(item => item.Count));

        Crate.RemoveItem(knife);
        Crate.RemoveItem(bread.Copy(11));
        // The list holds a copy and is compared with the template, so this rests on items of one
        // kind being equal.
        Assert.Equal([knife], Crate.Items);
        Crate.RemoveItem(bread);
        new Entity("Shelf").Add<Box>().AddItem(knife);
        // Taking bread that is no longer there and filling a box without a key both end in a
        // logged error, not an exception. The texts are compared letter by letter, so their
        // spelling in the game cannot be changed alone.
        Assert.Equal(["Item dosn't exsist", "Key has not been assigned to Shelf"], _levels.World.TakeErrors());
    }

    [Fact]
    public void A_loose_item_tells_what_it_is_and_an_unwanted_one_is_never_put_into_a_level_again()
    {
        var pistol = (WeaponItem)ItemCatalogue.FindTemplate(TestItems.PickUp("ServicePistol"))!.Copy();
        pistol.Ammo!.Count = 3;
        pistol.IsQuestItem = true;
        PickUpItem lying = PickUpManager.Instance!.GetPickUp(pistol)!;
        // 3 is the ammunition set above and 8 what the pistol holds. The quest mark comes before
        // it.
        Assert.Equal(("Service pistol", "Quest 3/8"), (lying.GetName, lying.AdditionalText));
        PickUpManager.Instance.GetPickUp(ItemCatalogue.FindTemplate(TestItems.PickUp("Bread"))!.Copy());

        // Removing the pieces must leave them on record under "Yard", for the new manager finds
        // the pistol there, quest mark included. The bread is dropped by the Keeper's list.
        PickUpManager.Instance.RemovePickUpItems("Yard");
        Objects.DestroyNow(PickUpManager.Instance.Entity);
        PickUpManager manager = Assets.Load<Entity>("Keeper")!.Copy().Get<PickUpManager>()!;
        manager.CreatePickUpItems("Yard", useDefault: false);
        Assert.Null(manager.FindItem(item => item.Item is FoodItem));
        Assert.True(manager.FindItem(item => item.Item is WeaponItem)!.Item!.IsQuestItem);
    }

    [Fact]
    public void The_boxes_of_an_encounter_are_filled_each_time_it_is_entered()
    {
        for (int i = 0; i < 2; i++)
        {
            _levels.Facade.LoadEncounter(new Transfer(new SceneReference("Levels/Cave.scene"), Vector3.Zero, Quaternion.Identity));
            _levels.FinishLoading();

            // The first box is inactive, hence includeInactive, and must be filled all the same.
            // Clearing it before leaving means that the 2 apples of the second round can come from
            // nothing but a new filling.
            Assert.Equal([2, 0], Objects.FindAll<Box>(includeInactive: true).Select(box => box.ItemsCount));
            Objects.FindFirst<Box>(includeInactive: true)!.Clear();
            Travel("Farm", "gate");
        }
    }

    /// <summary>
    /// The loose pieces are sorted, since they may be found in another order after a reload. Box
    /// and inventory keep theirs, so a changed order there counts as a difference. The empty lines
    /// part the three places, so an item that moved from one to another shows.
    /// </summary>
    private static string DescribeAll()
    {
        IEnumerable<string> lying = Objects.FindAll<PickUpItem>()
            .Select(item => $"{item.Transform.Position} {TestItems.Describe(item.Item!)}");
        return string.Join('\n', [
            .. Crate.Items.Select(TestItems.Describe), "", .. Inventory.Instance!.Items.Select(TestItems.Describe), "",
                .. lying.Order(),
        ]);
    }

    /// <summary>
    /// ChangeLevel is followed by FinishLoading, so callers can look at the new level at once.
    /// </summary>
    private void Travel(string level, string entry)
    {
        _levels.Facade.ChangeLevel(new Transfer(new SceneReference($"Levels/{level}.scene"), entry));
        _levels.FinishLoading();
    }

    /// <summary>
    /// Plays both window roles: as container window it takes the items over from the box, and as
    /// item window it tells the save whose items it holds.
    /// </summary>
    private sealed class TestWindow : IContainerWindow, IItemWindow
    {
        public Box? Shown { get; private set; }

        public List<BaseItem> Items { get; } = new();

        public void Open(Box box)
        {
            Shown = box;
            // The items are copied before the box is cleared. The other way round they would be
            // lost.
            Items.AddRange(box.Items);
            box.Clear();
        }

        /// <summary>
        /// Null means that this window holds nothing of that holder, which differs from an empty
        /// list for the box it shows.
        /// </summary>
        public List<BaseItem>? GetItemsOf(ItemHolder holder) => ReferenceEquals(holder, Shown) ? Items : null;
    }
}
