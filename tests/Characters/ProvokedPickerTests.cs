/*
 * Shoots a picker once for little damage and checks that he comes to look, then calms down and
 * goes back, without being the player's enemy at the end.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>A picker whom the player has hurt a little: no enemy yet, but he wants to know.</summary>
public sealed class ProvokedPickerTests : IDisposable
{
    private readonly PlayedLevel _level = new("Pit", """
        { template: "Yard/Block", position: [0, -0.5, 0], scale: [90, 1, 90] },
        { template: "Player/Player", position: [30, 0.05, -30] },
        { template: "Characters/Claimant", position: [30, 0, -10], components: [{ $type: "NPCStateSaver", key: "Picker" }] },
        """);

    [Fact]
    public void He_looks_where_the_shot_came_from_and_calms_down()
    {
        _level.Test.WaitForWays();
        _level.Test.Run(100, 0.033f);
        BaseScript picker = Objects.FindFirst<BaseScript>()!;
        Transform body = picker.animationScript.myAIBodyTransform;
        Player player = Player.Instance!;
        body.Entity.GetInChildren<HitBox>()!.Damage(8f, player.Transform, DamageInfo.DamageType.Bullet, player.TargetScript);
        // This is about 8 seconds. They are placed 20 apart, so to be within 12 he must have come
        // about 8 nearer.
        _level.Test.Run(240, 0.033f);
        Assert.True(picker.IsAlerted);
        Assert.InRange(Vector3.Distance(body.Position, player.Transform.Position), 0f, 12f);

        // About 46 seconds later he has to be calm and within 1.5 of where he was placed.
        _level.Test.Run(1400, 0.033f);
        Assert.Equal((false, false), (picker.IsAlerted, picker.IsEnemyOfPlayer));
        Assert.InRange(Vector3.Distance(body.Position, new Vector3(30f, 0f, -10f)), 0f, 1.5f);
    }

    public void Dispose() => _level.Dispose();
}
