using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>The named objects of the loaded scenes. They are searched when somebody asks for the first time in a scene.</summary>
internal sealed class SceneObjects : WorldSystem
{
    private readonly Dictionary<string, SceneObject> _objects = new();
    private bool _isComplete;

    /// <summary>Counts over all worlds, so that no reference takes one for another.</summary>
    public static int State { get; private set; }

    public Entity? Find(string id)
    {
        if (!_isComplete)
        {
            _isComplete = true;
            foreach (SceneObject found in Objects.FindAll<SceneObject>(includeInactive: true))
            {
                Add(found);
            }

            State++;
        }

        return _objects.TryGetValue(id, out SceneObject? known) && known != null ? known.Entity : null;
    }

    public void Add(SceneObject added)
    {
        if (added.Id.Length == 0 || !_isComplete)
        {
            return;
        }

        if (!_objects.TryGetValue(added.Id, out SceneObject? present) || present == null)
        {
            _objects[added.Id] = added;
            State++;
        }
        else if (present != added)
        {
            Log.Error($"There are two scene objects '{added.Id}'", added);
        }
    }

    /// <summary>Removes an object, unless another one with the same id has taken its place.</summary>
    public void Remove(SceneObject removed)
    {
        if (_objects.TryGetValue(removed.Id, out SceneObject? known) && ReferenceEquals(known, removed))
        {
            _objects.Remove(removed.Id);
        }
    }

    protected override void OnSceneEnding() => Forget();

    protected override void OnSceneLoaded() => Forget();

    private void Forget()
    {
        _isComplete = false;
        _objects.Clear();
        State++;
    }
}
