namespace Emberwold.Engine;

/// <summary>
/// An object that lives outside scenes. Loaded by path it is one shared instance, so identity may be compared;
/// it can also be made, copied and destroyed at run time.
/// </summary>
public abstract class DataAsset : EngineObject
{
    /// <summary>The name is data: lists, tags and saves use it.</summary>
    [RunTimeOnly] public string Name = "";

    /// <summary>Runs once, when the asset is destroyed.</summary>
    protected internal virtual void OnRemoved()
    {
    }
}
