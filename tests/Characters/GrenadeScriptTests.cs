/*
 * Throws a grenade at a spot between two men and checks where it lands, who runs and who is hurt.
 * The constructor writes the blast, the grenade and the man as content, which the test then loads
 * and copies into a world with flat ground. One man stands open and the other behind a wall, both
 * 2 m from the spot, so only the wall makes the difference between them.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>A grenade that somebody throws at a man 14 m away.</summary>
public sealed class GrenadeScriptTests : IDisposable
{
    private readonly TestContent _content = new();
    private readonly TestWorld _test = new();

    public GrenadeScriptTests()
    {
        Layers.Clear();
        _content.Write("AI/Teams.asset", """{ $type: "TeamsInfo", teams: [{ id: 1 }] }""");
        _content.Write("Blast.object", """
            { components: [{ $type: "ExplosionScript", damage: 50, layerMask: 1, shouldDoSingleHitboxDamage: true }] }
            """);
        _content.Write("Grenade.object", """
            {
              components: [
                { $type: "SphereCollider", radius: 0.1 }, { $type: "RigidBody", mass: 0.5, angularDrag: 12, drag: 0 },
                { $type: "GrenadeScript", explosion: "Blast", layerMask: 1 },
              ],
            }
            """);
        _content.Write("Man.object", """
            {
              components: [{ $type: "TargetScript", myTeamID: 1 }, { $type: "HealthScript", canStagger: false }, { $type: "NotingMind" }],
              children: [
                { layer: 9, position: [0, 0.5, 0], components: [{ $type: "BoxCollider", size: [0.3, 0.3, 0.3] }, { $type: "HitBox" }] },
                { layer: 9, position: [0, 1, 0], components: [{ $type: "BoxCollider", size: [0.3, 0.3, 0.3] }, { $type: "HitBox" }] },
              ],
            }
            """);
        UpdateManager.Init();
        new Entity("Register").Add<ControllerScript>();
        Yard.Box("Ground", new Vector3(0f, -0.5f, 0f), new Vector3(60f, 1f, 60f));
    }

    [Fact]
    public void It_comes_down_where_it_is_meant_to_and_hurts_who_is_not_shielded()
    {
        Entity near = MakeMan(2f), shielded = MakeMan(-2f);
        // The wall is 0.2 m thick at x = -1.2, between the spot at x = 0 and the man at x = -2. It
        // reaches from z = 12 to 16 and 3 m up, so it covers him completely.
        Yard.Box("Wall", new Vector3(-1.2f, 1f, 14f), new Vector3(0.2f, 4f, 4f));
        Entity grenade = Assets.Load<Entity>("Grenade")!.Copy(new Vector3(0f, 1.5f, 0f), Quaternion.Identity);
        _test.Run(10);
        // Until it gets a target the grenade has to stay at its height instead of falling.
        Assert.Equal(1.5f, grenade.Transform.Position.Y, 0.01f);

        grenade.SendMessage("SetTarget", new Vector3(0f, 0f, 14f));
        // With a radius of 0.1 its centre lies 0.1 m up when it rests, so 0.15 is reached just
        // about when it lands.
        while (grenade.Transform.Position.Y > 0.15f)
        {
            _test.Run();
        }

        Assert.InRange(Vector3.Distance(grenade.Transform.Position, new Vector3(0f, 0f, 14f)), 0f, 0.6f);
        // Stopped here, it can't roll on and change its distance to the men before it goes off.
        grenade.Get<RigidBody>()!.Velocity = Vector3.Zero;
        _test.Run(150);
        Assert.Contains("runs", near.Get<NotingMind>()!.notes);
        Assert.DoesNotContain("runs", shielded.Get<NotingMind>()!.notes);
        // The open man loses 15 to 45 points, less than the full 50 of the blast.
        Assert.InRange(near.Get<HealthScript>()!.health, 55f, 85f);
        Assert.Equal(100f, shielded.Get<HealthScript>()!.health);
    }

    public void Dispose()
    {
        _test.Dispose();
        _content.Dispose();
    }

    private static Entity MakeMan(float aside)
    {
        return Assets.Load<Entity>("Man")!.Copy(new Vector3(aside, 0f, 14f), Quaternion.Identity);
    }
}
