using System;
using System.Collections.Generic;
using System.Reflection;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The base of the events that a character's <see cref="zt_EventHandler"/> declares. Each kind has one or more invokers:
/// public delegates that callers call directly. Methods of components are bound to them by name, once; from then on a call
/// is a plain call.
/// </summary>
[RunTimeOnly]
public abstract class zt_Event
{
    private FieldInfo[] m_Fields = [];
    private Delegate[] m_DefaultMethods = [];

    protected zt_Event(string name)
    {
        Type[] parameters = GetType().GetGenericArguments();
        ArgumentType = parameters.Length > 0 ? parameters[0] : typeof(void);
        ReturnType = parameters.Length > 1 ? parameters[1] : typeof(void);
        EventName = name;
        InitFields();
    }

    public string EventName { get; }

    public Type ArgumentType { get; }

    public Type ReturnType { get; }

    /// <summary>The invokers' names. The place of an invoker here is its variant.</summary>
    public string[] InvokerFieldNames { get; private set; } = [];

    /// <summary>From the beginning of a method's name to the variant that such methods are bound to.</summary>
    public Dictionary<string, int> Prefixes { get; } = new();

    /// <summary>
    /// Binds the target's method of a name, of any access, to the invoker of a variant. The handler does this for methods that
    /// are named for the event; others can be bound by hand.
    /// </summary>
    public abstract void Register(object target, string method, int variant);

    /// <summary>Detaches the target.</summary>
    public abstract void Unregister(object target);

    /// <summary>What a method bound to a variant has to take; void for nothing, and none when there is no such variant.</summary>
    public Type? GetParameterType(int index)
    {
        if (!IsVariant(index, nameof(GetParameterType)))
        {
            return null;
        }

        ParameterInfo[] parameters = GetSignature(index).GetParameters();
        return parameters.Length > 0 ? parameters[0].ParameterType : typeof(void);
    }

    public Type? GetReturnType(int index) => IsVariant(index, nameof(GetReturnType)) ? GetSignature(index).ReturnType : null;

    public override string ToString() => $"{EventName} ({zt_Utility.GetTypeAlias(GetType())})";

    /// <summary>True when an operation of the target is bound, in whichever way it came there.</summary>
    internal bool HasTarget(object target)
    {
        for (int i = 0; i < m_Fields.Length; i++)
        {
            foreach (Delegate operation in Delegate.EnumerateInvocationList(GetInvoker(i)))
            {
                if (ReferenceEquals(operation.Target, target))
                {
                    return true;
                }
            }
        }

        return false;
    }

    internal Delegate? GetInvoker(int variant) => (Delegate?)m_Fields[variant].GetValue(this);

    /// <summary>Names the invokers of the kind with <see cref="StoreInvokers"/>.</summary>
    protected abstract void InitFields();

    /// <summary>Each invoker: the prefix of its methods, its field, and what it does with nothing bound.</summary>
    protected void StoreInvokers(params ReadOnlySpan<(string Prefix, string Field, Delegate Default)> invokers)
    {
        m_Fields = new FieldInfo[invokers.Length];
        m_DefaultMethods = new Delegate[invokers.Length];
        InvokerFieldNames = new string[invokers.Length];
        for (int i = 0; i < invokers.Length; i++)
        {
            m_Fields[i] = GetType().GetField(invokers[i].Field)!;
            m_DefaultMethods[i] = invokers[i].Default;
            InvokerFieldNames[i] = invokers[i].Field;
            Prefixes[invokers[i].Prefix] = i;
            SetFieldToLocalMethod(i);
        }
    }

    /// <summary>The method becomes the invoker's only operation.</summary>
    protected void SetFieldToExternalMethod(object target, int variant, string method)
    {
        if (MakeCall(target, variant, method) is { } operation)
        {
            m_Fields[variant].SetValue(this, operation);
        }
        else
        {
            Log.Error($"Error ({this}) Failed to bind: {target} -> {method}.");
        }
    }

    /// <summary>The method joins the invoker's operations as the last one.</summary>
    protected void AddExternalMethodToField(object target, int variant, string method)
    {
        if (MakeCall(target, variant, method) is { } operation)
        {
            m_Fields[variant].SetValue(this, Delegate.Combine(GetInvoker(variant), operation));
        }
    }

    /// <summary>Back to what the invoker does with nothing bound.</summary>
    protected void SetFieldToLocalMethod(int variant) => m_Fields[variant].SetValue(this, m_DefaultMethods[variant]);

    protected void RemoveExternalMethodFromField(object target, int variant)
    {
        Delegate? operations = GetInvoker(variant);
        foreach (Delegate operation in operations?.GetInvocationList() ?? [])
        {
            if (ReferenceEquals(operation.Target, target))
            {
                operations = Delegate.Remove(operations, operation);
            }
        }

        m_Fields[variant].SetValue(this, operations);
    }

    private Delegate? MakeCall(object target, int variant, string method)
    {
        return Delegate.CreateDelegate(m_Fields[variant].FieldType, target, method, ignoreCase: false, throwOnBindFailure: false);
    }

    private MethodInfo GetSignature(int variant) => m_Fields[variant].FieldType.GetMethod(nameof(Action.Invoke))!;

    private bool IsVariant(int index, string query)
    {
        if (index < m_Fields.Length)
        {
            return true;
        }

        Log.Error(
            $"Error: ({this}) Event '{EventName}' only supports {m_Fields.Length} indices. '{query}' referenced index {index}.");
        return false;
    }
}
