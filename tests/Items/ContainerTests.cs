using System;
using System.Collections.Generic;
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
            content.Write("Loot/Rabbit.asset", """
                { $type: "ItemsGroupSet", groups: [
                  { weight: 0, items: [ { id: 1, table: "WeaponItem" } ] },
                  { weight: 3,
                      items: [ { id: 6, table: "FoodItem" }, { id: 6, table: "FoodItem" }, { id: 99, table: "FoodItem" } ] },
                ] }
                """);
            content.Write("Backpack.object",
                "{ name: \"Backpack\", components: [ { $type: \"Inventory\", id: \"Mapping/Backpack\" } ] }");
            foreach (BaseItem item in TestItems.FromCatalogue())
            {
                content.Write(item.PickUpPath[Assets.PathPrefix.Length..], "{ components: [ { $type: \"PickUpItem\" } ] }");
            }
        });

    public ContainerTests()
    {
        Assets.Load<Entity>("Backpack")!.Copy(Player.Instance.Entity);
        _levels.World.Run(2);
    }

    private static Box Crate => Objects.FindByName("Crate 7")!.Get<Box>()!;

    public void Dispose() => _levels.Dispose();

    [Fact]
    public void Nothing_is_lost_or_doubled_on_the_way_through_levels_saves_and_restarts()
    {
        List<BaseItem> kinds = TestItems.FromCatalogue();
        Assert.Equal(ItemTables.OfItems, kinds.Select(item => item.Table));
        foreach (BaseItem item in kinds)
        {
            Crate.AddItem(item.Copy());
            Inventory.Instance!.AddItem(item.Copy());
            PickUpManager.Instance!.GetPickUp(item.Copy())!.Transform.Position = new Vector3(item.Price, 1f, 2f);
        }

        string all = DescribeAll();
        Travel("Mine", "shaft");
        Assert.Empty(Objects.FindAll<PickUpItem>());
        Travel("Farm", "gate");
        Assert.Equal(all, DescribeAll());

        _levels.Facade.SaveGame(2);
        Objects.FindFirst<PickUpItem>()!.OnUse(Player.Instance);
        Crate.Items.Clear();
        ((WeaponItem)Inventory.Instance!.Items.First(item => item is WeaponItem)).Unload();
        Inventory.Instance.Items[^1].Attachments!.devices.Clear();
        _levels.World.Run();
        Assert.NotEqual(all, DescribeAll());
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
        int carried = Inventory.Instance!.Items.Sum(item => item.Equals(bread) ? item.Count : 0);
        PickUpManager.Instance!.GetPickUp(bread.Copy(3))!.OnUse(Player.Instance);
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
        Player player = Player.Instance;
        Crate.OnUse(player);
        Assert.True(Crate.Locked);
        TestLock.HasKey = true;
        Crate.OnUse(player);
        Assert.Null(window.Shown);
        Crate.AddItem(TestItems.FromCatalogue()[0]);
        Crate.OnUse(player);
        Assert.Equal((Crate, 0, 1), (window.Shown, Crate.ItemsCount, window.Items.Count));

        // The window holds the items while the game is saved.
        _levels.Facade.SaveGame(1);
        ItemWindows.Remove(window);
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

        Assert.False(body.CanInteract(Player.Instance));
        owner.HasDied = true;
        Assert.True(body.CanInteract(Player.Instance));
        Assert.Equal(["Apple", "Apple"], body.Items.Select(item => item.PrefabName));
        Assert.Null(body.SaveKey);

        body.Restore(new Box.BoxSaveInfo { key = ((Box.BoxSaveInfo)Crate.SaveInfo).key });
        Assert.Equal("Key 7 7", body.SaveKey);
    }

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
        BaseItem knife = Inventory.FindTemplate(TestItems.PickUp("HuntingKnife"))!;
        Inventory.Instance!.Items = [Inventory.FindTemplate(TestItems.PickUp("Bread"))!.Copy(5), knife.Copy(), knife.Copy(),
            knife.Copy()];
        Inventory.Instance.Items[2].Meta.AddTag("gift");

        Assert.Equal(has, ItemUtility.TryRemoveItem(wanted, count, filter));
        Assert.Equal(left, ItemUtility.GetItemCount(wanted));
    }

    private static string DescribeAll()
    {
        IEnumerable<string> lying = Objects.FindAll<PickUpItem>()
            .Select(item => $"{item.Transform.Position} {TestItems.Describe(item.Item!)}");
        return string.Join('\n', [
            .. Crate.Items.Select(TestItems.Describe), "", .. Inventory.Instance!.Items.Select(TestItems.Describe), "",
                .. lying.Order(),
        ]);
    }

    private void Travel(string level, string entry)
    {
        _levels.Facade.ChangeLevel(new Transfer(new SceneReference($"Levels/{level}.scene"), entry));
        _levels.FinishLoading();
    }

    private sealed class TestWindow : IContainerWindow
    {
        public Box? Shown { get; private set; }

        public List<BaseItem> Items { get; } = new();

        public void Open(Box box)
        {
            Shown = box;
            Items.AddRange(box.Items);
            box.Clear();
        }

        public List<BaseItem>? GetItemsOf(ItemHolder holder) => ReferenceEquals(holder, Shown) ? Items : null;
    }
}
