using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Text;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Callbacks that hang on one object under a name, so that a sender needs to know the object only. There is a table for each
/// number of arguments, with and without a result. Callbacks of one name and object all have one type; those of another type
/// lie under the name with "_" behind it, where a send that doesn't fit the first finds them.
/// </summary>
public static class zt_TargetEventHandler
{
    private const int TableCount = 8;
    private const int Room = 100;

    private static readonly TargetTable[] TargetDict = Enumerable.Range(0, TableCount).Select(_ => new TargetTable()).ToArray();

    public static void Register(object? target, string? eventName, Delegate? callback, int dictionary)
    {
        string? fault = target is null ? "Target object is null."
            : string.IsNullOrEmpty(eventName) ? "Event name is null or empty."
            : callback is null ? "Callback is null."
            : callback.Method.Name.StartsWith('<') ? "Target events can only be registered to declared methods."
            : null;
        if (fault is not null)
        {
            Log.Warning($"Warning: ({zt_Utility.GetErrorLocation(2)} -> qk_TargetEvent.Register) {fault}");
            return;
        }

        if (!TargetDict[dictionary].TryGetValue(target!, out NameTable? names))
        {
            TargetDict[dictionary][target!] = names = new NameTable();
        }

        string name = FindPlace(names, eventName!, callback!);
        names[name] = Delegate.Combine(names.GetValueOrDefault(name), callback)!;
    }

    /// <summary>Removes one callback, or with neither name nor callback all events of the target.</summary>
    public static void Unregister(object? target, string? eventName = null, Delegate? callback = null)
    {
        for (int i = 0; i < TableCount; i++)
        {
            Unregister(target, i, eventName, callback);
        }
    }

    public static void Unregister(object? target, int dictionary, string? eventName, Delegate? callback)
    {
        if (target is null || !TargetDict[dictionary].TryGetValue(target, out NameTable? names))
        {
            return;
        }

        if (eventName is null && callback is null)
        {
            TargetDict[dictionary].Remove(target);
        }
        else if (eventName is not null && callback is not null)
        {
            string name = FindPlace(names, eventName, callback);
            Store(names, name, Delegate.Remove(names.GetValueOrDefault(name), callback));
            if (names.Count == 0)
            {
                TargetDict[dictionary].Remove(target);
            }
        }
    }

    /// <summary>Removes what hangs on a component, and its own callbacks from its transform.</summary>
    public static void Unregister(Component? component)
    {
        for (int i = 0; i < TableCount && component != null; i++)
        {
            Unregister(i, component);
        }
    }

    public static void Unregister(int dictionary, Component component)
    {
        TargetDict[dictionary].Remove(component);
        if (!TargetDict[dictionary].TryGetValue(component.Transform, out NameTable? names))
        {
            return;
        }

        foreach ((string name, Delegate chain) in names.ToArray())
        {
            Delegate? rest = chain;
            foreach (Delegate callback in chain.GetInvocationList())
            {
                if (ReferenceEquals(callback.Target, component))
                {
                    rest = Delegate.Remove(rest, callback);
                }
            }

            Store(names, name, rest);
        }
    }

    public static void UnregisterAll() => Array.ForEach(TargetDict, static table => table.Clear());

    /// <summary>What a send would call, or none. An upward search ends at the first level that answers.</summary>
    public static Delegate? GetCallback(object? target, string? eventName, bool upwards, int d, TargetEventOptions options)
    {
        if (string.IsNullOrEmpty(eventName))
        {
            return null;
        }

        for (; target is not null; target = upwards ? zt_Utility.GetParent(target as EngineObject) : null)
        {
            if ((options.HasFlag(TargetEventOptions.IncludeInactive) || IsSwitchedOn(target))
                && TargetDict[d].TryGetValue(target, out NameTable? names)
                && names.TryGetValue(eventName, out Delegate? callback))
            {
                return callback;
            }
        }

        return null;
    }

