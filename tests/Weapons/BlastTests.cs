using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Decorations;
using Emberwold.Engine;
using Emberwold.Weaponry;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Blasts among things that note who was served: a radius of 10 m, damage 100 at the middle and 0 at the edge.</summary>
public sealed class BlastTests : IDisposable
{
    private const string Charge = """
        { $type: "Explosive", createTrigger: false, damageRadius: 10, damageOverDistance: [[0, 100], [1, 0]],
          forceOverDistance: [[0, 50], [1, 50]], explosionMask: ["Default"], blockingMask: ["Default"] }
        """;

    private readonly TestContent _content = new();
    private readonly TestWorld _test = new();
    private readonly Dictionary<string, Destructable> _things = new();

    public BlastTests()
    {
        Layers.Clear();
        UpdateManager.Init();
    }

    [Fact]
    public void Each_thing_is_served_once_unless_a_wall_shields_it()
    {
        Explosive charge = Place("Charge", Vector3.Zero, Charge).Get<Explosive>()!;
        Thing("Near", new Vector3(2f, 0f, 0f), """, { $type: "BoxCollider", size: [0.5, 2, 0.5] }, { $type: "BoxCollider" }""");
        Thing("Half way", new Vector3(0f, 0f, 5f));
        Thing("Far", new Vector3(0f, 0f, -10.9f));
        Place("Wall", new Vector3(-3f, 0f, 0f), """{ $type: "BoxCollider", size: [0.2, 4, 4] }""");
        Thing("Behind the wall", new Vector3(-5f, 0f, 0f));
        _test.Run(2);

        charge.Explode();

        Assert.Equal("Near 160, Half way 100, Far 0, Behind the wall 0", Describe());
    }

    [Fact]
    public void One_blast_sets_off_the_next_and_both_serve_everybody_once()
    {
        Explosive first = Place("First", Vector3.Zero, Charge).Get<Explosive>()!;
        Explosive second = Place("Second", new Vector3(4f, 0f, 0f), Charge).Get<Explosive>()!;
        Thing("Fuse", new Vector3(2f, 0f, 3f));
        _things["Fuse"].OnDamage.Add(_ => second.Explode());
        Thing("Between", new Vector3(2f, 0f, -1f));
        _test.Run(2);
        int blasts = 0;
        second.OnExplosion.Add(() => blasts++);
        _things["Fuse"].OnDamage.Add(_ =>
        {
            if (blasts > 3)
            {
                throw new InvalidOperationException("It never ends.");
            }
        });
        _things["Fuse"].HealthAmount = 60f;

        first.Explode();

        // The fuse is gone before the second blast could reach it again. Two times 77.6 and a half as somebody.
        Assert.Equal((1, true), (blasts, _things["Fuse"].IsDestroyed));
        Assert.Equal(310, Lost("Between"), 2f);
        Assert.Empty(_test.TakeErrors());
    }

    [Fact]
    public void A_reused_charge_forgets_who_stood_about_it()
    {
        Explosive charge = Place("Charge", Vector3.Zero, Charge.Replace("createTrigger: false, ", "")
            + """, { $type: "RigidBody", isKinematic: true }""").Get<Explosive>()!;
        Thing("Former", new Vector3(3f, 0f, 0f));
        Thing("Present", new Vector3(103f, 0f, 0f));
        _test.Run(4);
        charge.Entity.SetActive(false);
        charge.Transform.Position = new Vector3(100f, 0f, 0f);
        charge.Entity.SetActive(true);
        _test.Run(4);

        charge.Explode();

        Assert.Equal("Former 0, Present 140", Describe());
    }

    [Theory]
    [InlineData("TriggerDetonator", "delay: 0.5", false)]
    [InlineData("WireDetonator", "delay: 0.5, target: \"#far\"", false)]
    [InlineData("LaserDetonator", "delay: 0.2, maxDistance: 8, hitMask: [\"Default\"]", true)]
    public void Detonators_wait_until_they_are_armed_and_fire_once(string type, string fields, bool byAnything)
    {
        _content.Write("Mine.object", $$"""
            { components: [
                { $type: "{{type}}", {{fields}} },
                { $type: "SphereCollider", isTrigger: true, radius: {{(type == "TriggerDetonator" ? "1" : "0.01")}} } ],
              children: [{ id: "far", position: [0, 0, 6] }] }
            """);
        Detonator mine = Assets.Load<Entity>("Mine")!.Copy().Get<Detonator>()!;
        int fired = 0;
        mine.OnTrigger.Add(() => fired++);
        Entity stone = Place("Stone", new Vector3(50f, 0f, 0f), """{ $type: "BoxCollider" }, { $type: "RigidBody", useGravity: false }""");
        Entity walker = Place("Walker", new Vector3(50f, 0f, 0f),
            """{ $type: "BoxCollider" }, { $type: "RigidBody", useGravity: false }, { $type: "TargetMarker" }""");
        Vector3 there = new(0f, 0f, type == "TriggerDetonator" ? 0f : 3f);
        _test.Run(2);

        Assert.Equal(0, Cross(walker));
        _test.Run(50);
        Assert.Equal(byAnything ? 1 : 0, Cross(stone));
        Assert.Equal(1, Cross(walker));
        Assert.Equal(1, Cross(walker));

        int Cross(Entity who)
        {
            who.Transform.Position = there;
            _test.Run(3);
            who.Transform.Position = new Vector3(50f, 0f, 0f);
            _test.Run(3);
            return fired;
        }
    }

    public void Dispose()
    {
        _test.Dispose();
        _content.Dispose();
    }

    private Entity Place(string name, Vector3 position, string components)
    {
        _content.Write(name + ".object", $"{{ name: \"{name}\", components: [{components}] }}");
        return Assets.Load<Entity>(name)!.Copy(position, Quaternion.Identity);
    }

    private void Thing(string name, Vector3 position, string more = "")
    {
        Entity thing = Place(name, position,
            """{ $type: "BoxCollider" }, { $type: "Destructable", maxHealth: 1000, savable: false }""" + more);
        _things[name] = thing.Get<Destructable>()!;
    }

    /// <summary>A destructible thing is hurt as a thing and as somebody, so it loses twice what the curve says.</summary>
    private float Lost(string name) => 1000f - _things[name].HealthAmount;

    private string Describe() => string.Join(", ", _things.Keys.Select(name => $"{name} {Lost(name):0}"));
}
