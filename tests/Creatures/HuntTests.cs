/*
 * Sets wolves on the player in the farm level and checks when they come, bite, hold back or
 * vanish. The tests share one pattern: LoadFarm prepares the level, Chance is seeded where the
 * outcome must repeat, the player and a pack are placed, and the world is stepped frame by frame
 * while distances or health are watched. The order matters, because the player exists only once
 * the level is loaded, and seeding after loading keeps chance drawn during the load out of the
 * result. Player.Instance, Chance and the game's hour are static, so a test sets what it relies
 * on.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Population;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Packs after the player on the farm. EMBERWOLD_HUNTS=100 ./test plays a hundred hunts instead of ten.</summary>
public sealed class HuntTests(ITestOutputHelper output) : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so a case starts with its own
    /// world and Dispose ends it.
    /// </summary>
    private readonly ShippedWorld _test = new();

    [Fact]
    public void Every_hunt_ends_and_nobody_gets_stuck_on_the_way()
    {
        LoadFarm();
        string? number = Environment.GetEnvironmentVariable("EMBERWOLD_HUNTS");
        int count = number is null ? 10 : int.Parse(number, CultureInfo.InvariantCulture);
        // The seed also picks the last argument: even seeds pass 2 and odd seeds pass 3, so ten
        // hunts play both five times.
        for (int seed = 0; seed < count; seed++)
        {
            output.WriteLine(new Hunt(_test, seed, "Wolf", 2 + (seed % 2)).Play());
        }
    }

    /// <summary>A wolf sees over the fence, but has to come round it.</summary>
    [Theory]
    [InlineData(8.1f, false)]
    [InlineData(4.9f, true)]
    public void Nobody_is_bitten_through_a_fence(float wolfAt, bool isBitten)
    {
        LoadFarm();
        Player player = Player.Instance!;
        player.FPController.SetPosition(new Vector3(6.4f, 1.5f, 3.3f));
        // He stands at x = 6.4, so the wolf is 1.7 m away at 8.1 and 1.5 m away at 4.9. The
        // distances are nearly equal, which leaves the fence to decide the result.
        Entity wolf = Assets.Load<Entity>("Creatures/Wolf")!.Copy(new Vector3(wolfAt, 1.2f, 3.3f), Quaternion.Identity);
        _test.Run(2);
        AnimalAttackSomeone attack = wolf.Get<AnimalAttackSomeone>()!;
        // The target is handed over directly, so the test doesn't depend on the wolf noticing him
        // first.
        attack.TryInitialize([ControllerScript.CurrentController!.GetTarget(player.TargetScript!)!]);
        wolf.Get<Animal>()!.OverrideBehaviour(attack, autoStart: true);
        wolf.Transform.TurnTo(player.Transform.Position, 1e5f);
        // Calling the bite itself skips the approach. Otherwise the wolf could walk round the
        // fence and bite him fairly.
        attack.Damage(isFinal: true);
        _test.Run();
        Assert.Equal(isBitten, player.Entity.Get<FPPlayerDamageHandler>()!.CurrentHealth < 100f);
    }

    /// <summary>They wait round it, see him, and come for him when he leaves. A shot calls those who are far away.</summary>
    [Fact]
    public void A_camp_fire_keeps_a_pack_away_until_he_leaves_it()
    {
        LoadFarm();
        Chance.Seed(1);
        Player player = Player.Instance!;
        Vector3 fire = PlayedGame.Find("Campfire").Transform.Position;
        player.FPController.SetPosition(fire + new Vector3(1.6f, 0.3f, 1.6f));
        List<Entity> pack = AddPack(new Vector3(0f, 0f, -34f));
        _test.Run(30);
        // At this distance nobody may know of him yet, or the sound that follows would prove
        // nothing.
        Assert.All(pack, wolf => Assert.Equal(0, wolf.Get<MonsterSensors>()!.TargetsCount));
        BirdRepeller.MakeLoudSound(player.Transform.Position, 15f);
        float nearest = float.MaxValue;
        // 1800 frames of 1/30 s are one minute of waiting.
        for (int frame = 0; frame < 1800; frame++)
        {
            _test.Run(1, 1f / 30f);
            // The former minimum goes into the new one, so nearest is the closest that a wolf has
            // come in the whole minute and not just in the last frame.
            nearest = pack.Min(wolf => MathF.Min(nearest, Vector3.Distance(wolf.Transform.Position, fire)));
        }

        FPPlayerDamageHandler body = player.Entity.Get<FPPlayerDamageHandler>()!;
        // The lower bound shows that they kept out of the light, the upper one that the sound
        // really brought them.
        Assert.InRange(nearest, 4.5f, 18f);
        Assert.Equal(100f, body.CurrentHealth);

        // This moves him from about 2.3 m to 10 m away from the fire, and the pack then has 30
        // seconds to hurt him.
        player.FPController.SetPosition(fire + new Vector3(6f, 0.3f, -8f));
        _test.Run(900, 1f / 30f);
        Assert.True(body.CurrentHealth < 100f);
    }

    /// <summary>His second shot finds nobody in the light; they come again when it has been quiet.</summary>
    [Fact]
    public void Who_shoots_from_a_camp_fire_has_the_pack_wait_in_the_dark()
    {
        LoadFarm();
        Chance.Seed(3);
        Vector3 fire = PlayedGame.Find("Campfire").Transform.Position;
        Player.Instance!.FPController.SetPosition(fire + new Vector3(1.6f, 0.3f, 1.6f));
        List<Entity> pack = AddPack(new Vector3(0f, 2f, -12f));
        // Measures the present moment only. A caller that needs the closest approach over time has
        // to keep the minimum itself.
        float FindNearest() => pack.Min(wolf => Vector3.Distance(wolf.Transform.Position, fire));
        _test.Run(600, 1f / 30f);
        Assert.InRange(FindNearest(), 4.5f, 18f);
        BirdRepeller.MakeLoudSound(Player.Instance.Transform.Position, 15f);
        // They have up to 15 seconds to withdraw, and the loop stops as soon as the nearest wolf
        // is 19 m away. If that doesn't happen, the range check after it fails.
        for (int frame = 0; frame < 450 && FindNearest() < 19f; frame++)
        {
            _test.Run(1, 1f / 30f);
        }

        Assert.InRange(FindNearest(), 19f, 60f);
        float nearest = float.MaxValue;
        // Runs for at least 1500 frames (50 s), even if a wolf returns earlier, so that one who
        // comes too close to the fire is still caught. After that it waits for the return, up to
        // two minutes in all.
        for (int frame = 0; frame < 3600 && (frame < 1500 || nearest > 18f); frame++)
        {
            _test.Run(1, 1f / 30f);
            nearest = MathF.Min(nearest, FindNearest());
        }

        Assert.InRange(nearest, 4.5f, 18f);
    }

    /// <summary>Some of these places lie beside all ways of beasts, but not beyond their teeth.</summary>
    [Theory]
    [InlineData("at the border of a fire's light", -5.5f, 2.2f, 5.6f, true)]
    [InlineData("on a crate", 18.4f, 1.6f, 26f, true)]
    [InlineData("at the edge of a crate", 18.6f, 1.6f, 26.5f, true)]
    [InlineData("on the hay cart", 19.5f, 1.6f, 20.1f, true)]
    [InlineData("on the well", 3.3f, 1.6f, 23.8f, false)]
    [InlineData("behind a wall", 11f, 0.6f, 26.2f, false)]
    public void A_pack_bites_whom_it_can_get_at_and_never_only_stares(string where, float x, float y, float z, bool isBitten)
    {
        const float Near = 2.8f;
        // Counted in frames of 1/30 s, so a wolf may stand idle near him for 4 seconds.
        const int LongestStare = 120;
        LoadFarm();
        Chance.Seed(4);
        Player player = Player.Instance!;
        player.FPController.SetPosition(new Vector3(x, y, z));
        Target prey = ControllerScript.CurrentController!.GetTarget(player.TargetScript!)!;
        List<Entity> pack = AddPack(new Vector3(0f, 2f, -12f));
        var stares = new Dictionary<Entity, int>();
        FPPlayerDamageHandler body = player.Entity.Get<FPPlayerDamageHandler>()!;
        float least = 100f;
        for (int frame = 0; frame < 1500; frame++)
        {
            _test.Run(1, 1f / 30f);
            // The health is read before it is restored. Thus a bite shows in least, yet bites
            // don't add up and kill him before the 1500 frames are over.
            least = MathF.Min(least, body.CurrentHealth);
            body.SetCurrentHealth(100f);
            foreach (Entity wolf in pack)
            {
                MonsterSensors senses = wolf.Get<MonsterSensors>()!;
                // Wolves that have lost him are told again, so that a missing bite comes from the
                // place and not from poor senses.
                if (!senses.IsAwareOf(prey))
                {
                    senses.NoticeATarget(prey);
                }

                bool isIdle = Vector3.Distance(wolf.Transform.Position, player.Transform.Position) < Near
                    && wolf.Get<NavigationAgent>()!.Velocity.Length() < 0.1f;
                // One frame of moving or of being farther away sets the count back to zero, so
                // only an unbroken stare can reach the limit.
                stares[wolf] = isIdle ? stares.GetValueOrDefault(wolf) + 1 : 0;
                Assert.InRange(stares[wolf], 0, LongestStare);
            }
        }

        // The place is the same on both sides and is there only to name the failing case in the
        // message.
        Assert.Equal((where, isBitten), (where, least < 100f));
    }

    [Fact]
    public void The_pack_is_gone_soon_after_sunrise()
    {
        LoadFarm(isNightForever: false);
        // Still night, so the pack has to survive the two seconds that follow. Only then does its
        // vanishing after 5.1 say something about sunrise.
        PlayedGame.SetHour(4.8);
        List<Entity> pack = AddPack(new Vector3(4f, 0.6f, 18f));

        // A variant belongs to the same visitors.
        _test.Content.Write("Creatures/PaleWolf.object", """{ template: "Creatures/Wolf" }""");
        pack.Add(Assets.Load<Entity>("Creatures/PaleWolf")!.Copy(new Vector3(2f, 0.6f, 18f), Quaternion.Identity));
        _test.Run(60, 1f / 30f);
        Assert.DoesNotContain(pack, wolf => wolf == null);

        PlayedGame.SetHour(5.1);
        _test.Run(1500, 1f / 30f);
        // The list still holds the references. A destroyed entity compares equal to null, which is
        // what this relies on.
        Assert.All(pack, wolf => Assert.True(wolf == null));
        Assert.Equal(100f, Player.Instance!.Entity.Get<FPPlayerDamageHandler>()!.CurrentHealth);
    }

    /// <summary>Of eight dens only one at a time has a pack out, whatever chance says.</summary>
    [Fact]
    public void One_pack_at_a_time_comes_out_of_the_dens()
    {
        LoadFarm();
        Chance.Seed(2);
        PlayedGame.SetHour(22);
        int most = 0;
        for (int second = 0; second < 240; second++)
        {
            _test.Run(10, 0.1f);
            // The hour is set back after each second, so that the night doesn't pass during the
            // four minutes.
            PlayedGame.SetHour(22);
            most = Math.Max(most, NPCSaver.FindSavers(saver => saver.PrefabPath == "Creatures/Wolf"));
        }

        // At least 2 proves that a pack came out at all. Two packs of two would already make 4 and
        // fail.
        Assert.InRange(most, 2, 3);
    }

    public void Dispose() => _test.Dispose();

    /// <summary>
    /// Puts three wolves in a row along x, at 0, 2 and 4 m from the place. The level has to be
    /// loaded first.
    /// </summary>
    internal static List<Entity> AddPack(Vector3 place)
    {
        var pack = new List<Entity>();
        for (int i = 0; i < 3; i++)
        {
            pack.Add(Assets.Load<Entity>("Creatures/Wolf")!.Copy(place + new Vector3(2f * i, 0f, 0f), Quaternion.Identity));
        }

        return pack;
    }

    /// <param name="isNightForever">Day doesn't drive anybody away.</param>
    private void LoadFarm(bool isNightForever = true)
    {
        _test.World.Scenes.Load("TestLevel1");
        _test.Run(5);
        // The ways are built here, before a test adds wolves that need them to walk.
        Objects.FindFirst<NavigationSurface>()!.BuildNow();
        if (isNightForever)
        {
            // With the visitors' script gone, a test can run at whatever hour the level has
            // without its wolves being taken away.
            Objects.DestroyNow(Objects.FindFirst<NightVisitors>());
        }

        _test.Run(20);
    }
}
