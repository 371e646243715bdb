using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>Notes in its creation hook what it knows of another object by then.</summary>
public sealed class Seeker : Component
{
    public Recorder? Other;

    protected internal override void OnCreated() => Recorder.Notes.Add($"sees:{Other?.Label}");
}
