/*
 * Fires a flame thrower and a rocket launcher through the player's hub and checks rounds, flight,
 * blast and reload. Wear puts the weapon in his hands with full health and spare rounds, and Pull
 * holds the trigger for a time. Held and Flying look up the weapon and the rockets anew at each
 * use, so they follow what the shots change.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Decorations;
using Emberwold.Engine;
using Emberwold.Weaponry;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Flame thrower and rocket launcher in the hands of a player who stands on level ground.</summary>
public sealed class HeavyWeaponTests : IDisposable
{
    private readonly BagFixture _bag = new();

    public HeavyWeaponTests()
    {
        _bag.AddGround();
        _bag.Run(1f);
    }

    private static Player Player => Player.Instance!;

    private static FPPlayerEventHandler Hub => Player.FPPlayer;

    private static WeaponItem Held => Player.UsedWeapon!.Item;

    /// <summary>
    /// A rocket in the launcher has a parent; one that has been shot has none.
    /// </summary>
    private static List<RPGRocket> Flying => Objects.FindAll<RPGRocket>().Where(rocket => rocket.Transform.Parent == null).ToList();

    [Fact]
    public void The_last_rocket_flies_also_when_the_launcher_did_not_show_it()
    {
        Wear("RocketLauncher", 1);
        AmmoItem unloaded = Held.Unload()!;
        _bag.Run(0.1f);
        Assert.False(Player.UsedWeapon!.Entity.GetInChildren<RPGRocket>(includeInactive: true)!.Entity.IsSelfActive);
        // No frame runs between this reload and the pull, so the launcher still hides its rocket
        // when it is fired.
        Assert.True(Held.TryReload(unloaded));

        Vector3 start = Player.Transform.Position;
        Pull(0.2f);
        RPGRocket rocket = Assert.Single(Flying);
        _bag.Run(0.4f);
        Assert.Equal((0, true), (Held.Ammo!.Count, Vector3.Distance(rocket.Transform.Position, start) > 15f));

        // It has met nothing.
        _bag.Run(10f);
        Assert.Empty(Flying);
    }

    [Fact]
    public void A_rocket_that_cannot_leave_the_tube_explodes_in_it()
    {
        Wear("RocketLauncher", 3);
        Vector3 eye = Player.FPCamera.Transform.Position;
        // The middle of the wall is 1 ahead of the eye, too near for the rocket to get away.
        new Entity("Wall") { Transform = { Position = eye + (Player.FPCamera.Transform.Forward * 1f) } }.Add<BoxCollider>().Size = new Vector3(4f, 4f, 0.4f);
        Pull(0.1f);
        Assert.Equal((0, true), (Held.Ammo!.Count, Player.DamageHandler.CurrentHealth < 50f));
        RPGRocket rocket = Assert.Single(Flying);
        Assert.InRange(Vector3.Distance(rocket.Transform.Position, eye), 0f, 1f);

        // In the middle of its blast it does what the launcher's card says.
        var crate = new Entity("Crate") { Transform = { Position = rocket.Transform.Position } };
        crate.Add<BoxCollider>();
        float harm = 0f;
        crate.Add<Destructable>().OnDamage.Add(done => harm = done.Damage);
        // The rocket is set off a second time, now with the crate at its centre, where the harm
        // may differ from the weapon's damage by at most 1.
        rocket.Entity.Get<Explosive>()!.Explode();
        Assert.Equal(Held.Damage, harm, 1f);
    }

    [Fact]
    public void Fire_costs_fuel_by_time_and_the_bottle_is_changed_when_it_is_empty()
    {
        Wear("FlameThrower", 60);
        Held.Ammo!.Count = 5;

        // One for the pull, one as the lance catches, then one each half second.
        Pull(0.8f);
        // The pull, the catching and one half second make three, so 5 falls to 2. The next pull
        // uses up those 2 and the reload begins by itself.
        Assert.Equal(2, Held.Ammo.Count);
        Pull(0.8f);
        Assert.Equal((0, true), (Held.Ammo.Count, Hub.Reload.Active));
        _bag.Run(4f);
        Assert.Equal((60, false), (Held.Ammo.Count, Hub.Reload.Active));

        // The reload took all 60 spare units, so nothing is left to refill the bottle and no flame
        // may show.
        Held.Ammo.Count = 0;
        Pull(0.3f);
        Assert.False(Player.UsedWeapon!.Entity.GetInChildren<Flame>()!.Entity.Get<Particles>()!.IsPlaying);
    }

    public void Dispose() => _bag.Dispose();

    private void Wear(string weapon, int rounds)
    {
        var item = (WeaponItem)BagFixture.Carry(weapon).Item;
        item.SetFullAmmo();
        BagFixture.Carry(item.Ammo!.PrefabName, rounds);
        BagFixture.Wear(weapon);
        Player.DamageHandler.CurrentHealth = 100f;
        _bag.Run(1.5f);
    }

    private void Pull(float seconds)
    {
        Hub.Attack.TryStart();
        _bag.Run(seconds);
        Hub.Attack.TryStop();
        // A short step lets the release take effect before the caller compares.
        _bag.Run(0.02f);
    }
}
