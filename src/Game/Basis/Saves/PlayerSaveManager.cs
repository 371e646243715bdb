using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Emberwold.Engine;
using Newtonsoft.Json;

namespace Emberwold;

/// <summary>
/// The one store of what a game remembers, by key. Whoever has something to save puts it here when the hub asks for it and
/// takes it back after a load. The whole is written as the working save, which is copied to and from numbered slots. The
/// user's settings lie beside it in a file of their own.
/// </summary>
public static partial class PlayerSaveManager
{
    private const int WorkingSlot = -1;

    /// <summary>Absent until something is stored or a save is read.</summary>
    private static Dictionary<string, object?>? data;
    private static Dictionary<string, object?>? settings;

    /// <summary>
    /// Another program held the file of the settings when they were needed. What is in memory began with defaults, which would
    /// replace all that the player has set: nothing is written until the next start.
    /// </summary>
    private static bool areSettingsUnread;

    static PlayerSaveManager()
    {
        Reload();
    }

    /// <summary>The working save on the disk is older than the game believes: it must not be copied as if it were new.</summary>
    public static bool HasLastWriteFailed { get; private set; }

    /// <summary>
    /// Refuses at once what has no name, see <see cref="SavedAsAttribute"/>: it would keep the whole save from being written.
    /// </summary>
    public static void AddSave(string key, object? value)
    {
        if (value is not null and not IConvertible)
        {
            SaveTypes.GetName(value.GetType());
        }

        data ??= new Dictionary<string, object?>();
        data[key] = value;
    }

    public static bool HasKey(string key) => data is not null && data.ContainsKey(key);

    /// <summary>
    /// The value of a key, or the type's default when there is none. Numbers and texts are converted, because a file doesn't
    /// tell an int from a long.
    /// </summary>
    public static T? LoadSave<T>(string key)
    {
        if (data is null || !data.TryGetValue(key, out object? value) || value is null)
        {
            return default;
        }

        return value switch
        {
            T found => found,
            IConvertible when typeof(T).IsEnum => (T)Enum.ToObject(typeof(T), value),
            IConvertible => (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture),
            _ => (T)value,
        };
    }

    /// <summary>
    /// The record of a key. What a save from elsewhere has in its place counts as none, for whoever must go on and write it anew.
    /// </summary>
    public static T? FindSave<T>(string key)
        where T : class
    {
        return LoadSave<object>(key) as T;
    }

    public static void RemoveSave(string key) => data?.Remove(key);

    public static void RemoveSaves<T>(Predicate<T> predicate)
    {
        if (data is null)
        {
            return;
        }

        string[] matching = data.Where(entry => entry.Value is T value && predicate(value)).Select(entry => entry.Key).ToArray();
        foreach (string key in matching)
        {
            data.Remove(key);
        }
    }

    /// <summary>Forgets the running game; its files stay.</summary>
    public static void ClearData() => data?.Clear();

    public static void WriteSave()
    {
        if (data is null)
        {
            return;
        }

        HasLastWriteFailed = true;
        try
        {
            SafeFile.Together(() =>
            {
                if (!DataPrefs.SaveWithTypes(SavePath, data)
                    && (FindWritable() is not { } rest || !DataPrefs.SaveWithTypes(SavePath, rest)))
                {
                    throw new IOException("The working save can't be written.");
                }

                SaveSeal.Set(TempJson);
            });
            HasLastWriteFailed = false;
        }
        catch (Exception error)
        {
            Log.Warning(error.Message);
        }
    }

    /// <summary>
    /// The working save on the disk can be played: nothing in it is damaged, and its level exists. Says in the log why not.
    /// </summary>
    public static bool IsWorkingSaveWhole()
    {
        try
        {
            if (File.Exists(TempJson) && !SaveSeal.MayFit(TempJson))
            {
                throw new InvalidDataException("Hash error");
            }

            if (data is null || !data.ContainsKey(SceneLoadManager.PlaceKey))
            {
                throw new InvalidDataException("There is no game in progress.");
            }

            CheckPlace(data);
            return true;
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException
            && !SafeFile.IsHeld(error))
        {
            Log.Warning($"The working save can't be played: {error.Message}");
            return false;
        }
    }

