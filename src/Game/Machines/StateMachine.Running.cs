using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <content>Steps, events and the end.</content>
public partial class StateMachine
{
    private static readonly List<StateMachine> stateMachines = new();
    private static readonly Stack<List<StateMachine>> s_audiences = new();

    /// <summary>How many steps, events and calls of this machine are under way.</summary>
    private int _running;

    /// <summary>All copies that run, in the order in which they were made.</summary>
    public static IReadOnlyList<StateMachine> Live => stateMachines;

    /// <summary>Whether the machine has been deleted: it hears nothing more, and only finishes what it has begun.</summary>
    public bool IsEnding { get; private set; }

    /// <summary>One step of every layer that is stepped.</summary>
    public virtual void Update()
    {
        if (layersGroup == null || IsEnding)
        {
            return;
        }

        Enter();
        try
        {
            layersGroup.UpdateGroup();
        }
        finally
        {
            Leave();
        }
    }

    public void InvokeEvent(string eventName, object? eventData)
    {
        if (layersGroup == null || IsEnding)
        {
            return;
        }

        Enter();
        try
        {
            layersGroup.OnEvent(eventName, eventData);
        }
        finally
        {
            Leave();
        }
    }

    /// <summary>
    /// Reaches the machines that live at this moment. Actions start and end machines and raise further events meanwhile, so each
    /// call goes by a list of its own; a machine that fails doesn't keep the event from the others.
    /// </summary>
    public static void InvokeEventGlobal(string eventName, object? eventData)
    {
        stateMachines.RemoveAll(static machine => machine == null);
        List<StateMachine> audience = s_audiences.Count > 0 ? s_audiences.Pop() : new List<StateMachine>();
        audience.AddRange(stateMachines);
        foreach (StateMachine machine in audience)
        {
            if (machine == null)
            {
                continue;
            }

            try
            {
                machine.InvokeEvent(eventName, eventData);
            }
            catch (Exception error)
            {
                Log.Exception(error, machine);
            }
        }

        audience.Clear();
        s_audiences.Push(audience);
    }

    /// <summary>Ends the machine with all its parts: at once, or as soon as what it is doing has returned.</summary>
    public override void Delete()
    {
        if (IsEnding)
        {
            return;
        }

        IsEnding = true;
        stateMachines.Remove(this);
        if (_running == 0)
        {
            DestroyAll();
        }
    }

    /// <summary>
    /// Puts a layer of a new copy to the step that a save names, without entering it. A layer that has another name by now is
    /// found by its step; one that has no such step begins anew.
    /// </summary>
    public bool RestoreLayer(string layerName, string stateName)
    {
        ActionsLayer? named = Find<ActionsLayer>(layer => layer.LayerName == layerName);
        ActionNode? node = named == null
            ? Find<ActionNode>(node => Reports(node) && node.ParentLayer is ActionsLayer)
            : named.FindNode<ActionNode>(Reports);
        if (node == null)
        {
            return false;
        }

        ((ActionsLayer)node.ParentLayer!).CurrentNode = node;
        return true;

        bool Reports(ActionNode node) => node.GetAction(IsThisState) != null;

        bool IsThisState(Action action) => action is SaveState && ((SaveState)action).StateName == stateName;
    }

    /// <summary>For calls from outside its steps, such as a chosen answer. <see cref="Leave"/> ends them.</summary>
    internal void Enter() => _running++;

    internal void Leave()
    {
        _running--;
        if (_running == 0 && IsEnding)
        {
            DestroyAll();
        }
    }

    protected override void OnRemoved() => stateMachines.Remove(this);

    private void DestroyAll()
    {
        foreach (StateMachineObject? part in objects)
        {
            // A part that belongs to another machine is only lent.
            if (part != null && part.Owner == this)
            {
                Objects.DestroyNow(part);
            }
        }

        objects.Clear();
        Objects.DestroyNow(this);
    }
}
