/*
 * Checks what a state machine keeps when it is cloned, when parts are deleted or collected, and
 * when its variables are written to text and restored. Each test builds its machine through a
 * MachineSketch of its own, in code and without any file. Much rests on one rule: the ID of a part
 * is its place in AllObjects, so a deleted part must leave a gap and not move the others.
 */
using System;
using System.Linq;
using Emberwold.Engine;
using Emberwold.WorldMachine;
using Xunit;

namespace Emberwold.Tests;

public sealed class MachineCopyTests : IDisposable
{
    private readonly TestWorld _test = new();
    private readonly MachineSketch _sketch = new();

    [Fact]
    public void A_copy_refers_to_its_own_parts_only()
    {
        ActionsLayer layer = _sketch.Layer<ActionsLayer>("Actions layer");
        MachineSketch.Lead<Transition>(_sketch.Node(layer, "a"), _sketch.Node(layer, "b"));
        var owner = new Entity("Owner");
        StateMachine machine = _sketch.Machine;
        StateMachine copy = machine.Clone(owner);

        Assert.Equal(machine.AllObjects.Select(part => part!.GetType()), copy.AllObjects.Select(part => part!.GetType()));
        for (int i = 0; i < copy.AllObjects.Count; i++)
        {
            StateMachineObject part = copy.AllObjects[i]!;
            // Both IDs equal the index, so a part of the copy can be matched with the one it came
            // from by its place alone.
            Assert.Equal((copy, i, i), (part.Owner, part.OriginalID, part.ID));
            var referred = new System.Collections.Generic.HashSet<StateMachineObject>();
            part.FindReferences(referred);
            // One reference that still led to the blueprint would let a running copy change it,
            // and with it the later copies.
            Assert.All(referred, other => Assert.Equal(copy, other.Owner));
        }

        Assert.Equal((owner, null), (copy.OwnerObject, machine.OwnerObject));
        // Also a part that is made after the cloning counts as belonging to an instance; those of
        // the blueprint don't.
        Assert.True(copy.CreateStateMachineObject<BoolVariable>()!.IsInstance && !machine.AllObjects[0]!.IsInstance);
        copy.Delete();
    }

    [Fact]
    public void A_gap_keeps_its_place_in_copies()
    {
        StateMachine machine = _sketch.Machine;
        IntegerVariable gone = machine.CreateStateMachineObject<IntegerVariable>()!;
        // Made directly after the one that goes, so its ID is place + 1, and it must still be
        // found there in the copy.
        machine.CreateStateMachineObject<IntegerVariable>()!.IntegerValue = 7;
        int place = gone.ID;
        machine.DestroyObject(gone);

        StateMachine copy = machine.Clone(null);
        Assert.Null(copy.GetObjectByID(place));
        Assert.Equal(7, ((IntegerVariable)copy.GetObjectByID(place + 1)!).IntegerValue);
        copy.Delete();
    }

    [Fact]
    public void A_machine_tells_of_parts_that_come_and_go()
    {
        StateMachine machine = _sketch.Machine;
        var told = new System.Collections.Generic.List<string>();
        machine.OnChanged.Add(_ => told.Add("changed"));
        machine.OnNewObjectAdded.Add(_ => told.Add("added"));
        machine.OnObjectDeleted.Add(_ => told.Add("deleted"));
        // Creating tells "added" and then "changed", deleting tells "deleted" and then "changed";
        // the listeners write into one list, so the order between them is checked too.
        machine.DeleteObject(machine.CreateStateMachineObject<IntegerVariable>());
        Assert.Equal(["added", "changed", "deleted", "changed"], told);
    }

    [Fact]
    public void What_nobody_refers_to_any_more_is_cleaned_up()
    {
        ActionsLayer layer = _sketch.Layer<ActionsLayer>("Actions layer");
        StateMachine machine = _sketch.Machine;
        int empty = machine.AllObjects.Count;
        ActionNode stays = _sketch.Node(layer, "stays");
        int expected = machine.AllObjects.Count;
        ActionNode goes = _sketch.Node(layer, "goes");
        MachineSketch.Lead<Transition>(stays, goes);

        machine.DeleteObject(goes);
        // After the passes the count must be back where it was with only the first node: the
        // second node's own parts and the transition that led to it are gone as well.
        machine.Collect();
        machine.Collect();
        Assert.Equal((5, expected), (empty, machine.AllObjects.Count));
        Assert.Equal(0, ((MultiNodeExitBehaviour)stays.NodeExitBehaviour!).GetNodeExit(0)!.TransitionsCount);
    }

    [Fact]
    public void A_snapshot_holds_the_variables_but_not_the_owner()
    {
        StateMachine machine = _sketch.Machine;
        IntegerVariable number = machine.VariablesRoot!.CreateSubObject<IntegerVariable>()!;
        number.VariableName = "x";
        number.IntegerValue = 5;
        string text = new SerializedStateMachine().Serialize(machine.AllObjects, machine);
        // Changed after the text was made, so the 5 at the end can only come from Restore.
        number.IntegerValue = 8;

        SerializedStateMachine snapshot = SerializedStateMachine.Deserialize(text);
        // The whole machine is handed to Serialize, but only the one variable may be saved, under
        // its own ID.
        Assert.Equal(number.ID, Assert.Single(snapshot.savedElements).id);
        snapshot.Restore(machine.AllObjects);
        Assert.Equal((5, "Root/x"), (number.IntegerValue, number.PathWithName));
    }

    public void Dispose() => _test.Dispose();
}
