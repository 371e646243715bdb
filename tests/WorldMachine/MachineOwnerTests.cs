/*
 * Runs a small level whose mill is driven by a StateMachineOwner, and checks what becomes of its
 * steps and facts when a game is saved, restarted or replaced. The machine has two layers that go
 * on side by side: the wheel waits for a fact, the cat for time to pass. Steps reads where both
 * stand, and Fact reaches into the database that the quest holder has at that moment. The
 * constructor runs some frames first, so each test begins at "still asleep".
 */
using System;
using System.Linq;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.WorldMachine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Machines and facts in a game that is saved, loaded and begun anew.</summary>
public sealed class MachineOwnerTests : IDisposable
{
    private readonly TestLevels _levels = new(
        """
        { name: "Story", components: [{ $type: "PlayerQuestsHolder" }] },
        { id: "sign", name: "Sign", rect: {}, components: [
            { $type: "Text" },
            { $type: "StatisticDisplayer", text: "#sign", textTemplate: { en: "{0} turns" }, reference: "Mill.turns" } ] },
        { name: "Mill", components: [
            { $type: "StateMachineOwner", key: "mill", stateMachineBlueprint: "_Emberwold/State machines/Mill" } ] },
        """,
        static content => content.Write("_Emberwold/State machines/Mill.machine", """
            machine The mill

            facts
                open: no
                turns: 0

            layer wheel
            == still
            when open -> turning
            == turning
            add 1 to turns
            when turns > 5 -> broken
            == broken

            layer cat
            == asleep
            when 2 seconds have passed -> awake
            == awake
            """));

    public MachineOwnerTests()
    {
        _levels.World.Run(10);
    }

    /// <summary>
    /// One word for each layer, in the order in which the machine finds them, with "-" for a layer
    /// that has no current step.
    /// </summary>
    private static string Steps
    {
        get => string.Join(' ', Objects.FindFirst<StateMachineOwner>()!.RuntimeStateMachine!
            .FindAll<ActionsLayer>().Select(layer => layer.CurrentNode == null ? "-" : layer.CurrentNode.NodeName));
    }

    [Fact]
    public void A_text_tells_what_the_story_counts()
    {
        Assert.Equal("0 turns", Objects.FindByName("Sign")!.Get<Text>()!.Content);
    }

    [Fact]
    public void A_loaded_game_goes_on_at_the_steps_and_facts_that_it_had()
    {
        Assert.Equal("still asleep", Steps);
        _levels.Facade.SaveGame(1);

        Fact<BoolDatabaseVariable>("open").value = true;
        _levels.World.Run(10);
        Assert.Equal("turning asleep", Steps);
        // This second save, with the wheel turning and turns at 1, is the one that the restart
        // must bring back, not the first.
        _levels.Facade.SaveGame(2);

        // Long frames carry the cat over its two seconds, and 6 turns are enough to break the
        // wheel, so both layers are past what was saved.
        _levels.World.Run(5, 1f);
        Fact<IntegerDatabaseVariable>("turns").value = 6;
        _levels.World.Run(2);
        Assert.Equal("broken awake", Steps);

        EventManager.Instance.RestartGame();
        _levels.FinishLoading();
        Assert.Equal("turning", Steps.Split(' ')[0]);
        // Entering the step adds 1 to turns. Had loading entered it again, this would be 2.
        Assert.Equal(1, Fact<IntegerDatabaseVariable>("turns").value);
        // The machine of the level that was left must be gone, or two would work on the same
        // facts.
        Assert.Single(StateMachine.Live);
    }

    /// <summary>The level and its owner stay; only what the store holds is another game's.</summary>
    [Fact]
    public void What_another_game_reached_is_forgotten()
    {
        Fact<BoolDatabaseVariable>("open").value = true;
        _levels.World.Run(10);
        StateMachineOwner owner = Objects.FindFirst<StateMachineOwner>()!;
        owner.SaveState();
        // The removed save and the reset stand for a change of game. If the owner still remembered
        // the step it had reached, the next SaveState would write it into the new game.
        PlayerSaveManager.RemoveSave(owner.SaveKey);
        owner.ResetStateMachine();
        owner.StartStateMachine();
        owner.SaveState();
        Assert.Empty(PlayerSaveManager.LoadSave<StateMachineSaveData>(owner.SaveKey)!.States);
    }

    [Fact]
    public void A_save_that_can_not_be_read_in_part_keeps_the_rest()
    {
        // The type given for open is no variable, so open keeps its no. Of the two entries for
        // turns the first one counts, which gives 4. The machine declares no fact called old, but
        // its set is taken in with both values.
        const string saved = """
            { "variables": [
              { "id": "open", "serialized": "{ \"value\": true }", "typeName": "System.IO.FileInfo" },
              { "id": "turns", "serialized": "{ \"value\": 4 }", "typeName": "IntegerDatabaseVariable" },
              { "id": "turns", "serialized": "{ \"value\": 5 }", "typeName": "IntegerDatabaseVariable" },
              { "id": "old", "serialized": "{ \"set\": [\"a\", \"b\"] }", "typeName": "StringDatabaseSet" } ] }
            """;
        // Merging changes the database, so it is done on a copy.
        WorldMachineDatabase facts = WorldMachineDatabase.GetDatabase("Mill")!.Copy();
        facts.MergeWithSavedData(saved);

        Assert.Equal((false, 4, 2), (
            ((BoolDatabaseVariable)facts["open"]!).value,
            ((IntegerDatabaseVariable)facts["turns"]!).value,
            ((StringDatabaseSet)facts["old"]!).Count));
        Assert.Equal(2, _levels.World.TakeErrors().Count);

        WorldMachineDatabase again = WorldMachineDatabase.GetDatabase("Mill")!.Copy();
        again.MergeWithSavedData(facts.Serialize());
        // What was merged must survive being written and read once more, including old, which only
        // the save knows.
        Assert.Equal(facts.Serialize(), again.Serialize());
    }

    public void Dispose() => _levels.Dispose();

    private static T Fact<T>(string name)
        where T : WorldMachineDatabaseVariable
    {
        return (T)PlayerQuestsHolder.Instance!.GetDatabase("Mill")![name]!;
    }
}
