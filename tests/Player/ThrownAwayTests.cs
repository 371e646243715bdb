using System;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class ThrownAwayTests : IDisposable
{
    private const float GroundFloor = 0.28f;

    private readonly PlayedGame _game = new();

    [Fact]
    public void What_somebody_throws_away_while_he_crouches_stays_on_the_floor()
    {
        _game.Begin();
        _game.Put(new Vector3(12f, 0.3f, 29f), new Vector3(12f, 1f, 32f));
        World.Current.Input.Press(Key.C, down: true);
        _game.Run(1f);
        Assert.True(Player.Instance!.FPPlayer.Crouch.Active);

        PickUpItem thrown = Throw("Bandage");
        _game.Run(2f);

        Assert.InRange(thrown.Transform.Position.Y, GroundFloor, GroundFloor + 0.5f);
    }

    /// <summary>Below the farmhouse's floor and far below the land; but the cellar is a place to leave things in.</summary>
    [Theory]
    [InlineData(8f, -0.14f, 29.7f, GroundFloor)]
    [InlineData(14.5f, -2.2f, 31f, GroundFloor)]
    [InlineData(20f, -300_000f, 20f, GroundFloor)]
    [InlineData(13.8f, -2.1f, 31.8f, -2.22f)]
    public void What_is_lost_below_the_ground_in_an_old_save_comes_up(float x, float y, float z, float floor)
    {
        _game.Begin();
        _game.Put(new Vector3(12f, 0.3f, 28f), new Vector3(12f, 1f, 32f));
        foreach (string item in new[] { "Bandage", "Bread", "CellarKey" })
        {
            Throw(item).Transform.Position = new Vector3(x, y, z);
        }

        _game.SaveAndLoad();
        _game.Run(5f);

        foreach (string item in new[] { "Bandage", "Bread", "CellarKey" })
        {
            Assert.Contains(
                Objects.FindAll<PickUpItem>(),
                lying => lying.Item!.PrefabName == item && lying.Transform.Position.Y - floor is > -0.05f and < 0.5f
                    && Vector3.Distance(lying.Transform.Position, new Vector3(12f, floor, 29f)) < 4f);
        }
    }

    public void Dispose() => _game.Dispose();

    private static PickUpItem Throw(string item)
    {
        PickUpItem[] others = Objects.FindAll<PickUpItem>().ToArray();
        Player.Instance!.DropItem(Inventory.AllItems.First(known => known.PrefabName == item).Copy(1));
        return Objects.FindAll<PickUpItem>().Except(others).Single();
    }
}
