/*
 * Writes into the shared MachineSketch.Trace whenever its node is entered, updated or left, so
 * that tests can compare the order of events as text. On entering it also runs the delegate that a
 * test may have given it.
 */
using System;
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.Tests;

/// <summary>Notes "+a" when its node is entered, "a" at each update and "-a" when it is left.</summary>
internal sealed class NotingAction
    : Emberwold.WorldMachine.Action, IOnEnterHandler, IOnUpdateHandler, IOnExitHandler, IContinuousAction
{
    public string Note = "";

    [Authored] internal Holder Work = new();

    public Action<NotingAction>? Does
    {
        // The setter puts a new Holder in place and leaves the old one as it was, so copies made
        // earlier keep the delegate they had.
        set => Work = new Holder { Does = value };
    }

    public bool IsReady { get; set; } = true;

    public void OnEnter(Transition? transition)
    {
        MachineSketch.Trace.Add("+" + Note);
        Work.Does?.Invoke(this);
    }

    public void Update() => MachineSketch.Trace.Add(Note);

    public void OnExit(Transition? transition) => MachineSketch.Trace.Add("-" + Note);

    /// <summary>Copies share it.</summary>
    internal sealed class Holder : ICloneable, IContentValue
    {
        public Action<NotingAction>? Does { get; init; }

        /// <summary>
        /// A delegate can't be written in a content file, so this action can only be given one in
        /// code.
        /// </summary>
        public static object ReadContent(ContentReader reader, Type type) => throw new NotSupportedException();

        public object Clone() => this;
    }
}
