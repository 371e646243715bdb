using System;
using System.Collections.Concurrent;

namespace Emberwold.WorldMachineReflectionUtility;

/// <summary>
/// What machines ask of classes that they know only by their marks: a variable for the method that compares it, a window for the
/// one that shows a statement. Each class is described when it is first asked for.
/// </summary>
public static class ReflectionUtility
{
    private static readonly ConcurrentDictionary<Type, TypeDescriptor> descriptorsByType = new();

    public static TypeDescriptor? GetDescriptor(Type? type)
    {
        return type is null ? null : descriptorsByType.GetOrAdd(type, static type => new TypeDescriptor(type));
    }

    public static TypeDescriptor GetDescriptor<T>() => GetDescriptor(typeof(T))!;
}
