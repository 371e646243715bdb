/*
 * Plays two small quests, Mill and Well, with saves and loads in between. The tests set facts of
 * Mill's database, call Run so that the quests react, and then compare steps, facts and the
 * holder's lists. A load takes RestartGame, then FinishLoading, then Run, before its result is
 * read. Holder, Mill and Fact look things up at each use, so a test need not hold on to objects
 * from before a load.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.CompilerServices;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.WorldMachine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Quests in a game that is saved, loaded and played on: nothing is given twice, and what watched goes on watching.</summary>
public sealed class QuestSavingTests : IDisposable
{
    private readonly TestLevels _levels = new(
        """
        { name: "Story", components: [{ $type: "PlayerQuestsHolder", questUpdateDelay: 0.1 }] },
        """,
        static content =>
        {
            // The sums in paid tell how often a step was entered: begun adds 1 and full adds 10,
            // so 11 means once each, while 21 would mean that full was entered again. The watching
            // layer has a fact of its own, again, so it stays quiet in tests that don't set it.
            content.Write("_Emberwold/Quests/Mill.quest", """
                quest The mill
                    It stands still.

                to do
                    flour: Bring {sacks} sacks

                facts
                    sacks: 0
                    open: no
                    paid: 0
                    again: no

                levels
                    Farm

                == begun
                add 1 to paid
                todo flour
                when sacks >= 3 -> full

                == full
                add 10 to paid
                when open -> over

                == over
                done flour
                complete quest

                layer door
                == shut
                when open -> open
                == open

                always watch
                == waiting
                when again and Mill is not active -> started

                == started
                start quest Mill
                watch no more
                """);
            // Waits for facts of the other quest and has one way to fail and one to be canceled.
            content.Write("_Emberwold/Quests/Well.quest", """
                quest The well
                    It is dry.

                == dry
                when Mill.sacks >= 5 -> lost
                when Mill.open -> left

                == lost
                fail quest

                == left
                cancel quest
                """);
        });

    /// <summary>
    /// xUnit makes a new instance for each test, so each one starts in a world of its own that has
    /// already run for a while.
    /// </summary>
    public QuestSavingTests()
    {
        Run();
    }

    private static PlayerQuestsHolder Holder => PlayerQuestsHolder.Instance!;

    private static QuestStateMachine Mill => Find("Mill");

    /// <summary>
    /// The present steps of the active quests' layers, with "-" for a layer that has none. With
    /// Mill at full and its door shut this is "full shut"; the watching layer is a TickLayer and
    /// left out.
    /// </summary>
    private static string Steps
    {
        get => string.Join(' ', Enumerable.Range(0, Holder.ActiveQuestsCount).SelectMany(static i =>
            Holder.GetActiveQuest(i).Copy.FindAll<ActionsLayer>().Where(static layer => layer is not TickLayer)
                .Select(static layer => layer.CurrentNode == null ? "-" : layer.CurrentNode.NodeName)));
    }

    [Fact]
    public void A_loaded_game_goes_on_in_the_middle_of_its_quests()
    {
        Holder.StartQuest(Mill);
        Run();
        // Just enough for `sacks >= 3`, so the main layer goes on to full while the door stays
        // shut.
        Fact<IntegerDatabaseVariable>("sacks").value = 3;
        Run();
        Assert.Equal(("full shut", 11), (Steps, Fact<IntegerDatabaseVariable>("paid").value));
        Assert.Equal("[%Mill|flour%Bring %Mill|sacks% sacks]", Assert.Single(Mill.SubQuestParts));
        _levels.Facade.SaveGame(1);

        // Played on past the save, so that the load has a completed quest to take back.
        Fact<BoolDatabaseVariable>("open").value = true;
        Run();
        Assert.True(Holder.HasCompletedQuest("Mill"));
        Assert.Equal(0, Holder.ActiveQuestsCount);

        EventManager.Instance.RestartGame();
        _levels.FinishLoading();
        Run();
        // Still 11: going back to full must not run its actions a second time.
        Assert.Equal(("full shut", 11), (Steps, Fact<IntegerDatabaseVariable>("paid").value));
        Assert.False(Holder.HasCompletedQuest("Mill"));

        // The restored step has to go on waiting for its condition, not merely be shown as the
        // present one.
        Fact<BoolDatabaseVariable>("open").value = true;
        Run();
        Assert.True(Holder.HasCompletedQuest("Mill"));
        Assert.Equal(QuestPartState.Complete, Fact<QuestPartStateVariable>("flour").State);
    }

    /// <summary>And isn't kept in memory for it.</summary>
    [Fact]
    public void Whoever_waits_for_the_facts_of_a_loaded_game_is_told_when_they_and_its_quests_are_there()
    {
        Holder.Entity.KeepAcrossScenes(); // as the player is, who has it in the game
        var told = new List<(int, int)>();
        Holder.SubscribeOnDatabaseLoaded(() =>
            told.Add((Holder.ActiveQuestsCount, Fact<IntegerDatabaseVariable>("sacks").value)));
        // The listener is made in a method of its own, so that no local variable here keeps it
        // alive when the garbage is collected.
        WeakReference gone = SubscribeAndGo();
        GC.Collect();
        Assert.False(gone.IsAlive);
        Holder.StartQuest(Mill);
        Fact<IntegerDatabaseVariable>("sacks").value = 2;
        _levels.Facade.SaveGame(1);
        // Changed after the save, so a 2 in the callback can come only from the loaded facts, not
        // from what was there before.
        Fact<IntegerDatabaseVariable>("sacks").value = 3;
        EventManager.Instance.RestartGame();
        _levels.FinishLoading();
        Run();
        // One call, with one active quest and the saved 2 sacks: quests and facts were both back
        // when it came.
        Assert.Equal([(1, 2)], told);
    }

    /// <summary>In the very frame of its last step, while it is still active.</summary>
    [Fact]
    public void A_game_saved_while_a_quest_is_being_completed_has_it_completed()
    {
        Holder.StartQuest(Mill);
        Run();
        Holder.CompleteQuest(Mill);
        // Completing takes effect later, so the save below falls between the call and the quest's
        // leaving the active list.
        Assert.True(Holder.HasActiveQuest(Mill));
        _levels.Facade.SaveGame(1);
        EventManager.Instance.RestartGame();
        _levels.FinishLoading();
        Run();
        Assert.Equal((0, true), (Holder.ActiveQuestsCount, Holder.HasCompletedQuest("Mill")));
        Assert.Empty(Mill.OpenTasks); // though nothing has ticked its line off
    }

    [Fact]
    public void A_layer_that_watches_can_begin_its_quest_and_is_off_for_good_afterwards()
    {
        // Nobody starts Mill here: its watching layer does, as again is set and the quest isn't
        // active.
        Fact<BoolDatabaseVariable>("again").value = true;
        Run();
        Assert.True(Holder.HasActiveQuest(Mill));
        // Now again is still true and Mill is inactive once more, so the watcher would start it
        // anew if `watch no more` had not ended its layer.
        Holder.CancelQuest(Mill, addToCanceled: true, ignoreActive: false);
        Run();
        Assert.Equal((0, true), (Holder.ActiveQuestsCount, Holder.HasCanceledQuest(Mill)));

        _levels.Facade.SaveGame(1);
        EventManager.Instance.RestartGame();
        _levels.FinishLoading();
        Run();
        Assert.Equal((0, true), (Holder.ActiveQuestsCount, Holder.HasCanceledQuest(Mill)));
        // The save has to remember the ended layer too, else it would watch again after the load.
        Assert.Empty(Holder.TickLayers);
    }

    /// <summary>The actions name the copy that they are in; the lists have the quests themselves, each once.</summary>
    [Theory]
    [InlineData(5, false, true, false)]
    [InlineData(0, true, false, true)]
    public void Quests_fail_and_are_canceled_from_within(int sacks, bool isOpen, bool hasFailed, bool isCanceled)
    {
        // With 5 sacks Well goes from dry to lost and fails; with none and the Mill open it goes
        // to left and is canceled. Mill itself isn't started, its facts are enough.
        Holder.StartQuest(Find("Well"));
        Fact<IntegerDatabaseVariable>("sacks").value = sacks;
        Fact<BoolDatabaseVariable>("open").value = isOpen;
        Run();
        Assert.Equal((false, hasFailed, isCanceled), (
            Holder.HasActiveQuest(Find("Well")), Holder.HasFailedQuest(Find("Well")), Holder.HasCanceledQuest(Find("Well"))));
        // The running copy has to be gone as well, not just its entry among the active quests.
        Assert.DoesNotContain(StateMachine.Live, static machine => machine.GUID == "Well");
    }

    public void Dispose() => _levels.Dispose();

    /// <summary>
    /// Inlined, the list could live on in the caller's frame and the weak reference would stay
    /// alive. The subscription is made with a method of the list, so the list is what the holder
    /// would keep.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference SubscribeAndGo()
    {
        var listener = new List<int>();
        Holder.SubscribeOnDatabaseLoaded(listener.Clear);
        return new WeakReference(listener);
    }

    private static QuestStateMachine Find(string name) => Assets.Load<QuestStateMachine>("_Emberwold/Quests/" + name)!;

    /// <summary>
    /// Reads from Mill's database whichever quest is tested; a type that doesn't fit the fact
    /// throws at the cast.
    /// </summary>
    private static T Fact<T>(string name)
        where T : WorldMachineDatabaseVariable
    {
        return (T)Holder.GetDatabase("Mill")![name]!;
    }

    private void Run() => _levels.World.Run(60);
}
