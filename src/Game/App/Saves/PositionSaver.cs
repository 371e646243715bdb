using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Puts its object back where it stood when the game was saved.</summary>
public sealed class PositionSaver : Component
{
    private const string Suffix = " world position";

    /// <summary>Without one the key on the same object counts.</summary>
    [Authored] private SaveKey? id;

    private bool hasLoaded;

    public SaveKey? Id => id == null ? id = Entity.Get<SaveKey>() : id;

    /// <summary>Nothing before the first load, or the place in which the level was built would count as the saved one.</summary>
    public void Save()
    {
        if (hasLoaded && Id.IfExists() is { } key)
        {
            var data = new TransformData { position = Transform.Position, rotation = Transform.Rotation };
            PlayerSaveManager.AddSave(key.Key + Suffix, RecordJson.Write(data));
        }
    }

    public void Load()
    {
        hasLoaded = true;
        if (Id.IfExists() is { } key
            && RecordJson.Read<TransformData>(PlayerSaveManager.LoadSave<string>(key.Key + Suffix)) is { } data)
        {
            Transform.SetPose(data.position, data.rotation);
        }
    }

    protected override void OnStarted()
    {
        EventManager.Instance.OnSaveGame += Save;
        StartRoutine(LoadWhenReady());
    }

    protected override void OnRemoved() => EventManager.Instance.OnSaveGame -= Save;

    /// <summary>By the end of the first frame every object of the level has its key.</summary>
    private IEnumerator<Wait> LoadWhenReady()
    {
        do
        {
            yield return Wait.EndOfFrame;
        }
        while (!ItemDatabase.IsReady);

        Load();
    }
}
