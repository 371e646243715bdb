/*
 * Connects components to a character's events by method name, through reflection. On creation,
 * StoreHandlerEvents makes an object for each event field and files it in m_HandlerEvents under
 * prefix plus field name; then the waiting registrants are bound. Register looks up the candidate
 * methods of the target's type in that map, checks their signatures and hands those that fit to
 * the event. Unregister goes through the list of events instead. Until OnCreated has run, Register
 * only queues its targets.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Carries the events of one character that is put together from several components. A subclass declares them as fields,
/// which the handler fills when it is created. Components register, and each of their methods that is named for an event, such
/// as <c>OnStart_Crouch</c>, is bound to it. Those that register before the handler exists are bound then.
/// </summary>
[RunOrder(-100)]
public abstract class zt_EventHandler : Component
{
    /// <summary>
    /// DeclaredOnly limits a lookup to one class, so the loops that climb the base types also reach
    /// private members and meet none twice.
    /// </summary>
    private const BindingFlags Own =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Shared by all handlers and keyed by the target's type, so a class is scanned once. It holds
    /// candidates only, as the matches depend on the fields of each handler.
    /// </summary>
    private static readonly Dictionary<Type, ScriptMethods> m_StoredScriptTypes = new();

    private static readonly string[] m_SupportedPrefixes =
    [
        "OnMessage_", "CanStart_", "CanStop_", "OnStart_", "OnStop_",
        "OnAttempt_", "get_OnValue_", "set_OnValue_", "OnFailStart_", "OnFailStop_",
    ];

    /// <summary>
    /// From a full method name such as OnStart_Crouch to its event; an event with several prefixes
    /// has an entry for each.
    /// </summary>
    private readonly Dictionary<string, zt_Event> m_HandlerEvents = new();
    private readonly List<object> m_PendingRegistrants = new();
    private readonly List<zt_Event> _events = new();
    private bool m_Initialized;

    /// <summary>The events in the order of their fields.</summary>
    protected internal IReadOnlyList<zt_Event> Events => _events;

    /// <summary>Binds the methods of an object. Registering twice binds them twice.</summary>
    public void Register(object? target)
    {
        if (!target.Exists())
        {
            Log.Error($"Error: ({this}) Target object was null.");
            return;
        }

        if (!m_Initialized)
        {
            m_PendingRegistrants.Add(target);
            return;
        }

        foreach (MethodInfo method in GetScriptMethods(target).Events)
        {
            if (!m_HandlerEvents.TryGetValue(method.Name, out zt_Event? found))
            {
                continue;
            }

            // The search starts at 4 to skip the underscore of get_ and set_: get_OnValue_Health
            // has its next one at 11, which gives get_OnValue_, and OnStart_Crouch has it at 7,
            // which gives OnStart_. The prefix then selects the variant.
            string prefix = method.Name[..(method.Name.IndexOf('_', 4) + 1)];
            int variant = found.Prefixes.GetValueOrDefault(prefix);
            if (CompareMethodSignatures(method, found.GetParameterType(variant), found.GetReturnType(variant)))
            {
                found.Register(target, method.Name, variant);
            }
        }
    }

    /// <summary>Detaches an object from every event.</summary>
    public void Unregister(object? target)
    {
        // Tests for null only, unlike Register, so an object that fails Exists without being null
        // can still be detached.
        if (target is null)
        {
            Log.Error($"Error: ({this}) Target object was null.");
            return;
        }

        foreach (zt_Event bound in _events)
        {
            if (bound.HasTarget(target))
            {
                bound.Unregister(target);
            }
        }
    }

    /// <summary>The fields of the handler's own classes, the most derived class first.</summary>
    public IReadOnlyList<FieldInfo> GetFields()
    {
        var fields = new List<FieldInfo>();
        Type[] ends = [typeof(zt_StateEventHandler), typeof(zt_EventHandler)];
        // Stops below whichever of the two base classes comes first, which keeps the handler's own
        // bookkeeping fields out of the result.
        for (Type type = GetType(); !ends.Contains(type); type = type.BaseType!)
        {
            fields.AddRange(type.GetFields(Own).OrderBy(field => field.MetadataToken));
        }

        if (fields.Count == 0)
        {
            Log.Warning($"Warning: ({this}) Found no fields to store as events.");
        }

        return fields;
    }

    /// <summary>Makes the events. A subclass that sets them up does so after this.</summary>
    protected override void OnCreated()
    {
        StoreHandlerEvents();
        // Has to be set after the events are made and before the loop, since Register would
        // otherwise put each target back in the queue.
        m_Initialized = true;
        // Runs from the last registrant to the first, so they are bound in reverse order of
        // registration.
        for (int i = m_PendingRegistrants.Count - 1; i >= 0; i--)
        {
            Register(m_PendingRegistrants[i]);
        }

        m_PendingRegistrants.Clear();
    }

    private static ScriptMethods GetScriptMethods(object target)
    {
        Type type = target.GetType();
        if (!m_StoredScriptTypes.TryGetValue(type, out ScriptMethods? methods))
        {
            m_StoredScriptTypes[type] = methods = new ScriptMethods(FindScriptMethods(type));
        }

        return methods;
    }

    /// <summary>A method hides those of the same name in the classes above it.</summary>
    private static List<MethodInfo> FindScriptMethods(Type target)
    {
        var seen = new HashSet<string>();
        var found = new List<MethodInfo>();
        for (Type? type = target; type is not null; type = type.BaseType)
        {
            foreach (MethodInfo method in type.GetMethods(Own).OrderBy(method => method.MetadataToken))
            {
                // The name is recorded before the other tests, so of several methods with one
                // name, overloads included, only the first in the most derived class counts.
                // Contains is a loose filter; the exact lookup in Register decides.
                if (seen.Add(method.Name) && method.Name[0] != '<' && Array.Exists(m_SupportedPrefixes, method.Name.Contains))
                {
                    found.Add(method);
                }
            }
        }

        return found;
    }

    private static bool CompareMethodSignatures(MethodInfo method, Type? parameterType, Type? returnType)
    {
        // A variant without declared types turns the method down without a message; only a
        // mismatch is logged.
        if (parameterType is null || returnType is null)
        {
            return false;
        }

        string? fault = FindFault(method, parameterType, returnType);
        if (fault is not null)
        {
            Log.Error($"Error: ({method.DeclaringType!.Name}) {fault}");
        }

        return fault is null;
    }

    /// <summary>
    /// Gives null when the method fits. Types must be identical: a parameter of a base type is
    /// refused, although a delegate could bind it.
    /// </summary>
    private static string? FindFault(MethodInfo method, Type parameterType, Type returnType)
    {
        if (method.ReturnType != returnType)
        {
            return $"Return type ({zt_Utility.GetTypeAlias(method.ReturnType)}) is not valid for '{method.Name}'. "
                + $"Return type declared in event handler was: ({zt_Utility.GetTypeAlias(returnType)}).";
        }

        ParameterInfo[] parameters = method.GetParameters();
        if (parameters.Length == 0 ? parameterType == typeof(void)
            : parameters.Length == 1 && parameters[0].ParameterType == parameterType)
        {
            return null;
        }

        string expected = zt_Utility.GetTypeAlias(parameterType);
        return parameters.Length switch
        {
            0 => $"Can't register method '{method.Name}' with 0 parameters. Expected: 1 parameter of type ({expected}).",
            1 => $"Parameter type ({zt_Utility.GetTypeAlias(parameters[0].ParameterType)}) is not valid for '{method.Name}'. "
                + $"Parameter type declared in event handler was: ({expected}).",
            int count => $"Can't register method '{method.Name}' with {count} parameters. "
                + $"Max parameter count: 1 of type ({expected}).",
        };
    }

    private void StoreHandlerEvents()
    {
        foreach (FieldInfo field in GetFields())
        {
            if (!field.FieldType.IsSubclassOf(typeof(zt_Event)))
            {
                continue;
            }

            // Needs a public constructor that takes the field name as a string; the new event
            // replaces whatever the field held.
            var made = (zt_Event)Activator.CreateInstance(field.FieldType, field.Name)!;
            field.SetValue(this, made);
            _events.Add(made);
            foreach (string prefix in made.Prefixes.Keys)
            {
                m_HandlerEvents[prefix + field.Name] = made;
            }
        }
    }

    /// <summary>The methods of a class that may be bound.</summary>
    private sealed record ScriptMethods(List<MethodInfo> Events);
}
