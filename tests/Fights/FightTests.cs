using System;
using System.Globalization;
using System.Linq;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>
/// Raiders against the player, whatever he does and however long a frame is. EMBERWOLD_FIGHTS=200 ./test plays two hundred fights
/// instead of eighteen.
/// </summary>
public sealed class FightTests(ITestOutputHelper output) : IDisposable
{
    private static readonly int[] rates = [30, 60, 144];

    private readonly ShippedContent _content = new();
    private readonly TestSaves _saves = new();
    private readonly TestWorld _test = new();

    [Fact]
    public void Every_fight_ends_and_is_fair()
    {
        UpdateManager.Init();
        _test.World.Scenes.Load("FightYard");
        _test.Run(5);
        Objects.FindAll<BaseScript>().ForEach(static mind => Objects.DestroyNow(mind.Entity));
        Player.Instance!.Entity.Get<FPInput>()!.ComponentEnabled = false;
        Objects.FindFirst<NavigationSurface>()!.BuildNow();
        _test.Run(20);
        string? number = Environment.GetEnvironmentVariable("EMBERWOLD_FIGHTS");
        int count = number is null ? 18 : int.Parse(number, CultureInfo.InvariantCulture);
        PlayerWay[] ways = Enum.GetValues<PlayerWay>();
        for (int seed = 0; seed < count; seed++)
        {
            using var fight = new Fight(_test, seed, ways[seed % ways.Length], rates[seed / ways.Length % rates.Length]);
            output.WriteLine(fight.Play());
        }
    }

    public void Dispose()
    {
        _test.Dispose();
        _saves.Dispose();
        _content.Dispose();
    }
}
