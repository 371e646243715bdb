/*
 * Plays the quarry through PlayedGame and checks when the toll post becomes an enemy of the player
 * and when it stops being one. The tests begin a game and travel to the quarry first, because
 * Konrad and the raiders are then looked up by name in the running world. IsShotAt lets seven
 * seconds pass and then asks one raider; IsShotAtUnread does the same with the backpack open. Pay
 * stages the whole toll, from the alarm to the talk. Since loads and journeys come between the
 * checks, the lookups are repeated instead of kept.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.Vantrel;
using Emberwold.WorldMachine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Whoever takes toll at the quarry's ramp lets those pass who pay, and nobody else.</summary>
public sealed class KonradTests : IDisposable
{
    private readonly PlayedGame _game = new();

    [Theory]
    [InlineData("One tin.|I'm off.", false)]
    [InlineData("I don't pay.", true)]
    public void Who_pays_walks_past(string answers, bool isFought)
    {
        _game.Begin();
        _game.Travel("Quarry");
        PlayedGame.Give("StewTin");
        BaseScript konrad = NPC.GetNPC("Konrad")!.Entity.GetInParents<BaseScript>(includeInactive: true)!;
        Vector3 place = konrad.Transform.Position;
        // Both spots are measured from where he stood at first: from 1.8 before him in z to 3
        // beyond him, so the player has passed the post when the fight is looked for.
        _game.Put(place + new Vector3(0.7f, 0.2f, -1.8f), place);
        _game.TalkTo("Konrad", answers.Split('|'));
        _game.Run(2f);
        _game.Put(place + new Vector3(1.5f, 0.3f, 3f), place);
        _game.Run(4f);
        Assert.Equal(isFought, konrad.engaging);
        Assert.NotNull(Objects.FindByName("Konrad's board"));

        EnablableObject.SetObjectState("konrad", false);
        // Switching off this one state has to take both his board and his body away; the short run
        // gives it time to do so.
        _game.Run(0.2f);
        Assert.Null(Objects.FindByName("Konrad's board"));
        Assert.False(konrad.animationScript.myAIBodyTransform.Entity.IsActive);
    }

    [Fact]
    public void The_post_waits_for_the_tin_and_lets_be_who_has_paid()
    {
        _game.Begin();
        _game.Travel("Quarry");
        Assert.False(IsShotAtUnread());
        TimeCounter.Instance!.AddTimeAmount(TimeCounter.SecondsInHour * 2);
        Assert.False(IsShotAt());
        TimeCounter.Instance.AddTimeAmount(TimeCounter.SecondsInHour * 2);
        // Unread comes before read: with four hours gone, the first must still find peace, and the
        // second makes an enemy, which would spoil the first.
        Assert.False(IsShotAtUnread());
        Assert.True(IsShotAt());
        _game.SaveAndLoad();
        Assert.True(IsShotAt());

        // Whoever comes late finds him alarmed by the others' shots.
        Pay();
        Assert.False(IsShotAt());
        _game.SaveAndLoad();
        Assert.False(IsShotAt());
        // Having paid doesn't cover an attack: damage with the player as its source makes them
        // enemies again.
        FindRaider().healthScript.RegisterDamage(Player.Instance!.TargetScript!, 100f, null);
        Assert.True(IsShotAt());

        _game.Travel("TestLevel1");
        TimeCounter.Instance.AddTimeAmount(TimeCounter.SecondsInDay);
        _game.Run(5f);
        _game.Travel("Quarry");
        Assert.False(IsShotAtUnread());
        Assert.True(IsShotAt());
        Pay();
        Assert.False(IsShotAt());

        // That tin was for the shots.
        Assert.Equal(1, ((IntegerDatabaseVariable)PlayerQuestsHolder.Instance!.GetDatabase("Toll")!["paid"]!).value);
    }

    /// <summary>Or the raiders would still hunt whatever they hunted then, all over the quarry, and meet who brings his toll.</summary>
    [Fact]
    public void Who_comes_back_days_later_finds_the_post_at_rest()
    {
        _game.Begin();
        _game.Travel("Quarry");
        // The post is read before the warp, for the end of the test compares with it.
        Vector3 pit = new(4f, 0f, 6f), post = FindRaider().Post;
        FindRaider().navmeshInterfaceClass.agent.Warp(pit);
        Assets.Load<Entity>("Creatures/Boar")!.Copy(pit, Quaternion.Identity).Get<PopulationNPCHandler>()!.MarkAsUnderPopulationControl();
        ApplicationManager.Instance!.SaveGame(0);
        _game.Run(0.5f);

        // What was played since the save hasn't happened.
        TimeCounter.Instance!.AddTimeAmount(TimeCounter.SecondsInDay);
        ApplicationManager.Instance.RestartSaveLevel();
        _game.Arrive();
        // The load has to bring back both the warped raider and the boar; a distance of 10 leaves
        // room for what he walks meanwhile.
        Assert.True(Vector3.Distance(FindRaider().Transform.Position, pit) < 10f);
        Assert.NotNull(Objects.FindByName("Boar(Clone)"));

        _game.Travel("TestLevel1");
        TimeCounter.Instance.AddTimeAmount(TimeCounter.SecondsInDay * 3);
        _game.Travel("Quarry");
        Assert.Equal(0f, Vector3.Distance(FindRaider().Transform.Position, post), 0.5f);
        Assert.Null(Objects.FindByName("Boar(Clone)"));
    }

    /// <summary>A picker's calls for help would have the post look at whoever stands below.</summary>
    [Fact]
    public void Pickers_with_guns_let_beasts_be_also_where_a_save_has_them_as_enemies()
    {
        _game.Begin();
        _game.Travel("Quarry");
        TargetScript boar = Assets.Load<Entity>("Creatures/Boar")!.Get<TargetScript>()!;
        FindPicker().RemoveRelationToTeam(boar.myTeamID);
        Assert.True(TargetScript.IsEnemies(FindPicker(), boar));
        _game.SaveAndLoad();
        Assert.False(TargetScript.IsEnemies(FindPicker(), boar));

        static TargetScript FindPicker() => NPCStateSaver.Find("FirstPicker")!.Entity.Get<TargetScript>()!;
    }

    public void Dispose() => _game.Dispose();

    private void Pay()
    {
        BaseScript konrad = NPC.GetNPC("Konrad")!.Entity.GetInParents<BaseScript>(includeInactive: true)!;
        konrad.CheckPlace(konrad.Transform.Position);
        PlayedGame.Give("StewTin");
        _game.TalkTo("Konrad", "One tin.", "I'm off.");
    }

    /// <summary>Behind his backpack he can't read what they call.</summary>
    private bool IsShotAtUnread()
    {
        _game.Hold(0.1f, Key.Tab);
        // The answer is kept until the second press of Tab has closed the backpack; otherwise the
        // next check would begin with it open.
        bool isShotAt = IsShotAt();
        _game.Hold(0.1f, Key.Tab);
        return isShotAt;
    }

    private bool IsShotAt()
    {
        _game.Run(7f);
        return FindRaider().IsEnemyOfPlayer;
    }

    /// <summary>
    /// The first one found counts, whatever its name has after the prefix, such as "(Clone)";
    /// without one the result is null.
    /// </summary>
    private static BaseScript FindRaider() =>
        Objects.FindAll<BaseScript>().Find(static mind => mind.Entity.Name.StartsWith("RaiderWithCarbine", StringComparison.Ordinal))!;
}
