/*
 * Checks that a person starts waiting for dialogue only once the player is near: first with the
 * player 12 m away, then with him put at the distance of the case.
 */
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

public sealed class GreetingTests
{
    [Theory]
    [InlineData("Resident", 2.5f)]
    [InlineData("Rusk", 5f)]
    public void Who_has_time_turns_to_a_player_who_comes_near(string who, float near)
    {
        using var level = new PlayedLevel("Yard", $$"""
            { template: "Yard/Block", position: [0, -0.5, 0], scale: [60, 1, 60] },
            { template: "Player/Player", position: [0, 0.05, -12] },
            { template: "Characters/{{who}}", position: [0, 0, 0], rotation: [0, 180, 0] },
            """);
        // The person is turned by 180 degrees and so already faces the player's side.
        level.Test.Run(100);
        BaseScript mind = Objects.FindFirst<BaseScript>()!;
        Assert.False(mind.IsWaitingForDialogue);
        Player.Instance!.FPController.SetPosition(new Vector3(0f, 0.05f, -near));
        level.Test.Run(20);
        Assert.True(mind.IsWaitingForDialogue);
    }
}
