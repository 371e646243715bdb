using System;
using System.Globalization;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>What the player is told before there is a window, when the game can't start or can't use his data folder.</summary>
public sealed class StartNotices : DataAsset
{
    [Authored] private LocalizedStringBundle alreadyRunning = new();

    /// <summary>{0} is the folder.</summary>
    [Authored] private LocalizedStringBundle readOnly = new();

    /// <inheritdoc cref="readOnly"/>
    [Authored] private LocalizedStringBundle outOfReach = new();

    [Authored] private LocalizedStringBundle noWindow = new();
    [Authored] private LocalizedStringBundle brokenFile = new();

    private static StartNotices Notices
    {
        get => Assets.Load<StartNotices>("Project/StartNotices") ?? throw new ContentException("There are no notices.");
    }

    public static string Describe(DataFolderState folder)
    {
        StartNotices notices = Notices;
        LocalizedStringBundle notice = folder switch
        {
            DataFolderState.Taken => notices.alreadyRunning,
            DataFolderState.ReadOnly => notices.readOnly,
            DataFolderState.OutOfReach => notices.outOfReach,
            _ => throw new ArgumentOutOfRangeException(nameof(folder), folder, null),
        };
        return string.Format(CultureInfo.InvariantCulture, Write(notice), PersistentData.Folder);
    }

    /// <summary>Below the notice stands what those can use who help the player.</summary>
    public static string Describe(Exception error)
    {
        string notice;
        try
        {
            notice = Write(error is ContentException ? Notices.brokenFile : Notices.noWindow);
        }
        catch (ContentException)
        {
            notice = "A file of Emberwold is missing or damaged. Please install the game again.";
        }

        return $"{notice}\n\n{error.Message}";
    }

    private static string Write(LocalizedStringBundle notice)
    {
        string text = notice;
        string english = notice.GetString(Language.English)!.Value;
        if (OperatingSystem.IsLinux() && text != english)
        {
            // Some desktops have nothing better than a box that leaves out all letters but the plain ones.
            text = $"{text}\n\n{english}";
        }

        return text;
    }
}
