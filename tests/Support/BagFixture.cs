using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>The player with his backpack, a crate and a trader, in an empty level.</summary>
internal sealed class BagFixture : IDisposable
{
    /// <summary>The crate may be a workbench, which is one, too.</summary>
    public BagFixture(bool isWorkbench = false)
    {
        new Entity("Items").Add<ItemDatabase>();
        Assets.Load<Entity>("Player/Player")!.Copy();
        new Entity("Loose items").Add<PickUpManager>();
        Crate = isWorkbench ? Place("""{ template: "Props/WorkbenchDrawer" }""").Get<Workbench>()! : new Entity("Crate").Add<Box>();
        Crate.SetID(Assets.Load<IDKeyPair>("Mapping/YardCrate"));
        Trader = new Entity("Trader").Add<NPC>();
        Test.Run(60);
        Bag.Items.ToList().ForEach(Bag.RemoveItemFromInventory);
        Crate.Items.Clear();
        Trader.Items.Clear();
        Trader.Money = 500f;
        Player.Instance!.Money = 500;
    }

    public static Inventory Bag => Inventory.Instance!;

    public ShippedWorld Test { get; } = new();

    public Box Crate { get; }

    public NPC Trader { get; }

    public static BaseItem Make(string name, int count = 1)
    {
        return Inventory.AllItems.First(item => item.PrefabName == name).Copy(count);
    }

    /// <summary>Puts something into the backpack.</summary>
    public static IconItem Carry(string name, int count = 1)
    {
        Bag.AddItem(Make(name, count));
        return Find(Bag.Grid, name);
    }

    public static IconItem Find(CellHolder grid, string name) => grid.Icons.First(icon => icon.Item.PrefabName == name);

    /// <summary>Has the player put on something from his backpack.</summary>
    public static void Wear(string name) => Wear(Find(Bag.Grid, name));

    public static void Wear(IconItem icon) => Outfit.Instance!.AddItem(icon.Item, playSound: false, WearTypes.None);

    /// <inheritdoc cref="ShippedContent.Place"/>
    public Entity Place(string text) => Test.Content.Place(text);

    /// <summary>Puts the player on wide, level ground.</summary>
    public void AddGround()
    {
        Place("""{ position: [0, -0.5, 0], components: [{ $type: "BoxCollider", size: [200, 1, 200] }] }""");
        Player.Instance!.FPController.SetPosition(new Vector3(0f, 0.1f, 0f));
    }

    public void Run(float seconds) => Test.Run((int)MathF.Round(seconds * 60f), 1f / 60f);

    /// <summary>What lies in a list, in the order of the alphabet.</summary>
    public static string List(IEnumerable<BaseItem> items)
    {
        return string.Join(", ", items.Select(item => $"{item.PrefabName} {item.Count}").Order(StringComparer.Ordinal));
    }

    public void Dispose()
    {
        Test.Dispose();
    }
}
