/*
 * Uses the transition cheat in a small level with two ways out, one of them inactive, and checks
 * that only a fitting name starts a journey.
 */
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class TeleportTests
{
    [Fact]
    public void A_cheat_takes_the_way_to_a_level_by_a_part_of_its_name()
    {
        using var levels = new TestLevels("""
            { name: "Field path", components: [ { $type: "Teleport", transfer: { scene: "Ambush" } } ] },
            { name: "Shaft", active: false, components: [ { $type: "Teleport", transfer: { scene: "Mine", tag: "shaft" } } ] },
            """);
        CheatManager console = new Entity("Console").Add<CheatManager>();
        levels.World.Run();
        console.EnterCheat(Cheats.UseTransitionCheat + " moon");
        Assert.False(levels.Facade.IsLoading);

        // Neither the case of the letters nor the inactive entity may stand in the way, and the
        // player must arrive at the place tagged in the transfer.
        console.EnterCheat(Cheats.UseTransitionCheat + " miN");
        levels.FinishLoading();
        Assert.Equal(("Mine", new Vector3(7f, 0f, 7f)), (TestLevels.ActiveLevel, Player.Instance!.Transform.Position));
    }
}
