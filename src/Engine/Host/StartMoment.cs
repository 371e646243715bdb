namespace Emberwold.Engine;

public enum StartMoment
{
    BeforeFirstScene,

    /// <summary>The first scene's objects are alive, but their start hooks haven't run.</summary>
    AfterFirstScene,
}
