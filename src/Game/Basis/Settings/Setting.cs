using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// One switch (bool) or number (float) that the player sets. Whoever depends on it subscribes; every assignment, also of the
/// same value, is announced and written to the settings file.
/// </summary>
[SavedAs("Setting")]
public sealed class Setting<T>
{
    /// <summary>Part of the stored record, where it is empty.</summary>
    public string? settingName;

    [Authored] private T settingValue = default!;

    private readonly List<Action<T>> bindings = new();

    public T Value
    {
        get => settingValue;
        set
        {
            settingValue = value;
            NotifyBindings();
            PlayerSaveManager.UpdateSettings();
        }
    }

    /// <summary>
    /// Calls back now and at every assignment, until the handle is disposed or the component that the callback belongs to is
    /// destroyed.
    /// </summary>
    public IDisposable SubscribeAndUpdate(Action<T> action)
    {
        ForgetTheGone();
        bindings.Add(action);
        Notify(action);
        return new Subscription(bindings, action);
    }

    private void NotifyBindings()
    {
        ForgetTheGone();
        foreach (Action<T> binding in bindings.ToArray())
        {
            Notify(binding);
        }
    }

    /// <summary>Or each player of the past would stay in memory.</summary>
    private void ForgetTheGone()
    {
        bindings.RemoveAll(static binding => binding.Target is EngineObject target && !target.Exists());
    }

    private void Notify(Action<T> binding)
    {
        try
        {
            binding(settingValue);
        }
        catch (Exception error)
        {
            Log.Error($"Error while notifying about setting change {error}", binding.Target);
        }
    }

    private sealed class Subscription(List<Action<T>> bindings, Action<T> action) : IDisposable
    {
        private bool _isDisposed;

        public void Dispose()
        {
            if (!_isDisposed)
            {
                _isDisposed = true;
                bindings.Remove(action);
            }
        }
    }
}
