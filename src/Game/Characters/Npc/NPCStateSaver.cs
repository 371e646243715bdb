using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// On a character who is placed by hand and has a name. What his components remember is saved under his key; unlike a beast he is
/// never made anew.
/// </summary>
public sealed class NPCStateSaver : Component, IEnableHandler
{
    private const string Prefix = "NPC State: ";

    private static readonly List<NPCStateSaver> savers = new();

    /// <summary>For good: quests, talks and saves know him by it.</summary>
    [Authored, GivesName("person")] private string key = "";

    /// <summary>More of him that lies elsewhere, such as a body that walks by itself.</summary>
    [Authored] private Transform? root;

    public string Key => key;

    /// <summary>The character of that name, if he is in the level.</summary>
    public static NPCStateSaver? Find(string key) => savers.Find(saver => saver.key == key);

    public void SaveState() => PlayerSaveManager.AddSave(Prefix + key, new StateHolder { states = Capture() });

    public void LoadState()
    {
        if (PlayerSaveManager.LoadSave<StateHolder>(Prefix + key) is not { } saved)
        {
            return;
        }

        foreach (State state in saved.states)
        {
            if (FindProvider(state.componentName) is { } provider)
            {
                provider.StartTask(provider.RestoreState(state));
            }
        }
    }

    public void EnableAI()
    {
        var handlers = new List<IEnableAIHandler>();
        Entity.GetAllInChildren(handlers, includeInactive: true);
        handlers.ForEach(static handler => handler.EnableAI());
    }

    public void OnObjectEnabled() => EnableAI();

    protected override void OnCreated() => savers.Add(this);

    protected override void OnRemoved() => savers.Remove(this);

    private static string GetName(INPCStateProvider provider) => provider.GetType().FullName!;

    private List<State> Capture()
    {
        return FindProviders().ConvertAll(static provider => new State
        {
            componentName = GetName(provider),
            state = RecordJson.Write(provider.GetState()),
        });
    }

    /// <summary>Looks for the component among his own only, because the name comes from a file.</summary>
    private INPCStateProvider? FindProvider(string componentName)
    {
        return FindProviders().Find(provider => GetName(provider) == componentName);
    }

    private List<INPCStateProvider> FindProviders()
    {
        var providers = new List<INPCStateProvider>();
        Entity.GetAllInChildren(providers, includeInactive: true);
        if (root != null)
        {
            root.Entity.GetAllInChildren(providers, includeInactive: true);
        }

        return providers;
    }

    [SavedAs("NPCStateSaver.StateHolder")]
    public sealed class StateHolder
    {
        public List<State> states = new();
    }

    [SavedAs("NPCStateSaver.State")]
    public sealed class State
    {
        public string componentName = "";

        /// <summary>The component's record, as JSON.</summary>
        public string state = "";

        public T? GetState<T>() => RecordJson.Read<T>(state);
    }
}
