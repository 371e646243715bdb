/*
 * Puts thrown things in awkward places and checks where they lie after a while, in part after
 * saving and loading. Throw drops an item through the player and returns the new thing, which the
 * tests then often move by hand to a bad place. Where a load follows, things are looked up again
 * by their prefab's name. IsCovered decides for the open quarry whether something is buried; the
 * mine, which has rock above it, is judged by distance.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class ThrownAwayTests : IDisposable
{
    /// <summary>
    /// Height of the farmhouse's floor, from which the resting places are measured.
    /// </summary>
    private const float GroundFloor = 0.28f;

    private readonly PlayedGame _game = new();

    [Fact]
    public void What_somebody_throws_away_while_he_crouches_stays_on_the_floor()
    {
        _game.Begin();
        _game.Put(new Vector3(12f, 0.3f, 29f), new Vector3(12f, 1f, 32f));
        // Never let go, so he is still crouched when he throws.
        World.Current.Input.Press(Key.C, down: true);
        _game.Run(1f);
        Assert.True(Player.Instance!.FPPlayer.Crouch.Active);

        PickUpItem thrown = Throw("Bandage");
        _game.Run(2f);

        // Below the lower bound it would have sunk through the floor.
        Assert.InRange(thrown.Transform.Position.Y, GroundFloor, GroundFloor + 0.5f);
    }

    /// <summary>
    /// Below the farmhouse's floor, far below and above the land, and beyond its edge; but the cellar is a place to leave things in.
    /// </summary>
    [Theory]
    [InlineData(8f, -0.14f, 29.7f, GroundFloor)]
    [InlineData(14.5f, -2.2f, 31f, GroundFloor)]
    [InlineData(10.1f, -2.85f, 28.3f, GroundFloor)]
    [InlineData(20f, -300_000f, 20f, GroundFloor)]
    [InlineData(20f, 6_000f, 20f, GroundFloor)]
    [InlineData(140f, 30f, 20f, GroundFloor)]
    [InlineData(13.8f, -2.1f, 31.8f, -2.22f)]
    public void What_is_out_of_reach_in_an_old_save_comes_back(float x, float y, float z, float floor)
    {
        _game.Begin();
        _game.Put(new Vector3(12f, 0.3f, 28f), new Vector3(12f, 1f, 32f));
        foreach (string item in new[] { "Bandage", "Bread", "CellarKey" })
        {
            // Moved before the save is written, so the bad place is what gets loaded.
            Throw(item).Transform.Position = new Vector3(x, y, z);
        }

        _game.SaveAndLoad();
        _game.Run(5f);

        foreach (string item in new[] { "Bandage", "Bread", "CellarKey" })
        {
            // Each item must lie from 5 cm below to 50 cm above the expected floor and within 4 m
            // of a point before him. In the cellar row it starts 0.12 m above that floor and 3.3 m
            // from the point, so staying put passes.
            Assert.Contains(
                Objects.FindAll<PickUpItem>(),
                lying => lying.Item!.PrefabName == item && lying.Transform.Position.Y - floor is > -0.05f and < 0.5f
                    && Vector3.Distance(lying.Transform.Position, new Vector3(12f, floor, 29f)) < 4f);
        }
    }

    /// <summary>He hasn't moved since he came: his body would push away what is laid where he stands.</summary>
    [Fact]
    public void What_falls_out_of_the_world_comes_back_to_where_he_sees_it()
    {
        _game.Begin();
        PickUpItem key = Throw("CellarKey");
        // No save is involved here: the return has to happen during play, within 5 s.
        key.Transform.Position = new Vector3(20f, -300f, 20f);
        _game.Run(5f);

        Assert.InRange(Vector3.Distance(key.Transform.Position, PlayedGame.Place), 0f, 2.5f);
    }

    [Fact]
    public void What_is_dropped_at_the_rims_of_the_quarry_stays_on_the_rock()
    {
        var rim = new Vector3(23.5f, 5f, 23.1f);
        GoTo("Quarry");
        foreach (string item in new[] { "AnselmsLetter", "HuntingKnife", "CellarKey" })
        {
            // Throws to one side, straight ahead and to the other side: -1, 0 and 1, which a float
            // counts exactly.
            for (float side = -1f; side <= 1f; side++)
            {
                _game.Put(rim, rim + new Vector3(side, 1.5f, -4f));
                PickUpItem dropped = Throw(item);
                _game.Run(3f);
                Assert.False(IsCovered(dropped), $"The {item} thrown to {side} lies at {dropped.Transform.Position}.");
            }
        }
    }

    [Fact]
    public void What_is_stuck_in_land_and_rock_in_an_old_save_comes_up()
    {
        GoTo("Quarry");
        // These places are inside the ground or the rock; after the load nothing solid may be
        // above the things.
        Throw("Bread").Transform.Position = new Vector3(0f, -0.4f, 0f);
        Throw("CellarKey").Transform.Position = new Vector3(14.3f, 0f, 25.2f);
        Throw("AnselmsLetter").Transform.Position = new Vector3(-8.3f, -0.2f, 27.5f);

        _game.SaveAndLoad();
        _game.Run(3f);

        foreach (string item in new[] { "Bread", "CellarKey", "AnselmsLetter" })
        {
            Assert.False(IsCovered(Find(item)), $"The {item} lies at {Find(item).Transform.Position}.");
        }
    }

    [Fact]
    public void What_lies_in_a_mine_below_another_gallery_stays_there()
    {
        var floor = new Vector3(1.45f, 0.1f, 4.85f);
        GoTo("Adit");
        Throw("Bread").Transform.Position = floor;

        _game.SaveAndLoad();
        _game.Run(1f);

        // Seen from above this place is covered too, so being covered must not be enough to have a
        // thing moved.
        Assert.InRange(Vector3.Distance(Find("Bread").Transform.Position, floor), 0f, 0.3f);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Fails when there is none or more than one, so a load that lost or doubled the item is
    /// noticed here.
    /// </summary>
    private static PickUpItem Find(string item) => Objects.FindAll<PickUpItem>().Single(lying => lying.Item!.PrefabName == item);

    /// <summary>Whether one would not see it from above.</summary>
    private static bool IsCovered(PickUpItem lying)
    {
        Vector3 place = lying.Transform.Position + new Vector3(0f, 0.1f, 0f);
        // Looks straight down from a height of 60 and stops at solid colliders of the default
        // layer; triggers don't cover anything.
        return Physics.LineCast(place with { Y = 60f }, place, out _, LayerMask.Of(zt_Layer.Default), TriggerRule.Ignore);
    }

    private void GoTo(string level)
    {
        _game.Begin();
        World.Current.Scenes.Load(level);
        // Arrive gives the name of the level reached, which makes sure that the test doesn't go on
        // in the wrong one.
        Assert.Equal(level, _game.Arrive());
    }

    private static PickUpItem Throw(string item)
    {
        // The things lying about are listed before the drop, and ToArray fixes that list; what is
        // there afterwards and not in it is the thrown one.
        PickUpItem[] others = Objects.FindAll<PickUpItem>().ToArray();
        // The item is copied from the list of all known ones, so he needn't carry it. An unknown
        // name throws.
        Player.Instance!.DropItem(Inventory.AllItems.First(known => known.PrefabName == item).Copy(1));
        return Objects.FindAll<PickUpItem>().Except(others).Single();
    }
}
