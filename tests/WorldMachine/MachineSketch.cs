using System;
using System.Collections.Generic;
using Emberwold.WorldMachine;

namespace Emberwold.Tests;

/// <summary>A machine put together in a few words, whose nodes note in <see cref="Trace"/> what happens to them.</summary>
internal sealed class MachineSketch
{
    public StateMachine Machine { get; } = StateMachine.CreateStateMachine<StateMachine>();

    public static List<string> Trace { get; } = new();

    public T Layer<T>(string name)
        where T : Layer
    {
        T? present = Machine.Find<T>(layer => layer.LayerName == name);
        T layer = present != null ? present : Machine.LayersRoot!.CreateSubObject<T>()!;
        layer.LayerName = name;
        return layer;
    }

    /// <summary>What it does is done when the node is entered, after its note.</summary>
    public ActionNode Node(NodeLayer layer, string name, Action<NotingAction>? does = null)
    {
        var node = (ActionNode)layer.CreateNode(typeof(ActionNode))!;
        node.NodeName = name;
        node.SetEnterBehaviour<SingleNodeEnterBehaviour>()!.SetNodeEnter<NodeEnter>();
        node.SetExitBehaviour<MultiNodeExitBehaviour>()!.AddExit<MultiTransitionsNodeExit>();
        NotingAction action = node.SetActionsBehaviour<MultiActionsNodeBehaviour>()!.CreateAction<NotingAction>()!;
        action.Note = name;
        action.Does = does;
        return node;
    }

    public static T Lead<T>(ActionNode from, ActionNode to)
        where T : Transition
    {
        NodeEnter enter = ((SingleNodeEnterBehaviour)to.NodeEnterBehaviour!).NodeEnter!;
        return ((MultiNodeExitBehaviour)from.NodeExitBehaviour!).GetNodeExit(0)!.Connect<T>(enter)!;
    }

    /// <summary>What was noted since the last call.</summary>
    public static string TakeTrace()
    {
        string trace = string.Join(' ', Trace);
        Trace.Clear();
        return trace;
    }
}
