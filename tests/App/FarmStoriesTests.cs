/*
 * Plays the farm's stories in a running game: the lost notebook, the night of the wolves, the
 * hens, the scarecrow and the echo. The tests get past the notebook with FindTheNotebook, save for
 * the one in which the search ends another way. Then they talk, move the clock with SetHour and
 * let the game run for some seconds, so that quests can react to the new hour. Results are read
 * from the quests' holder, the player's money and bag, and the wolves found in the world.
 * MaybeLoad between the steps puts the same story through a save.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Interactables;
using Emberwold.Population;
using Emberwold.QuestSystem;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What happens to who begins a game: the first two chapters of the story, and errands. It is saved and loaded at any moment.</summary>
public sealed class FarmStoriesTests : IDisposable
{
    private readonly PlayedGame _game = new();
    /// <summary>
    /// The seed is fixed, and xUnit makes a new instance for each case, so each case draws the same
    /// sequence from its start. A MaybeLoad call added in the middle shifts the decisions of those
    /// after it.
    /// </summary>
    private readonly Random _random = new(7);

    /// <summary>
    /// Read anew at each use, so that no holder is kept across a load.
    /// </summary>
    private static PlayerQuestsHolder Quests => PlayerQuestsHolder.Instance!;

    [Fact]
    public void The_notebook_is_read_and_the_wolves_are_driven_off()
    {
        FindTheNotebook();
        Talk("Tell me about the wolves.", "I'll stand there.", "I have to go.");
        MaybeLoad();

        _game.WaitForWays();
        PlayedGame.SetHour(21.2);
        int killed = 0;
        // At most 400 rounds of half a second, thus 200 seconds of play. It ends sooner once the
        // quest is completed.
        for (int i = 0; i < 400 && !Quests.HasCompletedQuest("WolvesAtTheGate"); i++)
        {
            _game.Run(0.5f);
            // Bites mustn't end the test, so his health is filled up again after each half second.
            Player.Instance!.DamageHandler.CurrentHealth = 100f;
            AnimalHealth? wolf = Objects.FindAll<AnimalHealth>().Find(beast => !beast.IsDead);
            // A wolf is shot every sixth round at most, which is every 3 seconds. It is looked for
            // anew in each round, as the load below may have replaced the pack.
            if (wolf != null && i % 6 == 0)
            {
                wolf.Damage(1000f, Player.Instance.Transform, DamageInfo.DamageType.Bullet, Player.Instance.Entity.Get<TargetScript>());
                killed++;
                MaybeLoad();
            }
        }

        Assert.True(Quests.HasCompletedQuest("WolvesAtTheGate"), $"{killed} wolves were not enough.");

        // Nor does another pack come that night.
        PlayedGame.SetHour(22);
        _game.Run(45f);
        Assert.DoesNotContain(Objects.FindAll<AnimalHealth>(), static beast => !beast.IsDead);
        PlayedGame.SetHour(7);
        // Counted before the talk, which hands over the reward, so that the 3 bandages are told
        // from those he had already.
        int before = PlayedGame.Count("Bandage");
        Talk("I have to go.");
        Assert.Equal(before + 3, PlayedGame.Count("Bandage"));
    }

    /// <summary>However late he begins, and only by those who come to him there.</summary>
    [Theory]
    [InlineData(20.0, 0)]
    [InlineData(1.0, 0)]
    [InlineData(18.0, 4)]
    [InlineData(20.0, 8)]
    public void Whoever_stands_at_the_gate_as_agreed_meets_the_pack_there(double hour, int hoursOfSleep)
    {
        Vector3 gate = new(-7.5f, -1f, -78f);
        FindTheNotebook();
        _game.WaitForWays();
        PlayedGame.SetHour(hour);
        Talk("Tell me about the wolves.", "I'll stand there.", "I have to go.");
        if (hoursOfSleep > 0)
        {
            // The bed comes first, as its use brings up the panel, and the hours have to be set
            // before Sleep is clicked. The 3 seconds after it let the night pass before the wolves
            // are counted.
            Objects.FindFirst<Bed>()!.OnInteraction();
            _game.Run(0.5f);
            Objects.FindFirst<SleepPanel>()!.SleepTimeChanged(hoursOfSleep);
            _game.Click("Sleep");
            _game.Run(3f);
            Assert.Empty(Objects.FindAll<AnimalHealth>());
        }

        _game.Put(gate, new Vector3(0f, 0f, -60f));
        // Who goes to bed at 20 for 8 hours gets up at 4 in the morning and has to wait for 20:30.
        // Who sleeps 4 hours from 18 on gets up at 22, when it is dark already, and the others
        // don't sleep. For them 0 means that there is no wait.
        double nextDusk = hoursOfSleep == 8 ? 20.5 : 0.0;
        if (nextDusk > 0.0)
        {
            PlayedGame.WaitForHour(nextDusk);
        }

        for (int i = 0; i < 480 && !Quests.HasCompletedQuest("WolvesAtTheGate"); i++)
        {
            _game.Run(0.5f);
            Player.Instance!.DamageHandler.CurrentHealth = 100f;
            // Hurts living wolves within 12 units of him and no others. A pack that gathers
            // elsewhere stays alive, and the quest then isn't completed within the 480 rounds,
            // which are 240 seconds.
            Objects.FindAll<AnimalHealth>().Find(static wolf => !wolf.IsDead
                && Vector3.Distance(wolf.Transform.Position, PlayedGame.Place) < 12f)?.DealDamage(30f, Player.Instance.TargetScript);
            // A chance to load after every 40 rounds, or 20 seconds: at i = 39, 79 and so on.
            if (i % 40 == 39)
            {
                MaybeLoad();
            }
        }

        string where = string.Join(", ", Objects.FindAll<AnimalHealth>().Select(wolf => $"{wolf.IsDead} {wolf.Transform.Position}"));
        Assert.True(Quests.HasCompletedQuest("WolvesAtTheGate"), where);
    }

    /// <summary>It comes into the world where he doesn't see it, and most of it runs up before his eyes.</summary>
    [Theory]
    [InlineData(-8f)]
    [InlineData(2f)]
    [InlineData(-18f)]
    public void Whoever_looks_over_the_road_sees_the_pack_before_it_bites(float east)
    {
        // The time a wolf runs up in sight is summed in these steps, and counts as long as it is
        // more than Far away from him.
        const float Step = 0.1f, Far = 15f;
        FindTheNotebook();
        Talk("Tell me about the wolves.", "I'll stand there.", "I have to go.");
        _game.WaitForWays();
        _game.Put(new Vector3(east, -1.2f, -82f), new Vector3(east, 0f, -100f));
        PlayedGame.SetHour(21.2);
        Player player = Player.Instance!;
        float health = player.DamageHandler.CurrentHealth;
        var seen = new Dictionary<AnimalHealth, float>();
        // Ends with the first bite that costs more than 1 of his health, or after 900 steps, which
        // are 90 seconds.
        for (int i = 0; i < 900 && player.DamageHandler.CurrentHealth > health - 1f; i++)
        {
            _game.Run(Step);
            foreach (AnimalHealth wolf in Objects.FindAll<AnimalHealth>())
            {
                Vector3 back = wolf.Transform.Position + Vector3.UnitY;
                bool isSeen = !HiddenFromPlayer.IsHidden(back);
                // Has to stand before the line that enters the wolf into the dictionary: a wolf
                // without an entry is met for the first time, and must be hidden then. With the
                // order turned round this could never fail.
                Assert.False(isSeen && !seen.ContainsKey(wolf), $"A wolf appears at {back}.");
                bool runsUp = isSeen && Vector3.Distance(back, PlayedGame.Place) > Far;
                // A hidden or near wolf adds 0 but gets its entry all the same, so the count of
                // entries is the size of the pack.
                seen[wolf] = seen.GetValueOrDefault(wolf) + (runsUp ? Step : 0f);
            }
        }

        Assert.Equal(4, seen.Count);
        // At least two of the four have to be in sight beyond 15 units for 3 seconds, which takes
        // about 30 steps.
        Assert.InRange(seen.Values.Count(static seconds => seconds >= 3f), 2, 4);
    }

    /// <summary>
    /// The test runs no time between the sending and the save, so the wolves are saved before they
    /// have had ways to set off on. All four must be back after the load.
    /// </summary>
    [Fact]
    public void A_pack_that_has_just_been_sent_is_in_the_save()
    {
        SendThePackBeforeTheWaysAreThere();
        _game.SaveAndLoad();
        _game.Run(1f);
        Assert.Equal(4, Objects.FindAll<AnimalHealth>().Count);
    }

    /// <summary>An error in the log would fail this, too.</summary>
    [Fact]
    public void A_wolf_that_is_shot_before_it_sets_off_stays_where_it_lies()
    {
        SendThePackBeforeTheWaysAreThere();
        List<AnimalHealth> pack = Objects.FindAll<AnimalHealth>();
        pack[0].DealDamage(1000f, null);
        // The shot comes before this wait, so the first wolf is dead by the time the ways are
        // there and the other three can start.
        _game.WaitForWays();
        _game.Run(1f);
        Assert.Equal([true, false, false, false], pack.Select(static wolf => wolf.IsDead));
    }

    [Fact]
    public void Who_loads_the_save_of_that_evening_hears_the_wolves_sing_as_well()
    {
        FindTheNotebook();
        PlayedGame.SetHour(19);
        Talk("Tell me about the wolves.", "I'll stand there.", "I have to go.");
        _game.Run(3f);
        Assert.Null(Objects.FindByName("Song"));
        PlayedGame.SetHour(20.6);
        _game.Run(2f);
        Assert.NotNull(Objects.FindByName("Song"));
        // The clock isn't moved any more after this, so the song has to come from what was loaded
        // and not from another dusk.
        ApplicationManager.Instance!.RestartSaveLevel();
        _game.Arrive();
        Assert.NotNull(Objects.FindByName("Song"));
    }

    /// <summary>He is paid for doing nothing, goes away in the middle of the night, sleeps through it, or never comes.</summary>
    [Theory]
    [InlineData("paid", true, 300)]
    [InlineData("leaves", false, 0)]
    [InlineData("sleeps", false, 0)]
    [InlineData("is late", false, 0)]
    public void The_night_of_the_wolves_has_other_ends(string what, bool isCanceled, int pay)
    {
        FindTheNotebook();
        int money = Player.Instance!.Money;
        // The talk parts at the second answer. Whoever is paid has his 300 as soon as it ends, and
        // the others get nothing yet.
        Talk(what == "paid"
            ? ["Tell me about the wolves.", "And if I do nothing?", "Agreed. I sleep soundly."]
            : ["Tell me about the wolves.", "I'll stand there.", "I have to go."]);
        Assert.Equal(money + pay, Player.Instance!.Money);
        MaybeLoad();
        QuestStateMachine night = Assets.Load<QuestStateMachine>("_Emberwold/Quests/WolvesAtTheGate")!;
        _game.Run(2f);
        Assert.False(Quests.HasCanceledQuest(night), "The night was over before it came.");
        QuestStateMachine hens = Assets.Load<QuestStateMachine>("_Emberwold/Quests/FeedTheHens")!;
        PlayedGame.SetHour(12);
        _game.Run(3f);
        // Shown to be active at noon, so that its absence in the morning is a change brought by
        // the night.
        Assert.True(Quests.HasActiveQuest(hens), "The hens aren't hungry.");

        // He is in the Quarry when it strikes 23 and comes back afterwards, so no pack is counted
        // in this case.
        if (what == "is late")
        {
            _game.Travel("Quarry");
            PlayedGame.SetHour(23);
            _game.Run(3f);
            _game.Travel("TestLevel1");
        }
        else
        {
            PlayedGame.SetHour(22);
            _game.Run(2f);
            _game.WaitForWays();
            _game.Run(8f);
            // Four wolves come for those who agreed to stand there, and none for whoever took the
            // money.
            Assert.Equal(pay == 0 ? 4 : 0, Objects.FindAll<AnimalHealth>().Count);
            MaybeLoad();
        }

        if (what == "leaves")
        {
            // The pack is alive and gathered at one spot when he leaves. It must not be waiting
            // for him when he comes back.
            Objects.FindAll<AnimalHealth>().ForEach(static wolf => wolf.Entity.Get<NavigationAgent>()!.Warp(new Vector3(-8f, -1f, -84f)));
            _game.Travel("Quarry");
            _game.Run(3f);
            _game.Travel("TestLevel1");
            Assert.Empty(Objects.FindAll<AnimalHealth>());
        }

        PlayedGame.SetHour(6);
        _game.Run(3f);
        MaybeLoad();
        Assert.False(Quests.HasActiveQuest(hens), "Who is left to be fed?");
        // Just one of the two may hold: the night he was paid for is canceled, the other three
        // fail.
        Assert.Equal((isCanceled, !isCanceled), (Quests.HasCanceledQuest(night), Quests.HasFailedQuest(night)));
    }

    [Fact]
    public void The_hens_are_fed_and_pay()
    {
        FindTheNotebook();
        PlayedGame.Give("Bread");
        PlayedGame.SetHour(12);
        _game.Run(4f);
        // Read before the loaf goes in, as the 24 are to come from the feeding. The possible load
        // between the two uses checks that a fed henhouse is remembered.
        int money = Player.Instance!.Money;
        Use("Put a loaf in");
        MaybeLoad();
        Use("Look in");

        Assert.Equal((true, money + 24), (Quests.HasCompletedQuest("FeedTheHens"), Player.Instance!.Money));
    }

    /// <summary>Wolves and hens wait for the notebook, too.</summary>
    [Fact]
    public void Nobody_looks_for_the_notebook_of_who_is_home()
    {
        _game.Begin();
        _game.Run(3f);
        Talk("Where is he?", "I'll find it.", "I have to go.");
        _game.Run(2f);
        // The notebook is never picked up here. This fact alone has to complete the quest, and the
        // talk about the wolves has to be open after it.
        PlayedGame.GetFact("TheAdit", "ended").value = true;
        _game.Run(3f);
        Assert.True(Quests.HasCompletedQuest("WardensHouse"), "It is still looked for.");
        Talk("Tell me about the wolves.", "Not tonight.", "I have to go.");
    }

    [Fact]
    public void The_straw_man_and_the_echo_are_people()
    {
        FindTheNotebook();
        PlayedGame.SetHour(12);
        _game.Run(3f);
        _game.Travel("Quarry");
        PlayedGame.SetHour(12);
        _game.Run(3f);
        PlayedGame.Give("Rope");
        _game.TalkTo("Petra", "Hello!", "Is anybody there?", "Your boot is sticking out.", "Catch.");
        // A day and a tenth is 26.4 hours, from noon to about 14:24 on the next day, so a whole
        // day has gone by for both stories.
        TimeCounter.Instance!.AddTimeAmount(TimeCounter.SecondsInDay * 1.1);
        _game.Run(3f);

        // The scarecrow has come closer. By night somebody stands in its coat.
        _game.Travel("TestLevel1");
        PlayedGame.SetHour(22);
        _game.Run(4f);
        _game.TalkTo("Emil", "What now?", "The wardens need people.");
        _game.Travel("Quarry");
        _game.Run(4f);
        // Both quests are checked after the return to the Quarry, when the talks with Petra and
        // Emil are over.
        Assert.True(Quests.HasCompletedQuest("TheEcho"), "The pit still shouts.");
        Assert.True(Quests.HasCompletedQuest("StrawMan"), "The scarecrow has not joined up.");
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Begins the game itself, so it is called once and first. It leaves the notebook's quest
    /// completed and the player at the farm, where the talk about the wolves can follow.
    /// </summary>
    private void FindTheNotebook()
    {
        _game.Begin();
        _game.Run(3f);
        Assert.Equal(1, Quests.ActiveQuestsCount);
        Talk("Where is he?", "I'll find it.", "I have to go.");
        MaybeLoad();

        // Looked for after the possible load, by the name of its prefab, so that it is the one in
        // the present world.
        PickUpItem notebook = Objects.FindAll<PickUpItem>().Find(item => item.Item?.PrefabName == "Notebook")!;
        notebook.OnUse(Player.Instance!);
        _game.Run(2f);
        MaybeLoad();
        Talk("I found his notebook.", "Did anybody feed the hens?", "I have to go.");
        _game.Run(3f);
        Assert.True(Quests.HasCompletedQuest("WardensHouse"), "The notebook's quest goes on.");
        MaybeLoad();
    }

    /// <summary>They are never ready here, as they may be for who has just come.</summary>
    private void SendThePackBeforeTheWaysAreThere()
    {
        FindTheNotebook();
        Talk("Tell me about the wolves.", "I'll stand there.", "I have to go.");
        PlayedGame.SetHour(21.2);
        NavigationSurface ways = Objects.FindFirst<NavigationSurface>()!;
        // With the surface off there is nothing to walk on while the hour of the pack comes, and
        // 10 seconds are enough for it to be sent. The surface is on again at the end, but no time
        // is run, so the caller decides what happens first: a save, a shot or WaitForWays.
        ways.ComponentEnabled = false;
        _game.Run(10f);
        ways.ComponentEnabled = true;
    }

    /// <summary>
    /// Takes the first object of that name; a wrong name ends in an exception. The 3 seconds give
    /// the quests time to notice the use.
    /// </summary>
    private void Use(string thing)
    {
        Objects.FindAll<InteractableObject>().Find(one => one.Entity.Name == thing)!.OnUse(Player.Instance!);
        _game.Run(3f);
    }

    /// <summary>Says these things to Ida, each as soon as it can be said.</summary>
    private void Talk(params string[] answers) => _game.TalkTo("Ida", answers);

    /// <summary>
    /// Objects fetched before this call may belong to the world before the load, so callers look
    /// them up again after it.
    /// </summary>
    private void MaybeLoad()
    {
        if (_random.Next(2) == 0)
        {
            _game.SaveAndLoad();
        }
    }
}
