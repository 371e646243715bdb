using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>An event addressed to one object, without arguments. See <see cref="zt_TargetEventHandler"/>.</summary>
public static class zt_TargetEvent
{
    public static void Register(object? target, string eventName, Action callback)
    {
        zt_TargetEventHandler.Register(target, eventName, callback, 0);
    }

    public static void Unregister(object? target, string eventName, Action callback)
    {
        zt_TargetEventHandler.Unregister(target, eventName, callback);
    }

    /// <summary>Removes all events of the target, whatever their arguments are.</summary>
    public static void Unregister(object? target) => zt_TargetEventHandler.Unregister(target);

    public static void Unregister(Component? component) => zt_TargetEventHandler.Unregister(component);

    public static void Send(object? target, string eventName, TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        Call(target, eventName, false, options);
    }

    /// <summary>Asks the component, its transform and the transforms above, until one answers.</summary>
    public static void SendUpwards(
        EngineObject? component, string eventName, TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        Call(component, eventName, true, options);
    }

    private static void Call(object? target, string eventName, bool upwards, TargetEventOptions options)
    {
        foreach (Action callback in new zt_TargetEventHandler.Chains<Action>(target, eventName, upwards, 0, options))
        {
            try
            {
                callback();
                return;
            }
            catch (Exception)
            {
                // An error of a receiver is none of the sender's business: the next name is tried.
            }
        }
    }
}

/// <summary>An event addressed to one object, with one argument.</summary>
public static class zt_TargetEvent<T>
{
    public static void Register(object? target, string eventName, Action<T> callback)
    {
        zt_TargetEventHandler.Register(target, eventName, callback, 1);
    }

    public static void Unregister(object? target, string eventName, Action<T> callback)
    {
        zt_TargetEventHandler.Unregister(target, eventName, callback);
    }

    /// <summary>Removes all events of the target, whatever their arguments are.</summary>
    public static void Unregister(object? target) => zt_TargetEventHandler.Unregister(target);

    public static void Send(
        object? target, string eventName, T arg1, TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        Call(target, eventName, false, options, arg1);
    }

    /// <summary>Asks the component, its transform and the transforms above, until one answers.</summary>
    public static void SendUpwards(
        EngineObject? component, string eventName, T arg1, TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        Call(component, eventName, true, options, arg1);
    }

    private static void Call(object? target, string eventName, bool upwards, TargetEventOptions options, T arg1)
    {
        foreach (Action<T> callback in new zt_TargetEventHandler.Chains<Action<T>>(target, eventName, upwards, 1, options))
        {
            try
            {
                callback(arg1);
                return;
            }
            catch (Exception)
            {
                // An error of a receiver is none of the sender's business: the next name is tried.
            }
        }
    }
}

/// <summary>An event addressed to one object, with two arguments.</summary>
public static class zt_TargetEvent<T, U>
{
    public static void Register(object? target, string eventName, Action<T, U> callback)
    {
        zt_TargetEventHandler.Register(target, eventName, callback, 2);
    }

    public static void Unregister(object? target, string eventName, Action<T, U> callback)
    {
        zt_TargetEventHandler.Unregister(target, eventName, callback);
    }

    /// <summary>Removes all events of the target, whatever their arguments are.</summary>
    public static void Unregister(object? target) => zt_TargetEventHandler.Unregister(target);

    public static void Send(
        object? target, string eventName, T arg1, U arg2, TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        Call(target, eventName, false, options, arg1, arg2);
    }

    /// <summary>Asks the component, its transform and the transforms above, until one answers.</summary>
    public static void SendUpwards(
        EngineObject? component, string eventName, T arg1, U arg2, TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        Call(component, eventName, true, options, arg1, arg2);
    }

    private static void Call(object? target, string eventName, bool upwards, TargetEventOptions options, T arg1, U arg2)
    {
        foreach (Action<T, U> callback in new zt_TargetEventHandler.Chains<Action<T, U>>(target, eventName, upwards, 2, options))
        {
            try
            {
                callback(arg1, arg2);
                return;
            }
            catch (Exception)
            {
                // An error of a receiver is none of the sender's business: the next name is tried.
            }
        }
    }
}

/// <summary>An event addressed to one object, with three arguments.</summary>
public static class zt_TargetEvent<T, U, V>
{
    public static void Register(object? target, string eventName, Action<T, U, V> callback)
    {
        zt_TargetEventHandler.Register(target, eventName, callback, 3);
    }

    public static void Unregister(object? target, string eventName, Action<T, U, V> callback)
    {
        zt_TargetEventHandler.Unregister(target, eventName, callback);
    }

    /// <summary>Removes all events of the target, whatever their arguments are.</summary>
    public static void Unregister(object? target) => zt_TargetEventHandler.Unregister(target);

    public static void Send(
        object? target, string eventName, T arg1, U arg2, V arg3, TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        Call(target, eventName, false, options, arg1, arg2, arg3);
    }

    /// <summary>Asks the component, its transform and the transforms above, until one answers.</summary>
    public static void SendUpwards(
        EngineObject? component, string eventName, T arg1, U arg2, V arg3, TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        Call(component, eventName, true, options, arg1, arg2, arg3);
    }

    private static void Call(object? target, string eventName, bool upwards, TargetEventOptions options, T arg1, U arg2, V arg3)
    {
        foreach (Action<T, U, V> callback in new zt_TargetEventHandler.Chains<Action<T, U, V>>(target, eventName, upwards, 3, options))
        {
            try
            {
                callback(arg1, arg2, arg3);
                return;
            }
            catch (Exception)
            {
                // An error of a receiver is none of the sender's business: the next name is tried.
            }
        }
    }
}
