using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>An event addressed to one object, without arguments. See <see cref="zt_TargetEventHandler"/>.</summary>
public static class zt_TargetEvent
{
    private static readonly Func<Action, ValueTuple, bool> s_call = static (callback, _) =>
    {
        callback();
        return true;
    };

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
        zt_TargetEventHandler.Call(target, eventName, false, 0, options, default, s_call);
    }

    /// <summary>Asks the component, its transform and the transforms above, until one answers.</summary>
    public static void SendUpwards(
        EngineObject? component, string eventName, TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        zt_TargetEventHandler.Call(component, eventName, true, 0, options, default, s_call);
    }
}

/// <summary>An event addressed to one object, with one argument.</summary>
public static class zt_TargetEvent<T>
{
    private static readonly Func<Action<T>, T, bool> s_call = static (callback, argument) =>
    {
        callback(argument);
        return true;
    };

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
        zt_TargetEventHandler.Call(target, eventName, false, 1, options, arg1, s_call);
    }

    /// <summary>Asks the component, its transform and the transforms above, until one answers.</summary>
    public static void SendUpwards(
        EngineObject? component, string eventName, T arg1, TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        zt_TargetEventHandler.Call(component, eventName, true, 1, options, arg1, s_call);
    }
}

/// <summary>An event addressed to one object, with two arguments.</summary>
public static class zt_TargetEvent<T, U>
{
    private static readonly Func<Action<T, U>, (T, U), bool> s_call = static (callback, arguments) =>
    {
        callback(arguments.Item1, arguments.Item2);
        return true;
    };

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
        zt_TargetEventHandler.Call(target, eventName, false, 2, options, (arg1, arg2), s_call);
    }

    /// <summary>Asks the component, its transform and the transforms above, until one answers.</summary>
    public static void SendUpwards(
        EngineObject? component, string eventName, T arg1, U arg2,
        TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        zt_TargetEventHandler.Call(component, eventName, true, 2, options, (arg1, arg2), s_call);
    }
}

/// <summary>An event addressed to one object, with three arguments.</summary>
public static class zt_TargetEvent<T, U, V>
{
    private static readonly Func<Action<T, U, V>, (T, U, V), bool> s_call = static (callback, arguments) =>
    {
        callback(arguments.Item1, arguments.Item2, arguments.Item3);
        return true;
    };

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
        object? target, string eventName, T arg1, U arg2, V arg3,
        TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        zt_TargetEventHandler.Call(target, eventName, false, 3, options, (arg1, arg2, arg3), s_call);
    }

    /// <summary>Asks the component, its transform and the transforms above, until one answers.</summary>
    public static void SendUpwards(
        EngineObject? component, string eventName, T arg1, U arg2, V arg3,
        TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        zt_TargetEventHandler.Call(component, eventName, true, 3, options, (arg1, arg2, arg3), s_call);
    }
}
