using System;
using System.Linq;
using Emberwold.Decorations;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Arrows and bolts, from the string to whatever they meet.</summary>
public sealed class BowTests : IDisposable
{
    private readonly BagFixture _bag = new();

    public BowTests()
    {
        _bag.AddGround();
    }

    [Theory]
    [InlineData("HuntingBow", "Arrows", 55)]
    [InlineData("Crossbow", "Bolts", 105)]
    public void The_last_one_flies_and_hits_where_he_looks(string weapon, string ammo, float damage)
    {
        Wear(weapon, ammo, 1);
        Destructable post = _bag.Place("""
            { position: [0, 1.73, 15], components: [
              { $type: "BoxCollider", size: [0.6, 0.6, 0.2] }, { $type: "Destructable", savable: false, maxHealth: 1000 },
            ] }
            """).Get<Destructable>()!;
        Player.Instance!.FPPlayer.Reload.TryStart();
        _bag.Run(3f);
        Shoot();
        Assert.Equal((1000f - damage, 0, 0), (post.HealthAmount, Loaded, BagFixture.Bag.Items.Count(item => item.PrefabName == ammo)));
        Assert.False(Player.Instance.UsedWeapon!.Entity.Get<Animator>()!.GetBool(AnimatorController.Hash("Has arrow")));
        Assert.Null(Objects.FindFirst<Arrow>());

        Shoot();
        Assert.Equal((1000f - damage, 0), (post.HealthAmount, Loaded));
    }

    [Fact]
    public void An_aimed_crossbow_hits_and_is_taken_down_to_be_spanned()
    {
        Wear("Crossbow", "Bolts", 2);
        Destructable post = _bag.Place("""
            { position: [0, 1.73, 15], components: [
              { $type: "BoxCollider", size: [0.4, 0.4, 0.2] }, { $type: "Destructable", savable: false, maxHealth: 1000 },
            ] }
            """).Get<Destructable>()!;
        FPPlayerEventHandler hub = Player.Instance!.FPPlayer;
        hub.Reload.TryStart();
        _bag.Run(3f);
        Assert.True(hub.Zoom.TryStart());
        _bag.Run(1f);
        Animator clips = Player.Instance.UsedWeapon!.Entity.Get<Animator>()!;
        Assert.Equal("Zoomed", clips.GetState(0).Name);
        hub.Attack.TryStart();
        _bag.Run(0.2f);
        hub.Attack.TryStop();
        _bag.Run(1f);
        Assert.Equal((895f, false, true), (post.HealthAmount, hub.Zoom.Active, hub.Reload.Active));
        _bag.Run(3f);
        Assert.Equal((1, false), (Loaded, hub.Reload.Active));
    }

    /// <summary>How high it lies two seconds later, a metre above the ground or on it.</summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("{ $type: \"NotPenetratable\" }", false)]
    [InlineData("{ $type: \"SFXHitManager\", prefabs: [\"Effects/HitStone\"] }", false)]
    public void It_sticks_in_what_is_soft_and_is_gone_in_the_end(string surface, bool sticks)
    {
        Wear("HuntingBow", "Arrows", 3);
        _bag.Place($$"""{ position: [0, 1.5, 8], components: [{ $type: "BoxCollider", size: [4, 3, 0.4] }, {{surface}}] }""");
        Player.Instance!.FPPlayer.Attack.TryStart();
        _bag.Run(0.9f);
        Player.Instance.FPPlayer.Attack.TryStop();
        _bag.Run(0.1f);
        Entity arrow = Objects.FindFirst<Arrow>()!.Entity;
        _bag.Run(2f);
        Assert.Equal(sticks, arrow.Transform.Position.Y > 1f);
        Assert.InRange(arrow.Transform.Position.Z, 4f, 7.9f);

        _bag.Run(28.5f);
        Assert.True(arrow == null);
    }

    private static int Loaded => Player.Instance!.UsedWeapon!.Item.Ammo!.Count;

    public void Dispose() => _bag.Dispose();

    private void Wear(string weapon, string ammo, int count)
    {
        var item = (WeaponItem)BagFixture.Carry(weapon).Item;
        item.Ammo!.Count = 0;
        BagFixture.Carry(ammo, count);
        BagFixture.Wear(weapon);
        _bag.Run(1.5f);
    }

    /// <summary>In long frames, each of which has several steps.</summary>
    private void Shoot()
    {
        Player.Instance!.FPPlayer.Attack.TryStart();
        _bag.Test.Run(20, 0.05f);
        Player.Instance.FPPlayer.Attack.TryStop();
        _bag.Test.Run(40, 0.05f);
    }
}
