/*
 * Puts the player into damage zones, a damage field and a safe place, and checks his health, his
 * poisoning and whether his weapon may come up. The constructor lays a floor, stands him at the
 * origin and gives him a new spawn. Each test then builds its hazard, lets frames run through the
 * bag fixture and reads the player's handlers. Zones notice him only while frames run, so a test
 * must run some after each change before it looks.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What hazards do to the player by where he stands and what he wears.</summary>
public sealed class HazardTests : IDisposable
{
    /// <summary>
    /// Scales both the damage and the dose of the table below: 20 health there is a loss of 13
    /// here, which leaves him 87.
    /// </summary>
    private const float Difficulty = 0.65f;

    private readonly TestContent _content = new();
    private readonly BagFixture _bag;

    public HazardTests()
    {
        // The folders open so far are copied before the fixture is made and opened again behind
        // its own, so that content from both can be loaded.
        string[] own = [.. Assets.Folders];
        _bag = new BagFixture();
        Assets.Open([.. Assets.Folders, .. own]);
        Yard.Box("Floor", new Vector3(0f, -0.5f, 0f), new Vector3(60f, 1f, 60f));
        Stand(Vector3.Zero);
        Player.DamageHandler.NewSpawn();
    }

    private static Player Player => Player.Instance!;

    /// <summary>
    /// In a field of 20 health and 30 dose a second, 4 m wide, two blows within a second. The strength falls from 1 in the middle
    /// to 0 at the edge, as 1 − 3d² + 2d³.
    /// </summary>
    [Theory]
    [InlineData(DamageInfo.DamageType.Heat, 0f, "", 20f, 0f)]
    [InlineData(DamageInfo.DamageType.Heat, 1f, "", 16.875f, 0f)]
    [InlineData(DamageInfo.DamageType.Heat, 2f, "", 10f, 0f)]
    [InlineData(DamageInfo.DamageType.Heat, 3.6f, "", 0.56f, 0f)]
    [InlineData(DamageInfo.DamageType.Heat, 4.6f, "", 0f, 0f)]
    [InlineData(DamageInfo.DamageType.Heat, 0f, "LeatherJacket", 19f, 0f)]
    [InlineData(DamageInfo.DamageType.Psycho, 0f, "LeatherJacket", 20f, 0f)]
    [InlineData(DamageInfo.DamageType.Psycho, 0f, "StoneEmber", 18f, 0f)]
    [InlineData(DamageInfo.DamageType.Chemical, 0f, "GasMask", 15f, 30f)]
    [InlineData(DamageInfo.DamageType.Chemical, 2f, "GasMask StoneEmber", 6.5f, 15f)]
    [InlineData(DamageInfo.DamageType.Radiation, 2f, "GasMask", 9f, 15f)]
    public void A_field_hurts_by_its_distance_and_what_is_worn(
        DamageInfo.DamageType kind, float distance, string worn, float damage, float dose)
    {
        // An empty string gives no items and he wears nothing, while "GasMask StoneEmber" gives
        // two.
        foreach (string item in worn.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            BagFixture.Wear(BagFixture.Carry(item));
        }

        MakeZone(kind);
        Stand(new Vector3(distance, 0f, 0f));
        // With the three frames in Stand he spends 56 frames in the field. The numbers hold only
        // if exactly two blows fall in that time, so a change here or to injuryTime can shift them
        // all.
        _bag.Test.Run(53);
        // The two levels are added up so that one dose column serves for both chemical and
        // radiation fields.
        float poisoned = Player.RadiationHandler.Level + Player.ToxicityHandler.Level;
        // At 1 m of 4, d is 0.25 and the strength 1 − 0.1875 + 0.03125 = 0.84375. That makes
        // 16.875 of the 20, and times 0.65 a loss of about 10.97 health.
        Assert.Equal(damage * Difficulty, 100f - Player.DamageHandler.CurrentHealth, 0.12f);
        Assert.Equal(dose * Difficulty, poisoned, 0.12f);
    }

    /// <summary>Also when the world switches it off round him, and on again.</summary>
    [Fact]
    public void A_field_that_is_switched_off_lets_go_and_has_him_again_later()
    {
        DamageZone zone = MakeZone(DamageInfo.DamageType.Heat);
        _bag.Test.Run(60);
        zone.Entity.SetActive(false);
        float health = Player.DamageHandler.CurrentHealth;
        _bag.Test.Run(60);
        // Compared without tolerance, since even one weak blow after the switch would change his
        // health.
        Assert.Equal((health, false), (Player.DamageHandler.CurrentHealth, zone.Active));
        zone.Entity.SetActive(true);
        _bag.Test.Run(60);
        Assert.True(Player.DamageHandler.CurrentHealth < health);
    }

    [Fact]
    public void Weapons_stay_down_in_a_safe_place_whoever_else_comes_and_goes()
    {
        PlayerWeapon weapons = Player.WeaponHolder!;
        BagFixture.Carry("ServicePistol");
        BagFixture.Wear("ServicePistol");
        var zone = new Entity("Safe place");
        zone.Add<BoxCollider>().IsTrigger = true;
        zone.Get<BoxCollider>()!.Size = new Vector3(6f);
        zone.Add<SafeZone>();
        _bag.Test.Run(3);
        Assert.True(weapons.CanUnhideWeapon);
        // Standing in the zone does not bar weapons by itself: he may still draw before this call,
        // and no longer after it.
        EventManager.Instance.LoadFinalStage();
        _bag.Test.Run(3);
        Assert.False(weapons.CanUnhideWeapon);
        // He enters the box, which reaches 3 m from the origin, and then leaves it. If the zone
        // took his leaving for the player's, weapons would be allowed again.
        RigidBody passer = Yard.Box("Passer-by", new Vector3(1f, 1f, 0f), Vector3.One).WithBody(isKinematic: true);
        _bag.Test.Run(3);
        passer.Transform.Position = new Vector3(20f, 1f, 0f);
        _bag.Test.Run(3);
        Assert.False(weapons.CanUnhideWeapon);
        _bag.Test.Run(40);
        Assert.False(weapons.IsInHand);
        Stand(new Vector3(9f, 0f, 0f));
        Assert.True(weapons.CanUnhideWeapon);
        Stand(Vector3.Zero);
        // Destroyed with the player inside, the zone must release him just as it does when he
        // walks out.
        Objects.Destroy(zone);
        _bag.Test.Run(2);
        Assert.True(weapons.CanUnhideWeapon);
    }

    [Fact]
    public void A_touch_that_hurts_does_so_at_once_and_until_it_is_switched_off()
    {
        var touch = new Entity("Touch");
        touch.Add<SphereCollider>().Radius = 2f;
        DamageField field = touch.Add<DamageField>();
        _bag.Test.Run(3);
        // Read after only three frames, so a value below 100 shows that the first hurt does not
        // wait.
        float first = Player.DamageHandler.CurrentHealth;
        _bag.Test.Run(60);
        float later = Player.DamageHandler.CurrentHealth;
        field.Deactivate();
        _bag.Test.Run(60);
        Assert.True(first < 100f && later < first);
        Assert.Equal((later, DamageField.STATE.Disabled), (Player.DamageHandler.CurrentHealth, field.State));
    }

    public void Dispose()
    {
        // Taken down in the reverse order of their making.
        _bag.Dispose();
        _content.Dispose();
    }

    private DamageZone MakeZone(DamageInfo.DamageType kind)
    {
        // With two dollar signs only {{kind}} is filled in, and the single braces stay part of the
        // object's text.
        _content.Write("Zone.object", $$"""
            { components: [
              { $type: "SphereCollider", radius: 4 },
              { $type: "DamageZone", damageType: "{{kind}}", damage: 20, power: 30, injuryTime: 0.5 },
            ] }
            """);
        return Assets.Load<Entity>("Zone")!.Copy().Get<DamageZone>()!;
    }

    private void Stand(Vector3 place)
    {
        // Sets him down slightly above the floor and runs three frames, so that triggers have
        // noticed his coming or going when the caller looks.
        Player.FPController.SetPosition(place + new Vector3(0f, 0.05f, 0f));
        _bag.Test.Run(3);
    }
}
