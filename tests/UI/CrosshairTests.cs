/*
 * Checks what the crosshair takes for an enemy, when a weapon fires by itself, and how a sight
 * lines up with the eye. The constructor has the player stand on a floor with a loaded pistol in
 * hand, and the tests put colliders in front of the camera and let time run before they look. The
 * crosshair, player and bag are shared static instances owned by the fixture, which is disposed of
 * after each test.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The middle of the screen, and what is seen and held through sights, with the game's own pistol.</summary>
public sealed class CrosshairTests : IDisposable
{
    private readonly BagFixture _bag = new();
    private readonly WeaponItem _pistol;

    public CrosshairTests()
    {
        Yard.Box("Floor", Player.Instance!.Transform.Position - new Vector3(0f, 2f, 0f), new Vector3(40f, 1f, 40f));
        BagFixture.Carry("Cartridges9x18", 40);
        _pistol = (WeaponItem)BagFixture.Carry("ServicePistol").Item;
        // Fills the magazine, so that shots can be counted as what is missing from AmmoCount.
        _pistol.Ammo!.Count = _pistol.AmmoCount;
        BagFixture.Wear("ServicePistol");
        // Gives the pistol time to be in hand before a test begins.
        Run(1f);
    }

    private static FPPlayerEventHandler Hub => Player.Instance!.FPPlayer;

    private static Crosshair Crosshair => Crosshair.CurrentCrosshair!;

    /// <summary>
    /// Only the first case counts as an enemy. The others fail by distance, by layer, or by a wall
    /// halfway, at 10 of 20.
    /// </summary>
    [Theory]
    [InlineData("Enemy", 20f, "", true)]
    [InlineData("Hostile", 150f, "", false)]
    [InlineData("Friendly", 20f, "", false)]
    [InlineData("Enemy", 20f, "Default", false)]
    public void It_knows_an_enemy_that_can_be_hit(string layer, float distance, string wall, bool isEnemy)
    {
        Place(layer, distance);
        if (wall != "")
        {
            Place(wall, distance * 0.5f);
        }

        Run(0.1f);
        Assert.Equal(isEnemy, Crosshair.AimingEnemy);

        UIManager.Instance!.OnInventoryButtonClick();
        Run(0.1f);
        // An open bag must both end the aiming and hide the crosshair's image.
        Assert.False(Crosshair.AimingEnemy || Crosshair.Entity.Get<Image>()!.ComponentEnabled);
    }

    [Fact]
    public void A_beast_that_is_a_friend_is_no_enemy()
    {
        TargetScript beast = Place("Enemy", 20f).Add<TargetScript>();
        // The layer stays Enemy throughout, so the change further down can come only from the
        // personal relation.
        beast.SetPersonalRelation(Player.Instance!.TargetScript!.myTeamID, Relation.Enemy);
        Run(0.1f);
        Assert.True(Crosshair.AimingEnemy);

        beast.SetPersonalRelation(Player.Instance.TargetScript.myTeamID, Relation.Friend);
        Run(0.1f);
        Assert.False(Crosshair.AimingEnemy);
    }

    [Fact]
    public void A_weapon_that_fires_by_itself_does_so_at_enemies_only()
    {
        Entity controls = FireByItself();
        Run(1f);
        // Nothing is aimed at yet, so a full second must not cost a single round.
        Assert.Equal(_pistol.AmmoCount, _pistol.Ammo!.Count);

        Entity enemy = Place("Enemy", 10f);
        Run(3f);
        int left = _pistol.Ammo.Count;
        Assert.InRange(left, 0, _pistol.AmmoCount - 3);

        Objects.Destroy(enemy);
        // Allows half a second for the firing to stop. Only what is spent after that counts
        // against it.
        Run(0.5f);
        left = _pistol.Ammo.Count;
        Run(1f);
        Assert.Equal((left, false), (_pistol.Ammo.Count, Hub.Attack.Active));

        // He goes on by mouse, and holds the trigger as long as he likes.
        controls.SetActive(false);
        // A full magazine rules out that the weapon stays silent for want of rounds.
        _pistol.SetFullAmmo();
        _bag.Test.World.Input.Press(Key.MouseLeft, down: true);
        Run(0.1f);
        Assert.True(Hub.Attack.Active);
        _bag.Test.World.Input.Press(Key.MouseLeft, down: false);
        Run(0.1f);
        Assert.False(Hub.Attack.Active);
    }

    [Fact]
    public void A_bow_that_fires_by_itself_looses_and_a_jammed_gun_is_left_alone()
    {
        FireByItself();
        Place("Enemy", 10f);
        Weapon gun = Player.Instance!.UsedWeapon!;
        // With a chance of 1 the very first shot jams the gun.
        ClassInfo.Of(gun.GetType()).FindField("misfireChance")!.Info.SetValue(gun, 1f);
        int notices = 0;
        // Kept in a variable so that the same delegate can be taken off again.
        Action<string> count = _ => notices++;
        EventManager.Instance.OnNotice += count;
        Run(2f);
        EventManager.Instance.OnNotice -= count;
        // In two seconds only one round is spent and one notice given, so the trigger isn't pulled
        // again on a jammed gun.
        Assert.Equal((1, _pistol.AmmoCount - 1), (notices, _pistol.Ammo!.Count));

        // Taken off, it makes room in his hand for the next.
        Outfit.Instance!.TakeOffItem(_pistol, playSound: false);
        BagFixture.Carry("Arrows", 5);
        BagFixture.Carry("HuntingBow");
        BagFixture.Wear("HuntingBow");
        Run(4f);
        // Of five arrows one to three are left, so at least two went and the bow did not empty the
        // bag.
        Assert.InRange(BagFixture.Bag.Items.Where(static item => item.PrefabName == "Arrows").Sum(static item => item.Count), 1, 3);
    }

    [Fact]
    public void A_sight_is_on_the_weapon_and_before_the_eye_while_it_is_attached()
    {
        Entity weapon = Player.Instance!.UsedWeapon!.Entity;
        // The sight is part of the weapon's model from the start and is merely switched on and
        // off.
        Entity sight = weapon.FindInChildren("reflex")!;
        Assert.False(sight.IsActive);

        IconItem piece = BagFixture.Carry("ReflexSight");
        IconItem icon = BagFixture.Find(BagFixture.Bag.Grid, "ServicePistol");
        Assert.True(icon.IsAllowed(piece, fromFastSlot: false));
        icon.OnItemDrop(piece, fromFastSlot: false);
        Run(0.1f);
        // The variable is never set to null here; the comparison holds because the icon was
        // destroyed when its piece went onto the weapon.
        Assert.True(sight.IsActive && piece == null);
        // The place is taken by the reflex sight, so another one is refused.
        Assert.False(icon.IsAllowed(BagFixture.Carry("Scope"), fromFastSlot: false));

        Hub.Zoom.TryStart();
        Run(1f);
        // A point on the sight, seen from the camera. X and Y say how far it lies off the line of
        // sight, at most 0.002; the depth doesn't matter.
        Vector3 pane = Player.Instance.FPCamera.Transform.PointToLocal(sight.Transform.PointToWorld(new Vector3(0f, 0.019f, 0.013f)));
        Assert.InRange(new Vector2(pane.X, pane.Y).Length(), 0f, 0.002f);
        Hub.Zoom.TryStop();
        Run(1f);

        ItemActions.Detach(_pistol, BagFixture.Make("ReflexSight"));
        Run(0.1f);
        Assert.False(sight.IsActive);
        Assert.Single(BagFixture.Bag.Items, item => item.PrefabName == "ReflexSight");
    }

    public void Dispose() => _bag.Dispose();

    /// <summary>
    /// Puts a collider of the given layer straight ahead of the camera, reckoned from where it
    /// looks at that moment.
    /// </summary>
    private static Entity Place(string layer, float distance)
    {
        Transform eyes = Player.Instance!.FPCamera.Transform;
        var body = new Entity(layer) { Layer = Layers.Find(layer) };
        body.Transform.Position = eyes.Position + (eyes.Forward * distance);
        body.Add<BoxCollider>();
        return body;
    }

    /// <summary>Gives the controls for fingers.</summary>
    private Entity FireByItself()
    {
        // The controls must be active and have run before the button's instance is used. They are
        // returned so that a test can switch them off.
        Entity controls = UIManager.Instance!.Entity.FindInChildren("Touch controls")!;
        controls.SetActive(true);
        Run(0.1f);
        AutoShootButton.Instance!.OnPointerDown(new PointerEvent());
        return controls;
    }

    private void Run(float seconds) => _bag.Run(seconds);
}
