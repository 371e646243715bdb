using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The way to the player's settings. Who asks first for a name that isn't stored decides its default. Each name belongs to
/// one type, bool or float.
/// </summary>
public sealed class SettingsController : Singleton<SettingsController>
{
    private const string settingsName = "Settings";

    /// <summary>The very dictionary that the settings store writes.</summary>
    private Dictionary<string, object?>? settings;

    public static new SettingsController Instance => FindOrMake("Settings controller");

    public Setting<T> GetSetting<T>(string name, T defaultValue)
    {
        settings ??= LoadSettings();
        if (settings.GetValueOrDefault(name) is Setting<T> known)
        {
            return known;
        }

        var setting = new Setting<T> { Value = defaultValue };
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
