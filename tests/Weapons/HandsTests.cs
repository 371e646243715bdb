/*
 * Starts one deed of the player's hands, interrupts it with another and checks that no state,
 * weapon or round is left hanging. Deeds go through the event hub, the player's methods or
 * simulated keys, mouse and fingers, and take effect as _bag.Run lets time pass. Most tests
 * therefore wear a weapon, wait about 1.5 seconds until it is in hand, act, wait again and
 * compare. The static helpers reach the player through Player.Instance, so the fixture has to
 * exist before they are used.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What the player does with his hands before they have finished something else.</summary>
public sealed class HandsTests : IDisposable
{
    private readonly BagFixture _bag = new();
    private readonly Dictionary<string, Action> _deeds;

    public HandsTests()
    {
        _bag.AddGround();
        // The deeds given as methods of Player are bound to the instance that exists here, while
        // the lambdas look the hub up when they run. A grenade is taken by holding its key, which
        // the test has to release.
        _deeds = new Dictionary<string, Action>
        {
            ["reload"] = () => Hub.Reload.TryStart(), ["aim"] = () => Hub.Zoom.TryStart(), ["fire"] = () => Hub.Attack.TryStart(),
            ["change"] = Player.PreviousWeapon, ["put away"] = Player.SwitchWeaponHideState, ["look far"] = () => Hub.Binoculars.TryStart(),
            ["climb"] = () => Hub.Climb.Start(), ["take a grenade"] = () => _bag.Test.World.Input.Press(Key.T, true), ["die"] = Die,
        };
    }

    private static Player Player => Player.Instance!;

    private static FPPlayerEventHandler Hub => Player.FPPlayer;

    /// <summary>
    /// This is empty once the weapon has been put away, so it tells what is seen and not what is
    /// worn.
    /// </summary>
    private static IEnumerable<Weapon> InView => Player.WeaponHolder!.Entity.GetAllInChildren<Weapon>();

    private Thrower Arm => Player.Entity.GetInChildren<Thrower>()!;

    /// <summary>
    /// The second deed comes after a pause of 0.1 to 0.3 seconds, while the first is still under
    /// way.
    /// </summary>
    [Theory]
    [InlineData("ServicePistol", "change", 0.1f, "reload")]
    [InlineData("Carbine", "change", 0.1f, "aim")]
    [InlineData("Carbine", "change", 0.1f, "look far")]
    [InlineData("ServicePistol", "change", 0.1f, "climb")]
    [InlineData("HuntingRifle", "put away", 0.3f, "reload")]
    [InlineData("RepeatingShotgun", "look far", 0.1f, "reload")]
    [InlineData("Revolver", "reload", 0.1f, "put away")]
    [InlineData("RepeatingShotgun", "reload", 0.1f, "climb")]
    [InlineData("DoubleShotgun", "fire", 0.3f, "put away")]
    [InlineData("HuntingRifle", "aim", 0.2f, "change")]
    [InlineData("ServicePistol", "take a grenade", 0.2f, "climb")]
    [InlineData("ServicePistol", "take a grenade", 0.2f, "die")]
    public void Nothing_stays_begun_and_nothing_is_lost(string gun, string first, float pause, string second)
    {
        // The companion must be another weapon than the one under test: a gun whose name ends in
        // Pistol gets the carbine, the others get the pistol.
        WeaponItem[] weapons = [Wear(gun.EndsWith("Pistol", StringComparison.Ordinal) ? "Carbine" : "ServicePistol"), Wear(gun)];
        BagFixture.Carry("Grenade", 3);
        BagFixture.Wear("Grenade");
        // The grenade was worn last, so the gun under test is chosen explicitly.
        Player.SetWeapon(weapons[1]);
        _bag.Run(2f);
        // One round is enough for a shot and leaves a reload something to do.
        Array.ForEach(weapons, static weapon => weapon.Ammo!.Count = 1);

        _deeds[first]();
        _bag.Run(pause);
        _deeds[second]();
        _bag.Run(1f);
        // Taken hands imply that no weapon is seen; free hands allow either.
        Assert.True(!Player.AreHandsTaken || !InView.Any(), "A weapon is in view, though his hands are taken.");
        // Everything is let go, whether or not this row began it. The grenade's key goes up only
        // now, and the count of 3 below shows that this throws none.
        _bag.Test.World.Input.Press(Key.T, false);
        Hub.Attack.TryStop();
        Hub.Zoom.TryStop();
        Hub.Binoculars.TryStop();
        Hub.Climb.Stop();
        _bag.Run(2f);
        // The call is a switch: without the check it would hide a weapon that is already out.
        if (Player.UsedWeapon!.InHideState)
        {
            Player.SwitchWeaponHideState();
            _bag.Run(1f);
        }

        Assert.Equal((false, false, 3), (Hub.Zoom.Active, Arm.IsThrowing, BagFixture.Find(BagFixture.Bag.Grid, "Grenade").Item.Count));
        Weapon inHand = Assert.Single(InView);
        Assert.Equal((Player.UsedWeapon, false), (inHand, Player.WeaponHolder!.GetWeapon(0)!.InHideState));
        // A last reload proves that the hands still work: within 7 seconds the magazine is full
        // and the reload has ended.
        Hub.Reload.TryStart();
        _bag.Run(7f);
        Assert.Equal((inHand.Item.AmmoCount, false), (inHand.Item.Ammo!.Count, Hub.Reload.Active));
    }

    [Fact]
    public void A_weapon_that_was_put_away_comes_back_by_its_number()
    {
        Wear("ServicePistol");
        _bag.Run(1.5f);
        Player.SwitchWeaponHideState();
        _bag.Run(1.5f);
        // The magazine is emptied while the weapon is hidden, and even so the reload button must
        // stay away.
        Player.UsedWeapon!.Item.Unload();
        Assert.Empty(InView);
        Assert.False(IsShown("Reload"));

        Hub.WearWeapon.TryStart(Player.WeaponHolder!.GetWeaponIndex(Player.UsedWeapon!.Item));
        _bag.Run(1.5f);
        Assert.Single(InView);
    }

    [Fact]
    public void A_heavy_weapon_ends_his_run_and_takes_the_buttons_for_it()
    {
        Wear("ServicePistol");
        Wear("RotaryGun");
        _bag.Run(1f);
        // The run begins with the pistol in hand, so it is the change to the heavy weapon that
        // must end it.
        Hub.Run.Start();
        Player.NextWeapon();
        _bag.Run(1.5f);
        Assert.Equal((false, false, false), (Hub.Run.Active, IsShown("Run"), IsShown("Jump")));
        // Putting the binoculars away must not bring back a button that the heavy weapon has
        // taken.
        UIManager.Instance!.OnBinocularsOff();
        Assert.False(IsShown("Run"));

        Player.PreviousWeapon();
        _bag.Run(1.5f);
        Assert.Equal((true, true), (IsShown("Run"), IsShown("Jump")));
    }

    /// <summary>Another one, of the gamepad or the mouse, fires on.</summary>
    [Theory]
    [InlineData("Fire", Key.L, false)]
    [InlineData("Fire with the left thumb", Key.L, false)]
    [InlineData("Fire", Key.GamepadRightTrigger, true)]
    [InlineData("Fire", Key.MouseLeft, true)]
    public void A_trigger_that_goes_from_below_a_finger_is_let_go(string trigger, Key pressed, bool firesOn)
    {
        Wear("AssaultRifle");
        InputState input = _bag.Test.World.Input;
        input.PutFinger(1, new Vector2(700f, 400f));
        _bag.Run(1.5f);
        input.PutFinger(2, FindMiddle(trigger));
        _bag.Run(0.3f);
        Assert.True(Hub.Attack.Active);
        // Finger 2 stays on the trigger throughout, so it is the pressed key that decides. L takes
        // the touch controls away and ends the fire, while the gamepad's trigger and the mouse
        // button hold it themselves until they are released.
        input.Press(pressed, down: true);
        _bag.Run(0.5f);
        Assert.Equal(firesOn, Hub.Attack.Active);
        input.Press(pressed, down: false);
        _bag.Run(0.1f);
        Assert.False(Hub.Attack.Active);
    }

    [Fact]
    public void The_list_of_weapons_that_a_finger_has_opened_goes_with_his_controls()
    {
        Wear("AssaultRifle");
        InputState input = _bag.Test.World.Input;
        Tap(new Vector2(700f, 400f));
        _bag.Run(1.5f);
        Tap(FindMiddle("Weapon panel"));
        Assert.NotNull(Objects.FindByName("Carried weapon(Clone)"));
        // A key of the keyboard takes the touch controls away, and the open list has to go with
        // them.
        input.Click(Key.W);
        _bag.Run(0.1f);
        Assert.Null(Objects.FindByName("Carried weapon(Clone)"));

        // Time passes between touch and release, so that the game sees both.
        void Tap(Vector2 place)
        {
            input.PutFinger(1, place);
            _bag.Run(0.1f);
            input.MoveFinger(1, place, TouchPhase.Ended);
            _bag.Run(0.1f);
        }
    }

    /// <summary>Elsewhere it fires.</summary>
    [Fact]
    public void A_click_of_the_freed_cursor_on_a_tool_does_nothing_else()
    {
        WeaponItem rifle = Wear("AssaultRifle");
        InputState input = _bag.Test.World.Input;
        _bag.Run(1.5f);
        input.Click(Key.Z);
        _bag.Run(0.1f);
        input.MoveMouse(FindMiddle("Backpack tool"), Vector2.One);
        // The button stays down for 0.3 seconds, time enough for the rifle to fire. A full
        // magazine afterwards shows that the click reached the backpack alone.
        Press(Key.MouseLeft, true);
        Press(Key.MouseLeft, false);
        Assert.Equal((true, rifle.AmmoCount), (BagFixture.Bag.isActive, rifle.Ammo!.Count));
    }

    [Fact]
    public void Binoculars_on_their_way_up_give_way_to_the_palmtop()
    {
        Wear("Carbine");
        _bag.Run(1.5f);
        Hub.Binoculars.TryStart();
        // After 0.05 seconds the binoculars are begun but not yet up, which is the state that the
        // palmtop has to end.
        _bag.Run(0.05f);
        Objects.FindFirst<PaltopButton>()!.ShowPalmtop();
        _bag.Run(1f);
        Assert.Equal((true, false), (Palmtop.IsOpen, Hub.Binoculars.Active));
    }

    [Fact]
    public void A_pause_lets_the_trigger_go()
    {
        WeaponItem rifle = Wear("AssaultRifle");
        _bag.Run(1.5f);
        Press(Key.MouseLeft, true);
        Assert.True(Hub.Attack.Active && rifle.Ammo!.Count < rifle.AmmoCount);
        _bag.Test.World.Input.Click(Key.P);
        _bag.Run(0.1f);
        // The button goes up during the pause. If the attack had outlived the pause, the rounds
        // would go on falling after the second click of P.
        Press(Key.MouseLeft, false);
        _bag.Test.World.Input.Click(Key.P);
        _bag.Run(0.1f);
        int rounds = rifle.Ammo.Count;
        _bag.Run(0.5f);
        Assert.Equal((false, rounds), (Hub.Attack.Active, rifle.Ammo.Count));
    }

    [Fact]
    public void A_finger_on_the_screen_doesnt_hold_the_trigger_of_the_mouse()
    {
        Wear("AssaultRifle");
        _bag.Run(1.5f);
        Press(Key.MouseLeft, true);
        _bag.Test.World.Input.PutFinger(1, new Vector2(800f, 500f));
        _bag.Run(0.1f);
        Assert.True(Hub.Attack.Active);
        Press(Key.MouseLeft, false);
        Assert.False(Hub.Attack.Active);
    }

    [Fact]
    public void Nobody_aims_while_he_fills_a_drum()
    {
        Wear("Revolver").Ammo!.Count = 2;
        _bag.Run(1.5f);
        Hub.Reload.TryStart();
        _bag.Run(1.4f);
        // The reload already counts as ended while the drum is still being filled, so a check of
        // Reload.Active alone would let him aim. TryStart is itself the attempt, and 3 seconds
        // later the same call succeeds.
        Assert.Equal((false, false), (Hub.Reload.Active, Hub.Zoom.TryStart()));
        _bag.Run(3f);
        Assert.True(Hub.Zoom.TryStart());
    }

    [Fact]
    public void His_shots_are_seen_to_fly()
    {
        Wear("ServicePistol");
        _bag.Run(1.5f);
        Hub.Attack.TryStart();
        _bag.Run(0.1f);
        // The angle is measured from the camera and not from the muzzle, as the player sees it.
        Vector3 way = Assert.Single(Objects.FindAll<SFX.Tracer>()).Transform.Position - Player.FPCamera.Transform.Position;
        Assert.InRange(Angles.Between(way, Player.FPCamera.Transform.Forward), 0f, 3f);
    }

    /// <summary>However rounds come and go.</summary>
    [Fact]
    public void The_rounds_on_the_hud_are_those_that_he_has()
    {
        // No spare rounds are carried at first, so the 20 picked up are the whole reserve.
        WeaponItem pistol = Wear("ServicePistol", 0);
        string rounds = pistol.Ammo!.PrefabName;
        _bag.Run(1f);
        pistol.Ammo.Count = 5;
        EventManager.Instance.PickUp(BagFixture.Make(rounds, 20));
        Assert.Equal(("5/20", true), (Shown("Rounds"), IsShown("Reload")));

        Assert.True(ItemActions.ReloadWeapon(Icon("ServicePistol"), Icon(rounds)));
        // The pistol holds 8: with 5 in it, it takes 3 and leaves 17 of the 20. The button goes
        // because the magazine is full, though rounds remain.
        Assert.Equal(("8/17", false), (Shown("Rounds"), IsShown("Reload")));
    }

    /// <summary>A thing that he holds must not push him out of its way.</summary>
    [Fact]
    public void Who_takes_a_grenade_stays_where_he_is()
    {
        BagFixture.Carry("Grenade", 3);
        BagFixture.Wear("Grenade");
        _bag.Run(1f);
        Vector3 place = Player.Transform.Position;
        _deeds["take a grenade"]();
        _bag.Run(0.5f);
        Assert.True(Arm.IsThrowing);
        // The places must be exactly equal, so even a slight push fails.
        Assert.Equal(place, Player.Transform.Position);
    }

    public void Dispose() => _bag.Dispose();

    private void Press(Key key, bool isDown)
    {
        _bag.Test.World.Input.Press(key, isDown);
        _bag.Run(0.3f);
    }

    /// <summary>
    /// No time passes between death and rebirth, so whatever was begun has to be ended by these two
    /// calls.
    /// </summary>
    private static void Die()
    {
        Player.DamageHandler.Damage(1000f);
        Player.Reborn();
    }

    private static IconItem Icon(string name) => BagFixture.Find(BagFixture.Bag.Grid, name);

    private static Entity OnHud(string name) => UIManager.Instance!.Entity.FindInChildren(name)!;

    private static Vector2 FindMiddle(string control) => Buttons.FindMiddle(OnHud(control));

    private static bool IsShown(string button) => OnHud(button).IsSelfActive;

    private static string Shown(string text) => OnHud(text).Get<Text>()!.Content;

    /// <summary>
    /// SetFullAmmo comes before Ammo is read, whose PrefabName tells which rounds fit. With rounds
    /// at 0 none are carried. The item is returned so that a test can change its count.
    /// </summary>
    private static WeaponItem Wear(string weapon, int rounds = 60)
    {
        var item = (WeaponItem)BagFixture.Carry(weapon).Item;
        item.SetFullAmmo();
        if (rounds > 0)
        {
            BagFixture.Carry(item.Ammo!.PrefabName, rounds);
        }

        BagFixture.Wear(weapon);
        return item;
    }
}
