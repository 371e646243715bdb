/*
 * Writes two state machine files of different length, loads them, and times the load, copying,
 * updating and an event. The short machine is loaded first and timed once by hand, since a first
 * load can't be repeated. The long one serves for copying, while 200 copies of the short one serve
 * for both the updates and the event, and are deleted only after both.
 */
using System;
using System.Diagnostics;
using System.Linq;
using System.Text;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.Tests;
using Emberwold.WorldMachine;

namespace Emberwold.Bench;

/// <summary>World machines: how long one takes to begin, and what many cost that only wait.</summary>
internal sealed class MachineBenchmark : IBenchmark
{
    private const string First = "machines: the first file, with all that can be said";
    private const string Copying = "machines: a copy of 1,000 objects, and its end";
    private const string Waiting = "machines: a step of 200 that wait";
    private const string Event = "machines: an event that 200 hear and none means";
    private const string Folder = "_Emberwold/State machines/";

    public void Run(Bench bench)
    {
        if (!new[] { First, Copying, Waiting, Event }.Any(bench.IsWanted))
        {
            return;
        }

        using var content = new TestContent();
        content.Write(Folder + "Long.machine", Write(110));
        content.Write(Folder + "Short.machine", Write(5));
        using var test = new TestWorld();
        new Entity("Story").Add<PlayerQuestsHolder>();
        Measure(bench);
    }

    private static void Measure(Bench bench)
    {
        long start = Stopwatch.GetTimestamp();
        StateMachine waiting = Assets.Load<StateMachine>(Folder + "Short")!;
        bench.Report(First, Stopwatch.GetElapsedTime(start));

        StateMachine original = Assets.Load<StateMachine>(Folder + "Long")!;
        // The measurement's name speaks of 1,000 objects. If the text or the reader changes so
        // that the count leaves 1000 to 1200, this stops the run instead of reporting a figure
        // under a wrong name.
        if (original.AllObjects.Count is < 1000 or > 1200)
        {
            throw new InvalidOperationException($"The machine has {original.AllObjects.Count} objects.");
        }

        // Each copy is deleted within the same run, so copies don't pile up and make later runs
        // dearer.
        bench.Measure(Copying, () => original.Clone(null).Delete());

        StateMachine[] machines = Enumerable.Range(0, 200).Select(_ => waiting.Clone(null)).ToArray();
        bench.Measure(Waiting, () =>
        {
            foreach (StateMachine machine in machines)
            {
                machine.Update();
            }
        });
        // The written machines name only the event "Bell", so this one matches nothing in them.
        bench.Measure(Event, static () => StateMachine.InvokeEventGlobal("Nothing", null));
        foreach (StateMachine machine in machines)
        {
            machine.Delete();
        }
    }

    private static string Write(int steps)
    {
        var text = new StringBuilder("machine A long one\n\nnot saved\n\nfacts\n    open: no\n    count: 0\n\n");
        for (int i = 0; i < steps; i++)
        {
            // The last step leads back to the first: with 5 steps, step 4 names (4 + 1) % 5 = 0.
            // The condition also needs "open", which starts as no and is set only on "Bell", so
            // the machines stay where they are.
            text.Append($"== step {i}\nadd 1 to count\nwhen open and count > 5 -> step {(i + 1) % steps}\n\n");
        }

        return text.Append("on Bell\n    remember open\n").ToString();
    }
}
