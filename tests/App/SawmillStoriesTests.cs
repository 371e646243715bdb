/*
 * Plays the quests and the daily round of the sawmill through PlayedGame, which picks answers by
 * their text, sets the clock, travels and saves. xUnit makes a new instance for each test case, so
 * each one begins a new game, arrives at noon and carries nothing over to the next. Tests that
 * start in the middle of a story set its facts or the hour directly. The game has to run for a
 * while after such a change before its effect can be seen, which is what the calls of Run between
 * a step and its assertion are for.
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

/// <summary>What the people of the sawmill ask for, from the first word to the end.</summary>
public sealed class SawmillStoriesTests : IDisposable
{
    private readonly PlayedGame _game = new();

    /// <summary>
    /// The order matters: the hour is set after the journey, and the second that follows lets the
    /// level act on it before a test looks round.
    /// </summary>
    public SawmillStoriesTests()
    {
        _game.Begin();
        _game.Travel("Sawmill");
        PlayedGame.SetHour(12);
        _game.Run(1f);
    }

    /// <summary>
    /// Looked up at each use, so no test holds on to an instance from before a journey or a load.
    /// </summary>
    private static PlayerQuestsHolder Quests => PlayerQuestsHolder.Instance!;

    [Fact]
    public void The_healer_gets_three_embers_and_her_detector()
    {
        // The answers are given in this order, and each has to be on offer when its turn comes. A
        // changed line of dialogue must be changed here too.
        _game.TalkTo("Vera", "I'm going in after him.", "I'll find them.", "I have to go.");
        Assert.Contains(Inventory.Instance!.Items, item => item.PrefabName == "Detector");

        // Two of them are in the yard already, round a neck and under some butter.
        PlayedGame.Give("Bread");
        _game.TalkTo("Berg", "They say you have an ember that burns cold.", "A loaf of bread.", "I have to go.");
        _game.TalkTo("Marek", "Have you seen an ember with moss on it?", "I'm listening.", "And then?", "And then?", "I have to go.");
        // The third ember is put straight into the bag; only the other two are earned by talking.
        PlayedGame.Give("HeartEmber");
        _game.TalkTo("Vera", "About the embers.", "This one burns cold.", "This one has grown over.", "This one beats.", "Keep the charcoal.",
            "Here it is.", "I have to go.");
        _game.Run(2f);

        Assert.True(Quests.HasCompletedQuest("WhatGlows"), "She still waits for something.");
    }

    [Fact]
    public void The_healer_alone_sits_up_until_she_has_the_ember_that_Lena_needs()
    {
        // Puts the story where it would be after the healer's quest has ended and the valley is
        // flooded, without playing either.
        PlayedGame.GetFact("WhatGlows", "ended").value = true;
        PlayedGame.GetFact("Valley", "flooded").value = true;
        PlayedGame.SetHour(22.5);
        _game.Run(45f);
        // The cook sleeps already, which shows that bedtime has come and that Vera stays up for a
        // reason of her own.
        Assert.Equal((false, true), (PlayedGame.IsAsleep("Vera"), PlayedGame.IsAsleep("Cook")));

        PlayedGame.Give("HeartEmber");
        _game.TalkTo("Vera", "I've brought one that beats, after all.", "Keep the charcoal.", "I have to go.");
        _game.Run(25f);
        Assert.True(PlayedGame.IsAsleep("Vera"));
    }

    [Fact]
    public void Two_who_trade_move_apart_when_each_word_arrives_as_it_left()
    {
        _game.TalkTo("Mira", "Don't you talk to Jonas?", "I could carry a word.", "Goodbye.");
        foreach (string word in new[] { "Your sign hangs crooked.", "You snore.", "Your kettle is in her way." })
        {
            // The first word was fetched in the talk above. Before each of the others a little
            // over two days pass, and Mira is asked again.
            if (word != "Your sign hangs crooked.")
            {
                TimeCounter.Instance!.AddTimeAmount(TimeCounter.SecondsInDay * 2.1);
                _game.Run(1f);
                _game.TalkTo("Mira", "Any word for Jonas?", "Goodbye.");
            }

            _game.TalkTo("Jonas", "Mira sends word.", word, "I'll be off.");
            _game.TalkTo("Mira", "I have his answer.", "Goodbye.");
        }

        _game.Run(2f);
        // He is still the old Jonas, though the last word has arrived: he doesn't change before
        // the player's eyes, only once the level has been left and entered again.
        Assert.Equal("Jonas", Objects.FindAll<NPC>().Single(npc => npc.Entity.Name == "Jonas").CharacterId);
        _game.Travel("Quarry");
        _game.Run(2f);
        _game.Travel("Sawmill");
        // Searched for again, because the level has been loaded anew since the last look.
        NPC jonas = Objects.FindAll<NPC>().Single(npc => npc.Entity.Name == "Jonas");
        Assert.Equal(("Jonas at the gate", true), (jonas.CharacterId, Quests.HasCompletedQuest("SixMetres")));
    }

    /// <summary>They don't stand behind whoever has just taken it, and are home by morning.</summary>
    [Fact]
    public void Wolves_come_for_one_night_where_the_gun_has_no_board()
    {
        PlayedGame.GetFact("WhatGlows", "ended").value = true;
        PlayedGame.SetHour(21);
        _game.WaitForWays();
        _game.Run(2f);
        _game.GoTo("Tomas");
        _game.TalkTo("Tomas", "Anselm's friend.", "What is knocking on your radio?", "Where does one find a circuit board?",
            "Give me the gun's.", "I have to go.");
        List<AnimalHealth> wolves = Objects.FindAll<AnimalHealth>();
        Assert.Equal(3, wolves.Count);
        // Measured from the player, right after the talk in which he took the board.
        Assert.All(wolves, static wolf => Assert.True(Vector3.Distance(wolf.Transform.Position, PlayedGame.Place) > 28f));
        _game.Run(30f);
        // Loaded in the middle of the night, so that the wolves from a save have to go home as
        // well.
        _game.SaveAndLoad();
        // 5.2 is twelve minutes past five. The run after it gives them time to leave.
        PlayedGame.WaitForHour(5.2);
        _game.Run(40f);
        Assert.Empty(Objects.FindAll<AnimalHealth>());
    }

    [Fact]
    public void Who_is_spoken_to_on_his_way_stands_still()
    {
        // Waits up to 600 steps of 0.1 s, one minute, for somebody who can be spoken to and walks
        // faster than 1 unit a second. If nobody does, walker stays null and the test fails on its
        // first use.
        BaseScript? walker = null;
        for (int i = 0; walker == null && i < 600; i++)
        {
            _game.Run(0.1f);
            walker = LifeWatch.People.FirstOrDefault(
                static mind => mind.NPC != null && mind.animationScript.animator.RootVelocity.Length() > 1f);
        }

        Transform body = walker!.animationScript.myAIBodyTransform;
        walker.NPC!.OnUse(Player.Instance!, force: true);
        // Leaves him time to come to a halt. Only from then on must he stay within 0.05 of his
        // place.
        _game.Run(0.6f);
        Vector3 place = body.Position;
        _game.Run(3f);
        Assert.InRange(Vector3.Distance(place, body.Position), 0f, 0.05f);
    }

    /// <summary>The second time he is still turning back.</summary>
    [Fact]
    public void Who_is_called_from_his_work_turns_round_and_goes_on_with_it_afterwards()
    {
        // The place must be free, or the sweeper would share it with whoever is using it.
        DynamicObjectMarker place = Objects.FindAll<DynamicObjectMarker>()
            .Find(static place => place.ItemName == "Broom" && place.User == null)!;
        BaseScript sweeper = LifeWatch.People.Single(static mind => LifeWatch.GetName(mind) == "sawmill-woodcutter");
        // What he was told to do before is ended first, so that it doesn't compete with the
        // sweeping.
        sweeper.KillOverrideBehaviour();
        sweeper.GetBehaviour<DynamicObject>().BeginAtOnce(place);
        Transform body = sweeper.animationScript.myAIBodyTransform;
        // The player stands 1.5 behind the place and looks at it. The sweeper faces the other way
        // at his work, so he has to turn right round to answer.
        _game.Put(place.Transform.Position - (place.Transform.Forward * 1.5f), place.Transform.Position);
        Animator animator = sweeper.animationScript.animator;
        // Read before the game runs on, so this relies on BeginAtOnce having started the animation
        // already. The hash is compared during each talk, when it must differ, and after the last,
        // when it must be back.
        int work = animator.GetState(0).NameHash;
        for (int talk = 0; talk < 2; talk++)
        {
            sweeper.NPC!.OnUse(Player.Instance!, force: true);
            _game.Run(2f);
            Assert.InRange(Angles.Between(body.Forward, PlayedGame.Place - body.Position), 0f, 10f);
            Assert.NotEqual(work, animator.GetState(0).NameHash);
            _game.EndTalk();
        }

        _game.Run(1f);
        // Stricter than during the talk: he may look past the player by 10 degrees, but has to
        // stand at his work within 1.
        Assert.InRange(Angles.Between(body.Forward, place.Transform.Forward), 0f, 1f);
        Assert.Equal(work, animator.GetState(0).NameHash);
    }

    [Fact]
    public void A_shot_into_the_sky_turns_all_heads_near_by()
    {
        Transform muzzle = new Entity("Muzzle").Transform;
        muzzle.SetPose(new Vector3(0f, 2f, -3f), Angles.ToRotation(-90f, 0f, 0f));
        // Gathered before the shot, since people walk about and who was near is what counts.
        List<BaseScript> near = LifeWatch.People
            .Where(mind => Vector3.Distance(mind.animationScript.myAIBodyTransform.Position, muzzle.Position) < 12f).ToList();
        // With nobody near, the last assertion would hold without proving anything.
        Assert.True(near.Count > 4);
        // No gun is fired. The event is raised by hand, with the muzzle for its place and
        // direction, so only the listeners are tested.
        EventManager.Instance.OnFireBullet!.Invoke(new Bullet { fireRange = 80f }, muzzle);
        _game.Run(1f);
        // Either reaction will do: being alerted or having a point to look at. Whoever shows
        // neither is described in the failure.
        Assert.Empty(near.Where(static mind => !mind.IsAlerted && mind.animationScript.LookPoint is null).Select(LifeWatch.Describe));
    }

    /// <summary>Whoever leaves meanwhile doesn't hear the rest at noon.</summary>
    [Fact]
    public void Somebody_knocks_on_the_wardens_radio_at_nine_and_at_no_other_hour()
    {
        const string Radio = "Tomas's radio";
        PlayedGame.GetFact("WhatGlows", "ended").value = true;
        // The hours are decimal: 20.8 is 20:48, still too early, and 21.05 is 21:03.
        PlayedGame.SetHour(20.8);
        _game.Run(1f);
        Assert.Null(Objects.FindByName(Radio));
        PlayedGame.SetHour(21.05);
        _game.Run(1f);
        Assert.True(PlayedGame.Find(Radio).Get<AudioSource>()!.IsPlaying);
        _game.Travel("Quarry");
        // The hour changes while the player is away, so the knocking must not be taken up again on
        // his return.
        PlayedGame.SetHour(12);
        _game.Travel("Sawmill");
        _game.Run(1f);
        Assert.Null(Objects.FindByName(Radio));
    }

    [Fact]
    public void A_gate_without_its_gun_lets_the_wolves_in()
    {
        PlayedGame.GetFact("TheMast", "turret").value = true;
        _game.Run(1f);
        Assert.NotNull(Objects.FindByName("Gun without a board"));
        Assert.Null(Objects.FindByName("Turret"));

        // They come by night, also where he was away on the first one and has loaded since.
        _game.Travel("Quarry");
        // Night falls while the player is in the quarry. The fact is set all the same, without a
        // wolf that he could see.
        PlayedGame.SetHour(22);
        _game.Run(2f);
        Assert.True(PlayedGame.GetFact("TheMast", "bitten").value);
        _game.SaveAndLoad();
        PlayedGame.WaitForHour(12);
        _game.Travel("Sawmill");
        _game.Run(3f);
        Assert.Empty(Objects.FindAll<Animal>());

        _game.WaitForWays();
        PlayedGame.SetHour(22);
        // Waits at most 20 times 0.5 s for three wolves. It doesn't fail by itself; the count
        // after the load does.
        for (int i = 0; i < 20 && Objects.FindAll<Animal>().Count < 3; i++)
        {
            _game.Run(0.5f);
        }

        // A save keeps them at his heels, but whoever runs from them isn't awaited.
        Vector3 road = new(-3f, -1.2f, -42f);
        // All three are moved to one spot, so that the distance after the load shows whether their
        // places were saved. Up to 15 is allowed, as they run on.
        Objects.FindAll<Animal>().ForEach(wolf => wolf.Entity.Get<NavigationAgent>()!.Warp(road));
        _game.SaveAndLoad();
        Assert.Equal(3, Objects.FindAll<Animal>().Count(wolf => Vector3.Distance(wolf.Transform.Position, road) < 15f));
        _game.Travel("TestLevel1");
        _game.Travel("Sawmill");
        Assert.Empty(Objects.FindAll<Animal>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_late_shift_ends_with_a_loaf_of_bread(bool wasLeftAlone)
    {
        // He isn't there at noon, so whoever is found later has come for the night.
        Assert.DoesNotContain(Objects.FindAll<NPC>(), npc => npc.Entity.Name == "Sawyer");
        PlayedGame.SetHour(2);
        _game.Run(4f);
        Assert.NotNull(Objects.FindByName("Running saw"));

        // One case first leaves him to his work, which opens the quest with a single task; the
        // other goes to him with bread at once. Both must end the same way.
        if (wasLeftAlone)
        {
            _game.TalkTo("Sawyer", "I didn't see you.");
            _game.Run(2f);
            Assert.Equal(["Let him saw until morning"], QuestHolderSerializedData.FindQuest("Overtime")!.OpenTasks);
        }

        PlayedGame.Give("Bread");
        _game.TalkTo("Sawyer", "Have you eaten?");
        _game.Run(3f);

        Assert.True(Quests.HasCompletedQuest("Overtime"), "He is still at it.");
        Assert.Null(Objects.FindByName("Running saw"));
    }

    [Fact]
    public void The_player_can_speak_to_everybody_who_is_up()
    {
        // A fixed seed makes chance fall out alike in each run, so that a failure can be repeated.
        Chance.Seed(5);
        _game.Run(12f);

        // He would read them instead of speaking to who stands before them.
        Objects.FindByName("Notices by the fire")!.SetActive(false);
        var spokenTo = new HashSet<NPC>();
        List<NPC> people = Objects.FindAll<NPC>();
        foreach (NPC person in people)
        {
            // People move on before he has come up to them, and a rail or somebody else may be in his way.
            foreach (float side in new[] { 0f, 50f, -50f, 110f, -110f, 0f, 50f, -50f }.TakeWhile(_ => !spokenTo.Contains(person)))
            {
                Transform body = person.Entity.Get<AnimationScript>()!.animator.Transform;
                // The person's forward direction, turned by the angle: 0 puts the player face to
                // face with him, 50 to one side, and 110 a little behind his shoulder.
                Vector3 aside = Vector3.Transform(body.Forward, Angles.ToRotation(0f, side, 0f));
                _game.Put(body.Position + (aside * 1.8f), body.Entity.Get<PersonFace>()!.Eyes);
                _game.Hold(0.1f, Key.F);
                _game.Run(0.1f);
                // Counts whoever really began to talk, who needn't be the one aimed at. The talk
                // has to be ended, or it would still be open at the next attempt.
                if (people.Find(static one => one.RuntimeStateMachine is not null) is { } speaker)
                {
                    spokenTo.Add(speaker);
                    _game.EndTalk();
                }
            }

            Assert.True(spokenTo.Contains(person), $"Nobody speaks to {LifeWatch.Describe(person.Entity.Get<BaseScript>()!)}.");
        }

        // Sorted ordinally like the result. Several people may share one dialogue, hence Distinct.
        string[] all = ["Berg", "Jonas", "Lena", "Marek", "Mira", "Pickers", "Settlers", "Tomas", "Vera"];
        Assert.Equal(all, spokenTo.Select(static person => person.Dialogue!.Name).Distinct().Order(StringComparer.Ordinal));
    }

    [Fact]
    public void Who_sleeps_still_does_after_a_load()
    {
        PlayedGame.SetHour(1);
        _game.Run(80f);
        Assert.Empty(LifeWatch.People.Where(static mind => !mind.IsAsleep).Select(LifeWatch.Describe));
        // Kept by name, because the people are looked up afresh after each load. Two with the same
        // name would throw here.
        Dictionary<string, Vector3> beds = LifeWatch.People.ToDictionary(LifeWatch.GetName, static mind => mind.Transform.Position);

        // The first round only saves and loads; the second also goes out to the main menu and
        // returns by Continue.
        foreach (bool isByMenu in (ReadOnlySpan<bool>)[false, true])
        {
            _game.SaveAndLoad();
            if (isByMenu)
            {
                UIManager.Instance!.ExitToMenu();
                _game.Arrive();
                _game.Click("Continue");
                _game.Arrive();
            }

            _game.Run(1f);
            foreach (BaseScript mind in LifeWatch.People)
            {
                Assert.True(mind.IsAsleep && Vector3.Distance(mind.Transform.Position, beds[LifeWatch.GetName(mind)]) < 0.1f, LifeWatch.Describe(mind));
            }
        }

        // A guest who gets up at night steps over the others, from his bed to the door.
        _game.Put(new Vector3(14.3f, 1f, 9.2f), new Vector3(14.3f, 1f, 6f));
        // He starts at Z 9.2 and walks towards smaller Z. Below 7.4 he has come more than 1.8 in
        // 0.8 s, which he couldn't if a sleeper stopped him.
        _game.Hold(0.8f, Key.W);
        Assert.True(PlayedGame.Place.Z < 7.4f, $"He stands at {PlayedGame.Place}.");
    }

    [Fact]
    public void Who_has_just_got_up_stays_up_after_a_load()
    {
        PlayedGame.SetHour(1);
        _game.Run(80f);
        PlayedGame.SetHour(8);
        // Short on purpose: the save is made while they are only just up. The 20 s after the load
        // would show anybody going back to bed.
        _game.Run(4f);
        _game.SaveAndLoad();
        _game.Run(20f);
        Assert.Empty(LifeWatch.People.Where(static mind => mind.IsAsleep).Select(LifeWatch.Describe));
    }

    public void Dispose() => _game.Dispose();
}
