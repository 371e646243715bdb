/*
 * Writes the engine's calls to a component into one static list that all recorders share, so a
 * test can check their order across entities as a single string. TakeNotes returns that string and
 * empties the list; notes that nobody takes stay for whoever reads next. Count, Add and Weigh
 * leave no note and change only Counted.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>Notes its hooks as "A.created" and does what a test hangs on them.</summary>
public class Recorder : Component
{
    public static readonly List<string> Notes = new();

    public string Label = "";
    public Recorder? Other;
    public List<int> Numbers = new();
    public GameEvent Event = new();
    [RunTimeOnly] public int Counted;
    [RunTimeOnly] public System.Action<string>? Reaction;

    public static string TakeNotes()
    {
        string notes = string.Join(" ", Notes);
        Notes.Clear();
        return notes;
    }

    public void Count() => Counted++;

    public void Call() => Note("called");

    public void Add(int number) => Counted += number;

    /// <summary>
    /// The cast cuts off the fraction: 2.9 adds 2.
    /// </summary>
    public void Weigh(float weight) => Counted += (int)weight;

    protected internal override void OnCreated() => Note("created");

    protected internal override void OnEnabled() => Note("enabled");

    protected internal override void OnStarted() => Note("started");

    protected internal override void OnStep() => Note("step");

    protected internal override void OnFrame() => Note("frame");

    protected internal override void OnLate() => Note("late");

    protected internal override void OnDisabled() => Note("disabled");

    protected internal override void OnRemoved() => Note("removed");

    protected void Note(string what)
    {
        // The note comes before the reaction, so whatever the reaction sets off is listed after
        // its cause.
        Notes.Add(Label + "." + what);
        Reaction?.Invoke(what);
    }
}
