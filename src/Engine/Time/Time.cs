namespace Emberwold.Engine;

/// <summary>A short way to the clock of the running world.</summary>
public static class Time
{
    /// <summary>Game time since the start in seconds.</summary>
    public static double Now => World.Current.Clock.Now;

    public static double RealNow => World.Current.Clock.RealNow;

    /// <summary>Game time since the last frame, or the step length during a physics step.</summary>
    public static float Frame => World.Current.Clock.Frame;

    public static float RealFrame => World.Current.Clock.RealFrame;

    public static float SmoothFrame => World.Current.Clock.SmoothFrame;

    public static float StepLength
    {
        get => World.Current.Clock.StepLength;
        set => World.Current.Clock.StepLength = value;
    }

    public static float Scale
    {
        get => World.Current.Clock.Scale;
        set => World.Current.Clock.Scale = value;
    }

    public static int FrameNumber => World.Current.Clock.FrameNumber;
}
