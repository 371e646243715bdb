using System;
using System.Collections.Generic;
using System.Globalization;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Writes the game's time of day into the text beside it, as the player's language has it.</summary>
public sealed class Watch : Component
{
    private const int MinutesInDay = 24 * 60;

    /// <summary>Whoever owns it sets the time.</summary>
    [Authored] private bool manualUpdate;

    private readonly Dictionary<Language, Func<int, int, string>> watchFunctions = new()
    {
        [Language.English] = Set12HourTime,
        [Language.Russian] = Set24HourTime,
    };

    private (int Minute, Language Language)? shown;

    /// <summary>0 is midnight, 0.5 noon.</summary>
    public void SetTime(float time)
    {
        // A thousandth of a minute makes up for what the float has lost: 0.6 of a day is 14:24.
        int minute = (int)((time * MinutesInDay) + 0.001f);
        Language language = LocalizationManager.CurrentLanguage;
        if (shown == (minute, language))
        {
            return;
        }

        shown = (minute, language);
        Func<int, int, string> write = watchFunctions.GetValueOrDefault(language, Set12HourTime);
        Entity.Get<Text>()!.Content = write(minute / 60, minute % 60);
    }

    protected override void OnCreated() => UpdateTime();

    protected override void OnFrame()
    {
        if (!manualUpdate)
        {
            UpdateTime();
        }
    }

    private static string Set24HourTime(int hours, int minutes)
    {
        return string.Create(CultureInfo.InvariantCulture, $"{hours:00}:{minutes:00}");
    }

    /// <summary>Midnight is 00, noon 12.</summary>
    private static string Set12HourTime(int hours, int minutes)
    {
        string half = hours >= 12 ? "PM" : "AM";
        return string.Create(CultureInfo.InvariantCulture, $"{(hours > 12 ? hours - 12 : hours):00}:{minutes:00} {half}");
    }

    private void UpdateTime()
    {
        if (TimeCounter.Instance.IfExists() is { } counter)
        {
            SetTime((float)counter.NormalizedTimeOfDay);
        }
        else if (shown is not (-1, _))
        {
            shown = (-1, default);
            Entity.Get<Text>()!.Content = "Unknown";
            Log.Warning("No time counter in the scene", this);
        }
    }
}
