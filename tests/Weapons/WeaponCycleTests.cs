/*
 * Plays the player's weapons through the activities of his event hub and checks rounds, reserve
 * and states as time passes. Wear carries a weapon with its ammunition and draws it; Pull,
 * DoubleClick and DoAnything then start and stop activities and let the game run between. Two
 * handlers count what happens: _bullets grows with each bullet fired, _spent with each round that
 * leaves a magazine, so one shell of the repeating shotgun adds 8 to the first and 1 to the
 * second. The handlers hang on EventManager.Instance, so Dispose has to take them off.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Decorations;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Weapons in the player's hand: drawn, fired, reloaded, aimed and put away by their clips.</summary>
public sealed class WeaponCycleTests : IDisposable
{
    /// <summary>
    /// Rounds that Wear puts into the bag besides the full magazine. Carried - 3 in an assertion
    /// means that reloads took three.
    /// </summary>
    private const int Carried = 60;

    private readonly BagFixture _bag = new();
    private WeaponItem _weapon = null!;
    private int _bullets;
    private int _spent;

    /// <summary>Degrees between a shot and the player's look.</summary>
    private float _astray;

    public WeaponCycleTests()
    {
        EventManager.Instance.OnFireBullet += Count;
        EventManager.Instance.OnAmmoChanged += CountSpent;
    }

    private static Player Player => Player.Instance!;

    private static FPPlayerEventHandler Hub => Player.FPPlayer;

    /// <summary>The item in the bag: a loaded game has others in the places of the old ones.</summary>
    private WeaponItem Held => (WeaponItem)BagFixture.Find(BagFixture.Bag.Grid, _weapon.PrefabName).Item;

    private int Rounds => Held.Ammo!.Count;

    /// <summary>
    /// Sums over the bag's items by name, as the same ammunition can lie in more than one stack.
    /// </summary>
    private int Reserve => BagFixture.Bag.Items.Where(item => item.PrefabName == Held.Ammo!.PrefabName).Sum(item => item.Count);

    [Fact]
    public void One_pull_is_one_shot_and_reloading_fills_the_magazine()
    {
        Wear("ServicePistol");
        Pull(1f);
        // The trigger is held for a whole second and still costs one round of 8; the reserve stays
        // whole until a reload.
        Assert.Equal((1, 7, Carried), (_bullets, Rounds, Reserve));

        Hub.Reload.TryStart();
        _bag.Run(0.5f);
        // Half a second into the reload the round must not be there yet: the count changes later,
        // not at the start.
        Assert.Equal(7, Rounds);
        _bag.Run(1.6f);
        Assert.Equal((8, Carried - 1, false), (Rounds, Reserve, Hub.Reload.Active));
    }

    /// <summary>Seconds of a held trigger, the rounds that they cost, and seconds after which all are loaded again.</summary>
    [Theory]
    [InlineData("Revolver", 1f, 1, 2.6f)]
    [InlineData("DoubleShotgun", 1f, 1, 3f)]
    [InlineData("RepeatingShotgun", 1.4f, 1, 2f)]
    [InlineData("HuntingRifle", 1.6f, 1, 3.5f)]
    [InlineData("AssaultRifle", 1.02f, 10, 2.8f)]
    [InlineData("MachinePistol", 1.02f, 13, 2.8f)]
    [InlineData("RotaryGun", 1.5f, 15, 5.5f)]
    public void Each_fires_and_is_loaded_in_its_own_time(string weapon, float held, int spent, float reload)
    {
        Wear(weapon);
        int full = Rounds;
        Pull(held);
        // The tolerance is a whole-number division: 1 / 8 is 0, so one shot must be exact, while
        // 10, 13 and 15 each allow one more or less.
        Assert.InRange(_spent, spent - (spent / 8), spent + (spent / 8));
        Hub.Reload.TryStart();
        _bag.Run(reload * 0.3f);
        // After 30 % of the time nothing may be loaded yet; after all of it the magazine must be
        // full and the reload over.
        Assert.Equal(full - _spent, Rounds);
        _bag.Run(reload * 0.7f);
        Assert.Equal((full, false), (Rounds, Hub.Reload.Active));
    }

    /// <summary>However the gun is held.</summary>
    [Theory]
    [InlineData("ServicePistol")]
    [InlineData("DoubleShotgun")]
    [InlineData("Carbine")]
    public void Shots_from_the_hip_go_where_the_player_looks(string weapon)
    {
        Wear(weapon);
        Pull(0.3f);
        // Without a bullet _astray would still be 0 and the next check would pass, so this one has
        // to come first.
        Assert.True(_bullets > 0);
        Assert.InRange(_astray, 0f, 0.6f);
    }

    /// <summary>Also with a full magazine and nothing left to load.</summary>
    [Theory]
    [InlineData("ServicePistol")]
    [InlineData("HeavyPistol")]
    [InlineData("RepeatingShotgun")]
    [InlineData("MachinePistol")]
    [InlineData("AssaultRifle")]
    [InlineData("Carbine")]
    [InlineData("MachineGun")]
    [InlineData("RotaryGun")]
    public void A_jammed_gun_fires_again_when_it_was_reloaded(string weapon)
    {
        Wear(weapon);
        // With no reserve, and the magazine filled again below, the reload can move no round. All
        // that it can change is the jam.
        BagFixture.Bag.Remove(Held.Ammo!, Reserve);
        // At a chance of 1 the first shot jams the gun but still costs its round, so _spent stays
        // at 1 through both pulls.
        SetMisfireChance(1f);
        Pull(1.5f);
        Assert.Equal((1, true), (_spent, Player.UsedWeapon!.HadMissfire));
        Pull(1.5f);
        Assert.Equal(1, _spent);

        SetMisfireChance(0f);
        Held.SetFullAmmo();
        _bag.Test.World.Input.Click(Key.R);
        _bag.Run(7f);
        Assert.Equal((false, false), (Hub.Reload.Active, Player.UsedWeapon.HadMissfire));
        Pull(1.5f);
        Assert.True(_spent > 1);
    }

    /// <summary>Six a second or more, by the frames that it is held and let go.</summary>
    [Theory]
    [InlineData("AssaultRifle", 60, 4, 6)]
    [InlineData("Carbine", 30, 2, 3)]
    [InlineData("MachinePistol", 20, 1, 2)]
    [InlineData("MachineGun", 144, 1, 17)]
    public void Each_tap_on_the_trigger_is_one_shot_at_any_frame_rate(string weapon, int rate, int held, int free)
    {
        Wear(weapon);
        SetMisfireChance(0f);
        var shots = new List<int>();
        // A tap and the pause after it take 10 frames at 60 a second, 5 at 30, 3 at 20 or 18 at
        // 144, which is between 0.125 and 0.17 s.
        for (int i = 0; i < 10; i++)
        {
            Hub.Attack.TryStart();
            _bag.Test.Run(held, 1f / rate);
            Hub.Attack.TryStop();
            _bag.Test.Run(free, 1f / rate);
            shots.Add(_spent);
        }

        // The running total after each tap must be 1, 2 and so on to 10, so a lost shot can't be
        // made up by a double one later.
        Assert.Equal(Enumerable.Range(1, 10), shots);
    }

    /// <summary>The second pull comes while the first shot still moves the gun.</summary>
    [Theory]
    [InlineData("DoubleShotgun")]
    [InlineData("Revolver")]
    public void A_double_click_is_two_shots(string weapon)
    {
        DoubleClick(weapon);
        _bag.Run(1f);
        Assert.Equal(2, _spent);
    }

    /// <summary>The backpack, and a pause.</summary>
    [Theory]
    [InlineData(Key.Tab)]
    [InlineData(Key.P)]
    public void Who_turns_to_something_else_between_has_one(Key key)
    {
        DoubleClick("DoubleShotgun");
        // Both pulls are over by now, and the second shot is still to come. The key has to drop
        // it, and it must not go off when the same key closes the backpack or ends the pause.
        _bag.Test.World.Input.Click(key);
        _bag.Run(0.5f);
        Assert.True(EventManager.Instance.IsInputFreezed || Hub.Pause.Get());
        _bag.Test.World.Input.Click(key);
        _bag.Run(1f);
        Assert.Equal((1, false, false), (_spent, EventManager.Instance.IsInputFreezed, Hub.Pause.Get()));
    }

    [Fact]
    public void A_shot_ends_the_loading_of_single_shells()
    {
        Wear("RepeatingShotgun");
        Held.Ammo!.Count = 2;
        Hub.Reload.TryStart();
        _bag.Run(1.3f);
        // The magazine began with 2 and shells go in one at a time, so 3 or 4 is part of the way
        // to full.
        Assert.InRange(Rounds, 3, 4);
        int loaded = Rounds;
        Pull(1f);
        _bag.Run(2f);
        // One shell makes 8 bullets. Two seconds later there is still one round less than before
        // the shot, so no further shell went in.
        Assert.Equal((8, loaded - 1, false), (_bullets, Rounds, Hub.Reload.Active));
    }

    [Fact]
    public void Each_barrel_has_its_shot_and_only_what_is_fired_is_changed()
    {
        var states = new List<string>();
        // Kept in a variable, because the same delegate has to be taken off again in finally, also
        // when an assertion fails.
        Action<StateInfo> note = state => states.Add(state.Name);
        EventManager.Instance.OnEnterFireState += note;
        EventManager.Instance.OnEnterReloadState += note;
        try
        {
            Wear("DoubleShotgun");
            Pull(1f);
            Hub.Reload.TryStart();
            _bag.Run(3f);
            Pull(1f);
            Pull(1f);
            _bag.Run(4f);
            // After one shot only the right barrel is loaded, after two both are, and this last
            // reload starts by itself. That takes 1 + 2 = 3 shells from the reserve.
            Assert.Equal(["Fire", "Reload right", "Fire", "Fire left", "Reload"], states);
            Assert.Equal((2, Carried - 3), (Rounds, Reserve));
        }
        finally
        {
            EventManager.Instance.OnEnterFireState -= note;
            EventManager.Instance.OnEnterReloadState -= note;
        }
    }

    /// <summary>Also if he pulls the trigger meanwhile, which does nothing.</summary>
    [Fact]
    public void An_aimed_rifle_stays_aimed_while_its_bolt_is_worked()
    {
        Wear("HuntingRifle");
        Hub.Zoom.TryStart();
        _bag.Run(1f);
        Hub.Attack.TryStart();
        _bag.Run(0.1f);
        Hub.Attack.TryStop();
        bool wasLowered = false;
        for (int i = 0; i < 100; i++)
        {
            // Pulls the trigger once, a second into the two seconds of the loop; && keeps TryStart
            // from being called in the other steps.
            _ = i == 50 && Hub.Attack.TryStart();
            _bag.Run(0.02f);
            // Looked at in each step and kept by |=, as a short lowering would no longer show at
            // the end.
            wasLowered |= Player.UsedWeapon!.Entity.Get<Animator>()!.GetState(0).Name == "Zoom out";
        }

        Assert.Equal((1, false, true), (_spent, wasLowered, Hub.Zoom.Active));
    }

    [Fact]
    public void What_is_fitted_to_a_weapon_is_also_seen_where_that_lies()
    {
        int fitted = 0;
        foreach (WeaponItem weapon in Inventory.AllItems.OfType<WeaponItem>())
        {
            Entity? held = ObjectManager.Instance.GetTemplate(weapon.ModelPath);
            PickupAttachment[] shown = [.. ObjectManager.Instance.GetTemplate(weapon.PickUpPath)!.GetAllInChildren<PickupAttachment>(includeInactive: true)];
            // A weapon without a held model gives an empty list here and is passed over.
            foreach (WeaponAttachment part in held.IfExists()?.GetAllInChildren<WeaponAttachment>(includeInactive: true) ?? [])
            {
                // Each part gets a new copy of the weapon, so that it is the one just attached
                // when the parts of the lying model are asked; exactly one of them must answer.
                var item = (WeaponItem)weapon.Copy();
                item.Attachments!.Attach(part.Item.Item!);
                Assert.Single(shown, one => one.ShouldBeActiveOnItem(item));
                fitted++;
            }
        }

        // Guards against a loop that found nothing: without attachments the check above would
        // never run.
        Assert.InRange(fitted, 10, 100);
    }

    [Fact]
    public void A_weapon_that_leaves_his_hand_ends_what_he_did_with_it()
    {
        Wear("ServicePistol");
        // One shot first, so that the magazine has room and the reload something to do. At 0.3 s,
        // when the pistol is taken away, that reload can't be over yet.
        Pull(0.5f);
        Hub.Reload.TryStart();
        _bag.Run(0.3f);
        BagFixture.Bag.RemoveItemFromInventory(Held);
        _bag.Run(0.1f);
        Assert.False(Hub.Reload.Active);

        Wear("HuntingRifle");
        Hub.Zoom.TryStart();
        _bag.Run(1f);
        Assert.True(Hub.Zoom.Active);
        BagFixture.Bag.RemoveItemFromInventory(Held);
        _bag.Run(0.1f);
        Assert.False(Hub.Zoom.Active);
    }

    [Fact]
    public void Whom_a_level_freezes_stays_with_his_weapon_as_he_is()
    {
        Wear("HuntingRifle");
        Player.FPController.SetState("Freeze");
        Assert.Equal((false, false), (Hub.Zoom.TryStart(), Hub.Attack.TryStart()));
        Player.FPController.SetState("Freeze", false);
        Assert.True(Hub.Zoom.TryStart());
        _bag.Run(1f);
        Player.FPController.SetState("Freeze");
        // Frozen, he may not stop aiming either, just as he could not start before.
        Assert.False(Hub.Zoom.TryStop());
    }

    [Fact]
    public void A_rifle_may_keep_him_at_its_telescope()
    {
        Wear("HuntingRifle");
        Hub.Zoom.TryStart();
        _bag.Run(1f);
        var rifle = (SniperRifle)Player.UsedWeapon!;
        rifle.FireNow = true;
        // While FireNow is set the hub refuses to end the zoom; once it is cleared the same call
        // succeeds.
        Assert.False(Hub.Zoom.TryStop());
        rifle.FireNow = false;
        Assert.True(Hub.Zoom.TryStop());
    }

    [Fact]
    public void An_empty_gun_is_loaded_by_itself_and_clicks_without_rounds()
    {
        Wear("AssaultRifle");
        Held.Ammo!.Count = 3;
        Hub.Attack.TryStart();
        _bag.Run(3.2f);
        // Only 3 rounds were in the magazine, so a fourth proves that the rifle loaded itself
        // under the held trigger and went on firing.
        Assert.InRange(_spent, 4, 12);
        Hub.Attack.TryStop();
        _bag.Run(0.3f);
        // Now the reserve and the magazine are both empty, so a pull may neither spend a round nor
        // begin a reload.
        BagFixture.Bag.Remove(Held.Ammo!, Reserve);
        Held.Ammo!.Count = 0;
        int before = _spent;
        Pull(0.5f);
        Assert.Equal((before, false), (_spent, Hub.Reload.Active));
    }

    /// <summary>Nobody draws it anew for that. The trigger is only tapped, from the hip and aimed.</summary>
    [Theory]
    [InlineData("ServicePistol")]
    [InlineData("HeavyPistol")]
    [InlineData("Revolver")]
    [InlineData("DoubleShotgun")]
    [InlineData("RocketLauncher")]
    public void An_emptied_gun_that_was_loaded_in_the_bag_fires(string weapon)
    {
        Wear(weapon);
        BagFixture.Bag.Remove(Held.Ammo!, Reserve);
        foreach (bool isAimed in new[] { false, true })
        {
            // A single round, so that the next pull empties the gun; without a reserve it can't
            // load itself.
            Held.Ammo!.Count = 1;
            _ = isAimed ? Hub.Zoom.TryStart() : Hub.Zoom.TryStop();
            _bag.Run(1f);
            Pull(0.1f);
            _bag.Run(2f);
            Assert.Equal(0, Rounds);

            int before = _spent;
            // Loads the item itself with rounds made for it, past Hub.Reload, so the gun in his
            // hand has to notice that it can fire again.
            Assert.True(Held.TryReload((AmmoItem)BagFixture.Make(Held.Ammo!.PrefabName, 2)));
            _ = isAimed ? Hub.Zoom.TryStart() : Hub.Zoom.TryStop();
            _bag.Run(1f);
            Pull(0.1f);
            // isAimed stands on both sides only so that a failure tells which pass it was.
            Assert.Equal((isAimed, before + 1), (isAimed, _spent));
            _bag.Run(2f);
        }
    }

    [Theory]
    [InlineData("ServicePistol", 1)]
    [InlineData("ServicePistol", 2)]
    [InlineData("HeavyPistol", 3)]
    [InlineData("Revolver", 4)]
    [InlineData("MachinePistol", 5)]
    [InlineData("Carbine", 6)]
    [InlineData("AssaultRifle", 7)]
    [InlineData("HuntingRifle", 8)]
    [InlineData("MachineGun", 9)]
    [InlineData("RotaryGun", 10)]
    [InlineData("DoubleShotgun", 11)]
    [InlineData("RepeatingShotgun", 12)]
    [InlineData("FlameThrower", 13)]
    [InlineData("RocketLauncher", 14)]
    [InlineData("HuntingBow", 16)]
    [InlineData("Crossbow", 17)]
    public void Whatever_he_does_no_round_is_lost_and_the_weapon_still_works(string weapon, int seed)
    {
        Wear(weapon);
        int all = Rounds + Reserve;
        DoAnything(seed, () =>
        {
            // No round may vanish or appear: what was spent, what is loaded and what is in the bag
            // add up to the same sum after each deed.
            Assert.Equal(all, _spent + Rounds + Reserve);
            if (Reserve < 10)
            {
                Refill();
                // Refill brings new rounds in, so the sum has to be taken anew, with all that was
                // spent so far.
                all = _spent + Rounds + Reserve;
            }
        });

        Refill();
        Hub.Reload.TryStart();
        _bag.Run(7f);
        // Weapons that are no IReloadableWeapon need not be full here; for them only the shot
        // below counts.
        Assert.True(Rounds == Held.AmmoCount || Player.UsedWeapon is not IReloadableWeapon);
        int before = _spent;
        Pull(1.5f);
        Assert.True(_spent > before);
    }

    [Theory]
    [InlineData("HuntingKnife", 13)]
    [InlineData("Hatchet", 14)]
    [InlineData("NailedBat", 15)]
    public void Whatever_he_does_a_blow_still_lands(string weapon, int seed)
    {
        _bag.AddGround();
        Wear(weapon);
        DoAnything(seed, () => { });

        Destructable post = _bag.Place("""
            { components: [{ $type: "BoxCollider", size: [1, 3, 0.4] }, { $type: "Destructable", savable: false, maxHealth: 1000 }] }
            """).Get<Destructable>()!;
        Transform eye = Player.FPCamera.Transform;
        // Put before his eyes only after the random deeds, 1.2 m ahead and turned like his look,
        // so that a blow straight ahead meets it.
        post.Transform.Position = eye.Position + (eye.Forward * 1.2f);
        post.Transform.Rotation = eye.Rotation;
        _bag.Run(0.1f);
        Hub.Attack.TryStart();
        _bag.Run(0.1f);
        Hub.Attack.TryStop();
        _bag.Run(2f);
        // A tap is one blow and takes 30 to 60 of the 1000. The trigger held for 2 s must take
        // more, down to between 700 and 900.
        Assert.InRange(post.HealthAmount, 940f, 970f);
        Pull(2f);
        Assert.InRange(post.HealthAmount, 700f, 900f);
    }

    public void Dispose()
    {
        EventManager.Instance.OnFireBullet -= Count;
        EventManager.Instance.OnAmmoChanged -= CountSpent;
        _bag.Dispose();
    }

    /// <summary>Two hundred things at random, with a look after each; then the weapon comes back to hand.</summary>
    private void DoAnything(int seed, Action look)
    {
        var random = new Random(seed);
        // Starting and stopping an attack stand here twice, so they are drawn twice as often. Die
        // and SaveAndLoad have to stay the last two, because the draw below cuts them off by their
        // place.
        Action[] deeds =
        [
            () => Hub.Attack.TryStart(), () => Hub.Attack.TryStart(), () => Hub.Attack.TryStop(), () => Hub.Attack.TryStop(),
            () => Hub.Reload.TryStart(), () => Hub.Zoom.TryStart(), () => Hub.Zoom.TryStop(), Player.NextWeapon, Player.PreviousWeapon,
            Player.SwitchWeaponHideState, () => Hub.Binoculars.PingPong(), Die, SaveAndLoad,
        ];
        for (int i = 0; i < 200; i++)
        {
            // In about one turn of 12 all 13 deeds can be drawn. Otherwise the bound is 13 - 2 =
            // 11, and indices 0 to 10 leave out death and loading.
            deeds[random.Next(deeds.Length - (random.Next(12) == 0 ? 0 : 2))]();
            // Next excludes its upper bound, so this is 0.02 to 0.58 s: often short enough to cut
            // into a clip that still plays.
            _bag.Run(0.02f * random.Next(1, 30));
            look();
        }

        Hub.Attack.TryStop();
        Hub.Zoom.TryStop();
        Hub.Binoculars.TryStop();
        _bag.Run(5f);
        // The deeds can leave his hand empty, so he takes the next weapon up to three times, with
        // time to draw it.
        for (int i = 0; i < 3 && Player.UsedWeapon == null; i++)
        {
            Player.NextWeapon();
            _bag.Run(3f);
        }

        if (Player.UsedWeapon!.InHideState)
        {
            Player.SwitchWeaponHideState();
            _bag.Run(3f);
        }
    }

    private static void Die()
    {
        Player.DamageHandler.Damage(1000f);
        Player.Reborn();
    }

    private static void SaveAndLoad()
    {
        // No time runs between saving and loading. Afterwards the bag holds other objects, which
        // is why Held finds the weapon by its name.
        ItemHolderSaveHandler.Save();
        EventManager.Instance.SaveGame();
        EventManager.Instance.LevelReloadEnd();
    }

    private static void SetMisfireChance(float chance)
    {
        // Sets the field on the weapon in his hand by reflection, so a weapon has to be drawn
        // before this is called.
        ClassInfo.Of(Player.UsedWeapon!.GetType()).FindField("misfireChance")!.Info.SetValue(Player.UsedWeapon, chance);
    }

    private void Wear(string weapon)
    {
        _weapon = (WeaponItem)BagFixture.Carry(weapon).Item;
        // A weapon with an AmmoCount of 0 gets no rounds, and its Ammo is not touched.
        if (_weapon.AmmoCount > 0)
        {
            _weapon.SetFullAmmo();
            BagFixture.Carry(_weapon.Ammo!.PrefabName, Carried);
        }

        BagFixture.Wear(weapon);
        // Seeded just before the weapon is drawn, so that each run of a test meets the same
        // chance.
        Chance.Seed(1);
        _bag.Run(1.5f);
    }

    /// <summary>
    /// Ten more than a magazine, which lifts Reserve above the limit of 10 at which the random test
    /// refills.
    /// </summary>
    private void Refill() => BagFixture.Carry(Held.Ammo!.PrefabName, Held.AmmoCount + 10);

    /// <summary>
    /// The half second after the release belongs to the pull, so that a shot still on its way is
    /// counted before the caller looks.
    /// </summary>
    private void Pull(float seconds)
    {
        Hub.Attack.TryStart();
        _bag.Run(seconds);
        Hub.Attack.TryStop();
        _bag.Run(0.5f);
    }

    private void DoubleClick(string weapon)
    {
        Wear(weapon);
        SetMisfireChance(0f);
        // Two taps of 0.04 s with 0.04 s after each, so the second pull comes 0.08 s after the
        // first. Misfires are off, as a jam would also swallow a shot.
        for (int i = 0; i < 2; i++)
        {
            Hub.Attack.TryStart();
            _bag.Run(0.04f);
            Hub.Attack.TryStop();
            _bag.Run(0.04f);
        }
    }

    private void Count(Bullet bullet, Transform origin)
    {
        _bullets++;
        // Keeps the widest angle of all bullets, so a single stray one is enough to fail the
        // check.
        _astray = MathF.Max(_astray, Angles.Between(origin.Forward, Player.FPCamera.Transform.Forward));
    }

    /// <summary>
    /// Counts only a falling number: from 8 to 7 adds 1, while a reload from 7 to 8 gives -1, which
    /// Max turns into 0.
    /// </summary>
    private void CountSpent(int before, int after) => _spent += Math.Max(0, before - after);
}
