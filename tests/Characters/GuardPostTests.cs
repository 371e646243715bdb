/*
 * Moves two guards away from their posts and checks that they are back after a load, and again
 * after the player has left and returned. Scatter shifts the guards; Check lets time pass and
 * compares each body with its post. The guards are looked up anew each time, since a load or a
 * return may have replaced them.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Guards whom a chase has led away from a camp. Without them it would be empty for whoever fled and comes back.</summary>
public sealed class GuardPostTests : IDisposable
{
    private readonly PlayedLevel _level = new("Camp", """
        { template: "Yard/Block", position: [0, -0.5, 0], scale: [90, 1, 90] },
        { template: "Player/Player", position: [0, 0.05, -40] },
        { name: "Gate", position: [0, 0, -40], components: [{ $type: "EntryPoint", tag: "gate" }] },
        { template: "Characters/Sentry", position: [-8, 0, 10], rotation: [0, 90, 0], components: [{ $type: "NPCStateSaver", key: "Guard" }] },
        { template: "Characters/RaiderWithShotgun", position: [8, 0, 10], rotation: [0, 90, 0] },
        """);

    [Fact]
    public void Guards_are_at_their_posts_again_some_time_after_a_load_or_a_visit()
    {
        _level.Test.WaitForWays();
        Scatter(new Vector3(0f, 0f, -9f));
        _level.SaveAndLoad();
        Check();

        // Into land that is there only while the player is near.
        Scatter(new Vector3(0f, 0f, 400f));
        _level.LeaveAndReturn();
        Check();
    }

    public void Dispose() => _level.Dispose();

    private static void Scatter(Vector3 way)
    {
        foreach (BaseScript guard in Objects.FindAll<BaseScript>())
        {
            guard.Transform.Position += way;
            // The agent is moved along with the transform, so that both agree on where he stands.
            guard.navmeshInterfaceClass.agent.Warp(guard.Transform.Position);
        }
    }

    private void Check()
    {
        _level.Test.WaitForWays();
        Player.Instance!.TargetScript!.SetInactive();
        // About 50 seconds in steps of 0.033 s, time enough to walk back.
        _level.Test.Run(1500, 0.033f);
        // Neither guard may be lost or doubled.
        Assert.Equal(2, Objects.FindAll<BaseScript>().Count);
        foreach (BaseScript guard in Objects.FindAll<BaseScript>())
        {
            var post = new Vector3(guard.Entity.Name == "Sentry" ? -8f : 8f, 0f, 10f);
            Transform body = guard.animationScript.myAIBodyTransform;
            Assert.InRange(Vector3.Distance(body.Position, post), 0f, 1.5f);
            // Both were placed with a turn of 90 degrees, which is a look along +x.
            Assert.InRange(Angles.Between(body.Forward, Vector3.UnitX), 0f, 36f);
        }
    }
}
