using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// An object that the world switches on and off by its key, from any level, with all others that have the same key. The game
/// remembers it. It has to be on when its level begins, or nobody knows of it.
/// </summary>
public sealed class EnablableObject : Component
{
    private const string ObjectStateKey = "Mark state ";

    /// <summary>All that have started, in this order.</summary>
    private static readonly List<EnablableObject> objects = new();

    [Authored, GivesName("switch", IsToBeUsed = true)] private string key = "";

    /// <summary>Whether the object is on as long as nobody has switched it.</summary>
    [Authored] private bool isActiveByDefault;

    private readonly List<IEnableHandler> _handlers = new();

    /// <summary>Whether the object is on, as it was last switched.</summary>
    public bool IsVisible
    {
        get => key.Length > 0 && PlayerSaveManager.LoadSave<ObjectState>(ObjectStateKey + key) is { } saved
            ? saved.isEnabled : isActiveByDefault;
    }

    /// <summary>An object of another level takes the state when that level is entered.</summary>
    public static void SetObjectState(string key, bool state)
    {
        // Whoever is switched may switch others.
        EnablableObject[] live = [.. objects.Where(known => known.key == key)];
        foreach (EnablableObject known in live)
        {
            known.SetState(state);
        }

        if (live.Length == 0)
        {
            PlayerSaveManager.AddSave(ObjectStateKey + key, new ObjectState { isEnabled = state });
        }
    }

    public void SetState(bool state)
    {
        Entity.SetActive(state);
        if (state)
        {
            Enable();
        }
    }

    public void Enable()
    {
        _handlers.Clear();
        Entity.GetAllInChildren(_handlers);
        foreach (IEnableHandler handler in _handlers)
        {
            handler.OnObjectEnabled();
        }
    }

    public void Save() => PlayerSaveManager.AddSave(ObjectStateKey + key, new ObjectState { isEnabled = Entity.IsSelfActive });

    public void Load()
    {
        if (IsVisible)
        {
            Enable();
        }
        else
        {
            Entity.SetActive(false);
        }
    }

    protected override void OnStarted()
    {
        objects.Add(this);
        EventManager.Instance.OnSaveGame += Save;
        EventManager.Instance.OnLoadGame += Load;
        Load();
    }

    protected override void OnRemoved()
    {
        objects.Remove(this);
        EventManager.Instance.OnSaveGame -= Save;
        EventManager.Instance.OnLoadGame -= Load;
    }

    [SavedAs("EnablableObject.ObjectState")]
    public sealed class ObjectState
    {
        public bool isEnabled;
    }
}
