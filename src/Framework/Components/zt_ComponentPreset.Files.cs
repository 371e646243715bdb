using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Numerics;
using System.Reflection;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Writes presets for tools that capture a component's values; the running game only reads them.</summary>
public sealed partial class zt_ComponentPreset
{
    private const string Rule = "///////////////////////////////////////////////////////////";

    /// <summary>Writes all values of a component to a new file. See the overload for the result.</summary>
    public static string Save(Component component, string fullPath) => Save(CreateFromComponent(component), fullPath, false);

    /// <summary>
    /// Writes a new file and gives an empty text. A file that is there is left alone: the text then is the question to ask
    /// before it is removed.
    /// </summary>
    public static string Save(zt_ComponentPreset savePreset, string fullPath, bool isDifference)
    {
        string name = ExtractFilenameFromPath(fullPath);
        Type? present = GetFileType(fullPath);
        if (present is not null && present != savePreset.ComponentType)
        {
            return $"'{name}' has the WRONG component type: {present.FullName}.\n\n"
                + $"Do you want to replace it with a {savePreset.ComponentType?.FullName}?";
        }

        if (present is not null)
        {
            return isDifference
                ? $"This will update '{name}' with only the values modified since pressing Play or setting a state.\n\nContinue?"
                : $"'{name}' already exists.\n\nDo you want to replace it?";
        }

        if (File.Exists(fullPath))
        {
            return $"'{name}' has an UNKNOWN component type.\n\nDo you want to replace it?";
        }

        savePreset.Write(fullPath);
        return "";
    }

    /// <summary>Writes what changed since the first preset was captured, and what the preset on disk already held.</summary>
    public static string SaveDifference(
        zt_ComponentPreset initialStatePreset, Component modifiedComponent, string fullPath, zt_ComponentPreset diskPreset)
    {
        if (initialStatePreset.ComponentType != modifiedComponent.GetType())
        {
            Error("Tried to save difference between different type components in 'SaveDifference'");
            return "";
        }

        zt_ComponentPreset modified = CreateFromComponent(modifiedComponent);
        var difference = new zt_ComponentPreset { ComponentType = modified.ComponentType };
        foreach (Field entry in modified.m_Fields)
        {
            if (!Equals(entry.Args, initialStatePreset.GetFieldValue(entry.FieldHandle.Name)))
            {
                difference.m_Fields.Add(entry);
            }
        }

        foreach (Field onDisk in diskPreset.m_Fields)
        {
            string name = onDisk.FieldHandle.Name;
            if (difference.FindEntry(name) is null && modified.FindEntry(name) is not null)
            {
                difference.m_Fields.Add(onDisk);
            }
        }

        return Save(difference, fullPath, true);
    }

    public static string ExtractFilenameFromPath(string path) => path[(path.LastIndexOfAny(['/', '\\']) + 1)..];

    /// <summary>The component type of a preset file, or none. Nothing is reported.</summary>
    public static Type? GetFileType(string fullPath) => ReadSilently(preset => preset.LoadTextStream(fullPath));

    public static Type? GetFileTypeFromAsset(TextAsset asset) => ReadSilently(preset => preset.LoadFromTextAsset(asset));

    /// <summary>
    /// Makes the preset fit another component type: fields that it hasn't are dropped, and so is all that comes after its
    /// first offset of position or rotation. Gives the number of fields left.
    /// </summary>
    public int TryMakeCompatibleWithComponent(Component component)
    {
        ComponentType = component.GetType();
        FieldInfo[] fields = GetFields(ComponentType);
        int end = Array.FindIndex(
            fields, field => field.Name.Contains("PositionOffset") || field.Name.Contains("RotationOffset"));
        end = end < 0 ? fields.Length : end + 1;
        m_Fields.RemoveAll(entry => Array.IndexOf(fields, entry.FieldHandle, 0, end) < 0);
        return m_Fields.Count;
    }

    private static Type? ReadSilently(Action<zt_ComponentPreset> read)
    {
        bool logged = LogErrors;
        LogErrors = false;
        var preset = new zt_ComponentPreset();
        read(preset);
        LogErrors = logged;
        return preset.ComponentType;
    }

    private static string GetText(object? value)
    {
        return value switch
        {
            float number => number.ToString("0.#######", CultureInfo.InvariantCulture),
            Vector4 vector => $"{GetText(vector.X)} {GetText(vector.Y)} {GetText(vector.Z)} {GetText(vector.W)}",
            Vector3 vector => $"{GetText(vector.X)} {GetText(vector.Y)} {GetText(vector.Z)}",
            Vector2 vector => $"{GetText(vector.X)} {GetText(vector.Y)}",
            _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
        };
    }

    private void Write(string fullPath)
    {
        m_FullPath = fullPath;
        if (!ClearTextFile())
        {
            return;
        }

        var lines = new List<string> { Rule, "// Component Preset Script", Rule, "", $"ComponentType {ComponentType?.Name}" };
        foreach (Field entry in m_Fields)
        {
            string name = entry.FieldHandle.Name;
            Type type = entry.FieldHandle.FieldType;
            if (Array.IndexOf(s_supported, type) < 0)
            {
                lines.Add($"//{name} <NOTE: Type '{type.Name}' can't be saved to preset.>");
            }
            else if (name != nameof(zt_Component.Persist) && GetText(entry.Args) is { Length: > 0 } text)
            {
                lines.Add($"{name} {text}");
            }
        }

        Append(lines);
    }

    private bool ClearTextFile()
    {
        try
        {
            File.WriteAllText(m_FullPath, "");
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Error($"Failed to clear file: '{m_FullPath}'");
            return false;
        }
    }

    private void Append(IEnumerable<string> lines)
    {
        try
        {
            File.AppendAllLines(m_FullPath, lines);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Error($"Failed to write to file: '{m_FullPath}'");
        }
    }
}
