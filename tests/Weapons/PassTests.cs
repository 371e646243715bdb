/*
 * Stands a turret of team 5 eight metres in front of the player and checks whether it hurts him,
 * with and without a bandage in his bag. The turret's list of passes names the bandage, so only
 * its carrier may keep his health.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The turret of the game, on the side of the raiders, before the player.</summary>
public sealed class PassTests : IDisposable
{
    private readonly BagFixture _bag = new();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_carries_a_pass_is_spared(bool hasPass)
    {
        Vector3 place = Player.Instance!.Transform.Position;
        Yard.Box("Floor", place - new Vector3(0f, 1f, 0f), new Vector3(40f, 1f, 40f));
        _bag.Test.Run(50);
        // Health is filled only after he has settled for 50 frames, so that nothing before the
        // turret counts; his place is read again, as he may have moved.
        Player.Instance.DamageHandler.CurrentHealth = 100f;
        place = Player.Instance.Transform.Position;
        const string Pass = "Bandage";
        Entity turret = _bag.Place($$"""
            { template: "Props/Turret", components: [{ $type: "TargetScript", myTeamID: 5 }],
              inside: { eye: { components: [{ $type: "TurretTargetProvider", passes: ["{{Pass}}"] }] } } }
            """);
        turret.Transform.SetPose(place + new Vector3(0f, 0f, 8f), Angles.ToRotation(0f, 180f, 0f));
        if (hasPass)
        {
            BagFixture.Carry("Bandage");
        }

        _bag.Test.Run(200);
        // One comparison serves both cases: without a pass the turret must have done damage within
        // the 200 frames.
        Assert.Equal(hasPass, Player.Instance.DamageHandler.CurrentHealth >= 100f);
    }

    public void Dispose() => _bag.Dispose();
}
