using System;
using System.Globalization;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Packs after the player on the farm. EMBERWOLD_HUNTS=100 ./test plays a hundred hunts instead of ten.</summary>
public sealed class HuntTests(ITestOutputHelper output) : IDisposable
{
    private readonly ShippedContent _content = new();
    private readonly TestSaves _saves = new();
    private readonly TestWorld _test = new();

    [Fact]
    public void Every_hunt_ends_and_nobody_gets_stuck_on_the_way()
    {
        _test.World.Scenes.Load("TestLevel1");
        _test.Run(5);
        Objects.FindFirst<NavigationSurface>()!.BuildNow();
        _test.Run(20);
        string? number = Environment.GetEnvironmentVariable("EMBERWOLD_HUNTS");
        int count = number is null ? 10 : int.Parse(number, CultureInfo.InvariantCulture);
        for (int seed = 0; seed < count; seed++)
        {
            output.WriteLine(new Hunt(_test, seed, "Wolf", 2 + (seed % 2)).Play());
        }
    }

    public void Dispose()
    {
        _test.Dispose();
        _saves.Dispose();
        _content.Dispose();
    }
}
