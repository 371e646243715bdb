/*
 * Records what the event framework calls on a component. Its method names join a prefix to the
 * name of an event field in FigureHandler, as in OnMessage_Hit for Hit, and that is how they are
 * bound. Label tells figures apart in the notes, and Agrees decides their answer to starting and
 * stopping Run.
 */
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>A character's component with one method or field of every kind that the framework binds or writes.</summary>
public class Figure : zt_Component
{
    /// <summary>
    /// Shared by all figures, so calls stand in one common order; a test must clear it before it
    /// counts on the contents.
    /// </summary>
    public static readonly List<string> Notes = new();

    public float Speed = 1f;
    public int Count = 1;
    public bool Flag;
    public string Text = "";
    public Vector2 Pair;
    public Vector3 Place;
    public Color Tint;
    [RunTimeOnly] public float Measured;
    [RunTimeOnly] public string Label = "";
    [RunTimeOnly] public bool Agrees = true;
    [RunTimeOnly] public int Refreshes;
    [RunTimeOnly] public int Inits;

    public float OnValue_Health { get; set; } = 7f;

    public override void Refresh() => Refreshes++;

    protected override void Init() => Inits++;

    protected void OnMessage_Hit(float force) => Notes.Add($"{Label} hit {force}");

    protected int OnMessage_CountOf(string item) => Notes.Count + item.Length;

    protected bool OnAttempt_Fire() => false;

    protected bool OnAttempt_Add(object item) => item is string;

    protected bool CanStart_Run()
    {
        Notes.Add($"{Label} asked");
        return Agrees;
    }

    protected bool CanStop_Run() => Agrees;

    protected void OnStart_Run() => Notes.Add($"{Label} runs");

    protected void OnStop_Run() => Notes.Add($"{Label} stops");

    protected void OnFailStart_Run() => Notes.Add($"{Label} can't run");

    protected void OnFailStop_Run() => Notes.Add($"{Label} can't stop");

    /// <summary>
    /// FigureHandler has no event called Unknown, so this note must not appear.
    /// </summary>
    protected void OnStart_Unknown() => Notes.Add("never");
}
