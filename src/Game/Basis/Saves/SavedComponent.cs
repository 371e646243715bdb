using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A component whose state is part of the saved game. It says under which key, what there is to remember and how that is taken
/// back; <see cref="SavedState{TState}"/> does the rest.
/// </summary>
public abstract class SavedComponent<TState> : Component
{
    private readonly SavedState<TState> _state;

    /// <summary>The object of the level that the state belongs to. Without one the key on the same object counts.</summary>
    [Authored] private SaveKey? id;

    protected SavedComponent()
    {
        _state = new SavedState<TState>(this, () => StateKey, Capture, Restore, BeginAnew);
    }

    public SaveKey? Id => id == null ? id = Entity.Get<SaveKey>() : id;

    /// <summary>
    /// A fixed text for what the game has once, <see cref="GetObjectKey"/> for what belongs to an object of a level. It stays for
    /// good.
    /// </summary>
    protected abstract string? StateKey { get; }

    public void Save() => _state.Save();

    public void Load() => _state.Load();

    /// <summary>What there is to remember: a new record each time.</summary>
    protected abstract TState Capture();

    protected abstract void Restore(TState state);

    /// <summary>The game has nothing saved here yet. Needed by what outlives its level and the game that it was in.</summary>
    protected virtual void BeginAnew()
    {
    }

    /// <summary>None for an object without a <see cref="SaveKey"/>: its state isn't saved.</summary>
    protected string? GetObjectKey(string suffix) => Id == null ? null : Id.Key + suffix;

    protected override void OnStarted() => _state.Attach();

    protected override void OnRemoved() => _state.Detach();
}
