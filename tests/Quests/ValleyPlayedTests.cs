/*
 * Plays the talks and quests of the game in a ValleyWorld that is shaken at random, until
 * everything was seen or a limit is reached. Talks go through Play, which runs a copy against the
 * HeardWindow and chooses among the answers offered. Quests go through Step, which picks a layer,
 * shakes the world towards one of its ways out and updates it. What is still missing at the end is
 * gathered in a list, so that one failure names all of it. Each test calls ForgiveErrors before
 * its last asserts.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.WorldMachine;
using Emberwold.WorldMachineDialogueSystem;
using Xunit;

namespace Emberwold.Tests;

/// <summary>All talks and quests of the game, played in worlds where anything may be true.</summary>
public sealed class ValleyPlayedTests : IDisposable
{
    /// <summary>
    /// Tries for one talk or quest. The loops leave early once nothing is left to find, so the full
    /// number is spent only where something can't be reached.
    /// </summary>
    private const int MostWorlds = 40_000;
    /// <summary>
    /// Limits two things in Play: the answers chosen in one talk, and the updates in a row that may
    /// pass without an answer or an end.
    /// </summary>
    private const int MostSteps = 40;

    private readonly ValleyWorld _valley = new();

    [Fact]
    public void Every_line_can_be_heard_every_answer_chosen_and_no_talk_gets_stuck()
    {
        var never = new List<string>();
        foreach (string path in Assets.ListPaths("_Emberwold/Dialogues", ".talk"))
        {
            var talk = Assets.Load<DialogueStateMachine>(path)!;
            // What can be heard, by id: statements shown and answers offered. An id that comes
            // twice in a talk makes ToDictionary throw.
            Dictionary<string, string> lines = talk.FindAll<ShowStatement>().Select(static show => show.GetStatement(0)!)
                .Concat(talk.FindAll<ShowVariant>().Select(static answer => answer.Statement!))
                .ToDictionary(static line => line.GUID, static line => $"{line.Name} {((DialogueTextStatement)line).Localized}");
            // The window's own set, not a copy, so it grows while Play runs and the loop condition
            // sees it. It is not emptied between talks.
            HashSet<string> heard = _valley.Window.Heard;
            for (int i = 0; i < MostWorlds && !heard.IsSupersetOf(lines.Keys); i++)
            {
                // Facts, quests and visits are new in each try, the level in every twentieth.
                if (i % 20 == 0)
                {
                    _valley.ShakeLevel();
                }

                _valley.ShakeFacts();
                _valley.ShakeQuests();
                _valley.ShakeVisits(talk);
                Play(talk);
            }

            never.AddRange(lines.Where(line => !heard.Contains(line.Key)).Select(static line => line.Value));
        }

        _valley.ForgiveErrors();
        Assert.Empty(never);
    }

    [Fact]
    public void Every_step_of_every_quest_is_reached_and_every_quest_can_end_without_an_open_line()
    {
        var never = new List<string>();
        var open = new SortedSet<string>();
        foreach (QuestStateMachine quest in QuestHolderSerializedData.AvailableQuests)
        {
            // Steps not seen yet; Step takes out what it reaches.
            HashSet<string> steps = [.. quest.FindAll<SaveState>().Select(static state => state.StateName)];
            bool hasEnded = false;
            for (int i = 0; i < MostWorlds && (!hasEnded || steps.Count > 0); i++)
            {
                // A running quest is left alone, as new facts and quest states would cut its
                // course short. In tries 0, 20, 40 it is begun for certain; in 10, 30, 50 chance
                // decides, which leaves room for its watching layers to act before it runs.
                if (i % 10 == 0 && !ValleyWorld.Holder.HasActiveQuest(quest))
                {
                    _valley.ShakeFacts();
                    _valley.ShakeQuests(i % 20 == 0 ? quest : null);
                }

                Step(quest, steps);
                if (!ValleyWorld.Holder.HasActiveQuest(quest))
                {
                    hasEnded = true;
                    open.UnionWith(quest.OpenTasks.Select(line => $"{quest.QuestId}: {line}"));
                }
            }

            never.AddRange(steps.Select(step => $"{quest.QuestId}: {step}"));
            Assert.True(hasEnded, quest.QuestId + " never ends.");
        }

        _valley.ForgiveErrors();
        Assert.Empty(never);
        Assert.Empty(open);
    }

    /// <summary>Quests stand still in talks, and for a moment after them, so no answer may wait for one to go on.</summary>
    [Fact]
    public void Nobody_pays_twice_for_the_same_answer()
    {
        // Both visits take place in the same shaken world, with nothing shaken in between. An
        // answer that pays on each visit is then in the list twice and is reported.
        const int Worlds = 40, Visits = 2;
        var twice = new SortedSet<string>();
        foreach (string path in Assets.ListPaths("_Emberwold/Dialogues", ".talk"))
        {
            var talk = Assets.Load<DialogueStateMachine>(path)!;
            for (int i = 0; i < Worlds; i++)
            {
                if (i % 20 == 0)
                {
                    _valley.ShakeLevel();
                }

                _valley.ShakeFacts();
                _valley.ShakeQuests();
                _valley.ShakeVisits(talk);
                var paid = new List<string>();
                for (int visit = 0; visit < Visits; visit++)
                {
                    Play(talk, paid);
                }

                twice.UnionWith(paid.GroupBy(static answer => answer).Where(static answer => answer.Count() > 1)
                    .Select(answer => $"{talk.DialogueID}: {answer.Key}"));
            }
        }

        _valley.ForgiveErrors();
        Assert.Empty(twice);
    }

    public void Dispose() => _valley.Dispose();

    /// <summary>
    /// Adds up the stacks of a kind, so that two stacks of 3 count as 6, and puts the money beside
    /// them under "coins".
    /// </summary>
    private static Dictionary<string, int> CountBelongings()
    {
        var owned = Inventory.Instance!.Items.GroupBy(static item => item.PrefabName)
            .ToDictionary(static kind => kind.Key, static kind => kind.Sum(static item => item.Count));
        owned["coins"] = Player.Instance!.Money;
        return owned;
    }

    /// <summary>Notes after which answers the player had more of something and less of nothing.</summary>
    private void Play(DialogueStateMachine talk, List<string>? paid = null)
    {
        // The window is shared by all talks played, so the end and the open answers of the one
        // before have to go first. Heard stays.
        HeardWindow window = _valley.Window;
        window.IsFinished = false;
        window.Answers.Clear();
        // Plays on a copy, which is deleted below, so the loaded talk can be played again from its
        // start.
        var copy = (DialogueStateMachine)talk.Clone(window.Entity);
        copy.SelectedWindow = window;
        for (int choices = 0; choices < MostSteps && !window.IsFinished; choices++)
        {
            for (int i = 0; i < MostSteps && !window.IsFinished && window.Answers.Count == 0; i++)
            {
                copy.Update();
            }

            if (window.IsFinished)
            {
                break;
            }

            // The message is built even when the assert holds, so FindNode needs a present node
            // here each time. Below, an answer not heard yet goes first; if there is none, Find
            // gives an empty tuple whose Choose is null, and one is drawn at random. So repeated
            // choices lead on to new lines sooner.
            Assert.True(window.Answers.Count > 0, $"{talk.DialogueID} gets stuck in '{FindNode(copy)}'.");
            (DialogueStatement said, System.Action choose) = window.Answers.Find(answer => !window.Heard.Contains(answer.Said.GUID)) is
                { Choose: not null } unheard ? unheard : window.Answers[_valley.Draw(window.Answers.Count)];
            // Answers don't pass through the window's Show methods, so they are noted here, under
            // the same ids as statements.
            window.Heard.Add(said.GUID);
            // An answer of this kind counts as heard but isn't chosen; the play of this talk ends
            // with it.
            if (copy.Find<ShowTransferVariant>(variant => variant.Statement == said) != null)
            {
                break;
            }

            // Counted right before the choice and again after one update, so that what later lines
            // give isn't put down to this answer.
            Dictionary<string, int> before = paid is null ? [] : CountBelongings();
            choose();
            copy.Update();
            if (paid is not null)
            {
                Dictionary<string, int> after = CountBelongings();
                // From no coins to 1000 with the rest unchanged is pay. 1000 coins for 3 things
                // given away is a trade and doesn't count, since a kind that is gone reads as 0
                // and is less than before.
                if (before.All(thing => after.GetValueOrDefault(thing.Key) >= thing.Value)
                    && after.Any(thing => before.GetValueOrDefault(thing.Key) < thing.Value))
                {
                    paid.Add(((DialogueTextStatement)said).Localized!);
                }
            }
        }

        copy.Delete();
    }

    private static string FindNode(StateMachine copy) => copy.GetStateMachineObject<DialogueLayer>()!.CurrentNode!.Name;

    /// <summary>Has one layer of a quest go on, after the world was shaken towards what its present step waits for.</summary>
    private void Step(QuestStateMachine quest, HashSet<string> unseen)
    {
        // May be empty, if the quest isn't active and nothing watches for it; then just the world
        // runs on.
        List<ActionsLayer> layers = FindLayers(quest);
        if (layers.Count > 0)
        {
            ActionsLayer layer = layers[_valley.Draw(layers.Count)];
            if (DrawWay(layer, unseen) is { } way)
            {
                _valley.ShakeTowards(way);
            }

            // A watching layer is updated by itself, as its owner isn't running as an active
            // quest. For the others the whole copy is updated, with its other layers.
            if (layer is TickLayer)
            {
                layer.UpdateLayer();
            }
            else
            {
                layer.Owner!.Update();
            }

            // The last step of a quest may have ended the copy, but its name is still there.
            unseen.Remove(ReferenceEquals(layer.CurrentNode, null) ? "" : layer.CurrentNode.NodeName);
            // One update can pass through several steps, so those that were updated on the way
            // count as seen too, not just the one where the layer stopped.
            unseen.RemoveWhere(step => layer.FindNode<ActionNode>(node => node.WasUpdated && node.NodeName == step) != null);
        }

        _valley.Run();
    }

    /// <summary>A way out of the layer's present step, to one that nobody has seen yet if there is any.</summary>
    private Transition? DrawWay(ActionsLayer layer, HashSet<string> unseen)
    {
        // Searches the whole machine and keeps the transitions whose exit sits two levels below
        // the present step.
        List<Transition> ways = [.. layer.Owner!.FindAll<Transition>().Where(way => way.Exit!.Parent!.Parent == layer.CurrentNode)];
        List<Transition> wanted = ways.FindAll(way => unseen.Contains(way.TargetNode!.NodeName));
        ways = wanted.Count > 0 ? wanted : ways;
        return ways.Count == 0 ? null : ways[_valley.Draw(ways.Count)];
    }

    /// <summary>Those of its running copy, and those that watch the world for it.</summary>
    private static List<ActionsLayer> FindLayers(QuestStateMachine quest)
    {
        PlayerQuestsHolder holder = ValleyWorld.Holder;
        // Starts with the watching layers of all quests; the filter at the end keeps this quest's.
        // Ids are compared because the owner of a running layer is a copy and not the quest
        // itself.
        var layers = new List<ActionsLayer>(holder.TickLayers);
        for (int i = 0; i < holder.ActiveQuestsCount; i++)
        {
            layers.AddRange(holder.GetActiveQuest(i).Copy.FindAll<ActionsLayer>().Where(static layer => layer is not TickLayer));
        }

        return layers.FindAll(layer => ((QuestStateMachine)layer.Owner!).QuestId == quest.QuestId);
    }
}
