using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using Newtonsoft.Json;

namespace Emberwold.Engine;

/// <summary>Small texts and numbers by key that outlive the program. They are on the disk when the call that sets them returns.</summary>
public static class Preferences
{
    private static Dictionary<string, string>? s_texts;
    private static string s_folder = "";

    static Preferences()
    {
        SafeFile.Dropped += () => s_texts = null;
    }

    private static Dictionary<string, string> Texts
    {
        get
        {
            // Preferences are read in every frame, so what is in memory must be found without work.
            if (s_texts is null || !ReferenceEquals(s_folder, PersistentData.Folder))
            {
                s_folder = PersistentData.Folder;
                s_texts = Read(FileName);
            }

            return s_texts;
        }
    }

    private static string FileName => s_folder + "/preferences.json";

    public static bool HasKey(string key) => Texts.ContainsKey(key);

    public static string GetText(string key, string otherwise = "") => Texts.GetValueOrDefault(key, otherwise);

    public static void SetText(string key, string text)
    {
        if (Texts.TryGetValue(key, out string? present) && present == text)
        {
            return;
        }

        Texts[key] = text;
        try
        {
            SafeFile.WriteText(FileName, JsonConvert.SerializeObject(s_texts, Formatting.Indented));
        }
        catch
        {
            // What isn't on the disk must not be in memory either.
            s_texts = null;
            throw;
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

    private static Dictionary<string, string> Read(string file)
    {
        try
        {
            return File.Exists(file) ? JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(file)) ?? new() : new();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Exception(error, file);
            return new Dictionary<string, string>();
        }
    }
}
