using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Emberwold;

/// <summary>
/// The names that saved records have in their files: those of values and collections stand here, the others at their records,
/// see <see cref="SavedAsAttribute"/>. Files come from outside, so no other type is ever made from a name. Collections need no
/// entry of their own: "Dictionary[string,List[int]]" and "Transfer[]" follow from what there is.
/// </summary>
public sealed class SaveTypes : ISerializationBinder
{
    private const int MostNesting = 8;

    private static readonly Dictionary<string, Type> s_types = new()
    {
        ["object"] = typeof(object),
        ["bool"] = typeof(bool),
        ["byte"] = typeof(byte),
        ["int"] = typeof(int),
        ["long"] = typeof(long),
        ["float"] = typeof(float),
        ["double"] = typeof(double),
        ["string"] = typeof(string),
        ["Vector2"] = typeof(Vector2),
        ["Vector3"] = typeof(Vector3),
        ["Quaternion"] = typeof(Quaternion),
        ["List"] = typeof(List<>),
        ["HashSet"] = typeof(HashSet<>),
        ["Dictionary"] = typeof(Dictionary<,>),
    };

    private static readonly Dictionary<Type, string> s_names;

    static SaveTypes()
    {
        foreach (Type type in typeof(SaveTypes).Assembly.GetTypes())
        {
            if (type.GetCustomAttribute<SavedAsAttribute>() is { } saved)
            {
                s_types.Add(saved.Name, type);
            }
        }

        s_names = s_types.ToDictionary(entry => entry.Value, entry => entry.Key);
    }

    public static SaveTypes Instance { get; } = new();

    internal static IEnumerable<Type> Records => s_types.Values
        .Where(type => type.Assembly == typeof(SaveTypes).Assembly && !type.IsGenericTypeDefinition);

    public static bool Knows(string name) => s_types.ContainsKey(name);

    /// <summary>The name of a type in saves. A type without one can't be saved.</summary>
    public static string GetName(Type type)
    {
        return FindName(type)
            ?? throw new JsonSerializationException($"{type} has no name for saves: see {nameof(SavedAsAttribute)}.");
    }

    /// <summary>The name under which saves know a type; none if it, or a type that it is made of, has no such name.</summary>
    public static string? FindName(Type type)
    {
        if (s_names.TryGetValue(type, out string? name))
        {
            return name;
        }

        if (type.IsArray)
        {
            name = FindName(type.GetElementType()!) is { } item ? item + "[]" : null;
        }
        else if (type.IsConstructedGenericType && FindName(type.GetGenericTypeDefinition()) is { } definition)
        {
            string?[] arguments = type.GetGenericArguments().Select(FindName).ToArray();
            name = arguments.Contains(null) ? null : $"{definition}[{string.Join(',', arguments)}]";
        }

        if (name is not null)
        {
            s_names[type] = name;
        }

        return name;
    }

    public void BindToName(Type serializedType, out string? assemblyName, out string? typeName)
    {
        assemblyName = null;
        typeName = GetName(serializedType);
    }

    public Type BindToType(string? assemblyName, string typeName)
    {
        ReadOnlySpan<char> rest = typeName;
        Type? type = assemblyName is null ? Parse(ref rest, 0) : null;
        return type is not null && rest.IsEmpty ? type : throw new JsonSerializationException($"Unknown type '{typeName}'.");
    }

    private static Type? Parse(ref ReadOnlySpan<char> rest, int depth)
    {
        int end = rest.IndexOfAny("[],");
        string name = (end < 0 ? rest : rest[..end]).ToString();
        rest = rest[name.Length..];
        if (depth > MostNesting || !s_types.TryGetValue(name, out Type? type))
        {
            return null;
        }

        if (type.IsGenericTypeDefinition)
        {
            var arguments = new Type[type.GetGenericArguments().Length];
            for (int i = 0; i < arguments.Length; i++)
            {
                if (!Take(ref rest, i == 0 ? "[" : ",") || Parse(ref rest, depth + 1) is not { } argument)
                {
                    return null;
                }

                arguments[i] = argument;
            }

            if (!Take(ref rest, "]"))
            {
                return null;
            }

            type = type.MakeGenericType(arguments);
        }

        for (int i = 0; i < MostNesting && Take(ref rest, "[]"); i++)
        {
            type = type.MakeArrayType();
        }

        return type;
    }

    private static bool Take(ref ReadOnlySpan<char> rest, string sign)
    {
        bool isThere = rest.StartsWith(sign);
        rest = isThere ? rest[sign.Length..] : rest;
        return isThere;
    }
}
