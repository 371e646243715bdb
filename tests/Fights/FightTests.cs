/*
 * Checks raiders in the fight yard, first in single situations and then in whole fights. The
 * constructor clears the yard of the raiders it comes with, switches off the player's input and
 * builds the ways, so that a test decides alone who is there and where he stands. Single tests
 * fetch raiders with Bring and step the world themselves, mostly counting shots by a falling
 * number of rounds. Every_fight_ends_and_is_fair leaves stepping and judging to Fight and reuses
 * one world for all seeds.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>
/// Raiders against the player, whatever he does and however long a frame is. EMBERWOLD_FIGHTS=200 ./test plays two hundred fights
/// instead of eighteen.
/// </summary>
public sealed class FightTests : IDisposable
{
    /// <summary>
    /// Frames per second.
    /// </summary>
    private static readonly int[] rates = [30, 60, 144];

    private readonly ITestOutputHelper _output;
    private readonly ShippedWorld _test = new();

    public FightTests(ITestOutputHelper output)
    {
        _output = output;
        Chance.Seed(1);
        _test.World.Scenes.Load("FightYard");
        _test.Run(5);
        Objects.FindAll<BaseScript>().ForEach(static mind => Objects.DestroyNow(mind.Entity));
        // Input would otherwise compete with the tests, which set his place themselves.
        Player.Instance!.Entity.Get<FPInput>()!.ComponentEnabled = false;
        Objects.FindFirst<NavigationSurface>()!.BuildNow();
        _test.Run(20);
    }

    [Fact]
    public void Who_comes_too_near_is_struck()
    {
        Player player = Player.Instance!;
        player.FPController.SetPosition(new Vector3(20f, 0f, 0f));
        GunScript gun = Bring(new Vector3(20f, 0f, 1.2f)).gunScript;
        int rounds = gun.currentBulletsUntilReload;
        for (int i = 0; i < 150 && player.FPPlayer.Health.Get() > 99f; i++)
        {
            _test.Run();
        }

        // He has to lose between 1 and 30 health. The unchanged rounds then show that it was a
        // blow and not a bullet.
        Assert.InRange(player.FPPlayer.Health.Get(), 70f, 99f);
        Assert.Equal(rounds, gun.currentBulletsUntilReload);
    }

    /// <summary>One goes into the enemy's side by the level's way, the other fires from where the level wants him.</summary>
    [Fact]
    public void A_level_can_say_from_where_they_fight()
    {
        Vector3[] way = [new(14f, 0f, 6f), new(17f, 0f, -4f)];
        var place = new Vector3(-9f, 0f, 3f);
        BaseScript flanker = Bring(new Vector3(4f, 0f, 10f)), gunner = Bring(new Vector3(-4f, 0f, 10f));
        flanker.Entity.Add<FlankBehaviour>().SetNodes(Array.ConvertAll(way, static at => MakePoint(at)));
        gunner.Entity.Add<SuppressBehaviour>().SetTransformPos(MakePoint(place));
        Player.Instance!.FPController.SetPosition(new Vector3(0f, 0f, -11f));
        int passed = 0, rounds = gunner.gunScript.currentBulletsUntilReload, shots = 0;
        for (int i = 0; i < 600; i++)
        {
            // Restores him in each frame, so that the fight lasts for all 20 seconds.
            Player.Instance.Entity.Get<FPPlayerDamageHandler>()!.Reset();
            _test.Run(1, 1f / 30f);
            // Only the next point is compared, so the points count just in their order. The first
            // condition also keeps the index within the array.
            passed += passed < way.Length && Vector3.Distance(flanker.Transform.Position, way[passed]) < 5.2f ? 1 : 0;
            bool hasFired = gunner.gunScript.currentBulletsUntilReload < rounds;
            rounds = gunner.gunScript.currentBulletsUntilReload;
            // Shots count only within 2 m of the place that the level gave him, not those fired on
            // the way there.
            shots += hasFired && Vector3.Distance(gunner.Transform.Position, place) < 2f ? 1 : 0;
        }

        Assert.Equal(way.Length, passed);
        // When the way is done, the flanker must have gone over to ordinary fighting.
        Assert.IsType<BattleBehaviour>(flanker.combatBehaviour);
        Assert.True(shots > 3, $"{shots} shots");
    }

    [Fact]
    public void Who_has_a_corner_leans_out_of_it_to_fire()
    {
        var corner = new Vector3(2f, 0f, 13f);
        // Leaves only the cover within 3 m of the corner, before the raider arrives and can choose
        // another.
        Objects.FindAll<CoverNodeScript>().FindAll(node => Vector3.Distance(node.myPosition, corner) > 3f)
            .ForEach(static node => node.DeActivateNode());
        Player.Instance!.FPController.SetPosition(new Vector3(2f, 0f, -4f));
        BaseScript raider = Bring(new Vector3(6f, 0f, 15.5f));
        raider.useAdvancedCover = true;
        _test.Run(2);
        raider.animationScript.animator.RestsUnseen = false;
        int rounds = raider.gunScript.currentBulletsUntilReload, shots = 0;
        for (int i = 0; i < 500; i++)
        {
            _test.Run(1, 1f / 30f);
            bool leans = raider.animationScript.animator.GetState(0).Name.StartsWith("Lean", StringComparison.Ordinal);
            // Compares with the rounds of the frame before, so a shot counts only if he leans in
            // the same frame.
            shots += leans && raider.gunScript.currentBulletsUntilReload < rounds ? 1 : 0;
            rounds = raider.gunScript.currentBulletsUntilReload;
        }

        Assert.True(shots > 1, $"{shots} shots");
    }

    [Fact]
    public void Who_is_hit_while_he_throws_drops_a_grenade_that_goes_off()
    {
        Player.Instance!.TargetScript!.SetInactive();
        BaseScript raider = Bring(new Vector3(0f, 0f, 10f));
        _test.Run(20);
        raider.ThrowGrenade(raider.grenadeTemplate, Vector3.Zero, raider.grenadeSpawn);
        _test.Run(5);
        // The throw must have made its grenade by now, or ending the behaviour would test nothing.
        Assert.Single(Objects.FindAll<GrenadeScript>());
        // Takes the place of the hit by ending the throw midway. The grenade then has to lie on
        // the ground after 40 frames and be gone after another 150.
        raider.currentBehaviour!.KillBehaviour();
        _test.Run(40);
        Assert.InRange(Objects.FindFirst<GrenadeScript>()!.Transform.Position.Y, 0f, 0.3f);
        _test.Run(150);
        Assert.Empty(Objects.FindAll<GrenadeScript>());
    }

    /// <summary>Who only comes by takes any cover where he fights, however far from the camp.</summary>
    [Fact]
    public void A_camp_holds_its_guards_and_not_who_passes_by()
    {
        _test.Content.Place("""{ position: [0, 0, 10], components: [{ $type: "GuardedPost", side: "Raiders" }] }""");
        Player.Instance!.TargetScript!.SetInactive();
        // Both stand 3 m from the post, one on each side, so only their templates can make the
        // difference.
        BaseScript guard = Bring(new Vector3(-3f, 0f, 10f)), rover = Bring(new Vector3(3f, 0f, 10f), "Characters/RoverWithCarbine");
        _test.Run(100);
        Assert.Equal((true, false), (guard.keyTransform != null, rover.keyTransform != null));
    }

    [Fact]
    public void Every_fight_ends_and_is_fair()
    {
        string? number = Environment.GetEnvironmentVariable("EMBERWOLD_FIGHTS");
        // Thirty fights are played if the variable isn't set.
        int count = number is null ? 30 : int.Parse(number, CultureInfo.InvariantCulture);
        PlayerWay[] ways = Enum.GetValues<PlayerWay>();
        var ends = new List<string>();
        for (int seed = 0; seed < count; seed++)
        {
            // The way changes with each seed and the rate after a full round of ways: the first
            // round runs at 30 frames/s, the next at 60, then 144, then 30 again. The fight is
            // disposed at the end of each pass, before the next one starts.
            using var fight = new Fight(_test, seed, ways[seed % ways.Length], rates[seed / ways.Length % rates.Length]);
            ends.Add(fight.Play());
            _output.WriteLine(ends[^1]);
        }

        // Fight itself throws for unfair or endless fights. This adds that escaping must be
        // possible, so the count has to be large enough to include such a fight.
        Assert.Contains(ends, static end => end.Contains("he gets away", StringComparison.Ordinal));
    }

    private static BaseScript Bring(Vector3 place, string template = "Characters/RaiderWithCarbine")
    {
        // Turned by 180 degrees to face the side where most tests put the player.
        Entity raider = Assets.Load<Entity>(template)!.Copy(place, Angles.ToRotation(0f, 180f, 0f));
        raider.Get<TargetScript>()!.EnableAI();
        return raider.Get<BaseScript>()!;
    }

    private static Transform MakePoint(Vector3 place) => new Entity("Point") { Transform = { Position = place } }.Transform;

    public void Dispose() => _test.Dispose();
}
