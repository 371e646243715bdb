/*
 * Compares short traces to check in which order a machine does its work. Each test builds a
 * machine in a sketch, clones it and drives the clone with Update, mostly through Step, or with an
 * event that goes to the live machines. Actions and conditions write to one static trace: "+a" on
 * entering, "a" on updating, "-a" on leaving, "?x" when a condition is asked. As the trace and the
 * set of holding conditions are static, the constructor empties both, and Dispose ends the
 * machines still alive.
 */
using System;
using System.Linq;
using Emberwold.WorldMachine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The order in which a machine does things, also when actions make and end machines meanwhile.</summary>
public sealed class SteppingTests : IDisposable
{
    private readonly TestWorld _test = new();
    private readonly MachineSketch _sketch = new();

    public SteppingTests()
    {
        // xUnit makes a new instance for each test, but these two are static and would carry over
        // what the last test left in them.
        MachineSketch.Trace.Clear();
        NotingCondition.Holding.Clear();
    }

    /// <summary>
    /// Tests read this more than once, so the sketch has to give back the same layer for the same
    /// name. Otherwise "a" and "b" would lie in two layers, and each would be entered on its own.
    /// </summary>
    private ActionsLayer Main => _sketch.Layer<ActionsLayer>("Actions layer");

    [Fact]
    public void The_next_node_is_entered_at_once_and_updated_a_step_later()
    {
        MachineSketch.Lead<Transition>(_sketch.Node(Main, "a"), _sketch.Node(Main, "b"));
        StateMachine copy = _sketch.Machine.Clone(null);
        Assert.Equal("+a a -a +b | b | b", Step(copy, 3));
    }

    [Fact]
    public void Layers_take_their_turns_in_order_and_events_are_not_stepped()
    {
        _sketch.Node(Main, "a");
        _sketch.Node(_sketch.Layer<EventLayer>("Bell"), "bell");
        _sketch.Node(_sketch.Layer<ActionsLayer>("Second"), "b");
        // "Bell" stands between the two layers but leaves no note, as only an event runs it.
        Assert.Equal("+a a +b b | a b", Step(_sketch.Machine.Clone(null), 2));
    }

    [Fact]
    public void A_node_waits_for_actions_that_take_time()
    {
        ActionNode first = _sketch.Node(Main, "a", static action => action.IsReady = false);
        MachineSketch.Lead<Transition>(first, _sketch.Node(Main, "b"));
        StateMachine copy = _sketch.Machine.Clone(null);
        Assert.Equal("+a a | a", Step(copy, 2));

        // Readiness is set on the clone, the machine being stepped. The next step still updates
        // "a" before it leaves.
        copy.GetStateMachineObject<NotingAction>()!.IsReady = true;
        Assert.Equal("a -a +b", Step(copy, 1));
    }

    [Fact]
    public void An_event_runs_a_chain_that_visits_each_node_once()
    {
        EventLayer bell = _sketch.Layer<EventLayer>("Bell");
        ActionNode first = _sketch.Node(bell, "a");
        ActionNode second = _sketch.Node(bell, "b");
        MachineSketch.Lead<Transition>(first, second);
        MachineSketch.Lead<Transition>(second, first);
        _sketch.Machine.Clone(null);

        // Layer names are matched by case, so "bell" runs nothing.
        StateMachine.InvokeEventGlobal("bell", null);
        Assert.Equal("", MachineSketch.TakeTrace());
        StateMachine.InvokeEventGlobal("Bell", null);
        // "b" leads back to "a", but "a" has had its visit, so the chain ends there. The last node
        // is left too, hence "-b".
        Assert.Equal("+a a -a +b b -b", MachineSketch.TakeTrace());
    }

    [Fact]
    public void A_machine_that_ends_itself_finishes_its_actions_and_goes_no_further()
    {
        ActionNode first = _sketch.Node(Main, "a", static action => action.Owner!.Delete());
        ((MultiActionsNodeBehaviour)first.ActionsBehaviour!).CreateAction<NotingAction>()!.Note = "last";
        MachineSketch.Lead<Transition>(first, _sketch.Node(Main, "b"));
        _sketch.Node(_sketch.Layer<ActionsLayer>("Second"), "c");
        StateMachine copy = _sketch.Machine.Clone(null);

        // Both actions are entered, then all stops: no update of "a", no way to "b", no turn for
        // the second layer, and nothing in the second step.
        Assert.Equal("+a +last | ", Step(copy, 2));
        // The variable still refers to the object; a deleted machine compares equal to null
        // through its own equality operator.
        Assert.True(copy == null && !StateMachine.Live.Contains(copy!));
    }

    [Fact]
    public void A_step_may_run_another_machine()
    {
        var inner = new MachineSketch();
        inner.Node(inner.Layer<ActionsLayer>("Actions layer"), "inner");
        _sketch.Node(Main, "a", _ =>
        {
            // Runs while the outer machine is between entering and updating "a", so the inner
            // notes fall between "+a" and "a". Deleting the inner machine leaves its node without
            // a "-inner".
            StateMachine nested = inner.Machine.Clone(null);
            nested.Update();
            nested.Delete();
        });
        Assert.Equal("+a +inner inner a", Step(_sketch.Machine.Clone(null), 1));
    }

