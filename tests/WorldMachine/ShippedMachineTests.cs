/*
 * Plays each machine of the game against a clock that is moved by hand, and compares a whole run
 * with runs resumed from its reports. Play does both: it clones the machine, restores steps and
 * facts if it is given a report, updates once for each tick and collects what the shared Listener
 * hears. Each report carries the steps of all layers and the facts of its moment, which is all
 * that a later run gets to start from. A second test checks that each phrase's class is used
 * somewhere in the content.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.WorldMachine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>
/// Lives through two days with every machine of the game, then begins again from each step that it has reached: what comes then
/// must be the same. So nothing that matters may hang on what only the first time through a step has done.
/// </summary>
public sealed class ShippedMachineTests : IDisposable
{
    /// <summary>
    /// 400 steps of an eighth of an hour make 50 hours, a little over two days.
    /// </summary>
    private const int Steps = 400;
    private const double HoursEachStep = 0.125;

    private readonly ShippedWorld _test = new();
    private readonly TimeCounter _clock = new Entity("Clock").Add<TimeCounter>();
    private readonly Listener _listener = Listener.Make().Get<Listener>()!;

    public static IEnumerable<TheoryDataRow<string>> ListMachines()
    {
        return Directory.EnumerateFiles(Path.Combine(Project.Root, "Content/Loadable/_Emberwold/State machines"), "*.machine")
            .Select(static file => new TheoryDataRow<string>(Path.GetFileNameWithoutExtension(file)));
    }

    [Theory]
    [MemberData(nameof(ListMachines))]
    public void A_machine_goes_on_from_each_of_its_steps_as_if_nothing_had_been(string name)
    {
        StateMachine machine = Assets.Load<StateMachine>("_Emberwold/State machines/" + name)!;
        new Entity("Story").Add<PlayerQuestsHolder>();
        List<Report> whole = Play(machine, null);
        // A machine with an actions layer has to report at least one step, and one without must
        // stay silent.
        Assert.Equal(machine.FindAll<ActionsLayer>().Any(), whole.Count > 0);
        // Only the first arrival at each step of a layer is tried, which keeps the number of runs
        // small.
        foreach (Report from in whole.DistinctBy(report => (report.Layer, report.Step)))
        {
            List<Report> rest = Play(machine, from);
            // Reports from the same tick as the starting one are left out, for the restored state
            // already contains them.
            Assert.Equal(
                whole.Where(report => report.At > from.At).Select(report => (report.At, report.Layer, report.Step)),
                rest.Select(report => (report.At, report.Layer, report.Step)));
        }
    }

    /// <summary>What nobody uses may long have stopped working.</summary>
    [Fact]
    public void All_that_machines_can_say_is_said_by_one_of_them()
    {
        var said = new HashSet<Type>();
        foreach (string path in Assets.ListPaths("_Emberwold", ".quest", ".talk", ".machine"))
        {
            StateMachine machine = Assets.Load<StateMachine>(path)!;
            said.UnionWith(machine.FindAll<StateMachineObject>().Select(static part => part.GetType()));
        }

        List<string> unsaid = PhraseBook.All.Select(static phrase => phrase.Class)
            .Where(static type => type.IsSubclassOf(typeof(StateMachineObject))).Except(said).Select(static type => type.Name)
            .Order(StringComparer.Ordinal).ToList();
        Assert.True(unsaid.Count == 0, "No machine, quest or talk uses " + string.Join(", ", unsaid));
    }

    public void Dispose() => _test.Dispose();

    /// <summary>What a copy reports until the end, from the beginning or from where another one had come.</summary>
    private List<Report> Play(StateMachine machine, Report? from)
    {
        StateMachine copy = machine.Clone(_listener.Entity);
        WorldMachineDatabase facts = PlayerQuestsHolder.Instance!.GetDatabase(machine.GUID)!;
        // A dictionary of its own, since the loop writes into it and the report must stay as it
        // was.
        var states = new Dictionary<string, string>(from?.States ?? []);
        foreach ((string layer, string step) in states)
        {
            Assert.True(copy.RestoreLayer(layer, step), $"No step '{step}'.");
        }

        // The holder's database is shared by all runs, so without a report the facts are set back
        // to those of the machine's own database; otherwise a run would begin with what the last
        // one left.
        facts.MergeWithSavedData(from?.Facts ?? WorldMachineDatabase.GetDatabase(machine.GUID)!.Serialize());
        var reports = new List<Report>();
        // A run from a report made at tick 7 goes on at 8, a whole one begins at 0.
        for (int i = (from?.At ?? -1) + 1; i < Steps; i++)
        {
            SetClock(i * HoursEachStep);
            // Drops what was heard before this update, such as anything told while the layers were
            // restored.
            _listener.Steps.Clear();
            copy.Update();
            foreach ((string layer, string step) in _listener.Steps)
            {
                states[layer] = step;
            }

            // Done after all steps of the tick are in states, so that each report of one tick
            // holds the same complete picture, even if several layers moved.
            foreach ((string layer, string step) in _listener.Steps)
            {
                reports.Add(new Report(i, layer, step, new Dictionary<string, string>(states), facts.Serialize()));
            }

            _test.Run(1, 5f);
        }

        copy.Delete();
        return reports;
    }

    private void SetClock(double hours)
    {
        double seconds = hours * TimeCounter.SecondsInHour;
        var time = new EnviromentParameters { previousTime = seconds, timeSinceStart = seconds };
        // The clock is set the way a loaded game sets it, through a save that it reads back. Tick
        // 8 gives 8 * 0.125 = 1 hour.
        PlayerSaveManager.AddSave("EnviromentParameters", RecordJson.Write(time));
        _clock.Load();
    }

    private sealed record Report(int At, string Layer, string Step, Dictionary<string, string> States, string Facts);
}
