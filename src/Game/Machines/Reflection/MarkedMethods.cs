/*
 * Finds the method of a receiver that carries a mark and takes the given operands, and remembers
 * the answer by their run-time classes. The search itself is left to MethodsInfo, whose order lets
 * a class come before its bases.
 */
using System;
using System.Collections.Generic;

namespace Emberwold.WorldMachineReflectionUtility;

/// <summary>Marked methods by the classes of all operands. Each combination is searched once, and asked at every step.</summary>
public static class MarkedMethods
{
    private static readonly Dictionary<(Type Receiver, Type Marker, Type First, Type? Second, Type? Third), MethodDescriptor?>
        s_known = new();

    public static MethodDescriptor? Find(object receiver, Type marker, object first, object? second = null, object? third = null)
    {
        (Type, Type, Type, Type?, Type?) operands =
            (receiver.GetType(), marker, first.GetType(), second?.GetType(), third?.GetType());
        // A null that was stored is an answer too: where no method fits, the search isn't
        // repeated.
        if (!s_known.TryGetValue(operands, out MethodDescriptor? method))
        {
            // The length of the array matters, as only methods with just as many parameters fit:
            // first and second alone give two types.
            Type[] types = second is null ? [first.GetType()]
                : third is null ? [first.GetType(), second.GetType()]
                : [first.GetType(), second.GetType(), third.GetType()];
            method = ReflectionUtility.GetDescriptor(receiver.GetType())!.MethodsInfo.FindMarked(marker, types);
            s_known[operands] = method;
        }

        return method;
    }
}