    /// <summary>Names whoever called the send, which lies two calls above this one.</summary>
    public static void OnNoReceiver(string? eventName, TargetEventOptions options)
    {
        if (options.HasFlag(TargetEventOptions.RequireReceiver))
        {
            Log.Error($"Error: ({zt_Utility.GetErrorLocation(3)}) qk_TargetEvent '{eventName}' has no receiver!");
        }
    }

    /// <summary>A listing of all that is registered.</summary>
    public static string Dump()
    {
        var texts = new Dictionary<object, StringBuilder>(ReferenceEqualityComparer.Instance);
        foreach ((object target, NameTable names) in TargetDict.SelectMany(table => table))
        {
            if (!texts.TryGetValue(target, out StringBuilder? text))
            {
                texts[target] = text = new StringBuilder();
            }

            foreach ((string name, Delegate chain) in names)
            {
                Delegate[] callbacks = chain.GetInvocationList();
                text.Append($"        \"{name}\" -> {(callbacks.Length > 1 ? "\n" : "")}");
                foreach (Delegate callback in callbacks)
                {
                    text.Append(callbacks.Length > 1 ? new string(' ', 24) : "").Append(Describe(callback.Method)).Append('\n');
                }
            }
        }

        return "--- TARGET EVENT DUMP ---\n\n" + string.Concat(texts.Select(entry => $"{entry.Key}:\n{entry.Value}"));
    }

    /// <summary>
    /// Calls what hangs on the target under the name. Where that has another type or fails, the name with one more "_" is tried:
    /// an error of a receiver is none of the sender's business.
    /// </summary>
    internal static R? Call<TCallback, TArguments, R>(
        object? target,
        string eventName,
        bool upwards,
        int table,
        TargetEventOptions options,
        TArguments arguments,
        Func<TCallback, TArguments, R> call)
        where TCallback : Delegate
    {
        for (string name = eventName;; name += "_")
        {
            Delegate? callback = GetCallback(target, name, upwards, table, options);
            if (callback is null)
            {
                OnNoReceiver(name, options);
                return default;
            }

            if (callback is not TCallback fitting)
            {
                continue;
            }

            try
            {
                return call(fitting, arguments);
            }
            catch (Exception)
            {
                // Nobody is told; see above.
            }
        }
    }

    /// <summary>The name under which callbacks of this type lie, or would.</summary>
    private static string FindPlace(NameTable names, string name, Delegate callback)
    {
        while (names.TryGetValue(name, out Delegate? chain) && chain.GetType() != callback.GetType())
        {
            name += "_";
        }

        return name;
    }

    private static void Store(NameTable names, string name, Delegate? chain)
    {
        if (chain is null)
        {
            names.Remove(name);
        }
        else
        {
            names[name] = chain;
        }
    }

    /// <summary>Transforms and plain objects have no switch of their own.</summary>
    private static bool IsSwitchedOn(object target)
    {
        return !target.Exists() || target switch
        {
            Entity entity => entity.IsSelfActive,
            RigidBody => true,
            Component component => component.ComponentEnabled && component.Entity.IsSelfActive,
            _ => true,
        };
    }

    private static string Describe(MethodInfo method)
    {
        string start = $"{method.DeclaringType?.FullName} -> {zt_Utility.GetTypeAlias(method.ReturnType)} {method.Name}";
        return $"{start}({string.Join(", ", method.GetParameters().Select(DescribeParameter))})";

        static string DescribeParameter(ParameterInfo parameter)
        {
            return $"{zt_Utility.GetTypeAlias(parameter.ParameterType)} {parameter.Name}";
        }
    }

    /// <summary>From a target to what hangs on it.</summary>
    private sealed class TargetTable() : Dictionary<object, NameTable>(Room, ReferenceEqualityComparer.Instance);

    /// <summary>From a name to the callbacks under it, which all have one type.</summary>
    private sealed class NameTable() : Dictionary<string, Delegate>(Room);
}
