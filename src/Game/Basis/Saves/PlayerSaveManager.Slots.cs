using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Emberwold.Engine;

namespace Emberwold;

/// <remarks>
/// A slot is a text, the copy of the item database that belongs to it and perhaps a picture. The checksum of each text is
/// kept among the preferences, so that a text which was changed from outside isn't taken for a save.
/// </remarks>
public static partial class PlayerSaveManager
{
    public const string HashPath = "SaveHash ";
    public const string Extention = ".bytes";

    private static readonly Dictionary<string, SaveSummary> s_summaries = new();

    public static string PresistentFolder => PersistentData.Folder + "/";

    public static string SavePath => GetSavePath(WorkingSlot);

    public static string SettingsPath => $"{PresistentFolder}{SaveInfo.SettingsFolder}/settings{Extention}";

    private static string TempJson => SavePath + DataPrefs.JsonSuffix;

    public static string GetSaveFolder() => $"{PresistentFolder}{SaveInfo.Folder}/";

    public static string GetSavePath(int slot) => GetSavePath(ApplicationManager.GetSaveName(slot));

    public static string GetSavePath(string fileName)
    {
        return GetSaveFolder() + (fileName.Length == 0 ? SaveInfo.DefaultName : fileName) + Extention;
    }

    public static string SaveImagePath(int slot) => GetSavePath(slot) + "screen.png";

    public static bool HasSave(int slot) => HasSave(ApplicationManager.GetSaveName(slot));

    public static bool HasSave(string fileName)
    {
        string path = GetSavePath(fileName);
        return File.Exists(path) || SafeFile.Exists(path + DataPrefs.JsonSuffix);
    }

    /// <summary>Any file counts, also a lone database.</summary>
    public static bool HasAnySave() => Directory.Exists(GetSaveFolder()) && Directory.EnumerateFiles(GetSaveFolder()).Any();

    public static void DeleteSave(int slot)
    {
        string path = GetSavePath(slot);
        if (HasSave(slot))
        {
            SafeFile.Delete(path);
            SafeFile.Delete(path + DataPrefs.JsonSuffix);
        }
    }

    public static void ClearTemp() => DeleteSave(WorkingSlot);

    public static void ClearAutosave() => DeleteSave(0);

    /// <summary>
    /// Copies the working save to a slot, or a slot back over the working save, which fails with "Hash error" when the text
    /// of the slot isn't the one that was saved.
    /// </summary>
    public static void CloneTempSaveTo(int slot, bool forward)
    {
        string slotJson = GetSavePath(slot) + DataPrefs.JsonSuffix;
        string source = forward ? TempJson : slotJson;
        string target = forward ? slotJson : TempJson;
        if (!(forward ? SaveSeal.MayFit(source) : SaveSeal.Fits(source)))
        {
            throw new InvalidDataException("Hash error");
        }

        if (!forward)
        {
            // A text that was saved whole and still can't be played must not replace the running game either.
            CheckPlace(SaveJson.ReadTyped<Dictionary<string, object?>>(SafeFile.ReadText(source)));
        }

        SafeFile.Together(() =>
        {
            SafeFile.Copy(source, target);
            SaveSeal.Set(target);
        });
    }

    public static string CalculateMD5Hash(string text) => Convert.ToHexString(MD5.HashData(Encoding.ASCII.GetBytes(text)));

    /// <summary>Refuses a text that can't be played.</summary>
    public static void WriteToTempJson(byte[] bytes)
    {
        SafeFile.Together(() =>
        {
            SafeFile.WriteBytes(TempJson, bytes);
            var saved = SaveJson.ReadTyped<Dictionary<string, object?>>(SafeFile.ReadText(TempJson));
            CheckPlace(saved);
            if (!saved!.ContainsKey(SceneLoadManager.PlaceKey))
            {
                throw new InvalidDataException("There is no game in it.");
            }

            SaveSeal.Set(TempJson);
        });
    }

    public static byte[] ReadFromTempJson() => SafeFile.ReadBytes(TempJson);

    /// <summary>What a slot holds; nothing when it can't be read. An error while another program holds it.</summary>
    public static Dictionary<string, object?> GetSaveData(string fileName)
    {
        string path = GetSavePath(fileName);
        return (SafeFile.Exists(path + DataPrefs.JsonSuffix) ? DataPrefs.LoadWithTypes<Dictionary<string, object?>>(path) : null)
            ?? new();
    }

    /// <summary>What the player called the save.</summary>
    public static string GetSaveName(string fileName) => Summarize(fileName).Name;

    /// <summary>The name of the level in which the game was saved.</summary>
    public static string GetSaveLocation(string fileName) => Summarize(fileName).Location;

    public static DateTime GetSaveDateTime(string fileName)
    {
        string path = GetSavePath(fileName);
        string file = SafeFile.Current(path + DataPrefs.JsonSuffix);
        file = File.Exists(file) ? file : path;
        if (File.Exists(file))
        {
            return File.GetLastWriteTime(file);
        }

        Log.Error($"No save on path {path}");
        return DateTime.Now;
    }

    /// <summary>The picture of a slot, or none.</summary>
    public static Sprite? GetSpriteForSave(int slot)
    {
        string file = SaveImagePath(slot);
        if (!File.Exists(file))
        {
            return null;
        }

        try
        {
            return new Sprite(Texture.FromFile(SafeFile.ReadBytes(file)));
        }
        catch (Exception error)
        {
            Log.Error($"Error loading screenshot {slot} {error}");
            return null;
        }
    }

    /// <summary>A save may come from elsewhere, or from a version with other levels.</summary>
    private static void CheckPlace(Dictionary<string, object?>? saved)
    {
        if (saved is null)
        {
            throw new InvalidDataException("The save is empty.");
        }

        if (!saved.TryGetValue(SceneLoadManager.PlaceKey, out object? value))
        {
            return;
        }

        if (value is not Transfer place || Engine.SceneChanger.Find(place.Scene.SceneName) is null)
        {
            throw new InvalidDataException($"The level of the save is missing: {(value as Transfer)?.Scene.ScenePath}");
        }

        if (!float.IsFinite(place.Position.LengthSquared()) || !float.IsFinite(place.Rotation.LengthSquared()))
        {
            throw new InvalidDataException("The save has no place for the player.");
        }
    }

    /// <summary>Lists of saves ask for all of them again and again, so each file is read only once until it changes.</summary>
    private static SaveSummary Summarize(string fileName)
    {
        string file = GetSavePath(fileName) + DataPrefs.JsonSuffix;
        DateTime written = File.GetLastWriteTimeUtc(SafeFile.Current(file));
        if (s_summaries.TryGetValue(file, out SaveSummary summary) && summary.Written == written)
        {
            return summary;
        }

        try
        {
            Dictionary<string, object?> saved = GetSaveData(fileName);
            string name = saved.GetValueOrDefault("save_name") as string ?? "";
            string location = (saved.GetValueOrDefault(SceneLoadManager.PlaceKey) as Transfer)?.Scene.SceneName ?? "";
            return s_summaries[file] = new SaveSummary(written, name, location);
        }
        catch (IOException error)
        {
            Log.Warning(error.Message);
            return new SaveSummary(written, "", "");
        }
    }

    private readonly record struct SaveSummary(DateTime Written, string Name, string Location);
}
