/*
 * Checks what two sentries do about steps, shots, sounds and each other's alarm. The constructor
 * builds the yard from text, waits for the ways, starts the minds and lets them settle for 100
 * frames, so a test begins with both on their posts. A test then places the player, causes one
 * disturbance and steps the level while IsQuiet tells whether a sentry is disturbed. Where only
 * hearing or talking is meant to count, the player's target is made inactive first.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What raiders hear and tell each other. Two stand in a flat yard and look north, and the player is behind them.</summary>
public sealed class AlarmTests : IDisposable
{
    /// <summary>
    /// The same spot as Near's position in the level text. Distances are measured from it, so the
    /// two have to change together.
    /// </summary>
    private static readonly Vector3 place = new(0f, 0f, 10f);

    private readonly PlayedLevel _level;

    public AlarmTests()
    {
        Chance.Seed(5);
        _level = new PlayedLevel("Alarm", """
            { template: "Yard/Block", position: [0, -0.5, 0], scale: [90, 1, 140] },
            { template: "Player/Player", position: [0, 0.05, -60] },
            { template: "Characters/Sentry", name: "Near", position: [0, 0, 10], components: [{ $type: "NPCStateSaver", key: "Near" }] },
            { template: "Characters/Sentry", name: "Far", position: [12, 0, 10], components: [{ $type: "NPCStateSaver", key: "Far" }] },
            """);
        _level.Test.WaitForWays();
        Objects.FindFirst<NPCSaveHandler>()!.StartAI();
        _level.Test.Run(100);
    }

    private static Player Player => Player.Instance!;

    private static BaseScript Near => Find("Near");

    private static BaseScript Far => Find("Far");

    /// <summary>
    /// Quiet means neither fighting nor alerted nor looking into a sound. All three are needed, as
    /// a sentry who investigates a sound may not be alerted.
    /// </summary>
    private static bool IsQuiet(BaseScript mind) => !mind.engaging && !mind.IsAlerted && !mind.IsCurrentBehaviourOfType<InvestigateSound>();

    [Theory]
    [InlineData("runs past", 3f, false, true)]
    [InlineData("runs past far away", 9f, false, false)]
    [InlineData("stands there", 3f, false, false)]
    [InlineData("fires into the air", 20f, true, true)]
    [InlineData("fires far away", 35f, true, false)]
    public void They_turn_round_at_steps_and_shots(string what, float distance, bool fires, bool isHeard)
    {
        // The case's name is more than a label: its first word decides whether he runs.
        bool runs = what.StartsWith("runs", StringComparison.Ordinal);
        // A runner starts 6 m to the side and crosses behind Near, so distance is how close he
        // passes. With 3 m he runs along z = 7.
        Player.FPController.SetPosition(new Vector3(runs ? -6f : 0f, 0.05f, place.Z - distance));
        Player.FPCamera.SetRotation(new Vector2(fires ? -60f : 0f, runs ? 90f : 180f));
        _level.Test.Run(10);
        _level.Test.World.Input.Press(Key.W, down: runs);
        _level.Test.World.Input.Press(Key.LeftShift, down: runs);
        bool isNoticed = false;
        var none = Curve.Linear(0f, 1f, 1f, 1f);
        for (int i = 0; i < 75; i++)
        {
            // Fires at frames 0, 25 and 50, three shots in all.
            if (fires && i % 25 == 0)
            {
                Player.Entity.Get<HitMaker>()!.MakeShoot(new Bullet(1f, 60f, 0f, none, 0, 0f, none, none), Player.FPCamera.Transform);
            }

            _level.Test.Run();
            // Gathered over all frames, because Near may be calm again by the last one.
            isNoticed |= !IsQuiet(Near);
        }

        Assert.Equal(isHeard, isNoticed);
    }

    /// <summary>Also while he runs from a grenade: its blast comes before he stops.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_is_alarmed_takes_his_friend_along_and_both_calm_down(bool runsFromGrenade)
    {
        Player.TargetScript!.SetInactive();
        Player.FPController.SetPosition(new Vector3(0f, 0.05f, -15f)); // far from him they would think every other second
        _level.Test.Run(250);
        if (runsFromGrenade)
        {
            var grenade = new Entity("Grenade");
            Near.WarnOfGrenade(grenade.Transform, 10f);
            Objects.Destroy(grenade);
        }

        // Only Near is told, so Far can be alerted after 50 frames only if the alarm was passed
        // on.
        Near.CheckPlace(new Vector3(-8f, 0f, 12f));
        _level.Test.Run(50);
        Assert.Equal((true, true), (Near.IsAlerted, Far.IsAlerted));
        // Both have to be quiet in the same frame, as one may stir up the other again. The 50
        // frames after the loop show that the calm lasts.
        for (int i = 0; i < 4000 && !(IsQuiet(Near) && IsQuiet(Far)); i++)
        {
            _level.Test.Run();
        }

        _level.Test.Run(50);
        Assert.Equal((true, true), (IsQuiet(Near), IsQuiet(Far)));
    }

    [Fact]
    public void Who_reels_from_a_shot_that_he_hears_looks_for_the_shooter()
    {
        Player.TargetScript!.SetInactive();
        Player.FPController.SetPosition(new Vector3(0f, 0.05f, -8f));
        _level.Test.Run(50);
        Near.HearSound(Player.Transform.Position);
        Near.StaggerAgent();
        HitBox limb = Near.animationScript.myAIBodyTransform.Entity.GetInChildren<HitBox>()!;
        // The hit arrives while he is staggered, so the alarm must outlast the reeling.
        limb.Damage(5f, Player.Transform, DamageInfo.DamageType.Bullet, Player.TargetScript);
        _level.Test.Run(100);
        Assert.True(Near.IsAlerted);
        // The shooter stands at z = -8, and half a metre of error is allowed.
        Assert.Equal(-8f, Near.GetBehaviour<AlertAndCheck>().AlertPosition.Z, 0.5f);
    }

    [Theory]
    [InlineData(8f, 30f)]
    [InlineData(0f, 85f)]
    public void Who_hears_something_on_a_roof_or_beyond_all_ways_comes_back(float height, float distance)
    {
        Player.TargetScript!.SetInactive();
        Player.FPController.SetPosition(new Vector3(0f, 0.05f, -15f));
        _level.Test.Run(250);
        // The first case lies 8 m above the ground. The second lies at z = 85, while the yard is
        // 140 m long around zero and ends at 70.
        Near.HearSound(new Vector3(0f, height, distance));
        _level.Test.Run(5);
        // Without this check a sentry who ignored the sound would pass, since he is quiet and at
        // his post from the start.
        Assert.False(IsQuiet(Near));
        for (int i = 0; i < 4000 && !(IsQuiet(Near) && Vector3.Distance(Near.Transform.Position, place) < 1.5f); i++)
        {
            _level.Test.Run();
        }

        Assert.True(IsQuiet(Near));
        Assert.InRange(Vector3.Distance(Near.Transform.Position, place), 0f, 1.5f);
    }

    public void Dispose() => _level.Dispose();

    /// <summary>
    /// Looks the sentry up by the key of his NPCStateSaver, which has to match the level text.
    /// </summary>
    private static BaseScript Find(string key) => NPCStateSaver.Find(key)!.Entity.Get<BaseScript>()!;
}
