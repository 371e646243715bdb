using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Hands out identities, which lie as assets in the folder "Mapping". One mapper belongs to each scene.</summary>
public sealed class IDMapper : DataAsset
{
    private const string Folder = "Mapping";

    [Authored] private SceneReference scene = new();

    public static List<IDKeyPair> AllPairs => ResourcesLoader.LoadAll<IDKeyPair>(Folder);

    public static IDInfo IDInfo => ResourcesLoader.LoadAll<IDInfo>(Folder).First();

    /// <summary>Those of the running level and those that belong to none.</summary>
    public static List<IDMapper> CurrentSceneMappers
    {
        get
        {
            string path = World.Current.Scenes.Active.Path;
            return ResourcesLoader.LoadAll<IDMapper>(Folder)
                .FindAll(mapper => mapper.scene.IsEmpty || mapper.scene.ScenePath == path);
        }
    }

    public SceneReference SceneReference => scene;

    public static bool IsUniqueKey(string key) => !AllPairs.Exists(pair => pair.Key == key);

    public static bool IsUniqueID(int id) => !AllPairs.Exists(pair => pair.Id == id);

    public static void GetUniqueKeyIdPair(out string key, out int id)
    {
        id = IDInfo.MaxKey + 1;
        key = "Key " + id;
    }

    public IDKeyPair GenerateNewPair()
    {
        GetUniqueKeyIdPair(out string key, out int id);
        IDInfo.MaxKey = id;
        return new IDKeyPair { Key = key, Id = id };
    }
}
