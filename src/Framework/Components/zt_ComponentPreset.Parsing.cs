/*
 * Turns the lines of a preset text into entries of m_Fields. The loaders set m_FullPath for the
 * messages and call ParseLines, which strips the comments from each line and hands the rest to
 * Parse. The first line with any words must give the component type, because later names are
 * looked up among the fields of that type; TokensToObject then converts the words after the name
 * to the field's own type. Line number and comment mode carry over from line to line, so the lines
 * have to be read in order. A bad type line ends the reading, while a bad value is reported and
 * stored as zero or false.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using System.Text;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The text format. A line that is wrong is reported with its number, and the next one is read.</summary>
public sealed partial class zt_ComponentPreset
{
    private const string TypeKeyword = "ComponentType";

    /// <summary>By the number of their parts.</summary>
    private static readonly Type[] s_vectors = [typeof(float), typeof(Vector2), typeof(Vector3), typeof(Vector4)];

    /// <summary>Where the text came from and which line is read, for messages.</summary>
    private string m_FullPath = "";
    private int m_LineNumber;
    /// <summary>
    /// Outlives the single line, since a block comment may close many lines after it opens.
    /// </summary>
    private ReadMode m_ReadMode;

    private enum ReadMode
    {
        Normal,
        LineComment,
        BlockComment,
    }

    /// <summary>Switches the messages of all presets.</summary>
    public static bool LogErrors { get; set; } = true;

    /// <summary>From "Type.Field" to the type and field that took its place, so that old presets can be mended.</summary>
    public Dictionary<string, string[]> MovedParameters { get; } = new()
    {
        ["qk_FPCamera.MouseAcceleration"] = ["qk_FPInput", "MouseLookAcceleration"],
        ["qk_FPCamera.MouseSensitivity"] = ["qk_FPInput", "MouseLookSensitivity"],
        ["qk_FPCamera.MouseSmoothSteps"] = ["qk_FPInput", "MouseLookSmoothSteps"],
        ["qk_FPCamera.MouseSmoothWeight"] = ["qk_FPInput", "MouseLookSmoothWeight"],
        ["qk_FPCamera.MouseAccelerationThreshold"] = ["qk_FPInput", "MouseLookAccelerationThreshold"],
        ["qk_FPInput.ForceCursor"] = ["qk_FPInput", "MouseCursorForced"],
    };

    private static void Error(string message)
    {
        if (LogErrors)
        {
            Log.Error("Error: " + message);
        }
    }

    private void PresetError(string message)
    {
        if (LogErrors)
        {
            Log.Error($"Preset Error: {m_FullPath} (at {m_LineNumber}) {message}");
        }
    }

    private void PresetWarning(string message)
    {
        if (LogErrors)
        {
            Log.Warning($"Preset Warning: {m_FullPath} (at {m_LineNumber}) {message}");
        }
    }

    private void ParseLines(string[] lines)
    {
        // Both start anew, so that a block comment left open by an earlier text can't swallow this
        // one.
        m_LineNumber = 0;
        m_ReadMode = ReadMode.Normal;
        foreach (string line in lines)
        {
            m_LineNumber++;
            if (!Parse(RemoveComments(line)))
            {
                // Without a type no field can be looked up, so the rest stays unread.
                // ComponentType is still null then, which makes Apply refuse the preset.
                return;
            }
        }

        m_LineNumber = 0;
    }

    private string RemoveComments(string line)
    {
        var rest = new StringBuilder(line.Length);
        for (int i = 0; i < line.Length; i++)
        {
            // At the last character this is only one long and matches no mark, which keeps the
            // slice within the line.
            ReadOnlySpan<char> two = line.AsSpan(i, Math.Min(2, line.Length - i));
            if (m_ReadMode == ReadMode.BlockComment)
            {
                if (two is "*/")
                {
                    m_ReadMode = ReadMode.Normal;
                    i++;
                }
            }
            else if (two is "/*")
            {
                m_ReadMode = ReadMode.BlockComment;
                i++;
            }
            else if (two is "//")
            {
                // Reached only outside a block comment, so a "//" within one doesn't hide the
                // closing mark behind it.
                break;
            }
            else
            {
                rest.Append(line[i]);
            }
        }

        return rest.ToString();
    }

    /// <summary>False when the text can't be a preset at all.</summary>
    private bool Parse(string line)
    {
        // Null splits at any white space, which also removes the '\r' that stays when a text with
        // Windows line ends is split at '\n'.
        string[] tokens = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        if (tokens.Length == 0)
        {
            return true;
        }

        if (ComponentType is null)
        {
            return ParseType(tokens);
        }

        // The name must match in case as well. A further type line matches no field and is passed
        // over without a message.
        FieldInfo? field = Array.Find(GetFields(ComponentType), known => known.Name == tokens[0]);
        if (field is not null)
        {
            // A field named twice gets two entries. The later one wins, as Apply writes it last
            // and FindEntry searches from the end.
            m_Fields.Add(new Field(field, TokensToObject(field, tokens)));
        }
        else if (tokens[0] != TypeKeyword)
        {
            ReportUnknown(ComponentType.Name, tokens[0]);
        }

        return true;
    }

    private bool ParseType(string[] tokens)
    {
        if (tokens.Length != 2 || tokens[0] != TypeKeyword)
        {
            PresetError("Unknown ComponentType.");
            return false;
        }

        ComponentType = TypeNames.Find(tokens[1], typeof(Component));
        if (ComponentType is null)
        {
            PresetError($"No such ComponentType: '{tokens[1]}'");
        }

        return ComponentType is not null;
    }

    private void ReportUnknown(string type, string field)
    {
        // Only the message depends on this table: the value of a moved field is not carried over
        // to its new place.
        if (!MovedParameters.TryGetValue($"{type}.{field}", out string[]? moved) || moved.Length != 2)
        {
            PresetError($"'{type}' has no such field: '{field}'");
            return;
        }

        // For "qk_FPInput.ForceCursor" the type is the same and the name differs, so it counts as
        // renamed only; "qk_FPCamera.MouseSensitivity" differs in both.
        bool isElsewhere = !string.IsNullOrEmpty(moved[0]) && moved[0] != type;
        bool isRenamed = !string.IsNullOrEmpty(moved[1]) && moved[1] != field;
        string what = (isElsewhere, isRenamed) switch
        {
            (true, true) => $"The parameter '{field}' has been moved to the '{moved[0]}' component and renamed to '{moved[1]}'.",
            (true, false) => $"The parameter '{field}' has been moved to the '{moved[0]}' component.",
            (false, true) => $"The parameter '{field}' has been renamed to '{moved[1]}'.",
            _ => $"'{type}' no longer supports the parameter: '{field}'.",
        };
        PresetWarning(what + " Please update your presets.");
    }

    /// <summary>
    /// The value has to come out in exactly the field's type, because Apply passes it to the field
    /// by reflection.
    /// </summary>
    private object? TokensToObject(FieldInfo field, string[] tokens)
    {
        Type type = field.FieldType;
        if (type == typeof(string))
        {
            // The words are joined by single spaces, so longer gaps within a text shrink to one.
            return string.Join(' ', tokens, 1, tokens.Length - 1);
        }

        if (type == typeof(int))
        {
            // Takes whole numbers only: "1.5" is reported and becomes 0.
            return HasTokens(tokens, 1) && int.TryParse(tokens[1], CultureInfo.InvariantCulture, out int number)
                ? number : Refuse(tokens, 1, 0);
        }

        if (type == typeof(bool))
        {
            // Case doesn't matter here, but "1" is no flag and becomes false.
            return HasTokens(tokens, 1) && bool.TryParse(tokens[1], out bool flag) ? flag : Refuse(tokens, 1, false);
        }

        // The place in s_vectors gives the number of parts: Vector3 is at 2, so 3 parts. A type
        // that isn't there gives -1 + 1 = 0.
        int size = Array.IndexOf(s_vectors, type) + 1;
        if (size == 0)
        {
            // Apply leaves a field alone when its value is null, so a type without a text form
            // does no harm.
            return null;
        }

        Span<float> values = stackalloc float[4];
        values.Clear();
        bool isRight = HasTokens(tokens, size);
        for (int i = 0; isRight && i < size; i++)
        {
            // The point is the decimal mark whatever the system's language, and commas only group
            // digits: "1,500" is 1500.
            isRight = float.TryParse(
                tokens[i + 1], NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out values[i]);
        }

        if (!isRight)
        {
            // One bad part spoils the whole value: "0.1 x 0.3" gives a zero vector, not one that
            // keeps 0.1.
            values.Clear();
            Refuse(tokens, size, 0);
        }

        return size switch
        {
            1 => values[0],
            2 => new Vector2(values),
            3 => new Vector3(values),
            _ => new Vector4(values),
        };
    }

    /// <summary>
    /// The name of the field is the extra token.
    /// </summary>
    private static bool HasTokens(string[] tokens, int count) => tokens.Length == count + 1;

    /// <summary>Says what is wrong with a value and gives what stands in for it.</summary>
    private object Refuse(string[] tokens, int count, object fallback)
    {
        PresetError(HasTokens(tokens, count)
            ? $"Illegal value: '{string.Join(", ", tokens, 1, count)}'"
            : $"Wrong number of fields for '{tokens[0]}'");
        return fallback;
    }
}
