using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A question to one object, without arguments. The last answer counts, and the default stands for none.</summary>
public static class zt_TargetEventReturn<R>
{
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
        return Call(target, eventName, false, options);
    }

    /// <summary>Asks the component, its transform and the transforms above, until one answers.</summary>
    public static R? SendUpwards(
        EngineObject? component, string eventName, TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        return Call(component, eventName, true, options);
    }

    private static R? Call(object? target, string eventName, bool upwards, TargetEventOptions options)
    {
        foreach (Func<R> callback in new zt_TargetEventHandler.Chains<Func<R>>(target, eventName, upwards, 4, options))
        {
            try
            {
                return callback();
            }
            catch (Exception)
            {
                // An error of a receiver is none of the sender's business: the next name is tried.
            }
        }

        return default;
    }
}

/// <summary>A question to one object, with one argument.</summary>
public static class zt_TargetEventReturn<T, R>
{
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
        return Call(target, eventName, false, options, arg1);
    }

    /// <summary>Asks the component, its transform and the transforms above, until one answers.</summary>
    public static R? SendUpwards(
        EngineObject? component, string eventName, T arg1, TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        return Call(component, eventName, true, options, arg1);
    }

    private static R? Call(object? target, string eventName, bool upwards, TargetEventOptions options, T arg1)
    {
        foreach (Func<T, R> callback in new zt_TargetEventHandler.Chains<Func<T, R>>(target, eventName, upwards, 5, options))
        {
            try
            {
                return callback(arg1);
            }
            catch (Exception)
            {
                // An error of a receiver is none of the sender's business: the next name is tried.
            }
        }

        return default;
    }
}

/// <summary>A question to one object, with two arguments.</summary>
public static class zt_TargetEventReturn<T, U, R>
{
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
        return Call(target, eventName, false, options, arg1, arg2);
    }

    /// <summary>Asks the component, its transform and the transforms above, until one answers.</summary>
    public static R? SendUpwards(
        EngineObject? component, string eventName, T arg1, U arg2, TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        return Call(component, eventName, true, options, arg1, arg2);
    }

    private static R? Call(object? target, string eventName, bool upwards, TargetEventOptions options, T arg1, U arg2)
    {
        foreach (Func<T, U, R> callback in new zt_TargetEventHandler.Chains<Func<T, U, R>>(target, eventName, upwards, 6, options))
        {
            try
            {
                return callback(arg1, arg2);
            }
            catch (Exception)
            {
                // An error of a receiver is none of the sender's business: the next name is tried.
            }
        }

        return default;
    }
}

/// <summary>A question to one object, with three arguments.</summary>
public static class zt_TargetEventReturn<T, U, V, R>
{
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
        object? target, string eventName, T arg1, U arg2, V arg3, TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        return Call(target, eventName, false, options, arg1, arg2, arg3);
    }

    /// <summary>Asks the component, its transform and the transforms above, until one answers.</summary>
    public static R? SendUpwards(
        EngineObject? component, string eventName, T arg1, U arg2, V arg3, TargetEventOptions options = TargetEventOptions.DontRequireReceiver)
    {
        return Call(component, eventName, true, options, arg1, arg2, arg3);
    }

    private static R? Call(object? target, string eventName, bool upwards, TargetEventOptions options, T arg1, U arg2, V arg3)
    {
        foreach (Func<T, U, V, R> callback in new zt_TargetEventHandler.Chains<Func<T, U, V, R>>(target, eventName, upwards, 7, options))
        {
            try
            {
                return callback(arg1, arg2, arg3);
            }
            catch (Exception)
            {
                // An error of a receiver is none of the sender's business: the next name is tried.
            }
        }

        return default;
    }
}
