/*
 * Checks when spawners let creatures come, by counting what is in the test world. The constructor
 * writes a rat and a den that spawns by hand; a test copies the den with Make, asks it for a pack
 * or leaves it to a PopulationSystem, runs the world and counts again.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Population;
using Xunit;

namespace Emberwold.Tests;

/// <summary>A den from which two rats come at a time.</summary>
public sealed class SpawnerTests : IDisposable
{
    private readonly TestContent _content = new();
    private readonly TestWorld _test = new();

    public SpawnerTests()
    {
        _content.Write("Rat.object", """{ components: [{ $type: "NPCSaver" }, { $type: "PopulationNPCHandler" }] }""");
        _content.Write("Den.object", """
            { components: [{ $type: "Spawner", manual: true, maxCount: 3, sets: [
              { objectsToSpawn: [{ objectToSpawn: "Rat" }, { objectToSpawn: "Rat" }] },
            ] }] }
            """);
    }

    /// <summary>
    /// Searches anew at each read, so a count taken after a run is the present one.
    /// </summary>
    private static List<NPCSaver> Rats => Objects.FindAll<NPCSaver>();

    [Fact]
    public void A_pack_comes_as_long_as_the_latest_is_small()
    {
        Spawner den = Make("Den", 0f).Get<Spawner>()!;
        Spawner.UseAll();
        // The den is manual, so UseAll passes it over. It has to be used itself, and its pack
        // comes with the next run.
        _test.Run(2);
        Assert.Empty(Rats);

        den.Use(false);
        Assert.Empty(Rats);
        _test.Run();
        Assert.Equal(2, Rats.Count);
        // maxCount doesn't cut a pack short: 2 are there, fewer than 3, so a whole second pair
        // comes and makes 4.
        den.Use(false);
        _test.Run();
        Assert.Equal(4, Rats.Count);
        // Together these two calls bring one pair, not two. Clear then takes four of the six away.
        den.SpawnImmediately();
        den.Use(false);
        _test.Run();
        Assert.Equal(6, Rats.Count);
        den.Clear();
        _test.Run();
        Assert.Equal(2, Rats.Count);
    }

    [Fact]
    public void The_dead_keep_nobody_away()
    {
        _content.Write("Wolf.object", """
            { components: [{ $type: "NPCSaver" }, { $type: "AnimalHealth", state: { currentHealth: 10 } }] }
            """);
        _content.Write("Lair.object", """
            { components: [
              { $type: "Spawner", manual: true, maxCount: 1, sets: [{ objectsToSpawn: [{ objectToSpawn: "Wolf" }] }] },
              { $type: "MonstersOnMapCondition", count: 0, objectsToCheck: ["Wolf"] },
            ] }
            """);
        Spawner lair = Make("Lair", 0f).Get<Spawner>()!;
        // The lair is used twice but may hold one living wolf, and Single below fails if a second
        // has come.
        for (int i = 0; i < 2; i++)
        {
            lair.Use(false);
            _test.Run();
        }

        Objects.FindAll<AnimalHealth>().Single().DealDamage(10f, null);
        lair.Use(false);
        _test.Run();
        // The dead wolf is still found by its AnimalHealth, so 2 means one body and one newcomer.
        Assert.Equal(2, Objects.FindAll<AnimalHealth>().Count);
    }

    [Fact]
    public void Life_keeps_to_the_player()
    {
        TestPlayer.Make();
        Entity system = new("Population");
        // The dens become children before PopulationSystem is added. The one at 10 gets its pair,
        // the one at 60 is too far away.
        Make("Den", 10f).Transform.SetParent(system.Transform);
        Make("Den", 60f).Transform.SetParent(system.Transform);
        system.Add<PopulationSystem>();
        _test.Run(600);
        Assert.Equal(2, Rats.Count);
        Assert.All(Rats, rat => Assert.InRange(rat.Transform.Position.X, 9f, 11f));

        // The limit for staying lies between 49 and 51.
        Rats[0].Transform.Position = new Vector3(49f, 0f, 0f);
        Rats[1].Transform.Position = new Vector3(51f, 0f, 0f);
        _test.Run(60);
        Assert.Equal(49f, Rats.Single().Transform.Position.X);
    }

    public void Dispose()
    {
        _test.Dispose();
        _content.Dispose();
    }

    private static Entity Make(string template, float place)
    {
        return Assets.Load<Entity>(template)!.Copy(new Vector3(place, 0f, 0f), Quaternion.Identity);
    }
}
