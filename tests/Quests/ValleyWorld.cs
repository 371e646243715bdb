/*
 * Builds a world from the shipped texts and shakes its state at random for the tests that play
 * talks and quests. The constructor writes bare levels, sets up player, clock and windows, and
 * reads from the texts which things and speakers they ask for. After that the Shake methods each
 * change one side of the world, ShakeTowards repeats them until a wanted transition opens, and Run
 * lets time pass. The choices come from one random generator, Draw's too, so the same calls in the
 * same order give the same worlds.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.WorldMachine;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold.Tests;

/// <summary>
/// The shipped texts with the player and his bag, in levels with nothing but a trader's shelf in them. All that texts may ask
/// for can be shaken: facts, quests, hour, level, things, coins, visits and peace. So every line gets its turn, whatever has to come
/// before it. EMBERWOLD_SEED=1 shakes it otherwise.
/// </summary>
internal sealed class ValleyWorld : IDisposable
{
    private static readonly string[] s_levels = ["TestLevel1", "Quarry", "Sawmill", "Moor", "Adit", "Lake"];

    private readonly ShippedWorld _test = new();
    /// <summary>
    /// A fixed start lets a failure be repeated. The variable is added to it: 1 gives 4010, and an
    /// unset or unreadable one leaves 4009.
    /// </summary>
    private readonly Random _random = new(4009 + Seed);
    private readonly TimeCounter _clock;
    private readonly string[] _things;

    /// <summary>Those who share a talk, but for a line or two.</summary>
    private readonly string[] _speakers;
    private readonly WorldMachineDatabase[] _facts;

    public ValleyWorld()
    {
        // Each level is the same but for its name: texts can ask which one it is, and ShakeThing
        // finds the shelf in it by the id Vera.
        Array.ForEach(s_levels, level => _test.Content.Write($"Levels/{level}.scene",
            """{ entities: [{ name: "Shelf", components: [{ $type: "SceneObject", id: "Vera" }, { $type: "Box" }] }] }"""));
        // This and the other lasting entities are kept across scenes, because ShakeLevel loads a
        // new one again and again.
        new Entity("Items").Add<ItemDatabase>().Entity.KeepAcrossScenes();
        Assets.Load<Entity>("Player/Player")!.Copy();
        _clock = new Entity("Clock").Add<TimeCounter>();
        _clock.Entity.KeepAcrossScenes();
        var story = new Entity("More of the story");
        story.KeepAcrossScenes();
        story.Add<ApplicationManager>();
        story.Add<DialogueInfoHolder>();
        story.Add<DialogueWindowsManager>();
        Window = story.Add<HeardWindow>();
        _test.Run(60);
        Holder.StopAllRoutines(); // else quests would go on by themselves
        // Read from the texts, so a thing that a new text asks for is shaken without a change
        // here.
        _things = [.. Assets.ListPaths("_Emberwold", ".talk", ".quest", ".machine")
            .SelectMany(static path => FindThings(File.ReadAllText(Assets.FindFile(path, ".talk", ".quest", ".machine")!))).Distinct()];
        // Takes the name up to an arrow, " and " or a bracket: "speaking with Vera and open" gives
        // Vera. "anybody" is added for the case that it is none of them.
        _speakers = [.. Assets.ListPaths("_Emberwold/Dialogues", ".talk")
            .SelectMany(static path => Regex.Matches(
                File.ReadAllText(Assets.FindFile(path, ".talk")!), @"speaking with (.+?)(?= ->| and |\))"))
            .Select(static match => match.Groups[1].Value).Distinct(), "anybody"];
        _facts = [.. MachineFiles.ListNames().Select(static name => Holder.GetDatabase(name)!)];
    }

    public static PlayerQuestsHolder Holder => PlayerQuestsHolder.Instance!;

    public HeardWindow Window { get; }

    private static int Seed => int.TryParse(Environment.GetEnvironmentVariable("EMBERWOLD_SEED"), out int seed) ? seed : 0;

    public int Draw(int below) => _random.Next(below);

    public void Run(float seconds = 0.02f) => _test.Run(1, seconds);

    public void ShakeFacts()
    {
        // One share for all flags of a world, so that some worlds have nearly everything true and
        // others nearly nothing. At an even chance, ten flags would be true together once in 1024
        // worlds; at a share of 0.9 it is about one in three.
        double share = _random.NextDouble();
        foreach (WorldMachineDatabaseVariable fact in _facts.SelectMany(static facts => facts.Variables.Values))
        {
            switch (fact)
            {
                case BoolDatabaseVariable truth:
                    truth.value = _random.NextDouble() < share;
                    break;
                case IntegerDatabaseVariable number:
                    // From 0 to 6, as the upper bound is left out.
                    number.value = _random.Next(7);
                    break;
                case TimeSpanDatabaseVariable time:
                    // Between three days before the clock's present time and three days after it,
                    // in whole days. The clock is moved on below, after these are set.
                    time.TimeSpan = TimeSpan.FromSeconds(_clock.TimeSinceStart) + TimeSpan.FromDays(_random.Next(-3, 4));
                    break;
            }
        }

        _clock.AddTimeAmount(_random.Next(24 * 3600));
        Player.Instance!.DamageHandler.CurrentHealth = 100f; // the dead can't read
        // Either nothing or 1000, so that both the poor and the rich get their lines.
        Player.Instance.Money = _random.Next(2) * 1000;
        const int Newcomer = 1, Settlers = 3;
        if (_random.Next(2) == 0)
        {
            TeamsInfo.Info.MakeEnemy(Newcomer, Settlers, ignorePermanentFriendship: false);
        }
        else
        {
            TeamsInfo.Info.MakeFriend(Newcomer, Settlers);
        }

        ShakeThing();
    }

    /// <summary>
    /// Shakes until a step would be left by this way, or gives up after a while: what the way asks of other quests stays as it is.
    /// </summary>
    public void ShakeTowards(Transition way)
    {
        const int MostTimes = 30;
        // The exit names one transition that it would take now. The way counts as open only if it
        // is that one; if its condition holds but another is taken instead, the shaking goes on.
        Transition? open = way.Exit!.GetSatisfiedTransition();
        for (int i = 0; i < MostTimes && open != way; i++)
        {
            // Shaking here would change the very facts that have to last, so time passes instead.
            if (open == null && way is ConditionalTransition { WaitingForSecondary: true })
            {
                // All has to stay the same for some seconds.
                Run(seconds: 7f);
            }
            else
            {
                // At tries 0, 10 and 20, so up to three levels are tried.
                if (i % 10 == 0)
                {
                    ShakeLevel();
                }

                ShakeFacts();
            }

            open = way.Exit.GetSatisfiedTransition();
        }
    }

    /// <summary>One quest may be begun anew, whatever becomes of the others.</summary>
    public void ShakeQuests(QuestStateMachine? begun = null)
    {
        // Puts the states together as if they came from a save and lets the holder restore them,
        // which replaces what was there.
        var data = new QuestHolderSerializedData();
        foreach (QuestStateMachine quest in QuestHolderSerializedData.AvailableQuests)
        {
            // ShakeFacts has no case for the state of a quest's lines, so they are put back here,
            // before the quests are restored.
            foreach (QuestStateMachine.QuestSubPart line in quest.QuestSubParts)
            {
                ((QuestPartStateVariable)line.ControlingVariable!.Variable!).State = QuestPartState.Hidden;
            }

            // The quest asked for is made active; for the others each of the four states has one
            // chance in six, and 0 and 5 leave a quest not begun.
            switch (quest == begun ? 1 : _random.Next(6))
            {
                case 1:
                    data.activeQuestsData.Add(new ActiveQuestData { questID = quest.QuestId });
                    break;
                case 2:
                    data.completedQuestsIds.Add(quest.QuestId);
                    break;
                case 3:
                    data.canceledQuestIds.Add(quest.QuestId);
                    break;
                case 4:
                    data.failedQuestIds.Add(quest.QuestId);
                    break;
            }
        }

        // Empty data means that no layer is switched off, so those that stopped watching in an
        // earlier world can watch again.
        Holder.RestoreLayers(new DeactivatedLayersData());
        Holder.Restore(data);
    }

    public void ShakeLevel()
    {
        World.Current.Scenes.Load(s_levels[_random.Next(s_levels.Length)]);
        _test.Run(2);
    }

    public void ShakeVisits(DialogueStateMachine talk)
    {
        // Who speaks is drawn apart from the visits, which are booked under "anybody". Registering
        // first makes sure there is an entry, whose count is then overwritten with 1 to 5.
        Window.Id = _speakers[_random.Next(_speakers.Length)];
        DialogueInfoHolder.DialogueInfo info = DialogueInfoHolder.Instance!.Info;
        info.RegisterDialogue("anybody", talk.DialogueID);
        info.GetDialoguesInfoForNPC("anybody")!.GetInfo(talk.DialogueID, false)!.Count = _random.Next(1, 6);
    }

    /// <summary>What can't be otherwise where everything happens at random.</summary>
    public void ForgiveErrors()
    {
        // Taking the errors removes them, so those that aren't forgiven are logged once more and
        // don't get lost.
        List<string> others = _test.TakeErrors().Where(static error => !error.StartsWith("There are no quest to stop")
            && error != "No position to create found").ToList();
        others.ForEach(static error => Log.Error(error));
    }

    public void Dispose() => _test.Dispose();

    private static IEnumerable<string> FindThings(string text)
    {
        // "has 3 Flour" and "take Flour" both give Flour. The pattern also catches names of people
        // after "for", so only names with a pickup template are kept.
        return Regex.Matches(text, @"\b(?:has|for|take) (?:\d+ )?([A-Z]\w+)").Select(static match => match.Groups[1].Value)
            .Where(static name => Assets.FindFile("Items/Pickups/" + name, Assets.TemplateExtension) is not null);
    }

    private void ShakeThing()
    {
        // Turns one thing about: if the bag has it, that entry goes, else three are added. Over
        // many shakes the bag so holds ever other mixtures. The shelf gets a single thing drawn
        // separately, if the level has one.
        string thing = _things[_random.Next(_things.Length)];
        if (SceneObject.GetObject("Vera")?.Get<Box>() is { } shelf)
        {
            shelf.Items = [BagFixture.Make(_things[_random.Next(_things.Length)])];
        }

        if (Inventory.Instance!.Items.Find(item => item.PrefabName == thing) is { } held)
        {
            Inventory.Instance.RemoveItemFromInventory(held);
        }
        else
        {
            Inventory.Instance.AddItem(BagFixture.Make(thing, 3));
        }
    }
}
