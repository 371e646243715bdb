/*
 * Sends a named event to its listeners with one to three arguments. Register and Unregister pass
 * straight on to GlobalEventInternal, whose one table serves each of these classes. Send checks
 * its input, looks up the list and calls the callbacks in the order they were registered, before
 * it returns. Using a name with other argument types than it was first registered with throws an
 * InvalidCastException.
 */
namespace Emberwold;

/// <summary>A broadcast by name with one argument.</summary>
public static class GlobalEvent<T>
{
    public static void Register(string name, zt_GlobalCallback<T> callback) => GlobalEventInternal.Register(name, callback);

    /// <summary>
    /// Takes out one registration, so a callback registered twice is still called once.
    /// </summary>
    public static void Unregister(string name, zt_GlobalCallback<T> callback) => GlobalEventInternal.Unregister(name, callback);

    public static void Send(string name, T arg1, GlobalEventMode mode = GlobalEventMode.DONT_REQUIRE_LISTENER)
    {
        GlobalEventInternal.CheckName(name);
        GlobalEventInternal.CheckArgument(arg1);
        // A list emptied by Unregister is still found, even when a listener is required; the loop
        // then runs zero times.
        if (GlobalEventInternal.Find<zt_GlobalCallback<T>>(name, mode) is not { } callbacks)
        {
            return;
        }

        // This walks the live list, not a copy, so a callback that registers or unregisters under
        // this name makes the next step throw an InvalidOperationException.
        foreach (zt_GlobalCallback<T> callback in callbacks)
        {
            callback(arg1);
        }
    }
}

/// <summary>A broadcast by name with two arguments.</summary>
public static class GlobalEvent<T, U>
{
    public static void Register(string name, zt_GlobalCallback<T, U> callback) => GlobalEventInternal.Register(name, callback);

    public static void Unregister(string name, zt_GlobalCallback<T, U> callback)
    {
        GlobalEventInternal.Unregister(name, callback);
    }

    public static void Send(string name, T arg1, U arg2, GlobalEventMode mode = GlobalEventMode.DONT_REQUIRE_LISTENER)
    {
        GlobalEventInternal.CheckName(name);
        GlobalEventInternal.CheckArgument(arg1);
        GlobalEventInternal.CheckArgument(arg2);
        if (GlobalEventInternal.Find<zt_GlobalCallback<T, U>>(name, mode) is not { } callbacks)
        {
            return;
        }

        foreach (zt_GlobalCallback<T, U> callback in callbacks)
        {
            callback(arg1, arg2);
        }
    }
}

/// <summary>A broadcast by name with three arguments.</summary>
public static class GlobalEvent<T, U, V>
{
    public static void Register(string name, zt_GlobalCallback<T, U, V> callback) => GlobalEventInternal.Register(name, callback);

    public static void Unregister(string name, zt_GlobalCallback<T, U, V> callback)
    {
        GlobalEventInternal.Unregister(name, callback);
    }

    public static void Send(string name, T arg1, U arg2, V arg3, GlobalEventMode mode = GlobalEventMode.DONT_REQUIRE_LISTENER)
    {
        GlobalEventInternal.CheckName(name);
        GlobalEventInternal.CheckArgument(arg1);
        GlobalEventInternal.CheckArgument(arg2);
        GlobalEventInternal.CheckArgument(arg3);
        if (GlobalEventInternal.Find<zt_GlobalCallback<T, U, V>>(name, mode) is not { } callbacks)
        {
            return;
        }

        // An exception from one callback reaches the sender, and the callbacks after it aren't
        // called.
        foreach (zt_GlobalCallback<T, U, V> callback in callbacks)
        {
            callback(arg1, arg2, arg3);
        }
    }
}
