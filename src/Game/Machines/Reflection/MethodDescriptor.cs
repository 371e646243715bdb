/*
 * Wraps one method found by reflection: it tells whether the method fits given argument types and
 * marks, and calls it. The parameters are read once, when it is made, as each search compares them
 * again.
 */
using System;
using System.Linq;
using System.Reflection;

namespace Emberwold.WorldMachineReflectionUtility;

public sealed class MethodDescriptor
{
    private readonly ParameterInfo[] parameterInfos;
    /// <summary>
    /// Made at the first call, since descriptors exist for all methods of a class, called or not.
    /// </summary>
    private MethodInvoker? _invoker;

    internal MethodDescriptor(MethodInfo info)
    {
        Info = info;
        parameterInfos = info.GetParameters();
    }

    public MethodInfo Info { get; }

    public int ParametersCount => parameterInfos.Length;

    private MethodInvoker Invoker => _invoker ??= MethodInvoker.Create(Info);

    public ParameterInfo? GetParameterInfo(int index)
    {
        // As an unsigned number -1 becomes 4294967295, so one comparison refuses negative indices
        // as well as those past the end.
        return (uint)index < (uint)parameterInfos.Length ? parameterInfos[index] : null;
    }

    /// <summary>Marks count only where they stand on the method itself, not on one that it overrides.</summary>
    public bool IsCompatibleMethod(Type[] parameterTypes, Type[]? requiredAttributes, Type[]? notAllowedAttributes)
    {
        if (parameterTypes.Length != parameterInfos.Length)
        {
            return false;
        }

        for (int i = 0; i < parameterTypes.Length; i++)
        {
            // The parameter may be wider than the argument: one of type Node takes an ActionNode,
            // but not the other way round.
            if (!parameterInfos[i].ParameterType.IsAssignableFrom(parameterTypes[i]))
            {
                return false;
            }
        }

        // A null list asks for nothing. All required marks must be there, while a single forbidden
        // one is enough to refuse.
        return (requiredAttributes is null || requiredAttributes.All(mark => Info.IsDefined(mark, false)))
            && (notAllowedAttributes is null || !notAllowedAttributes.Any(mark => Info.IsDefined(mark, false)));
    }

    /// <summary>
    /// The overload must match ParametersCount; the invoker throws on a different number of
    /// arguments.
    /// </summary>
    public object? Invoke(object receiver, object first) => Invoker.Invoke(receiver, first);

    public object? Invoke(object receiver, object first, object second) => Invoker.Invoke(receiver, first, second);

    public object? Invoke(object receiver, object first, object second, object third)
    {
        return Invoker.Invoke(receiver, first, second, third);
    }

    public override string ToString() => "Method " + Info.Name;
}
