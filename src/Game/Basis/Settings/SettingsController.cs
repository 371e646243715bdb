using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The way to the player's settings. Who asks first for a name that isn't stored decides its default. Each name belongs to
/// one type, bool or float: that of its first use, whatever was stored.
/// </summary>
public sealed class SettingsController : Singleton<SettingsController>
{
    private const string settingsName = "Settings";

    /// <summary>The very dictionary that the settings store writes.</summary>
    private Dictionary<string, object?>? settings;
    private readonly HashSet<string> usedNames = new();

    public static new SettingsController Instance => FindOrMake("Settings controller");

    public Setting<T> GetSetting<T>(string name, T defaultValue)
    {
        settings ??= LoadSettings();
        bool isNew = usedNames.Add(name);
        if (settings.GetValueOrDefault(name) is Setting<T> known)
        {
            return known;
        }

        var setting = new Setting<T> { Value = defaultValue };
        if (!isNew)
        {
            Log.Error($"The setting '{name}' isn't a {typeof(T).Name}: it can't be followed or changed here", this);
            return setting;
        }

        settings[name] = setting;
        return setting;
    }

    /// <summary>
    /// The file may come from another version of the game or be damaged. What can't be used is left out, and whoever asks for
    /// it gets his default.
    /// </summary>
    private static Dictionary<string, object?> LoadSettings()
    {
        if (PlayerSaveManager.GetSettings<object>(settingsName) is not Dictionary<string, object?> stored)
        {
            stored = new Dictionary<string, object?>();
            PlayerSaveManager.UpdateSettings(settingsName, stored);
            return stored;
        }

        foreach (string name in stored.Keys.Where(name => !IsUsable(stored[name])).ToArray())
        {
            Log.Warning($"The stored setting '{name}' can't be used.");
            stored.Remove(name);
        }

        return stored;
    }

    private static bool IsUsable(object? setting)
    {
        return setting is Setting<bool> || (setting is Setting<float> { Value: var number } && float.IsFinite(number));
    }
}
