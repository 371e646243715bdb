namespace Emberwold;

/// <summary>Where saves lie below the data folder, and what those without a number are called.</summary>
public static class SaveInfo
{
    public const string Folder = "autosave";
    public const string DefaultName = "autosave";
    public const string TempSave = "temp";
    public const string SettingsFolder = "settings";
}
