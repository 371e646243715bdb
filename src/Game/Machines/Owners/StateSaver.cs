using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Remembers named states of an object of a level. Events of the level add and remove them; after a load the calls that belong
/// to each come again. For makers of levels: see PartsYard.
/// </summary>
public sealed class StateSaver : SavedComponent<StateSaverStates>
{
    [Authored] private List<StateSaverLoadingEvent> events = new();

    private readonly List<string> _states = new();

    protected override string? StateKey => GetObjectKey(" states");

    public void AddState(string state)
    {
        if (!_states.Contains(state))
        {
            _states.Add(state);
        }
    }

    public void RemoveState(string state) => _states.Remove(state);

    public void RemoveAllStates() => _states.Clear();

    protected override StateSaverStates Capture() => new() { states = [.. _states] };

    protected override void Restore(StateSaverStates state)
    {
        _states.Clear();
        _states.AddRange(state.states);
        foreach (string name in state.states)
        {
            events.Find(known => known.StateName == name)?.OnStateLoaded.Raise();
        }
    }
}
