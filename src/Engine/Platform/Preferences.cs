using System;
using System.Collections.Generic;
using System.IO;
using Newtonsoft.Json;

namespace Emberwold.Engine;

/// <summary>Small texts by key that outlive the program. They are on the disk when the call that sets them returns.</summary>
public static class Preferences
{
    private static Dictionary<string, string>? s_texts;
    private static string? s_file;

    static Preferences()
    {
        SafeFile.Dropped += () => s_texts = null;
    }

    private static Dictionary<string, string> Texts
    {
        get
        {
            string file = PersistentData.Folder + "/preferences.json";
            if (s_texts is null || s_file != file)
            {
                s_file = file;
                s_texts = Read(file);
            }

            return s_texts;
        }
    }

    public static bool HasKey(string key) => Texts.ContainsKey(key);

    public static string GetText(string key, string otherwise = "") => Texts.GetValueOrDefault(key, otherwise);

    public static void SetText(string key, string text)
    {
        if (Texts.TryGetValue(key, out string? present) && present == text)
        {
            return;
        }

        Texts[key] = text;
        SafeFile.WriteText(s_file!, JsonConvert.SerializeObject(s_texts, Formatting.Indented));
    }

    private static Dictionary<string, string> Read(string file)
    {
        try
        {
            return File.Exists(file) ? JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(file)) ?? new() : new();
        }
        catch (Exception error) when (error is IOException or JsonException)
        {
            Log.Exception(error, file);
            return new Dictionary<string, string>();
        }
    }
}