    /// <summary>The first one ends the third and starts a fourth.</summary>
    [Fact]
    public void An_event_reaches_whoever_lived_when_it_was_raised_and_still_does()
    {
        // The action below captures the variable, not its value, so it sees the machine assigned
        // after the sketch is built.
        StateMachine? third = null;
        var listener = new MachineSketch();
        listener.Node(listener.Layer<EventLayer>("Bell"), "heard");
        _sketch.Node(_sketch.Layer<EventLayer>("Bell"), "first", _ =>
        {
            third!.Delete();
            listener.Machine.Clone(null);
        });
        _sketch.Machine.Clone(null);
        listener.Machine.Clone(null);
        third = listener.Machine.Clone(null);

        StateMachine.InvokeEventGlobal("Bell", null);
        // One "heard" only, from the second machine: the third was deleted before its turn, and
        // the fourth was not yet alive when the event was raised.
        Assert.Equal("+first first +heard heard", MachineSketch.TakeTrace());
    }

    [Fact]
    public void One_machine_that_fails_does_not_keep_an_event_from_the_others()
    {
        _sketch.Node(_sketch.Layer<EventLayer>("Bell"), "a", static _ => throw new InvalidOperationException("broken"));
        var other = new MachineSketch();
        other.Node(other.Layer<EventLayer>("Bell"), "b");
        _sketch.Machine.Clone(null);
        other.Machine.Clone(null);

        StateMachine.InvokeEventGlobal("Bell", null);
        // "a" is entered but not updated, since its action throws on entering. The exception ends
        // up as one logged error, and "b" runs in full.
        Assert.Equal("+a +b b", MachineSketch.TakeTrace());
        Assert.Contains("broken", Assert.Single(_test.TakeErrors()));
    }

    [Fact]
    public void Cheap_conditions_are_asked_first_and_one_that_fails_spares_the_rest()
    {
        ActionNode first = _sketch.Node(Main, "a");
        ActionNode second = _sketch.Node(Main, "b");
        ConditionalTransition way = MachineSketch.Lead<ConditionalTransition>(first, second);
        // Added out of order on purpose. They are asked by rising cost, and the two that cost 0
        // keep the order in which they were added. In the first step "cheap" fails, so "dear" is
        // not asked.
        foreach ((string name, int cost) in new[] { ("dear", 200), ("free", 0), ("cheap", 100), ("free too", 0) })
        {
            NotingCondition condition = way.AddCondition<NotingCondition>()!;
            condition.Note = name;
            condition.Cost = cost;
        }

        StateMachine copy = _sketch.Machine.Clone(null);
        NotingCondition.Holding.Add("free");
        NotingCondition.Holding.Add("free too");
        Assert.Equal("+a a ?free ?free too ?cheap", Step(copy, 1));
        NotingCondition.Holding.Add("cheap");
        NotingCondition.Holding.Add("dear");
        Assert.Equal("a ?free ?free too ?cheap ?dear -a +b", Step(copy, 1));
    }

    /// <summary>3 s begin with the gate; it closes for a moment, and they begin anew.</summary>
    [Fact]
    public void A_time_counts_from_when_all_else_holds()
    {
        ActionNode first = _sketch.Node(Main, "a");
        ConditionalTransition way = MachineSketch.Lead<ConditionalTransition>(first, _sketch.Node(Main, "b"));
        way.AddCondition<NotingCondition>()!.Note = "gate";
        FloatVariable seconds = _sketch.Machine.CreateStateMachineObject<FloatVariable>()!;
        seconds.FloatValue = 3f;
        way.AddCondition<ExitTime>()!.ExitTimeVariable = seconds;
        StateMachine copy = _sketch.Machine.Clone(null);
        ActionsLayer layer = copy.GetStateMachineObject<ActionsLayer>()!;

        int left = -1;
        // The gate is open at 5 and 6, shut at 7 and open from 8 on. Counting anew from 8, the 3
        // seconds are over at 11; without the new start the node would be left at 8. The limit of
        // 20 ends the loop if "b" is never reached, and -1 then fails the test.
        for (int second = 0; second < 20 && left < 0; second++)
        {
            if (second is >= 5 and not 7)
            {
                NotingCondition.Holding.Add("gate");
            }
            else
            {
                NotingCondition.Holding.Clear();
            }

            // The gate is set before the update that asks it, and the clock moves on by one second
            // only afterwards, so the loop counter equals the seconds gone by.
            copy.Update();
            left = layer.CurrentNode!.NodeName == "b" ? second : -1;
            _test.Run(1, 1f);
        }

        Assert.Equal(11, left);
    }

    public void Dispose()
    {
        // Deleting takes a machine out of Live, so the loop goes over a copy.
        foreach (StateMachine machine in StateMachine.Live.ToArray())
        {
            machine.Delete();
        }

        _test.Dispose();
    }

    /// <summary>
    /// Takes the trace after each update, so every part between the bars holds the notes of one
    /// step, and an idle step gives an empty part.
    /// </summary>
    private static string Step(StateMachine machine, int steps)
    {
        var traces = new string[steps];
        for (int i = 0; i < steps; i++)
        {
            machine.Update();
            traces[i] = MachineSketch.TakeTrace();
        }

        return string.Join(" | ", traces);
    }
}
