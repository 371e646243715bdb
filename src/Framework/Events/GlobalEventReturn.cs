/*
 * Asks the listeners of a name for a value, with zero to three arguments. The callbacks live in
 * the same GlobalEventInternal table as the events without an answer, so one name can't serve both
 * kinds. Send checks the name and arguments, runs the callbacks in the order they were registered
 * and hands back what the last one returned.
 */
namespace Emberwold;

/// <summary>A question to whoever listens to a name; the last answer counts, and the default stands for none.</summary>
public static class GlobalEventReturn<R>
{
    public static void Register(string name, zt_GlobalCallbackReturn<R> callback) => GlobalEventInternal.Register(name, callback);

    public static void Unregister(string name, zt_GlobalCallbackReturn<R> callback)
    {
        GlobalEventInternal.Unregister(name, callback);
    }

    /// <summary>
    /// Only a name that was never registered throws when the mode requires a listener; otherwise
    /// the sender gets the default.
    /// </summary>
    public static R? Send(string name, GlobalEventMode mode = GlobalEventMode.DONT_REQUIRE_LISTENER)
    {
        GlobalEventInternal.CheckName(name);
        // Returned unchanged when no callback runs: 0 for an int, null for a class. The sender
        // can't tell that 0 from an answer of 0.
        R? result = default;
        if (GlobalEventInternal.Find<zt_GlobalCallbackReturn<R>>(name, mode) is { } callbacks)
        {
            foreach (zt_GlobalCallbackReturn<R> callback in callbacks)
            {
                // Overwrites the earlier answer: callbacks that return 3 and then 7 both run, and
                // the sender gets 7.
                result = callback();
            }
        }

        return result;
    }
}

/// <summary>A question by name with one argument.</summary>
public static class GlobalEventReturn<T, R>
{
    /// <summary>
    /// The last type argument is the answer: with int and bool, a callback takes an int and returns
    /// a bool.
    /// </summary>
    public static void Register(string name, zt_GlobalCallbackReturn<T, R> callback)
    {
        GlobalEventInternal.Register(name, callback);
    }

    public static void Unregister(string name, zt_GlobalCallbackReturn<T, R> callback)
    {
        GlobalEventInternal.Unregister(name, callback);
    }

    public static R? Send(string name, T arg1, GlobalEventMode mode = GlobalEventMode.DONT_REQUIRE_LISTENER)
    {
        GlobalEventInternal.CheckName(name);
        // Checked before the lookup, so a null argument throws even when nobody listens.
        GlobalEventInternal.CheckArgument(arg1);
        R? result = default;
        if (GlobalEventInternal.Find<zt_GlobalCallbackReturn<T, R>>(name, mode) is { } callbacks)
        {
            foreach (zt_GlobalCallbackReturn<T, R> callback in callbacks)
            {
                result = callback(arg1);
            }
        }

        return result;
    }
}

/// <summary>A question by name with two arguments.</summary>
public static class GlobalEventReturn<T, U, R>
{
    public static void Register(string name, zt_GlobalCallbackReturn<T, U, R> callback)
    {
        GlobalEventInternal.Register(name, callback);
    }

    public static void Unregister(string name, zt_GlobalCallbackReturn<T, U, R> callback)
    {
        // Finds the callback by delegate equality, meaning the same method and target. A lambda
        // written anew doesn't match, and then nothing is removed and nothing is thrown.
        GlobalEventInternal.Unregister(name, callback);
    }

    public static R? Send(string name, T arg1, U arg2, GlobalEventMode mode = GlobalEventMode.DONT_REQUIRE_LISTENER)
    {
        GlobalEventInternal.CheckName(name);
        GlobalEventInternal.CheckArgument(arg1);
        GlobalEventInternal.CheckArgument(arg2);
        R? result = default;
        // The cast inside needs exactly this callback type, so the order of the type arguments
        // must match the registration.
        if (GlobalEventInternal.Find<zt_GlobalCallbackReturn<T, U, R>>(name, mode) is { } callbacks)
        {
            foreach (zt_GlobalCallbackReturn<T, U, R> callback in callbacks)
            {
                result = callback(arg1, arg2);
            }
        }

        return result;
    }
}

/// <summary>A question by name with three arguments.</summary>
public static class GlobalEventReturn<T, U, V, R>
{
    public static void Register(string name, zt_GlobalCallbackReturn<T, U, V, R> callback)
    {
        GlobalEventInternal.Register(name, callback);
    }

    public static void Unregister(string name, zt_GlobalCallbackReturn<T, U, V, R> callback)
    {
        GlobalEventInternal.Unregister(name, callback);
    }

    public static R? Send(string name, T arg1, U arg2, V arg3, GlobalEventMode mode = GlobalEventMode.DONT_REQUIRE_LISTENER)
    {
        GlobalEventInternal.CheckName(name);
        GlobalEventInternal.CheckArgument(arg1);
        GlobalEventInternal.CheckArgument(arg2);
        GlobalEventInternal.CheckArgument(arg3);
        R? result = default;
        if (GlobalEventInternal.Find<zt_GlobalCallbackReturn<T, U, V, R>>(name, mode) is { } callbacks)
        {
            foreach (zt_GlobalCallbackReturn<T, U, V, R> callback in callbacks)
            {
                // If this throws, the answers gathered so far are lost and the exception goes to
                // the sender.
                result = callback(arg1, arg2, arg3);
            }
        }

        return result;
    }
}
