using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Emberwold.Engine;

/// <summary>
/// The names that <c>$type</c> may hold: those of the program's own classes, and nothing else. A name that two classes share
/// needs the last part of its namespace in front: "WorldMachine.Action".
/// </summary>
public static class TypeNames
{
    private static readonly Dictionary<string, Type?> s_types = new();
    private static readonly HashSet<Assembly> s_assemblies = new();

    static TypeNames()
    {
        AddAssembly(typeof(TypeNames).Assembly);
    }

    public static IReadOnlyCollection<Assembly> Assemblies => s_assemblies;

    /// <summary>All classes of the program, abstract ones and parts of others, too.</summary>
    public static IEnumerable<Type> All => s_assemblies.SelectMany(static assembly => assembly.GetTypes());

    public static void AddAssembly(Assembly assembly)
    {
        if (!s_assemblies.Add(assembly))
        {
            return;
        }

        foreach (Type type in assembly.GetTypes())
        {
            if (type.IsAbstract || type.IsGenericTypeDefinition || type.IsEnum || typeof(Delegate).IsAssignableFrom(type)
                || type.Name.StartsWith('<'))
            {
                continue;
            }

            Add(type.Name, type);
            if (type.DeclaringType is { } outer)
            {
                Add(outer.Name + "." + type.Name, type);
            }
            else if (type.Namespace is { } space)
            {
                Add(space[(space.LastIndexOf('.') + 1)..] + "." + type.Name, type);
            }
        }
    }

    /// <summary>The class of a name that fits where it stands; none where there is no such class or more than one.</summary>
    public static Type? Find(string name, Type expected)
    {
        if (s_types.TryGetValue(name, out Type? type) && type is not null)
        {
            return expected.IsAssignableFrom(type) ? type : null;
        }

        Type[] matches = All.Where(candidate => candidate.Name == name && !candidate.IsAbstract && expected.IsAssignableFrom(candidate))
            .ToArray();
        return matches.Length == 1 ? matches[0] : null;
    }

    private static void Add(string name, Type type)
    {
        // An entry without a class marks a name that is not unique.
        s_types[name] = s_types.ContainsKey(name) ? null : type;
    }
}
