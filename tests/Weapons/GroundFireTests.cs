/*
 * Copies a fire to the origin and checks that a settler near it is burnt and runs, unless a wall
 * stands between. A row puts its obstacle in front of the common part of the level, which is why
 * both constants end with a comma.
 */
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>A settler beside what a fire bottle leaves.</summary>
public sealed class GroundFireTests
{
    private const string Crate = """{ template: "Props/BrittleCrate", position: [0.5, 0, 0] },""";
    private const string Wall = """{ template: "Yard/Block", position: [0.5, 1, 0], scale: [0.2, 2, 6] },""";

    [Theory]
    [InlineData("", "0.6", true)]
    [InlineData(Crate, "1.2", true)]
    [InlineData(Wall, "1.2", false)]
    public void He_runs_out_of_it_unless_a_wall_is_between(string between, string distance, bool isBurnt)
    {
        // The distance is a string because it is pasted into the level's text as it is.
        using var level = new PlayedLevel("Yard", between + $$"""
            { template: "Yard/Block", position: [0, -0.5, 0], scale: [90, 1, 90] },
            { template: "Player/Player", position: [0, 0.05, -30] },
            { template: "Characters/Resident", position: [{{distance}}, 0, 0], rotation: [0, 90, 0], components: [
              { $type: "NPCStateSaver", key: "Settler" }, { $type: "HealthScript", $enabled: true }] },
            """);
        level.Test.WaitForWays();
        level.Test.Run(50);
        HealthScript settler = NPCStateSaver.Find("Settler")!.Entity.Get<HealthScript>()!;
        Assets.Load<Entity>("Weapons/Thrown/BurningSpirits")!.Copy(Vector3.Zero, Quaternion.Identity);
        level.Test.Run(200);

        // He starts at most 1.2 from the fire, so more than 2.5 means that he ran. Behind the wall
        // neither harm nor flight may show.
        float way = settler.myAIBaseScript!.animationScript.myAIBodyTransform.Position.Length();
        Assert.Equal((isBurnt, isBurnt), (settler.health < 80f, way > 2.5f));
    }
}
