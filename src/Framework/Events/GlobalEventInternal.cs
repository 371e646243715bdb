using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;

namespace Emberwold;

/// <summary>
/// The one table behind all global events: sender and listener share a name and the types of the arguments, nothing else.
/// A name belongs to the callback type that was registered first. Everything that goes wrong is raised to the caller; a
/// callback that changes the list of the name being sent ends that send.
/// </summary>
public static class GlobalEventInternal
{
    /// <summary>From a name to its list of callbacks, which stays when it has become empty.</summary>
    private static readonly Dictionary<string, object> Callbacks = new();

    internal static void Register<TCallback>(string name, TCallback callback)
        where TCallback : Delegate
    {
        CheckName(name);
        ArgumentNullException.ThrowIfNull(callback);
        if (!Callbacks.TryGetValue(name, out object? list))
        {
            Callbacks[name] = list = new List<TCallback>();
        }

        ((List<TCallback>)list).Add(callback);
    }

    internal static void Unregister<TCallback>(string name, TCallback callback)
        where TCallback : Delegate
    {
        CheckName(name);
        ArgumentNullException.ThrowIfNull(callback);
        if (!Callbacks.TryGetValue(name, out object? list))
        {
            throw ShowUnregisterException(name);
        }

        ((List<TCallback>)list).Remove(callback);
    }

    /// <summary>The callbacks of a name, or none.</summary>
    internal static List<TCallback>? Find<TCallback>(string name, GlobalEventMode mode)
        where TCallback : Delegate
    {
        if (Callbacks.TryGetValue(name, out object? list))
        {
            return (List<TCallback>)list;
        }

        return mode == GlobalEventMode.REQUIRE_LISTENER ? throw ShowSendException(name) : null;
    }

    internal static void CheckName(string name)
    {
        if (string.IsNullOrEmpty(name))
        {
            throw new ArgumentNullException(nameof(name));
        }
    }

    /// <summary>Refuses an absent object; numbers and the like are never boxed for it.</summary>
    internal static void CheckArgument<T>(T argument, [CallerArgumentExpression(nameof(argument))] string? name = null)
    {
        if (argument is null)
        {
            throw new ArgumentNullException(name);
        }
    }

    private static SendException ShowSendException(string name)
    {
        return new SendException($"Attempting to Send the event {name} but qk_GlobalEvent has not registered this event.");
    }

    private static UnregisterException ShowUnregisterException(string name)
    {
        return new UnregisterException(
            $"Attempting to Unregister the event {name} but qk_GlobalEvent has not registered this event.");
    }

    public sealed class SendException(string message) : Exception(message);

    public sealed class UnregisterException(string message) : Exception(message);
}
