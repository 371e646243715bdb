using System;
using System.Globalization;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>What the player is told before there is a window, when his data folder can't be used.</summary>
public sealed class StartNotices : DataAsset
{
    [Authored] private LocalizedStringBundle alreadyRunning = new();

    /// <summary>{0} is the folder.</summary>
    [Authored] private LocalizedStringBundle readOnly = new();

    /// <inheritdoc cref="readOnly"/>
    [Authored] private LocalizedStringBundle outOfReach = new();

    public static string Describe(DataFolderState folder)
    {
        StartNotices notices = Assets.Load<StartNotices>("Project/StartNotices")!;
        LocalizedStringBundle notice = folder switch
        {
            DataFolderState.Taken => notices.alreadyRunning,
            DataFolderState.ReadOnly => notices.readOnly,
            DataFolderState.OutOfReach => notices.outOfReach,
            _ => throw new ArgumentOutOfRangeException(nameof(folder), folder, null),
        };
        string text = notice;
        string english = notice.GetString(Language.English)!.Value;
        if (OperatingSystem.IsLinux() && text != english)
        {
            // Some desktops have nothing better than a box that leaves out all letters but the plain ones.
            text = $"{text}\n\n{english}";
        }

        return string.Format(CultureInfo.InvariantCulture, text, PersistentData.Folder);
    }
}
