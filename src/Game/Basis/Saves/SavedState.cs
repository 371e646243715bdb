using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// One thing that a game remembers, and all that keeps it right: it is read when the level has its keys and its item database,
/// and not written before that, or the state in which the level was built would count as the saved one. What outlives its level
/// reads again when a save is played. <see cref="SavedComponent{TState}"/> has one; a component with another base or with
/// several states makes its own, attaches it when it starts and detaches it when it is removed.
/// </summary>
/// <remarks>
/// Numbers, texts and records with a name (<see cref="SavedAsAttribute"/>) are stored as they are, so they must be new at each
/// capture. A record without one is stored as its <see cref="RecordJson"/>, which has no dictionaries.
/// </remarks>
public sealed class SavedState<TState>
{
    private static readonly bool s_isValue = typeof(IConvertible).IsAssignableFrom(typeof(TState));
    private static readonly bool s_isText = !s_isValue && SaveTypes.FindName(typeof(TState)) is null;

    private readonly Component _owner;
    private readonly Func<string?> _findKey;
    private readonly Func<TState> _capture;
    private readonly Action<TState> _restore;
    private readonly Action? _beginAnew;
    private bool _canSave;
    private bool _isOfFormerGame;

    /// <summary>Without a key nothing is saved. The last call is for a game that has nothing under the key yet.</summary>
    public SavedState(
        Component owner, Func<string?> findKey, Func<TState> capture, Action<TState> restore, Action? beginAnew = null)
    {
        _owner = owner;
        _findKey = findKey;
        _capture = capture;
        _restore = restore;
        _beginAnew = beginAnew;
    }

    /// <summary>The owner is as the game remembers him.</summary>
    public bool IsLoaded { get; private set; }

    /// <summary>
    /// Reads as soon as the level is ready, or at once for an owner that can't wait and needs neither its keys nor its items.
    /// </summary>
    public void Attach(bool loadAtOnce = false)
    {
        EventManager.Instance.OnSaveGame += Save;
        EventManager.Instance.OnStartGameLoading += Expire;
        EventManager.Instance.OnLoadGame += LoadAgain;
        if (loadAtOnce)
        {
            Load();
        }
        else
        {
            _owner.StartTask(LoadWhenReady());
        }
    }

    public void Detach()
    {
        EventManager.Instance.OnSaveGame -= Save;
        EventManager.Instance.OnStartGameLoading -= Expire;
        EventManager.Instance.OnLoadGame -= LoadAgain;
    }

    public void Save()
    {
        if (_canSave && _findKey() is { } key)
        {
            TState state = _capture();
            PlayerSaveManager.AddSave(key, s_isText ? RecordJson.Write(state) : state);
        }
    }

    /// <summary>Restores the state. If it can't be read, that is logged, and the next save replaces it.</summary>
    public void Load()
    {
        IsLoaded = false;
        _isOfFormerGame = false;
        _canSave = true;
        if (_findKey() is { } key && PlayerSaveManager.HasKey(key) && Read(key) is { } state)
        {
            _restore(state);
        }
        else
        {
            _beginAnew?.Invoke();
        }

        IsLoaded = true;
    }

    /// <summary>By the end of the first frame every object of the level has its key.</summary>
    public IEnumerator<Wait> LoadWhenReady()
    {
        IsLoaded = false;
        _canSave = false;
        do
        {
            yield return Wait.EndOfFrame;
        }
        while (_owner != null && !ItemDatabase.IsReady);

        try
        {
            if (_owner != null)
            {
                Load();
            }
        }
        catch (Exception error)
        {
            Log.Exception(error, _owner);
        }
    }

    /// <summary>For the log.</summary>
    public override string ToString() => $"the saved state of {_owner.GetType().Name} on '{_owner.Entity.Name}'";

    /// <summary>A record may have got its name after it was first saved.</summary>
    private static TState? Read(string key)
    {
        return !s_isValue && PlayerSaveManager.LoadSave<object>(key) is string text
            ? RecordJson.Read<TState>(text)
            : PlayerSaveManager.LoadSave<TState>(key);
    }

    private void Expire() => _isOfFormerGame = true;

    private void LoadAgain()
    {
        if (_isOfFormerGame)
        {
            _owner.StartTask(LoadWhenReady());
        }
    }
}
