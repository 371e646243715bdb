namespace Emberwold.Engine;

/// <summary>The three places of a frame where routines go on.</summary>
internal enum FramePhase
{
    Step,
    Frame,
    End,
}
