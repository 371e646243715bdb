/*
 * A data asset that holds one field for each kind of value content can set, among them links to
 * other assets, lists, arrays and dictionaries, and that notes its own removal in Text.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>A data asset with every kind of field that content can set.</summary>
public sealed class Note : DataAsset
{
    public string Text = "";
    public float Number = 1.5f;
    public Note? Next;
    public Recorder? Speaker;
    public Entity? Place;
    public Curve? Fade;
    public Color Ink;
    public LayerMask Seen;
    public NoteRecord Record = new();
    public List<Note> Others = new();
    public NoteRecord[] Records = [];
    public Dictionary<string, int> Counts = new();
    public Dictionary<int, string> Codes = new();

    /// <summary>
    /// Appends instead of replacing, so the former text stays readable.
    /// </summary>
    protected internal override void OnRemoved() => Text += " (removed)";
}
