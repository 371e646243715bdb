/*
 * Holds a component type and a list of fields with values, and copies them between texts,
 * components and presets by reflection. A preset is filled either by one of the loaders, which
 * pass their lines to ParseLines, or by InitFromComponent, which captures a live component. Apply
 * then writes the entries into a component, but does not refresh it; zt_Component does that after
 * its own calls. A load that fails leaves ComponentType null in a new preset, and Apply takes that
 * as the sign to change nothing.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Values for some fields of one component type, read from a text of lines such as <c>MotorAcceleration 0.12</c> after a
/// first line <c>ComponentType FPController</c>. Numbers, texts, flags and vectors can be set, of the fields that content can
/// set; what a component works out while it runs is out of reach.
/// </summary>
public sealed partial class zt_ComponentPreset
{
    /// <summary>
    /// Decides what is captured from a component and what is written to a file. Reading has its own
    /// choice of types in TokensToObject, so a new type must be added there as well.
    /// </summary>
    private static readonly Type[] s_supported =
    [
        typeof(float), typeof(Vector4), typeof(Vector3), typeof(Vector2), typeof(int), typeof(bool), typeof(string),
    ];

    private static readonly Dictionary<Type, FieldInfo[]> s_fields = new();

    /// <summary>
    /// In the order of reading or capture. Loading adds to what is there, which is why the static
    /// loaders begin with a new preset.
    /// </summary>
    private readonly List<Field> m_Fields = new();

    public Type? ComponentType { get; set; }

    /// <summary>Writes the preset into a component of exactly its type.</summary>
    public static bool Apply(Component? component, zt_ComponentPreset? preset)
    {
        if (preset is null)
        {
            Error($"Tried to apply a preset that was null in '{zt_Utility.GetErrorLocation(1)}'");
            return false;
        }

        if (preset.ComponentType is null)
        {
            Error($"Preset ComponentType was null in '{zt_Utility.GetErrorLocation(1)}'");
            return false;
        }

        if (component == null)
        {
            Log.Warning($"Warning: Component was null when attempting to apply preset in '{zt_Utility.GetErrorLocation(1)}'");
            return false;
        }

        // A derived component is refused too, not only an unrelated one.
        if (component.GetType() != preset.ComponentType)
        {
            Error(
                $"Applied a '{preset.ComponentType.Name}' preset to a '{component.GetType().Name}' component "
                + $"in '{zt_Utility.GetErrorLocation(1)}'");
            return false;
        }

        foreach (Field field in preset.m_Fields)
        {
            // Null marks a type that the text can't express, and writing it would wipe the field.
            // For a string null is a proper value that may have been captured, so it is written.
            if (field.Args is not null || field.FieldHandle.FieldType == typeof(string))
            {
                field.FieldHandle.SetValue(component, field.Args);
            }
        }

        return true;
    }

    /// <summary>Reads a file and applies it.</summary>
    public static bool Load(Component component, string fullPath)
    {
        var preset = new zt_ComponentPreset();
        // The result can be ignored: after a failed read the type is null, and Apply returns
        // false.
        preset.LoadTextStream(fullPath);
        return Apply(component, preset);
    }

    /// <summary>
    /// The preset is returned even when Apply refused it, so the result doesn't tell whether the
    /// component changed.
    /// </summary>
    public static zt_ComponentPreset LoadFromTextAsset(Component component, TextAsset file)
    {
        var preset = new zt_ComponentPreset();
        preset.LoadFromTextAsset(file);
        Apply(component, preset);
        return preset;
    }

    public static zt_ComponentPreset LoadFromResources(Component component, string resourcePath)
    {
        var preset = new zt_ComponentPreset();
        preset.LoadFromResources(resourcePath);
        Apply(component, preset);
        return preset;
    }

    /// <summary>A preset that holds the component's present values.</summary>
    public static zt_ComponentPreset CreateFromComponent(Component component)
    {
        var preset = new zt_ComponentPreset();
        preset.InitFromComponent(component);
        return preset;
    }

    /// <summary>
    /// Replaces all earlier entries. Later changes to the component don't reach the preset until
    /// this is called again.
    /// </summary>
    public void InitFromComponent(Component component)
    {
        ComponentType = component.GetType();
        m_Fields.Clear();
        foreach (FieldInfo field in GetFields(ComponentType))
        {
            if (s_supported.Contains(field.FieldType))
            {
                m_Fields.Add(new Field(field, field.GetValue(component)));
            }
        }
    }

    /// <summary>
    /// True means that the text was read, not that its lines were right.
    /// </summary>
    public bool LoadFromTextAsset(TextAsset file)
    {
        m_FullPath = file.Name;
        ParseLines(file.Text.Split('\n'));
        return true;
    }

    public bool LoadFromResources(string resourcePath)
    {
        m_FullPath = resourcePath;
        if (Assets.Load<TextAsset>(resourcePath) is { } asset)
        {
            // This puts the asset's name in place of the path, so messages about single lines show
            // the name.
            return LoadFromTextAsset(asset);
        }

        Error($"Failed to read file. '{resourcePath}'");
        return false;
    }

    public bool LoadTextStream(string fullPath)
    {
        m_FullPath = fullPath;
        try
        {
            // The file is read whole before the first line is parsed, so a failed read leaves the
            // entries as they were.
            ParseLines(File.ReadAllLines(fullPath));
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Error($"Failed to read file. '{fullPath}'");
            return false;
        }
    }

    public Type? GetFieldType(string fieldName) => FindEntry(fieldName)?.FieldHandle.FieldType;

    /// <summary>
    /// Null stands both for a field without an entry and for an entry without a value; GetFieldType
    /// tells them apart.
    /// </summary>
    public object? GetFieldValue(string fieldName) => FindEntry(fieldName)?.Args;

    /// <summary>The fields of a component type that presets may name.</summary>
    internal static FieldInfo[] GetFields(Type type)
    {
        if (!s_fields.TryGetValue(type, out FieldInfo[]? fields))
        {
            // The array is kept and shared by all callers, so none may change it. Its order
            // counts: TryMakeCompatibleWithComponent cuts it off at a position.
            fields = ClassInfo.Of(type).Fields.Select(field => field.Info).Where(info => info.IsPublic).ToArray();
            s_fields[type] = fields;
        }

        return fields;
    }

    /// <summary>
    /// Searches from the end, to agree with Apply when a field occurs twice.
    /// </summary>
    private Field? FindEntry(string fieldName) => m_Fields.FindLast(entry => entry.FieldHandle.Name == fieldName);

    /// <summary>One field and its value.</summary>
    private sealed record Field(FieldInfo FieldHandle, object? Args);
}
