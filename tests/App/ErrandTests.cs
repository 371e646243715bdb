/*
 * Plays the side quests in the shipped levels, from a new game to each ending. A typical test
 * travels to a level at a given hour, talks by choosing answers in order, moves the clock on and
 * then checks the quest, the facts and who is still there. Travel, Talk, Find and IsFriend are the
 * common steps. Waits run a little over a round number, such as 3.1 hours, so that a limit is
 * surely passed. Short runs after a change let the game notice it before the next check.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What people ask for beside the story, each to one of its ends, with what stands in the levels for it.</summary>
public sealed class ErrandTests : IDisposable
{
    private readonly PlayedGame _game = new();

    /// <summary>
    /// xUnit makes a new instance for each test, so each one, and each row of a theory, starts in a
    /// new game.
    /// </summary>
    public ErrandTests()
    {
        _game.Begin();
    }

    /// <summary>
    /// Looked up anew at each use, because a load replaces the entities.
    /// </summary>
    private static List<TargetScript> Rovers =>
        Objects.FindAll<TargetScript>().FindAll(static mind => mind.Entity.Name.StartsWith("Rover", StringComparison.Ordinal));

    private static PlayerQuestsHolder Quests => PlayerQuestsHolder.Instance!;

    [Theory]
    [InlineData(true, "The old one is dead.|I have to go.")]
    [InlineData(false, "She wore this.|She's alive.|I have to go.")]
    public void The_worst_wolf_is_found_at_the_ring_of_stones(bool isShot, string report)
    {
        Travel("Sawmill", 10);
        Talk("Marek", "Which wolf is the worst?", "I'll find her.", "I have to go.");
        Travel("Moor", 10);
        Entity wolf = PlayedGame.Find("One ear");
        // She must be peaceful at first, or the ending without a shot couldn't be reached.
        Assert.True(TargetScript.IsFriends(wolf.Get<TargetScript>()!, Player.Instance!.TargetScript!), "She attacks.");
        if (isShot)
        {
            wolf.Get<AnimalHealth>()!.Damage(500f, Player.Instance.Transform, DamageInfo.DamageType.Bullet, Player.Instance.TargetScript);
        }
        else
        {
            Talk("Pepper", "Sit.", "Take off her collar.");
        }

        _game.Run(2f);
        Travel("Sawmill", 12);
        Talk("Marek", report.Split('|'));
        _game.Run(1f);
        Assert.True(Quests.HasCompletedQuest("OneEar"), "Marek still waits.");
        Travel("Moor", 12);
        Assert.Equal(isShot, Objects.FindByName("Marek's traps") != null);
        // If she was shot, she may be gone or lie there dead. If not, she must be found and alive:
        // a missing wolf makes the right side true and fails the test.
        Assert.Equal(isShot, Objects.FindByName("One ear") is not { } found || found.Get<AnimalHealth>()!.IsDead);
    }

    /// <summary>A load leaves him at the player's heels.</summary>
    [Theory]
    [InlineData("Moor", "CampFirst", false)]
    [InlineData("Quarry", "FirstPicker", false)]
    [InlineData("Quarry", "FirstPicker", true)]
    public void A_guard_awaits_nobody_who_has_fled_from_him(string level, string guard, bool isFarOff)
    {
        Travel(level, 10);
        // The post is where the guard belongs, and the road is where the player arrived.
        Vector3 post = Find(guard).Transform.Position, road = PlayedGame.Place;
        _game.WaitForWays();
        // Body and navigation agent are moved together, so that neither draws the other back.
        Find(guard).Entity.Get<BaseScript>()!.animationScript.myAIBodyTransform!.Position = road;
        Find(guard).Entity.Get<NavigationAgent>()!.Warp(road);
        _game.SaveAndLoad();
        // A load on the spot must not send him home: he is still within 15 of the road. Only
        // leaving the level and coming back does that, as the last check shows.
        Assert.InRange(Vector3.Distance(road, Find(guard).Transform.Position), 0f, 15f);
        if (isFarOff)
        {
            // In this row he is switched off when the player leaves, and must be back near his
            // post all the same.
            Find(guard).Entity.SetActive(false);
        }

        Travel("Sawmill", 10);
        Travel(level, 10);
        Assert.InRange(Vector3.Distance(post, Find(guard).Transform.Position), 0f, 30f);
    }

    [Fact]
    public void Who_is_on_his_rounds_keeps_the_truce_until_somebody_is_shot()
    {
        Travel("Moor", 10);
        // A rover who wasn't placed by the level, so the truce has to reach him through the facts
        // and also survive a load.
        Assets.Load<Entity>("Characters/RoverWithCarbine")!.Copy(new Vector3(-140f, 1f, 14f), Quaternion.Identity);
        _game.Run(1f);
        Assert.DoesNotContain(Rovers, IsFriend);
        PlayedGame.GetFact("TheMast", "pass").value = true;
        _game.Run(1f);
        Assert.All(Rovers, rover => Assert.True(IsFriend(rover)));
        _game.SaveAndLoad();
        _game.Run(1f);
        // Assert.All passes on an empty list, so this makes sure that the load kept the rovers.
        Assert.NotEmpty(Rovers);
        Assert.All(Rovers, rover => Assert.True(IsFriend(rover)));

        // Hurting one of them ends the truce for the rest, for the guard CampFirst too, and takes
        // back the fact that granted it.
        Rovers[0].Entity.Get<HealthScript>()!.RegisterDamage(Player.Instance!.TargetScript!, 100f, null);
        _game.Run(1f);
        Assert.DoesNotContain(Rovers, IsFriend);
        Assert.False(IsFriend(Find("CampFirst")));
        Assert.False(PlayedGame.GetFact("TheMast", "pass").value, "No patrol would ever come again.");
    }

    [Fact]
    public void The_bell_rings_until_somebody_has_come_three_times()
    {
        for (int i = 0; i < 3; i++)
        {
            Travel("Moor", 23);
            _game.Run(2f);
            PlayedGame.Give("Rope");
            _game.TalkTo("Otto", "Hold on to this."); // he stands where nobody can walk
            _game.Run(1f);
            Travel("Sawmill", 9);
            Assert.True(Quests.HasCompletedQuest("TheBell"), "He still stands in the pool.");
            // A good five days, so that the bell can ring again on the next visit. After the third
            // time both Otto and the bell are gone for good.
            TimeCounter.Instance!.AddTimeAmount(TimeCounter.SecondsInDay * 5.1);
        }

        Travel("Moor", 23);
        _game.Run(2f);
        Assert.Equal((null, null), (Objects.FindByName("Otto"), Objects.FindByName("Bell on the post")));
    }

    /// <summary>
    /// With three receipts Konrad loses his post to a sentry. With one receipt, or if the player
    /// shoots Rusk instead of talking, which is what null means, Konrad stays. In each case the
    /// errand must be closed.
    /// </summary>
    [Theory]
    [InlineData("Here are three receipts.", true)]
    [InlineData("Then one it was.", false)]
    [InlineData(null, false)]
    public void Three_receipts_are_shown_to_Rusk_unless_he_shoots(string? answer, bool isReplaced)
    {
        // Three tins on three visits, each more than three days after the last, make the three
        // receipts that the first row speaks of.
        for (int i = 0; i < 3; i++)
        {
            Travel("Quarry", 10);
            PlayedGame.Give("StewTin");
            Talk("Konrad", "One tin.", "I'm off.");
            TimeCounter.Instance!.AddTimeAmount(TimeCounter.SecondsInDay * 3.1);
        }

        Travel("Moor", 10);
        if (answer is not null)
        {
            Talk("Rusk", "Trading.", "Your man above the quarry took toll.", answer, "I have to go.");
        }
        else
        {
            Find("Rusk").Entity.Get<HealthScript>()!.RegisterDamage(Player.Instance!.TargetScript!, 100f, null);
        }

        _game.Run(1f);
        Travel("Quarry", 10);
        // Owning up to one receipt isn't the end yet: Konrad has to be spoken to once more before
        // the errand closes.
        if (answer is not null && !isReplaced)
        {
            Talk("Konrad", "I'm off.");
            _game.Run(1f);
        }

        Assert.True(Quests.HasCompletedQuest("Toll"), "The books are still open.");
        Assert.Equal((isReplaced, !isReplaced), (Objects.FindByName("Sentry") != null, Objects.FindByName("Konrad") != null));
    }

    [Fact]
    public void Who_was_shot_at_speaks_to_the_player_again_when_the_others_do()
    {
        Travel("Sawmill", 10);
        Find("sawmill-carter").Entity.Get<HealthScript>()!.RegisterDamage(Player.Instance!.TargetScript!, 100f, null);
        _game.Run(2f);
        // Only the carter was shot, but Mira takes his side. Both come round together after 20.1
        // hours, even with a load in between.
        Assert.Equal((false, false), (IsFriend(Find("sawmill-carter")), IsFriend(Find("Mira"))));
        _game.SaveAndLoad();
        TimeCounter.Instance!.AddTimeAmount(20.1 * 3600);
        _game.Run(2f);
        Assert.Equal((true, true), (IsFriend(Find("sawmill-carter")), IsFriend(Find("Mira"))));
    }

    /// <summary>
    /// "last" is empty if Emil should be gone at the end. "Emil" means that he stays, and "Silas"
    /// that he stays until he is betrayed. With isLeft false the player remains in the level after
    /// the talk, so the change has to happen while he is there.
    /// </summary>
    [Theory]
    [InlineData("There's room in the barn.", "Emil")]
    [InlineData("There's room in the barn.", "Silas")]
    [InlineData("Find another field.", "")]
    [InlineData("There's room in the barn.", "Emil", false)]
    [InlineData("The wardens need people.", "", false)]
    public void The_straw_man_stays_or_goes(string answer, string last, bool isLeft = true)
    {
        // The way to Emil: the fact is read, hours pass, the player goes away for more than a day
        // and returns at night.
        PlayedGame.GetFact("WardensHouse", "read").value = true;
        PlayedGame.WaitForHour(12);
        _game.Run(1f);
        TimeCounter.Instance!.AddTimeAmount(3.1 * 3600);
        _game.Run(2f);
        Travel("Sawmill", 12);
        TimeCounter.Instance.AddTimeAmount(TimeCounter.SecondsInDay * 1.1);
        _game.Run(1f);
        Travel("TestLevel1", 22);
        _game.Run(2f);
        Talk("Emil", "What now?", answer);
        if (isLeft)
        {
            Travel("Sawmill", 12);
            Travel("TestLevel1", 12);
        }
        else
        {
            // He goes as soon as nobody looks, and never before one's eyes.
            Vector3 fence = new(28f, -1.7f, 3.4f);
            // The player stands still and faces the fence for thirty seconds, and Emil must keep
            // within 2 of it. Then the player turns the other way, and the change may happen.
            _game.Put(new Vector3(1.5f, 2f, -9.6f), fence);
            _game.Run(30f);
            Assert.True(Vector3.Distance(PlayedGame.Find("Emil").Transform.Position, fence) < 2f);
            _game.Put(new Vector3(1.5f, 2f, -9.6f), new Vector3(-40f, 2f, -9.6f));
            _game.Run(30f);
            // Only the offer of the barn, whose answer starts with "There", leaves a scarecrow
            // behind.
            Assert.Equal(answer.StartsWith("There", StringComparison.Ordinal), Objects.FindByName("StrawMan") != null);
        }

        Assert.Equal(last.Length > 0, Objects.FindByName("Emil") != null);
        if (last == "Silas")
        {
            // The betrayal is set as a fact here, not played. It removes Emil, and the row ends
            // before the check below, which is for the other endings.
            PlayedGame.GetFact("StrawMan", "betrayed").value = true;
            _game.Run(1f);
            Assert.Null(Objects.FindByName("Emil"));
            return;
        }

        TimeCounter.Instance.AddTimeAmount(TimeCounter.SecondsInDay * 8.1);
        _game.Run(2f);
        Assert.True(Quests.HasCompletedQuest("StrawMan"), "The scarecrow still waits.");
    }

    [Fact]
    public void Whoever_sits_by_the_road_has_something_to_say()
    {
        // The order counts: each visit to the clearing meets the next of these, so the third finds
        // Benno and the fourth Edda. An empty gift means that nothing is needed for the answers.
        ReadOnlySpan<(string Person, string Gift, string[] Answers, string Facts, string Fact)> meetings =
        [
            ("Silas", "CoffeeTin", ["Coffee for the second.", "No news today."], "Silas", "warned"),
            ("Jana", "MossEmber", ["Put this one back, too."], "Jana", "given"),
            ("Benno", "", ["She sold him a bigger sack."], "BennoAndTill", "friends"),
            ("Edda", "", ["I'll cut the chain.", "Kolb, you're free."], "EddaAndKolb", "kolb"),
            ("Note", "Bread", ["Leave some bread."], "TwoCups", "bread"),
        ];
        foreach ((string person, string gift, string[] answers, string facts, string fact) in meetings)
        {
            Travel("Clearing", 12);
            if (gift.Length > 0)
            {
                PlayedGame.Give(gift);
            }

            // The note is no person to walk up to, so it is addressed from where the player
            // arrives.
            if (person != "Note")
            {
                _game.GoTo(person);
            }

            _game.TalkTo(person, answers);
            Assert.True(PlayedGame.GetFact(facts, fact).value, $"{person} has heard nothing.");
            // Lets the encounter run out, so that the next visit brings another.
            TimeCounter.Instance!.AddTimeAmount(3.1 * 3600);
        }

        Travel("TestLevel1", 12);
        Assert.Null(Objects.FindByName("SmallPoisonedField"));
    }

    /// <summary>He is switched off and on whenever somebody comes there.</summary>
    [Fact]
    public void The_trader_by_the_road_gets_new_goods_like_any_other()
    {
        Travel("Clearing", 12);
        NPC silas = PlayedGame.Find("Silas").Get<NPC>()!;
        silas.GetItems();
        TimeCounter.Instance!.AddTimeAmount(20 * 3600);
        _game.Run(12f);
        silas.UpdateItems();
        Assert.NotEmpty(silas.Items);
    }

    [Fact]
    public void Who_threatens_one_of_two_bored_raiders_fights_both()
    {
        // Benno and Till are the third encounter, so the first two are passed by.
        for (int i = 0; i < 3; i++)
        {
            Travel("Clearing", 12);
            TimeCounter.Instance!.AddTimeAmount(3.1 * 3600);
        }

        _game.GoTo("Benno");
        Assert.Equal((true, true), (IsFriend(Find("Benno")), IsFriend(Find("Till"))));
        _game.TalkTo("Benno", "You first. Hands up.");
        _game.Run(1f);
        Assert.Equal((false, false), (IsFriend(Find("Benno")), IsFriend(Find("Till"))));
        // The threat was made to Benno alone, yet Till must really be fighting and not just have
        // stopped being a friend.
        Assert.True(Find("Till").myAIBaseScript!.IsEngaging);

        Find("Benno").Entity.Get<HealthScript>()!.TryKillAI(false);
        _game.SaveAndLoad();
        Assert.True(Find("Till").Entity.IsActive, "Who outlives the other one has vanished.");

        // He would wait where he has chased the player.
        ApplicationManager.Instance!.LeaveEncounter(new SceneReference("Levels/TestLevel_GlobalMap.scene"));
        _game.Arrive();
        Travel("Clearing", 12);
        // The next visit must hold the next encounter only: Till, who lived, isn't carried over
        // into it.
        Assert.Equal(["Edda", "Kolb"], Objects.FindAll<NPC>().Select(static somebody => somebody.Entity.Name));
    }

    /// <summary>Parts may be sold on the way, or go into a grenade.</summary>
    [Fact]
    public void The_mast_asks_again_for_what_is_gone()
    {
        PlayedGame.GetFact("WhatGlows", "ended").value = true;
        _game.Run(2f);
        PlayedGame.Give("CopperWire");
        PlayedGame.Give("CopperWire");
        PlayedGame.Give("CircuitBoard");
        _game.Run(2f);
        // Two wires and a board complete the line for the parts, which brings up the line for the
        // mast.
        Assert.Equal((QuestPartState.Complete, QuestPartState.NotComplete), ListMast());

        BaseItem board = Inventory.Instance!.Items.First(item => item.PrefabName == "CircuitBoard");
        Inventory.Instance.Remove(board, 1);
        _game.Run(2f);
        // Without the board the first line opens again and the second hides: the checklist follows
        // what is carried now, not what was once found.
        Assert.Equal((QuestPartState.NotComplete, QuestPartState.Hidden), ListMast());
    }

    /// <summary>To pay for the mast is tried with the story.</summary>
    [Fact]
    public void The_truce_at_the_mast_lasts_until_the_player_shoots()
    {
        Travel("Moor", 10);
        TargetScript rusk = Find("Rusk"), guard = Find("MastFirst");
        Assert.Equal((true, false), (IsFriend(rusk), IsFriend(guard)));

        PlayedGame.GetFact("TheMast", "pass").value = true;
        _game.Run(1f);
        Assert.True(IsFriend(guard));

        // Whom he fights without the player is his own affair.
        _game.Put(rusk.Transform.Position + new Vector3(0f, 0f, -4f), rusk.Transform.Position);
        // Eight in front of him and a little above the ground, where he can see the wolf.
        Vector3 before = rusk.Transform.Position + (rusk.Transform.Forward * 8f) + new Vector3(0f, 0.3f, 0f);
        Entity wolf = Assets.Load<Entity>("Creatures/Wolf")!.Copy(before, Quaternion.Identity);
        // Tries up to 50 times 0.2, about ten seconds, and goes on as soon as he fights. The check
        // below fails if he never does.
        for (int i = 0; i < 50 && !rusk.myAIBaseScript!.IsEngaging; i++)
        {
            _game.Run(0.2f);
        }

        Assert.True(rusk.myAIBaseScript!.IsEngaging);
        _game.Run(1f);
        Assert.Equal((true, true), (IsFriend(rusk), IsFriend(guard)));
        // With the wolf gone, the shot that follows is the only thing left that can end the truce.
        Objects.Destroy(wolf);

        Entity body = rusk.Entity.Get<BaseScript>()!.animationScript.myAIBodyTransform.Entity;
        // The damage goes through a hit box on the body and names the player as its source, as a
        // real shot would, so that his people know whom to blame.
        body.GetInChildren<HitBox>()!.Damage(1000f, Player.Instance!.Transform, DamageInfo.DamageType.Bullet, Player.Instance.TargetScript);
        _game.Run(2f);
        Assert.True(PlayedGame.GetFact("TheMast", "ruskDead").value);
        Assert.Equal((false, false), (IsFriend(Find("RusksFirst")), IsFriend(guard)));

        // He is dead for good, and his people remember who did it.
        Travel("Sawmill", 10);
        Travel("Moor", 10);
        // Holds if he isn't found at all, if he has no health left to ask for, or if he lies there
        // dead.
        Assert.True(NPCStateSaver.Find("Rusk")?.Entity.Get<HealthScript>() is null or { IsDead: true });
        Assert.False(IsFriend(Find("MastFirst")));
    }

    public void Dispose() => _game.Dispose();

    /// <summary>How far its two lines of the checklist are.</summary>
    private static (QuestPartState Parts, QuestPartState Mast) ListMast()
    {
        // Reads the quest's own facts, so the quest must have a database by now, or this throws.
        WorldMachineDatabase facts = Quests.GetDatabase("TheMast")!;
        return (((QuestPartStateVariable)facts["parts"]!).State, ((QuestPartStateVariable)facts["mast"]!).State);
    }

    /// <summary>
    /// Looks people up by the key under which their state is saved, which needn't be the entity's
    /// name. Throws if nobody has it, so it can't be used to show that somebody is gone.
    /// </summary>
    private static TargetScript Find(string key) => NPCStateSaver.Find(key)!.Entity.Get<TargetScript>()!;

    private static bool IsFriend(TargetScript one) => TargetScript.IsFriends(one, Player.Instance!.TargetScript!);

    private void Talk(string person, params string[] answers)
    {
        _game.GoTo(person);
        _game.TalkTo(person, answers);
    }

    /// <summary>
    /// Goes to a level and waits there until the hour. The clearing needs a place given in numbers,
    /// while the other levels are entered at their "Road". The hour comes after the arrival, so the
    /// level loads at whatever time it was before, and the last run lets it catch up.
    /// </summary>
    private void Travel(string level, int hour)
    {
        var scene = new SceneReference($"Levels/{level}.scene");
        ApplicationManager.Instance!.ChangeLevel(level == "Clearing"
            ? new Transfer(scene, new Vector3(0.6f, 0.3f, -24f), Quaternion.Identity) : new Transfer(scene, "Road"));
        Assert.Equal(level, _game.Arrive());
        PlayedGame.WaitForHour(hour);
        _game.Run(1.5f);
    }
}
