using System;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>
/// Names an object of a level, see <see cref="SceneObject"/>: files of machines can't refer to it otherwise. It is searched again
/// only after the level has changed.
/// </summary>
[SavedAs("SceneObjectReference"), UsesName("object")]
public sealed class SceneObjectReference : IContentValue
{
    [Authored] private SceneReference scene = new();
    [Authored] private string id = "";

    [RunTimeOnly] private Entity? cachedObject;
    [RunTimeOnly] private int stateWhileFethed = -1;

    public SceneObjectReference()
    {
    }

    public SceneObjectReference(string id)
    {
        this.id = id;
    }

    public string Id => id;

    /// <summary>None where the running level has no such object.</summary>
    public Entity? Object
    {
        get
        {
            if (stateWhileFethed != SceneObject.State)
            {
                cachedObject = SceneObject.GetObject(id);
                stateWhileFethed = SceneObject.State;
            }

            return cachedObject.IfExists();
        }
    }

    public static object ReadContent(ContentReader reader, Type type) => new SceneObjectReference(reader.Read<string>());
}
