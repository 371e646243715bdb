using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Emberwold.Engine;

/// <summary>
/// Small texts and numbers by key that outlive the program. They are on the disk when the call that sets them returns, twice,
/// each time with a checksum: saves can't be played without their entries here, so one damaged file must not lose them.
/// </summary>
public static class Preferences
{
    private const string ChecksumKey = "Checksum";

    private static Dictionary<string, string>? s_texts;
    private static string s_folder = "";

    /// <summary>Whether there is a file that can't be opened at present. It may have more than what is in memory.</summary>
    private static bool s_isUnread;

    /// <summary>Whether that is so because another program has it.</summary>
    private static bool s_isHeld;

    /// <summary>What the other file said meanwhile. It may be older.</summary>
    private static KeyValuePair<string, string>[] s_stopgap = [];
    private static bool s_hasComplained;

    static Preferences()
    {
        SafeFile.Dropped += () => s_texts = null;
    }

    public static IEnumerable<string> Keys => Texts.Keys;

    private static Dictionary<string, string> Texts
    {
        get
        {
            // Preferences are read in every frame, so what is in memory must be found without work.
            if (s_texts is null || !ReferenceEquals(s_folder, PersistentData.Folder))
            {
                s_folder = PersistentData.Folder;
                s_texts = Read();
            }

            return s_texts;
        }
    }

    private static string FileName => s_folder + "/preferences.json";

    private static string SecondFileName => s_folder + "/preferences.copy.json";

    public static bool HasKey(string key) => Texts.ContainsKey(key);

    public static string GetText(string key, string otherwise = "") => Texts.GetValueOrDefault(key, otherwise);

    /// <summary>
    /// What can't be written is an error within <see cref="SafeFile.Together"/>. Elsewhere it holds until the program ends, which
    /// is logged once.
    /// </summary>
    public static void SetText(string key, string text)
    {
        if (Texts.TryGetValue(key, out string? present) && present == text)
        {
            return;
        }

        ReadAgain();
        Texts[key] = text;
        try
        {
            Write();
        }
        catch (Exception error) when (!SafeFile.IsTogether && error is IOException or UnauthorizedAccessException)
        {
            if (!s_hasComplained)
            {
                s_hasComplained = true;
                Log.Exception(error, FileName);
            }
        }
    }

    /// <summary>Reads what couldn't be opened until now, for whoever must not take it for missing.</summary>
    public static void ReadAgain()
    {
        if (!s_isUnread)
        {
            return;
        }

        KeyValuePair<string, string>[] unwritten = [.. Texts.Except(s_stopgap)];
        s_texts = Read();
        foreach ((string former, string value) in unwritten)
        {
            s_texts[former] = value;
        }
    }

    /// <summary>The number under the key, or the other one where there is none.</summary>
    public static int GetInt(string key, int otherwise = 0)
    {
        return int.TryParse(Texts.GetValueOrDefault(key), CultureInfo.InvariantCulture, out int number) ? number : otherwise;
    }

    public static void SetInt(string key, int number) => SetText(key, number.ToString(CultureInfo.InvariantCulture));

    /// <inheritdoc cref="GetInt"/>
    public static float GetFloat(string key, float otherwise = 0f)
    {
        return float.TryParse(Texts.GetValueOrDefault(key), CultureInfo.InvariantCulture, out float number) ? number : otherwise;
    }

    public static void SetFloat(string key, float number) => SetText(key, number.ToString(CultureInfo.InvariantCulture));

    private static void Write()
    {
        if (s_isUnread)
        {
            throw new IOException("The preferences can't be read, so they aren't replaced.");
        }

        var texts = new Dictionary<string, string>(s_texts!) { [ChecksumKey] = GetChecksum(s_texts!) };
        string content = JsonConvert.SerializeObject(texts, Formatting.Indented);
        SafeFile.WriteText(FileName, content);
        SafeFile.WriteText(SecondFileName, content);
    }

    private static Dictionary<string, string> Read()
    {
        s_isUnread = s_isHeld = false;
        Dictionary<string, string>? first = Read(FileName, out bool isWhole);
        if (isWhole)
        {
            return first!;
        }

        Dictionary<string, string>? second = Read(SecondFileName, out isWhole);
        if (isWhole)
        {
            // With this one to take its place, a first one that nobody holds and still can't be read may be replaced.
            s_isUnread = s_isHeld;
        }

        Dictionary<string, string> texts = (isWhole ? second : first ?? second) ?? new Dictionary<string, string>();
        s_stopgap = [.. texts];
        return texts;
    }

    private static Dictionary<string, string>? Read(string file, out bool isWhole)
    {
        isWhole = false;
        if (!SafeFile.Exists(file))
        {
            return null;
        }

        try
        {
            var texts = JsonConvert.DeserializeObject<Dictionary<string, string>>(SafeFile.ReadText(file))
                ?? throw new JsonSerializationException("The file is empty.");

            // Former versions wrote none, and no copy either.
            isWhole = texts.Remove(ChecksumKey, out string? checksum)
                ? checksum == GetChecksum(texts)
                : !File.Exists(SecondFileName);
            if (!isWhole)
            {
                Log.Warning("The preferences are damaged.", file);
            }

            return texts;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            s_isUnread = true;
            s_isHeld |= SafeFile.IsHeld(error);
            Log.Exception(error, file);
        }
        catch (Exception error) when (error is JsonException or InvalidDataException)
        {
            Log.Exception(error, file);
        }

        return null;
    }

    private static string GetChecksum(Dictionary<string, string> texts)
    {
        return Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(texts))));
    }
}
