using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Emberwold.WorldMachineReflectionUtility;

/// <summary>
/// All methods of a class, its own before those of its bases. Callers take the first that fits, so a class may replace what its
/// base does.
/// </summary>
public sealed class MethodsInfo
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public
        | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly List<MethodDescriptor> descriptors = new();

    internal MethodsInfo(Type type)
    {
        for (Type? level = type; level is not null; level = level.BaseType)
        {
            descriptors.AddRange(level.GetMethods(Declared)
                .OrderBy(static method => method.MetadataToken)
                .Select(static method => new MethodDescriptor(method)));
        }
    }

    public int MethodsCount => descriptors.Count;

    public MethodDescriptor? GetMethodDescriptor(int index) => (uint)index < (uint)descriptors.Count ? descriptors[index] : null;

    /// <summary>The first method that carries a mark and takes arguments of just these classes, or none.</summary>
    public MethodDescriptor? FindMarkedExactly(Type marker, params Type[] parameterTypes)
    {
        return descriptors.Find(method => method.IsCompatibleMethod(parameterTypes, [marker], null)
            && method.Info.GetParameters().Select(static parameter => parameter.ParameterType).SequenceEqual(parameterTypes));
    }

    /// <summary>Whether any method with so many arguments carries a mark, whatever it takes.</summary>
    public bool HasMarked(Type marker, int parametersCount)
    {
        return descriptors.Exists(method => method.ParametersCount == parametersCount && method.Info.IsDefined(marker, false));
    }

    /// <summary>The first method that carries a mark and takes such arguments, or none.</summary>
    public MethodDescriptor? FindMarked(Type marker, params Type[] parameterTypes)
    {
        return descriptors.Find(method => method.IsCompatibleMethod(parameterTypes, [marker], null));
    }
}
