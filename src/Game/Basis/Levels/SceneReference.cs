using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A level, named by the path of its scene: "Content/Loadable/Levels/Farm.scene". In content its name is enough.
/// </summary>
[SavedAs("SceneReference"), UsesName("level")]
public sealed class SceneReference : IContentValue
{
    [Authored] private string scenePath = "";

    public SceneReference()
    {
    }

    public SceneReference(string scenePath)
    {
        this.scenePath = scenePath;
    }

    public string ScenePath => scenePath;

    /// <summary>The name of the file, without folders and extension.</summary>
    public string SceneName
    {
        get
        {
            int start = scenePath.LastIndexOf('/') + 1;
            int end = scenePath.LastIndexOf('.');
            return end < start ? scenePath[start..] : scenePath[start..end];
        }
    }

    public bool IsEmpty => string.IsNullOrEmpty(scenePath);

    public override string ToString() => SceneName;

    public static object ReadContent(ContentReader reader, Type type)
    {
        string name = reader.Read<string>();
        Scene scene = Engine.SceneChanger.Find(name) ?? throw reader.Wrong($"there is no scene '{name}'");
        return new SceneReference(scene.Path);
    }
}
