/*
 * Wraps one class and builds its MethodsInfo on first use; ReflectionUtility keeps one instance
 * for each class asked for.
 */
using System;

namespace Emberwold.WorldMachineReflectionUtility;

public sealed class TypeDescriptor
{
    private MethodsInfo? methodsInfo;

    internal TypeDescriptor(Type type)
    {
        Type = type;
    }

    public Type Type { get; }

    public MethodsInfo MethodsInfo => methodsInfo ??= new MethodsInfo(Type);

    public override string ToString() => "Descriptor of " + Type.Name;
}
