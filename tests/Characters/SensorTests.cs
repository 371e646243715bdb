/*
 * Runs a copied beast and its prey through sight, hearing, touch and damage, and checks which
 * events the sensors raise. The constructor writes both templates and the table of enmities, then
 * sets up a register. MakeBeast puts handlers on the sensors' events, and these write words into
 * _notes, which the tests compare in order. The prey stands on the x axis, so a test drives the
 * sensors by moving it and running the world.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Sensors;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>A creature of side 2 at the origin, and somebody of side 1 whom it may perceive.</summary>
public sealed class SensorTests : IDisposable
{
    private readonly TestContent _content = new();
    private readonly TestWorld _test = new();
    private readonly List<string> _notes = new();

    public SensorTests()
    {
        _content.Write("AI/Teams.asset", """
            { $type: "TeamsInfo", teams: [{ id: 1 }, { id: 2 }], enemies: [{ first: 1, second: 2 }] }
            """);
        _content.Write("Prey.object", """
            { name: "Prey", components: [
              { $type: "TargetScript", myTeamID: 1 },
              { $type: "VisualSensorDataProvider", visibilityPoints: [[0, 0, 0], [0, 2, 0]] },
              { $type: "SteadyNoise", volume: 10 }, { $type: "SphereCollider", radius: 0.2 },
              { $type: "TouchSensorDataProvider" }, { $type: "DamageSensorDataProvider" },
            ] }
            """);
        _content.Write("Beast.object", """
            { name: "Beast", components: [{ $type: "TargetScript", myTeamID: 2 }, { $type: "Destructable" }, { $type: "DamageSensor" }],
              children: [
                { name: "Eyes", components: [{ $type: "VisualSensor", radius: 10 }] },
                { name: "Ears", components: [
                  { $type: "SphereCollider", radius: 8, isTrigger: true }, { $type: "RigidBody", isKinematic: true }, { $type: "AudioSensor" }
                ] },
                { name: "Skin", components: [
                  { $type: "SphereCollider", radius: 1, isTrigger: true }, { $type: "RigidBody", isKinematic: true }, { $type: "TouchSensor" }
                ] },
              ] }
            """);
        new Entity("Register").Add<ControllerScript>();
    }

    [Fact]
    public void It_sees_who_is_near_and_not_hidden()
    {
        Entity beast = MakeBeast(), prey = Make("Prey", 10.1f);
        var eyes = beast.GetInChildren<VisualSensor>()!;
        _test.Run();
        // At 10.1 the prey is just outside the eyes' radius of 10; at exactly 10 it counts as
        // seen.
        Assert.Equal(0, eyes.VisibleCount);

        prey.Transform.Position = new Vector3(10f, 0f, 0f);
        _test.Run(2);
        Assert.Equal(["seen"], _notes);

        // First only his feet are hidden, then all of him.
        BoxCollider wall = Yard.Box("Wall", new Vector3(5f, 0f, 0f), new Vector3(0.5f, 1f, 4f));
        // The line to the upper visibility point passes the wall at height 1, above its top at
        // 0.5, and one clear point is enough to stay visible. With a height of 5 the wall reaches
        // 2.5 and cuts both lines.
        _test.Run();
        Assert.Equal(1, eyes.VisibleCount);
        wall.Size = new Vector3(0.5f, 5f, 4f);
        _test.Run();
        Assert.Equal(["seen", "hidden"], _notes);
        // Hidden isn't forgotten: the prey is still a target, found here through another provider
        // of its entity, but nobody is visible and index 0 gives null.
        Assert.True(eyes.HasTarget(prey.Get<TouchSensorDataProvider>()!) && eyes.GetVisible(0) is null);
    }

    [Fact]
    public void It_hears_feels_and_is_hurt()
    {
        Entity beast = MakeBeast(), prey = Make("Prey", 7f);
        _test.Run(20);
        Assert.Equal(["seen", "heard"], _notes);
        // The prey stays in sight from here on and SteadyNoise doesn't fade with distance, so
        // neither waiting nor the moves below may add "seen" or "heard".
        prey.Get<SteadyNoise>()!.volume = 9f;
        _notes.Clear();
        _test.Run(20);
        // At 1 the prey's sphere of 0.2 reaches into the skin of 1; at 3 there is a gap of 1.8.
        prey.Transform.Position = new Vector3(1f, 0f, 0f);
        _test.Run(3);
        prey.Transform.Position = new Vector3(3f, 0f, 0f);
        _test.Run(3);
        // The damage is reported before the call returns, without a run. The name ends in (Clone)
        // because the prey is a copy.
        beast.Get<IDamagable>()!.Damage(1f, null, DamageInfo.DamageType.Physical, prey.Get<TargetScript>());
        Assert.Equal(["touched", "let go", "hurt by Prey(Clone)"], _notes);
    }

    public void Dispose()
    {
        _test.Dispose();
        _content.Dispose();
    }

    private static Entity Make(string name, float place)
    {
        return Assets.Load<Entity>(name)!.Copy(new Vector3(place, 0f, 0f), Quaternion.Identity);
    }

    /// <summary>
    /// The handlers must be on before the first run, or an early "seen" would be missed.
    /// </summary>
    private Entity MakeBeast()
    {
        Entity beast = Make("Beast", 0f);
        beast.GetInChildren<VisualSensor>()!.OnBecomeVisible.Add(_ => _notes.Add("seen"));
        beast.GetInChildren<VisualSensor>()!.OnBecomeInvisible.Add(_ => _notes.Add("hidden"));
        beast.GetInChildren<AudioSensor>()!.OnDetected.Add(_ => _notes.Add("heard"));
        beast.GetInChildren<TouchSensor>()!.OnTouchStart.Add(_ => _notes.Add("touched"));
        beast.GetInChildren<TouchSensor>()!.OnTouchEnd.Add(_ => _notes.Add("let go"));
        beast.Get<DamageSensor>()!.OnDamage.Add(by => _notes.Add("hurt by " + (by == null ? "nobody" : by.Entity.Name)));
        return beast;
    }
}
