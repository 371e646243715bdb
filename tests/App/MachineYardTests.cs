/*
 * Sends the notices of the level MachineYard and checks what the machines behind them do to the
 * player, his things and the game. Each test begins a new game and travels there first. A notice
 * is an EventSender found by the name of its entity, and the game has to run a little after it
 * before the outcome is looked at.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Emberwold.WorldMachine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Calls everything that machines can do, in the level that is there to try it. Errors in the log fail the test.</summary>
public sealed class MachineYardTests : IDisposable
{
    private readonly PlayedGame _game = new();

    [Fact]
    public void Every_notice_in_the_yard_does_what_it_says()
    {
        _game.Begin();
        _game.Travel("MachineYard");
        List<EventSender> notices = Objects.FindAll<EventSender>();
        // Leave takes the player to TestLevel1, so it has to wait until all else is checked. Lose
        // isn't sent here.
        foreach (EventSender notice in notices.Where(static notice => notice.Entity.Name is not ("Leave" or "Lose")))
        {
            notice.SendEvent();
            _game.Run(1f);
            // A notice may have begun a talk, which has to end before the next one is sent.
            if (Objects.FindAll<NPC>().Exists(static person => person.RuntimeStateMachine is not null))
            {
                _game.EndTalk();
            }
        }

        string[] owned = ["Bandage", "Bread", "Hatchet", "HuntingBow", "SafeNote", "SteelHelmet"];
        // Distinct and the ordinal order make stacks and places in the bag irrelevant. New names
        // in the list above must keep that order.
        Assert.Equal(owned, Inventory.Instance!.Items.Select(static item => item.PrefabName).Distinct().Order(StringComparer.Ordinal));
        Assert.True(SceneObject.GetObject("YardBandage")!.IsActive);
        _game.Run(8f);
        Assert.False(EventManager.Instance.IsInputFreezed);

        notices.Single(static notice => notice.Entity.Name == "Leave").SendEvent();
        Assert.Equal("TestLevel1", _game.Arrive());
    }

    [Theory]
    [InlineData("blow")]
    [InlineData("shot")]
    [InlineData("blast")]
    public void The_game_fails_with_whoever_it_hangs_on(string harm)
    {
        _game.Begin();
        _game.Travel("MachineYard");
        // The same harm is done before and after the notice, which shows that the notice is what
        // makes it count.
        Assert.False(IsFailed());
        Send("Care for Berg");
        Assert.True(IsFailed());

        // No mere question: each call first does Berg a harm of 1 in the player's name.
        bool IsFailed()
        {
            TargetScript berg = NPC.GetNPC("Berg")!.Target!, player = Player.Instance!.TargetScript!;
            if (harm == "blow")
            {
                berg.ApplyDamage(1f, player);
            }
            else if (harm == "shot")
            {
                Transform body = berg.Entity.Get<AnimationScript>()!.myAIBodyTransform;
                body.Entity.GetInChildren<HitBox>()!.Damage(1f, player.Transform, DamageInfo.DamageType.Bullet, player);
            }
            else
            {
                berg.myAIBaseScript!.DamageByExplosion(1f, player.Transform.Position, 1f, player);
            }

            return Player.Instance.IsGameFailed;
        }
    }

    [Fact]
    public void He_is_healed_of_one_kind_of_harm_after_another()
    {
        _game.Begin();
        _game.Travel("MachineYard");
        Player player = Player.Instance!;
        player.DamageHandler.SetCurrentHealth(40f);
        player.BleedingHandler.AddBleeding(50f);
        player.RadiationHandler.Irradiate(50f);
        player.ToxicityHandler.AddToxicity(50f);
        for (int healed = 0; healed <= 4; healed++)
        {
            // True means still harmed. With healed at 2, health and bleeding must be false,
            // radiation and toxicity true. So the order of this array is the order in which Heal
            // must work.
            bool[] harm = [player.DamageHandler.CurrentHealth < 50f, player.BleedingHandler.BleedingLevel > 10f,
                player.RadiationHandler.Level > 10f, player.ToxicityHandler.ToxicityLevel > 10f];
            Assert.Equal(Enumerable.Range(0, 4).Select(kind => kind >= healed), harm);
            Send("Heal");
        }
    }

    public void Dispose() => _game.Dispose();

    private void Send(string notice)
    {
        Objects.FindAll<EventSender>().Single(sender => sender.Entity.Name == notice).SendEvent();
        _game.Run(0.1f);
    }
}
