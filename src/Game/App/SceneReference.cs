using Emberwold.Engine;

namespace Emberwold;

/// <summary>A level, named by the path of its scene: "Content/Loadable/Levels/Farm.scene".</summary>
public sealed class SceneReference
{
    [Authored] private string _scenePath = "";

    public SceneReference()
    {
    }

    public SceneReference(string scenePath)
    {
        _scenePath = scenePath;
    }

    public string ScenePath => _scenePath;

    /// <summary>The name of the file, without folders and extension.</summary>
    public string SceneName
    {
        get
        {
            int start = _scenePath.LastIndexOf('/') + 1;
            int end = _scenePath.LastIndexOf('.');
            return end < start ? _scenePath[start..] : _scenePath[start..end];
        }
    }

    public bool IsEmpty => string.IsNullOrEmpty(_scenePath);
}
