/*
 * Checks how damage is split between shields and health, what a hit box makes of it, and when
 * repeated harm turns a stranger into an enemy. MakePerson writes a person of a given side with
 * extra fields for his HealthScript and loads him. The tests then hurt him through HealthScript or
 * his HitBox and read health, shields and relations. Sides 1 and 2 start without being enemies, so
 * each enmity seen here comes from damage.
 */
using System;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>People of side 1, whom 2 is at peace with. Their heads count double.</summary>
public sealed class HealthScriptTests : IDisposable
{
    private readonly TestContent _content = new();
    private readonly TestWorld _test = new();

    public HealthScriptTests()
    {
        _content.Write("AI/Teams.asset", """{ $type: "TeamsInfo", teams: [{ id: 1 }, { id: 2 }] }""");
        UpdateManager.Init();
        new Entity("Register").Add<ControllerScript>();
    }

    /// <summary>
    /// Unless a case says otherwise, shields start at 25. Without blocking, a hit of 30 empties
    /// them and still takes 30 health. With blocking, 20 leaves 5, and a further 10 takes those 5
    /// and then 5 health. After 10 and a wait they are full again, so the next 10 leaves 15.
    /// </summary>
    [Theory]
    [InlineData("shieldsBlockDamage: false", "30", "70, 0")]
    [InlineData("shieldsBlockDamage: true", "20", "100, 5")]
    [InlineData("shieldsBlockDamage: true", "20 10", "95, 0")]
    [InlineData("shieldsBlockDamage: true", "10 wait 10", "100, 15")]
    [InlineData("shields: 40", "30 wait wait wait wait", "70, 40")]
    public void Shields_tell_how_hard_he_is_pressed(string fields, string hits, string left)
    {
        HealthScript health = MakePerson(1, fields).Entity.Get<HealthScript>()!;
        foreach (string hit in hits.Split(' '))
        {
            if (hit == "wait")
            {
                // Six seconds, enough to refill 10 points of shields. The last case waits four
                // times to get back to 40.
                _test.Run(300);
            }
            else
            {
                health.Damage(float.Parse(hit, CultureInfo.InvariantCulture));
            }
        }

        Assert.Equal(left, string.Create(CultureInfo.InvariantCulture, $"{health.health:0}, {health.shields:0}"));
    }

    /// <summary>
    /// Ten points cost 40 health as a bullet and all 100 as an explosion, so the type of damage
    /// counts besides the box's multiplier of 2.
    /// </summary>
    [Theory]
    [InlineData(DamageInfo.DamageType.Bullet, 60f)]
    [InlineData(DamageInfo.DamageType.Explosion, 0f)]
    public void A_limb_has_a_share_of_its_own(DamageInfo.DamageType type, float left)
    {
        TargetScript person = MakePerson(1);
        HitBox head = person.Entity.GetInChildren<HitBox>()!;
        head.Damage(10f, null, type, null);
        Assert.Equal(left, person.Entity.Get<HealthScript>()!.health);
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("isAllowedToBeKilled: true", false)]
    public void Whoever_hurts_him_too_often_is_his_enemy(string fields, bool isMatterOfSides)
    {
        TargetScript person = MakePerson(1, fields), friend = MakePerson(1), stranger = MakePerson(2);
        HealthScript health = person.Entity.Get<HealthScript>()!;
        // Someone of his own side may do 90 points of harm without becoming an enemy.
        health.RegisterDamage(friend, 90f, null);
        health.RegisterDamage(stranger, 39f, null);
        Assert.True(TargetScript.IsFriends(person, stranger));

        // The harm adds up: 39 is still forgiven, and one more point makes 40 and an enemy.
        // Whether his whole side turns as well depends on isAllowedToBeKilled, which the friend's
        // relation shows.
        health.RegisterDamage(stranger, 1f, null);
        Assert.True(TargetScript.IsEnemies(person, stranger));
        Assert.Equal(isMatterOfSides, TargetScript.IsEnemies(friend, stranger));
        Assert.True(TargetScript.IsFriends(person, friend));

        // Making peace also starts the count afresh, so it takes another 40 points to become his
        // enemy again.
        person.SetPersonalRelation(stranger.myTeamID, Relation.Friend);
        health.RegisterDamage(stranger, 39f, null);
        Assert.True(TargetScript.IsFriends(person, stranger));
        health.RegisterDamage(stranger, 1f, null);
        Assert.True(TargetScript.IsEnemies(person, stranger));
    }

    [Fact]
    public void Who_is_switched_off_takes_neither_harm_nor_sides()
    {
        TargetScript spared = MakePerson(1, "$enabled: false"), stranger = MakePerson(2);
        HealthScript health = spared.Entity.Get<HealthScript>()!;
        // 200 points would kill him and are far above the 40 that make an enemy, yet neither may
        // happen while his HealthScript is disabled.
        spared.Entity.GetInChildren<HitBox>()!.ApplyDamage(200f, 0f, Vector3.UnitZ, stranger);
        Assert.Equal((100f, false), (health.health, health.IsDead));
        Assert.True(TargetScript.IsFriends(spared, stranger));
    }

    public void Dispose()
    {
        _test.Dispose();
        _content.Dispose();
    }

    private TargetScript MakePerson(int team, string fields = "")
    {
        // Numbered by how many people exist already, so each one gets a file of his own and keeps
        // his own fields.
        string name = "Person" + Objects.FindAll<TargetScript>().Count();
        _content.Write($"{name}.object", $$"""
            {
              components: [{ $type: "TargetScript", myTeamID: {{team}} }, { $type: "HealthScript", canStagger: false, {{fields}} }],
              children: [{ components: [{ $type: "BoxCollider" }, { $type: "HitBox", damageMultiplyer: 2 }] }],
            }
            """);
        return Assets.Load<Entity>(name)!.Copy().Get<TargetScript>()!;
    }
}
