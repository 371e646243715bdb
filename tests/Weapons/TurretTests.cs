/*
 * Builds a turret from prefabs written as text and checks how its joint, idle sweep, eye and gun
 * work together. The eye's events stop and restart the sweep, and each event of eye and gun also
 * adds a word to _notes, so that the tests can compare their order. Make places the targets and
 * gives each a side; the teams asset makes sides 1 and 2 enemies. The constructor has to write
 * these assets before a test loads them.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Decorations;
using Emberwold.Engine;
using Emberwold.Turret;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>A turret of side 1 that looks along z, with a range of 20 m, and others about it.</summary>
public sealed class TurretTests : IDisposable
{
    private readonly TestContent _content = new();
    private readonly TestWorld _test = new();
    private readonly List<string> _notes = new();

    public TurretTests()
    {
        Layers.Clear();
        UpdateManager.Init();
        _content.Write("AI/Teams.asset", """
            { $type: "TeamsInfo", teams: [{ id: 1 }, { id: 2 }], enemies: [{ first: 1, second: 2 }] }
            """);
        // The eye's trigger reaches 40 m and the gun only 20 m, so somebody can be in sight
        // without being fired at. A blocking mask of 16 is the bit of layer 4 (1 << 4), on which
        // the test puts its wall.
        _content.Write("Turret.object", """
            { name: "Turret", components: [{ $type: "TargetScript", myTeamID: 1 }], children: [{ name: "Head",
              components: [
                { $type: "TurretJoint", forwardAxisScaller: 1, rotationSpeed: 120, speedModifierOverDistance: [[0, 1]] },
                { $type: "TurretJointAngleConstraint" }, { $type: "TurretIdleController" },
                { $type: "StationaryGun", shootingRate: 10, shootingMask: ["Default"], bulletInfo: { damage: 1, fireRange: 20 } } ],
              children: [{ name: "Eye",
                components: [
                  { $type: "RigidBody", isKinematic: true }, { $type: "TurretTargetProvider", visibilityBlockingMask: 16 } ],
                children: [{ components: [{ $type: "SphereCollider", isTrigger: true, radius: 40 }] }] }] }] }
            """);
        _content.Write("Somebody.object", """
            { components: [
              { $type: "BoxCollider" }, { $type: "Destructable", savable: false }, { $type: "TargetMarker" }, { $type: "TargetScript" } ] }
            """);
        new Entity("Register").Add<ControllerScript>();
    }

    [Fact]
    public void It_sweeps_from_limit_to_limit_until_it_is_told_to_stop()
    {
        TurretJoint head = MakeTurret();
        var angles = new List<float>();
        for (int i = 0; i < 200; i++)
        {
            _test.Run();
            angles.Add(head.Angle);
        }

        // The prefab writes no limits, so -60 and 60 are the constraint's defaults. The comparison
        // is exact: the sweep has to reach both and may not pass either.
        Assert.Equal((-60f, 60f), (angles.Min(), angles.Max()));
        head.Entity.Get<TurretIdleController>()!.StopIdle();
        float last = head.Angle;
        _test.Run(10);
        Assert.Equal(last, head.Angle);
    }

    [Fact]
    public void It_turns_to_the_nearest_enemy_in_sight_and_fires_as_far_as_it_can()
    {
        TurretJoint head = MakeTurret();
        // From the turret the friend is 4 m away, the hidden one 8 m, the enemy about 13.4 m and
        // the farther one about 19 m. All are in range, so the choice must come from side, sight
        // and distance, in spite of two who are nearer.
        Destructable friend = Make(1, new Vector3(0f, 0f, 4f)), hidden = Make(2, new Vector3(8f, 0f, 0f));
        Destructable enemy = Make(2, new Vector3(-12f, 0f, -6f)), farther = Make(2, new Vector3(6f, 0f, 18f));
        new Entity("Wall") { Layer = 4, Transform = { Position = new Vector3(5f, 0f, 0f) } }.Add<BoxCollider>().Size = new Vector3(0.5f, 3f, 3f);
        _test.Run(150);

        Assert.Equal((true, true, true, true), (enemy.HealthAmount < 100f, IsWhole(friend), IsWhole(hidden), IsWhole(farther)));
        // The enemy's position serves as the direction to it, because the turret stands at the
        // origin.
        Assert.InRange(Angles.Between(head.Transform.Forward, enemy.Transform.Position), 0f, 1f);
        Assert.Equal(["in sight", "fires"], _notes);

        // Just out of range it is still watched.
        enemy.Transform.Position = new Vector3(0f, 0f, -20.1f);
        // Both enemies are now beyond the gun's 20 m but within the eye's 40 m, so the gun must
        // rest and no "out of sight" may follow yet.
        farther.Transform.Position = new Vector3(0f, 0f, -21f);
        _test.Run(100);
        Assert.Equal(["in sight", "fires", "rests"], _notes);
        Objects.Destroy(enemy.Entity);
        Objects.Destroy(farther.Entity);
        _test.Run(40);
        Assert.Equal(["in sight", "fires", "rests", "out of sight"], _notes);
    }

    public void Dispose()
    {
        _test.Dispose();
        _content.Dispose();
    }

    /// <summary>
    /// The prefab sets no health, so 100 is what a Destructable starts with, and the least damage
    /// makes this false.
    /// </summary>
    private static bool IsWhole(Destructable thing) => thing.HealthAmount == 100f;

    private TurretJoint MakeTurret()
    {
        Entity turret = Assets.Load<Entity>("Turret")!.Copy();
        TurretTargetProvider eye = turret.GetInChildren<TurretTargetProvider>()!;
        StationaryGun gun = turret.GetInChildren<StationaryGun>()!;
        TurretIdleController idle = turret.GetInChildren<TurretIdleController>()!;
        // The idle controller turns the same head that aims, so it has to stop while there is a
        // target and go on when there is none.
        eye.OnInSight.Add(idle.StopIdle);
        eye.OnOutOfSight.Add(idle.StartIdle);
        eye.OnInSight.Add(() => _notes.Add("in sight"));
        eye.OnOutOfSight.Add(() => _notes.Add("out of sight"));
        gun.OnStartShooting.Add(() => _notes.Add("fires"));
        gun.OnStopShooting.Add(() => _notes.Add("rests"));
        return turret.GetInChildren<TurretJoint>()!;
    }

    private static Destructable Make(int side, Vector3 place)
    {
        Entity somebody = Assets.Load<Entity>("Somebody")!.Copy(place, Quaternion.Identity);
        // One prefab serves both sides, so each copy gets its own before a frame runs.
        somebody.Get<TargetScript>()!.myTeamID = side;
        return somebody.Get<Destructable>()!;
    }
}
