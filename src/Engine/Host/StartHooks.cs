/*
 * Runs the marked static methods of one moment; GameHost.Start calls it once before and once after
 * it loads the first scene. Find searches the types by reflection and sorts the hooks, and Run
 * calls them one after another.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Emberwold.Engine;

/// <summary>Finds and runs the methods marked with <see cref="StartHookAttribute"/>.</summary>
internal static class StartHooks
{
    public static void Run(StartMoment moment)
    {
        foreach (MethodInfo method in Find(moment))
        {
            // A hook that throws, or whose signature doesn't fit Action, is logged and the next
            // one still runs.
            try
            {
                method.CreateDelegate<Action>()();
            }
            catch (Exception error)
            {
                Log.Exception(error, $"{method.DeclaringType!.Name}.{method.Name}");
            }
        }
    }

    private static IEnumerable<MethodInfo> Find(StartMoment moment)
    {
        const BindingFlags Own = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // Methods of open generic types can't be called without type arguments, so these types are
        // left out.
        return TypeNames.All
            .Where(type => !type.ContainsGenericParameters)
            .SelectMany(type => type.GetMethods(Own))
            .Select(method => (Method: method, Mark: method.GetCustomAttribute<StartHookAttribute>()))
            .Where(hook => hook.Mark?.Moment == moment)
            .OrderBy(hook => hook.Mark!.Order)
            .ThenBy(hook => hook.Method.DeclaringType!.FullName, StringComparer.Ordinal)
            .Select(hook => hook.Method);
    }
}
