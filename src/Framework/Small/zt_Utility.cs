using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Numerics;
using System.Reflection;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Small helpers that the framework builds its messages and its walks over the hierarchy with.</summary>
public static partial class zt_Utility
{
    private const string Arrow = " --> ";

    private static readonly Dictionary<Type, string> m_TypeAliases = new()
    {
        [typeof(void)] = "void",
        [typeof(byte)] = "byte",
        [typeof(sbyte)] = "sbyte",
        [typeof(short)] = "short",
        [typeof(ushort)] = "ushort",
        [typeof(int)] = "int",
        [typeof(uint)] = "uint",
        [typeof(long)] = "long",
        [typeof(ulong)] = "ulong",
        [typeof(float)] = "float",
        [typeof(double)] = "double",
        [typeof(decimal)] = "decimal",
        [typeof(object)] = "object",
        [typeof(bool)] = "bool",
        [typeof(char)] = "char",
        [typeof(string)] = "string",
        [typeof(Vector2)] = "Vector2",
        [typeof(Vector3)] = "Vector3",
        [typeof(Vector4)] = "Vector4",
    };

    /// <summary>The short name that people write for a type, or its full name.</summary>
    public static string GetTypeAlias(Type type)
    {
        return m_TypeAliases.TryGetValue(type, out string? alias) ? alias : type.FullName ?? type.Name;
    }

    /// <summary>
    /// Names the callers, the outermost first, down to the one that lies <paramref name="level"/> calls above this one.
    /// Where two calls in a row belong to one type, the text starts over, so it stays short.
    /// </summary>
    public static string GetErrorLocation(int level = 0, bool showOnlyLast = false)
    {
        var stack = new StackTrace();
        string text = "";
        string? previous = null;
        for (int i = stack.FrameCount - 1; i > level; i--)
        {
            if (i < stack.FrameCount - 1)
            {
                text += Arrow;
            }

            MethodBase? method = stack.GetFrame(i)?.GetMethod();
            string? type = method?.DeclaringType?.FullName;
            if (type == previous)
            {
                text = "";
            }

            previous = type;
            text += $"{type}:{method?.Name}";
        }

        int last = showOnlyLast ? text.LastIndexOf(Arrow, StringComparison.Ordinal) : -1;
        return last < 0 ? text : text[(last + Arrow.Length)..];
    }

    /// <summary>One step upward: from a component to its transform, from a transform to its parent.</summary>
    public static Transform? GetParent(EngineObject? target)
    {
        return target.IfExists() switch
        {
            Transform transform => transform.Parent,
            Component component => component.Transform,
            _ => null,
        };
    }

    public static bool IsDescendant(Transform? descendant, Transform? potentialAncestor)
    {
        if (descendant == null || potentialAncestor == null)
        {
            return false;
        }

        for (Transform? parent = descendant.Parent; parent != null; parent = parent.Parent)
        {
            if (ReferenceEquals(parent, potentialAncestor))
            {
                return true;
            }
        }

        return false;
    }
}
