/*
 * Follows things left in the quarry to the lake: one item goes into a box and one onto the ground,
 * the two road states are switched, and the drifted crate must then hold each of them once. The
 * crate is emptied before a save and load, after which the counts are taken again.
 */
using System;
using System.Linq;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class LakeTests : IDisposable
{
    private readonly PlayedGame _game = new();

    /// <summary>Some of it in a box, some on the ground, and all of it only once.</summary>
    [Fact]
    public void What_was_left_in_the_quarry_drifts_ashore()
    {
        _game.Begin();
        _game.Walk("Quarry");
        Box fireside = Objects.FindAll<Box>().Find(static box => box.Id is { Id: 20 })!;
        fireside.AddItem(Make("CellarKey"));
        Player.Instance!.DropItem(Make("Revolver"));
        EnablableObject.SetObjectState("roadToTheQuarry", false);
        EnablableObject.SetObjectState("roadToTheLake", true);
        _game.Walk("TestLevel1");
        _game.Walk("Lake");

        DriftedBox crate = Objects.FindFirst<DriftedBox>()!;
        crate.OnUse(Player.Instance);
        _game.Run(0.5f);
        Assert.Same(crate, DropBag.Instance!.Box);
        string[] found = ["CellarKey", "Revolver", "Detector", "PocketWatch"];
        Assert.All(found, name => Assert.Single(crate.Items, held => held.PrefabName == name));
        Buttons.Click("Take all");
        _game.Hold(0.1f, Key.Escape);
        _game.SaveAndLoad();

        // The crate was emptied before the save, so one that filled itself again on loading would
        // show here, as a count of two or as items in it.
        Assert.All(found, static name => Assert.Equal(1, PlayedGame.Count(name)));
        Assert.Empty(Objects.FindFirst<DriftedBox>()!.Items);
    }

    public void Dispose() => _game.Dispose();

    private static BaseItem Make(string item) => Inventory.AllItems.First(known => known.PrefabName == item).Copy(1);
}