    /// <summary>
    /// Runs the steps of a save, whose files then take effect as one. After an error, which is logged and remembered, the old
    /// save is still there, whole.
    /// </summary>
    public static void SaveTogether(Action steps)
    {
        HasLastWriteFailed = false;
        try
        {
            SafeFile.Together(() =>
            {
                steps();
                if (HasLastWriteFailed)
                {
                    throw new IOException("The working save can't be written.");
                }
            });
        }
        catch (Exception error)
        {
            HasLastWriteFailed = true;
            Log.Error($"Error: {error}");
        }
    }

    /// <summary>Takes over what the files say. Without a folder for them, play goes on as without a save.</summary>
    public static void Reload()
    {
        foreach (string folder in new[] { GetSaveFolder(), PresistentFolder + SaveInfo.SettingsFolder })
        {
            try
            {
                SafeFile.MakeFolder(folder);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Exception(error, folder);
            }
        }

        data = null;
        try
        {
            ReloadGame();
        }
        catch (IOException error)
        {
            // It is read anew before it is played.
            Log.Exception(error, SavePath);
        }

        ReloadSettings();
    }

    /// <summary>The settings stay: whoever shows or follows them has the very objects.</summary>
    public static void ReloadGame()
    {
        data = DataPrefs.LoadWithTypes<Dictionary<string, object?>>(SavePath);
        HasLastWriteFailed = false;
    }

    /// <summary>
    /// Runs the steps that replace the working save, and takes over what it says then. After an error, also when it can't be
    /// opened, the old one is still there.
    /// </summary>
    public static void ReplaceGame(Action steps)
    {
        Dictionary<string, object?>? read = null;
        SafeFile.Together(() =>
        {
            steps();
            read = DataPrefs.LoadWithTypes<Dictionary<string, object?>>(SavePath);
        });
        data = read;
        HasLastWriteFailed = false;
    }

    public static void ReloadSettings()
    {
        settings = null;
        areSettingsUnread = false;
        try
        {
            settings = DataPrefs.LoadWithTypes<Dictionary<string, object?>>(SettingsPath);
        }
        catch (IOException error)
        {
            areSettingsUnread = true;
            Log.Exception(error, SettingsPath);
        }
    }

    public static void UpdateSettings(string key, object? value)
    {
        if (settings is null)
        {
            ReloadSettings();
        }

        settings ??= new Dictionary<string, object?>();
        settings[key] = value;
        UpdateSettings();
    }

    /// <summary>Writes the settings after one of them has changed in place.</summary>
    public static void UpdateSettings()
    {
        if (settings is null)
        {
            ReloadSettings();
        }

        if (settings is not null && !areSettingsUnread)
        {
            DataPrefs.SaveWithTypes(SettingsPath, settings);
        }
    }

    /// <summary>The settings object of a key, or none. It is never converted.</summary>
    public static T? GetSettings<T>(string key) => HasSettings(key) && settings![key] is { } value ? (T)value : default;

    public static bool HasSettings(string key)
    {
        if (settings is null)
        {
            ReloadSettings();
        }

        return settings is not null && settings.ContainsKey(key);
    }

    /// <summary>
    /// One value that can't be written is a fault of the game, for which the player mustn't lose all others: it stays as it was
    /// last saved. None when each can be written, and the disk is at fault.
    /// </summary>
    private static Dictionary<string, object?>? FindWritable()
    {
        Dictionary<string, object?>? rest = null;
        Dictionary<string, object?>? former = null;
        foreach ((string key, object? value) in data!)
        {
            try
            {
                SaveJson.WriteTyped(value);
            }
            catch (JsonException error)
            {
                Log.Error($"'{key}' can't be saved: {error.Message}");
                rest ??= new Dictionary<string, object?>(data);
                former ??= DataPrefs.LoadWithTypes<Dictionary<string, object?>>(SavePath) ?? new();
                rest.Remove(key);
                if (former.TryGetValue(key, out object? saved))
                {
                    rest[key] = saved;
                }
            }
        }

        return rest;
    }
}
