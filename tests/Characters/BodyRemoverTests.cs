/*
 * Places a raider and the player on a long strip of ground, kills the raider or not, and checks
 * after 150 frames whether his body is still there. The three cases vary one condition at a time:
 * dead but near, dead and far, alive and far.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

public sealed class BodyRemoverTests : IDisposable
{
    private readonly ShippedWorld _test = new();

    /// <summary>Raiders go from 200 m on, which is farther than anybody shoots.</summary>
    [Theory]
    [InlineData(true, 120f, true)]
    [InlineData(true, 210f, false)]
    [InlineData(false, 210f, true)]
    public void Only_the_dead_go_and_only_when_the_player_is_far(bool dies, float distance, bool stays)
    {
        new Entity("Items").Add<ItemDatabase>();
        new Entity("Register").Add<ControllerScript>();
        // Reaches 220 m to each side, so the player has ground under him even at 210 m.
        Yard.Box("Ground", new Vector3(0f, -0.5f, 0f), new Vector3(440f, 1f, 20f));
        new Entity("Ways").Add<NavigationSurface>().BuildNow();
        Assets.Load<Entity>("Player/Player")!.Copy(new Vector3(distance, 0.1f, 0f), Quaternion.Identity);
        Entity raider = Assets.Load<Entity>("Characters/RaiderWithCarbine")!.Copy(Vector3.Zero, Quaternion.Identity);
        // Fetched while he lives, since it is this transform that is checked after his death.
        Transform body = raider.Get<AnimationScript>()!.myAIBodyTransform;
        _test.Run(5);
        if (dies)
        {
            raider.Get<HealthScript>()!.TryKillAI(false);
        }

        _test.Run(150);
        // A removed transform compares equal to null, although the variable still refers to it.
        Assert.Equal(stays, body != null);
    }

    public void Dispose() => _test.Dispose();
}
