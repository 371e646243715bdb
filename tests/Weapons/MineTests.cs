/*
 * Shoots mines of three kinds and checks that they explode once and are still gone after the game
 * is saved and loaded.
 */
using Emberwold.Decorations;
using Emberwold.Engine;
using Emberwold.Weaponry;
using Xunit;

namespace Emberwold.Tests;

public sealed class MineTests
{
    [Theory]
    [InlineData("Mine")]
    [InlineData("BeamMine")]
    [InlineData("WireMine")]
    public void A_shot_sets_a_mine_off_once_and_it_stays_gone(string kind)
    {
        using var level = new PlayedLevel("Mined", $$"""
            { template: "Yard/Block", position: [0, -0.5, 0], scale: [60, 1, 60] }, { template: "Player/Player", position: [0, 0.05, 20] },
            { template: "Props/{{kind}}", inside: { body: { components: [{ $type: "SaveKey" }] } } },
            """);
        level.Test.Run(50);
        int blasts = 0;
        // The counter is attached before the shot, as a second blast would show only there.
        Objects.FindFirst<Explosive>()!.OnExplosion.Add(() => blasts++);
        Destructable body = Objects.FindFirst<Destructable>()!;

        body.GetDamage(20f, default, null);
        level.Test.Run(5);
        Assert.Equal((1, false), (blasts, body.Entity.IsActive));

        level.SaveAndLoad();
        // Mines are searched for anew, since loading may replace the objects found before.
        Assert.DoesNotContain(Objects.FindAll<Detonator>(), static mine => mine.Entity.IsActive);
    }
}
