using System.Globalization;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Writes the program's version into the text beside it, in the player's language.</summary>
public sealed class VersionText : Component
{
    /// <summary>{0} stands for the version.</summary>
    [Authored] private LocalizedStringBundle versionString = new();

    protected override void OnStarted()
    {
        LocalizationManager.OnLanguageChanged.Add(UpdateText);
        UpdateText();
    }

    protected override void OnRemoved() => LocalizationManager.OnLanguageChanged.Remove(UpdateText);

    private void UpdateText()
    {
        if (Entity.TryGet(out Text? text))
        {
            text.Content = string.Format(CultureInfo.InvariantCulture, versionString, SystemInfo.ApplicationVersion);
        }
    }
}
