/*
 * Plays a cinder hound in a small level made for it: hunting, fleeing, dying and being saved. The
 * constructor lays out floor, wall, rock and waypoints and builds the navigation mesh; the tests
 * then move the player about and let time pass with RunUntil. Bites are seen by comparing the
 * player's health with its maximum, so a test that expects no further bite resets it first. Hound
 * and Health look their objects up anew at each use.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.AI;
using Emberwold.Decorations;
using Emberwold.Engine;
using Emberwold.Sensors;
using Xunit;

namespace Emberwold.Tests;

/// <summary>A cinder hound on open ground between four waypoints, and the player far away to the south, behind a wall.</summary>
public sealed class CinderHoundTests : IDisposable
{
    /// <summary>
    /// Behind the wall at z -50, which is 4 high and as wide as the floor, so the hound can't see
    /// the player here.
    /// </summary>
    private static readonly Vector3 hidden = new(0f, 0.05f, -60f);

    private readonly PlayedLevel _level;

    public CinderHoundTests()
    {
        // The floor is 1 thick with its middle at -0.5, so its top is at height 0. The rock's top
        // is at 3, and the waypoints form a square from z 2 to z 26 around the hound at z 10.
        _level = new PlayedLevel("Den", """
            { template: "Yard/Block", position: [0, -0.5, 0], scale: [60, 1, 140] },
            { template: "Yard/Block", position: [0, 2, -50], scale: [60, 4, 1] },
            { template: "Player/Player", position: [0, 0.05, -60] },
            { template: "Creatures/CinderHound", position: [0, 0, 10] },
            { template: "Yard/Block", name: "Rock", position: [20, 1.5, 14], scale: [2, 3, 2] },
            { name: "Waypoint", position: [-12, 0, 2], components: [{ $type: "Waypoint" }] },
            { name: "Waypoint", position: [12, 0, 2], components: [{ $type: "Waypoint" }] },
            { name: "Waypoint", position: [12, 0, 26], components: [{ $type: "Waypoint" }] },
            { name: "Waypoint", position: [-12, 0, 26], components: [{ $type: "Waypoint" }] },
            """, seed: 3);
        Objects.FindFirst<NavigationSurface>()!.BuildNow();
        _level.Test.Run(20);
    }

    private static MonsterAI Hound => Objects.FindFirst<MonsterAI>()!;

    /// <summary>
    /// The saver on the same entity tells the hound's health from that of other things that can be
    /// destroyed. Single throws unless exactly one is found.
    /// </summary>
    private static Destructable Health => Objects.FindAll<Destructable>().Single(each => each.Entity.Get<NPCSaver>() != null);

    [Fact]
    public void It_hunts_whom_it_sees_and_goes_back_to_its_waypoints_when_he_is_gone()
    {
        Player.Instance!.FPController.SetPosition(new Vector3(0f, 0.05f, -4f));
        var health = Player.Instance.Entity.Get<FPPlayerDamageHandler>()!;
        Assert.True(RunUntil(12f, () => health.CurrentHealth < health.MaxHealth), "It has never bitten him");

        health.Reset();
        Player.Instance.FPController.SetPosition(hidden);
        // The condition is never met, so this just lets 8 seconds pass, in which the hound may
        // give up the hunt.
        RunUntil(8f, () => false);
        // One walk could be the rest of the hunt; the second round shows that it keeps walking.
        foreach (int round in new[] { 1, 2 })
        {
            Vector3 place = Hound.Transform.Position;
            Assert.True(RunUntil(25f, () => Vector3.Distance(place, Hound.Transform.Position) > 8f), $"It stands still in round {round}");
            // The waypoints' own range with some room around it. A hound still after the player
            // would leave it towards the wall.
            Assert.InRange(Hound.Transform.Position.Z, -4f, 30f);
        }

        Assert.Equal(health.MaxHealth, health.CurrentHealth);
    }

    [Fact]
    public void It_waits_for_nobody_on_a_rock_and_bites_who_comes_down()
    {
        // Just above the top of the rock, where it can't be reached.
        Player.Instance!.FPController.SetPosition(new Vector3(20f, 3.05f, 14f));
        var health = Player.Instance.Entity.Get<FPPlayerDamageHandler>()!;
        Assert.False(RunUntil(8f, () => health.CurrentHealth < health.MaxHealth));
        // On the floor, 2.5 beside the rock, whose near side is at x 19.
        Player.Instance.FPController.SetPosition(new Vector3(16.5f, 0.05f, 14f));
        Assert.True(RunUntil(8f, () => health.CurrentHealth < health.MaxHealth), "It passes him by");
    }

    /// <summary>Whether it walks about, bites him, or has just run off for a moment because somebody has touched it.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(0, true)]
    [InlineData(10, false)]
    public void Badly_hurt_it_runs_from_him(int touches, bool bites)
    {
        var health = Player.Instance!.Entity.Get<FPPlayerDamageHandler>()!;
        if (bites)
        {
            Player.Instance.FPController.SetPosition(new Vector3(0f, 0.05f, 3f));
            Assert.True(RunUntil(12f, () => health.CurrentHealth < health.MaxHealth));
            // Bites before the flight are wanted in this case; only those after it must show at
            // the end.
            health.Reset();
        }

        for (int i = 0; i < touches; i++)
        {
            Hound.Entity.GetInChildren<TouchSensor>()!.OnTouchStart.Raise(Player.Instance!.Entity.Get<TouchSensorDataProvider>()!);
        }

        // The hound has 240 in all, as the save test shows with 90 taken and 150 left. So 35
        // remain: badly hurt, but alive.
        Health.GetDamage(205f, Vector3.Zero, null);
        Player.Instance!.FPController.SetPosition(new Vector3(0f, 0.05f, 0f));
        // The player stands at z 0, so beyond z 20 the hound has run away from him and past its
        // starting place.
        Assert.True(RunUntil(10f, () => Hound.Transform.Position.Z > 20f));
        Assert.Equal(health.MaxHealth, health.CurrentHealth);
    }

    [Fact]
    public void Dead_it_lies_where_it_fell()
    {
        // Follows the hit box rather than the hound's own transform, since it shows where the body
        // lies.
        Transform chest = Hound.Entity.GetInChildren<AnimalHitBox>()!.Transform;
        Health.GetDamage(300f, Vector3.Zero, null);
        // Time to fall. Only then is the place noted, so the fall itself doesn't count as
        // movement.
        RunUntil(4f, () => false);
        Vector3 place = chest.Position;
        Player.Instance!.FPController.SetPosition(new Vector3(0f, 0.05f, 4f));
        RunUntil(4f, () => false);
        Assert.InRange(Vector3.Distance(place, chest.Position), 0f, 0.1f);
        // Low enough to be lying, and not below the floor.
        Assert.InRange(chest.Position.Y, 0f, 0.6f);

        // Alive it growls every 14 seconds at the latest.
        Assert.False(RunUntil(20f, () => Hound.Entity.GetAllInChildren<AudioSource>().Exists(static source => source.IsPlaying)));
    }

    /// <summary>It is made anew with its level, as hurt as it was; a dead one doesn't come back.</summary>
    [Theory]
    [InlineData(90f, 150f)]
    [InlineData(300f, null)]
    public void A_save_knows_how_it_is(float damage, float? left)
    {
        Health.GetDamage(damage, Vector3.Zero, null);
        // Saving, the start of loading and the new start of the creatures follow each other as the
        // handler needs them; the frames between let each start take effect.
        var handler = Objects.FindFirst<NPCSaveHandler>()!;
        handler.StartAI();
        _level.Test.Run(5);
        handler.SaveGame();
        handler.OnStartLoad();
        handler.StartAI();
        _level.Test.Run(5);
        float[] found = Objects.FindAll<Destructable>().Where(each => each.Entity.Get<NPCSaver>() != null)
            .Select(each => each.HealthAmount).ToArray();
        // The whole list is compared, so a second hound beside the one made anew would fail too.
        // No number means that none may be left.
        Assert.Equal(left is { } health ? [health] : [], found);
    }

    public void Dispose() => _level.Dispose();

    /// <summary>
    /// Runs frames of 0.04 seconds, 25 to the second, until the condition holds or the time is up.
    /// It asks before each frame and once more at the end, so the condition must be free of side
    /// effects. What it returns is whether the condition holds now.
    /// </summary>
    private bool RunUntil(float seconds, Func<bool> isDone)
    {
        for (float time = 0f; time < seconds && !isDone(); time += 0.04f)
        {
            _level.Test.Run(1, 0.04f);
        }

        return isDone();
    }
}
