using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A question to one object, without arguments. The last answer counts, and the default stands for none.</summary>
public static class zt_TargetEventReturn<R>
{
    private static readonly Func<Func<R>, ValueTuple, R> s_call = static (callback, _) => callback();

    public static void Register(object? target, string eventName, Func<R> callback)
    {
        zt_TargetEventHandler.Register(target, eventName, callback, 4);
    }

    public static void Unregister(object? target, string eventName, Func<R> callback)
    {
        zt_TargetEventHandler.Unregister(target, eventName, callback);
    }

    /// <summary>Removes all events of the target, whatever their arguments are.</summary>
    public static void Unregister(object? target) => zt_TargetEventHandler.Unregister(target);

    public static void Unregister(Component? component) => zt_TargetEventHandler.Unregister(component);

    public static R? Send(object? target, string eventName, TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        return zt_TargetEventHandler.Call(target, eventName, false, 4, options, default, s_call);
    }

    /// <summary>Asks the component, its transform and the transforms above, until one answers.</summary>
    public static R? SendUpwards(
        EngineObject? component, string eventName, TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        return zt_TargetEventHandler.Call(component, eventName, true, 4, options, default, s_call);
    }
}

/// <summary>A question to one object, with one argument.</summary>
public static class zt_TargetEventReturn<T, R>
{
    private static readonly Func<Func<T, R>, T, R> s_call = static (callback, argument) => callback(argument);

    public static void Register(object? target, string eventName, Func<T, R> callback)
    {
        zt_TargetEventHandler.Register(target, eventName, callback, 5);
    }

    public static void Unregister(object? target, string eventName, Func<T, R> callback)
    {
        zt_TargetEventHandler.Unregister(target, eventName, callback);
    }

    /// <summary>Removes all events of the target, whatever their arguments are.</summary>
    public static void Unregister(object? target) => zt_TargetEventHandler.Unregister(target);

    public static R? Send(
        object? target, string eventName, T arg1, TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        return zt_TargetEventHandler.Call(target, eventName, false, 5, options, arg1, s_call);
    }

    /// <summary>Asks the component, its transform and the transforms above, until one answers.</summary>
    public static R? SendUpwards(
        EngineObject? component, string eventName, T arg1, TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        return zt_TargetEventHandler.Call(component, eventName, true, 5, options, arg1, s_call);
    }
}

/// <summary>A question to one object, with two arguments.</summary>
public static class zt_TargetEventReturn<T, U, R>
{
    private static readonly Func<Func<T, U, R>, (T, U), R> s_call =
        static (callback, arguments) => callback(arguments.Item1, arguments.Item2);

    public static void Register(object? target, string eventName, Func<T, U, R> callback)
    {
        zt_TargetEventHandler.Register(target, eventName, callback, 6);
    }

    public static void Unregister(object? target, string eventName, Func<T, U, R> callback)
    {
        zt_TargetEventHandler.Unregister(target, eventName, callback);
    }

    /// <summary>Removes all events of the target, whatever their arguments are.</summary>
    public static void Unregister(object? target) => zt_TargetEventHandler.Unregister(target);

    public static R? Send(
        object? target, string eventName, T arg1, U arg2, TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        return zt_TargetEventHandler.Call(target, eventName, false, 6, options, (arg1, arg2), s_call);
    }

    /// <summary>Asks the component, its transform and the transforms above, until one answers.</summary>
    public static R? SendUpwards(
        EngineObject? component, string eventName, T arg1, U arg2,
        TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        return zt_TargetEventHandler.Call(component, eventName, true, 6, options, (arg1, arg2), s_call);
    }
}

/// <summary>A question to one object, with three arguments.</summary>
public static class zt_TargetEventReturn<T, U, V, R>
{
    private static readonly Func<Func<T, U, V, R>, (T, U, V), R> s_call =
        static (callback, arguments) => callback(arguments.Item1, arguments.Item2, arguments.Item3);

    public static void Register(object? target, string eventName, Func<T, U, V, R> callback)
    {
        zt_TargetEventHandler.Register(target, eventName, callback, 7);
    }

    public static void Unregister(object? target, string eventName, Func<T, U, V, R> callback)
    {
        zt_TargetEventHandler.Unregister(target, eventName, callback);
    }

    /// <summary>Removes all events of the target, whatever their arguments are.</summary>
    public static void Unregister(object? target) => zt_TargetEventHandler.Unregister(target);

    public static R? Send(
        object? target, string eventName, T arg1, U arg2, V arg3,
        TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        return zt_TargetEventHandler.Call(target, eventName, false, 7, options, (arg1, arg2, arg3), s_call);
    }

    /// <summary>Asks the component, its transform and the transforms above, until one answers.</summary>
    public static R? SendUpwards(
        EngineObject? component, string eventName, T arg1, U arg2, V arg3,
        TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        return zt_TargetEventHandler.Call(component, eventName, true, 7, options, (arg1, arg2, arg3), s_call);
    }
}
