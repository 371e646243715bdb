using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>Notes the turns that the engine's own parts get in a frame.</summary>
public sealed class TurnRecorder : WorldSystem
{
    protected internal override void OnInput() => Recorder.Notes.Add("input");

    protected internal override void OnStep() => Recorder.Notes.Add("physics");

    protected internal override void OnMotion() => Recorder.Notes.Add("motion");

    protected internal override void OnPose() => Recorder.Notes.Add("pose");

    protected internal override void OnDraw() => Recorder.Notes.Add("draw");
}
