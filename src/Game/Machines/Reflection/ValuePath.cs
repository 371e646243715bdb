using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Reflection;
using Emberwold.WorldMachineReflectionUtility;

namespace Emberwold.WorldMachine;

/// <summary>
/// Leads from an object to a value deep inside it, by the names of fields and the places in lists: <c>layers[2].name</c>. For
/// tools that work on machines; the game itself asks for none.
/// </summary>
public sealed class ValuePath
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public
        | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<string, ValuePath> parsedPathes = new();

    private readonly Token[] path;

    private ValuePath(Token[] path) => this.path = path;

    public int Count => path.Length;

    public Token this[int index] => path[index];

    /// <summary>Also takes the longer form of some tools, <c>layers.Array.data[2].name</c>.</summary>
    public static ValuePath Parse(string text)
    {
        if (!parsedPathes.TryGetValue(text, out ValuePath? known))
        {
            string[] names = text.Split(['.', '[', ']'], StringSplitOptions.RemoveEmptyEntries);
            known = new ValuePath([.. names.Where(static name => name != "Array").Select(Token.Read)]);
            parsedPathes.Add(text, known);
        }

        return known;
    }

    public object? GetFieldObject(object? obj)
    {
        GetFieldDescriptorAndObject(obj, out object? found, out _);
        return found;
    }

    public FieldInfo? GetFieldDescriptor(object? obj)
    {
        GetFieldDescriptorAndObject(obj, out _, out FieldInfo? field);
        return field;
    }

    /// <summary>The value, and the last field on the way to it. Neither where the way breaks off.</summary>
    public void GetFieldDescriptorAndObject(object? obj, out object? found, out FieldInfo? field)
    {
        (found, field) = (obj, null);
        foreach (Token token in path)
        {
            if (found is IList list)
            {
                if (token.IsIndex)
                {
                    found = token.Index >= 0 && token.Index < list.Count ? list[token.Index] : null;
                }
                else if (token.Text != "data")
                {
                    (found, field) = (null, null);
                }
            }
            else
            {
                field = found is null || token.IsIndex ? null : FindField(found.GetType(), token.Text);
                found = field?.GetValue(found);
            }
        }
    }

    /// <summary>The class that the value may have: in a list that of its elements. None for a list itself.</summary>
    public TypeDescriptor? GetFieldTypeDescriptor(object? obj)
    {
        Type? type = GetFieldDescriptor(obj)?.FieldType;
        if (type is not null && typeof(IList).IsAssignableFrom(type))
        {
            type = !path[^1].IsIndex ? null : type.GetElementType() ?? type.GetGenericArguments().FirstOrDefault();
        }

        return ReflectionUtility.GetDescriptor(type);
    }

    public override string ToString()
    {
        return string.Concat(path.Select(
            static (token, place) => token.IsIndex ? $"[{token.Text}]" : place == 0 ? token.Text : "." + token.Text));
    }

    private static FieldInfo? FindField(Type type, string name)
    {
        FieldInfo? field = null;
        for (Type? level = type; level is not null && field is null; level = level.BaseType)
        {
            field = level.GetField(name, Declared);
        }

        return field;
    }

    public readonly record struct Token(string Text, bool IsIndex, int Index)
    {
        internal static Token Read(string text)
        {
            bool isIndex = int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int index);
            return new Token(text, isIndex, index);
        }
    }
}
