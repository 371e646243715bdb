using System;
using System.Globalization;
using System.Numerics;
using System.Linq;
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
    private static readonly int[] rates = [30, 60, 144];

    private readonly ITestOutputHelper _output;
    private readonly ShippedContent _content = new();
    private readonly TestSaves _saves = new();
    private readonly TestWorld _test = new();

    public FightTests(ITestOutputHelper output)
    {
        _output = output;
        UpdateManager.Init();
        _test.World.Scenes.Load("FightYard");
        _test.Run(5);
        Objects.FindAll<BaseScript>().ForEach(static mind => Objects.DestroyNow(mind.Entity));
        Player.Instance!.Entity.Get<FPInput>()!.ComponentEnabled = false;
        Objects.FindFirst<NavigationSurface>()!.BuildNow();
        _test.Run(20);
    }

    [Fact]
    public void Who_comes_too_near_is_struck()
    {
        Player player = Player.Instance!;
        player.FPController.SetPosition(new Vector3(20f, 0f, 0f));
        Entity raider = Assets.Load<Entity>("Characters/RaiderWithRifle")!
            .Copy(new Vector3(20f, 0f, 1.2f), Angles.ToRotation(0f, 180f, 0f));
        GunScript gun = raider.Get<GunScript>()!;
        int rounds = gun.currentBulletsUntilReload;
        raider.Get<TargetScript>()!.EnableAI();
        for (int i = 0; i < 150 && player.FPPlayer.Health.Get() > 99f; i++)
        {
            _test.Run();
        }

        Assert.InRange(player.FPPlayer.Health.Get(), 70f, 99f);
        Assert.Equal(rounds, gun.currentBulletsUntilReload);
    }

    [Fact]
    public void Every_fight_ends_and_is_fair()
    {
        string? number = Environment.GetEnvironmentVariable("EMBERWOLD_FIGHTS");
        int count = number is null ? 18 : int.Parse(number, CultureInfo.InvariantCulture);
        PlayerWay[] ways = Enum.GetValues<PlayerWay>();
        for (int seed = 0; seed < count; seed++)
        {
            using var fight = new Fight(_test, seed, ways[seed % ways.Length], rates[seed / ways.Length % rates.Length]);
            _output.WriteLine(fight.Play());
        }
    }

    public void Dispose()
    {
        _test.Dispose();
        _saves.Dispose();
        _content.Dispose();
    }
}
