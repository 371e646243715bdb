/*
 * Tests when a gun fires and how it reloads, without a person's mind behind it. MakeGun writes and
 * loads the gun, places the enemy through MakePerson and sets target and awareness by hand. The
 * tests then only let the world run and read the rounds left and the gun's state.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>A gun of side 1 that looks along z to somebody of side 2, 20 m away. 3 belongs to nobody's enemies.</summary>
public sealed class GunScriptTests : IDisposable
{
    private readonly TestContent _content = new();
    private readonly TestWorld _test = new();

    public GunScriptTests()
    {
        Layers.Clear();
        _content.Write("AI/Teams.asset", """
            { $type: "TeamsInfo", teams: [{ id: 1 }, { id: 2 }, { id: 3 }], enemies: [{ first: 1, second: 2 }] }
            """);
        UpdateManager.Init();
        new Entity("Register").Add<ControllerScript>();
    }

    /// <summary>
    /// The enemy stands at 20 m. A box of one metre at 18.5 m ends 1 m before him and counts as his
    /// cover, while the same box at 8 m holds the fire. A person of side 3 at 8 m does so too.
    /// </summary>
    [Theory]
    [InlineData("nothing", 0f, true)]
    [InlineData("a wall", 8f, false)]
    [InlineData("the stone behind which he hides", 18.5f, true)]
    [InlineData("a friend", 8f, false)]
    public void He_fires_at_enemies_and_their_cover_only(string between, float place, bool fires)
    {
        if (between == "a friend")
        {
            MakePerson(3, place);
        }
        else if (place > 0f)
        {
            Yard.Box("Wall", new Vector3(0f, 0f, place), Vector3.One);
        }

        GunScript gun = MakeGun();
        _test.Run(100);
        // The magazine starts with 4 rounds, so fewer than 4 means that he has fired. The name of
        // the case is compared as well, so that a failure shows it.
        Assert.Equal((between, fires), (between, gun.currentBulletsUntilReload < 4));
    }

    [Fact]
    public void An_empty_magazine_takes_its_time()
    {
        GunScript gun = MakeGun();
        float reloads = 0f, rounds = 4f;
        for (int i = 0; i < 600; i++)
        {
            _test.Run();
            rounds = MathF.Min(rounds, gun.currentBulletsUntilReload);
            // Each step lasts 0.02 s, so this adds up the seconds spent reloading. One reload of 1
            // s is about 50 steps, and the lower bound of 0.9 allows for a few less.
            reloads += gun.IsReloading ? 0.02f : 0f;
            Assert.False(gun.IsReloading && gun.IsFiring);
        }

        // Twelve seconds: at least one magazine, and no shot without a round.
        Assert.Equal(0f, rounds);
        Assert.InRange(reloads, 0.9f, 5f);
    }

    public void Dispose()
    {
        _test.Dispose();
        _content.Dispose();
    }

    /// <summary>
    /// With 10000 health the enemy outlasts the whole test. The file is named after the side, so a
    /// second person of the same side uses the same content.
    /// </summary>
    private Entity MakePerson(int team, float place)
    {
        _content.Write($"Person{team}.object", $$"""
            {
              components: [{ $type: "TargetScript", myTeamID: {{team}} }, { $type: "HealthScript", health: 10000, canStagger: false }],
              children: [{ layer: 9, components: [{ $type: "BoxCollider" }, { $type: "HitBox" }] }],
            }
            """);
        return Assets.Load<Entity>($"Person{team}")!.Copy(new Vector3(0f, 0f, place), Quaternion.Identity);
    }

    private GunScript MakeGun()
    {
        // 512 is the bit of layer 9, on which MakePerson puts the hit boxes, and 513 adds layer 0.
        // Dispersion 0 keeps the shots on the line.
        _content.Write("Gun.object", """
            {
              components: [{ $type: "TargetScript", myTeamID: 1 }, {
                $type: "GunScript", bulletSpawn: "#muzzle", targetMask: 512, checkMask: 513, shootingMask: 513,
                bulletsUntilReload: 4, reloadTime: 1, minPauseTime: 0.2, randomPauseTimeAdd: 0.2, bulletInfo: { dispersion: 0 },
              }],
              children: [{ id: "muzzle" }],
            }
            """);
        Entity enemy = MakePerson(2, 20f);
        GunScript gun = Assets.Load<Entity>("Gun")!.Copy().Get<GunScript>()!;
        (gun.targetTransform, gun.LOSTargetTransform, gun.aware) = (enemy.Transform, enemy.Transform, true);
        return gun;
    }
}
