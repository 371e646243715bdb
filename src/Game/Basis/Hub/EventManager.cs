using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The hub of game-wide events. Handlers run in the order in which they were added; an error in one reaches whoever raised
/// the event, and the rest miss it. Only saving and loading go on past a failing handler, so that one broken object can't
/// cost the player his game. Handlers are taken back by whoever added them: the hub outlives every scene.
/// </summary>
public sealed partial class EventManager
{
    private readonly List<object?> lockers = new();

    private EventManager()
    {
    }

    /// <summary>Game input is frozen: some living object holds the lock.</summary>
    public bool IsInputFreezed
    {
        get
        {
            lockers.RemoveAll(ShouldRemoveLocker);
            return lockers.Count > 0;
        }
    }

    /// <summary>The player sees nothing of the world and can do nothing in it, as behind a loading screen.</summary>
    public bool IsViewCovered => SceneLoadManager.SplashScreenIsVisible
        || lockers.Exists(static locker => locker is IViewCover && locker.Exists());

    public static EventManager Instance { get; } = new();

    /// <summary>Every subscriber writes its state into the save store, which is then written to the working save.</summary>
    public void SaveGame()
    {
        if (OnSaveGame is null)
        {
            return;
        }

        foreach (Action handler in Delegate.EnumerateInvocationList(OnSaveGame))
        {
            try
            {
                handler();
            }
            catch (Exception error)
            {
                Log.Error($"Something failed while saving {error.Message} {error.StackTrace}", handler.Target);
            }
        }

        PlayerSaveManager.WriteSave();
        Memory.Reclaim();
    }

    /// <summary>Every subscriber reads its state back from the save store.</summary>
    public void LoadGame()
    {
        foreach (Action handler in Delegate.EnumerateInvocationList(OnLoadGame))
        {
            try
            {
                handler();
            }
            catch (Exception)
            {
                Log.Error("Something went wrong while loading", handler.Target);
            }
        }
    }

    /// <summary>Freezes game input until every locker has released it. An object that locks twice has to release twice.</summary>
    public void LockInput(object? locker)
    {
        lockers.Add(locker);
        if (lockers.Count == 1)
        {
            OnFreezeInput?.Invoke(true);
        }
    }

    public void UnlockInput(object? locker)
    {
        lockers.Remove(locker);
        lockers.RemoveAll(ShouldRemoveLocker);
        if (lockers.Count == 0)
        {
            OnFreezeInput?.Invoke(false);
        }
    }

    private static bool ShouldRemoveLocker(object? locker) => !locker.Exists();
}
