namespace Emberwold.Engine;

/// <summary>A scene on its way in. It replaces the present one at the end of the frame in which it has been read.</summary>
public sealed class SceneLoad
{
    internal SceneLoad(Scene scene)
    {
        Scene = scene;
    }

    public Scene Scene { get; }

    /// <summary>0 to 1.</summary>
    public float Progress { get; internal set; }

    /// <summary>The scene is active and its creation hooks have run, or it has failed.</summary>
    public bool IsDone { get; internal set; }

    public bool HasFailed { get; internal set; }
}
