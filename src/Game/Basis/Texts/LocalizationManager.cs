using System;
using System.Collections.Generic;
using System.Globalization;
using Emberwold.Engine;
using R3;

namespace Emberwold.Localization;

/// <summary>Decides which language the player reads, and takes its section out of a text that holds several.</summary>
public static class LocalizationManager
{
    private const string LanguagePrefName = "ZTProjectCurrentLanguage";

    /// <summary>The first one is for players whose own language is missing.</summary>
    private static readonly Language[] supportedLanguages =
    [
        Language.English, Language.Russian, Language.Portuguese, Language.Spanish,
    ];

    private static readonly (string Open, string Close)[][] tags = Array.ConvertAll(supportedLanguages, MakeTags);

    /// <summary>Raised when <see cref="CurrentLanguage"/> is already the new one.</summary>
    public static GameEvent OnLanguageChanged { get; } = new();

    public static IReadOnlyList<Language> SupportedLanguages => supportedLanguages;

    public static int SupportedLanguagesCount => supportedLanguages.Length;

    public static Language FallbackLanguage => Language.English;

    /// <summary>The device's language where the game speaks it.</summary>
    public static Language DefaultLanguage
    {
        get
        {
            Language language = LanguageHelper.GetSystemLanguageFromCode(CultureInfo.CurrentUICulture.TwoLetterISOLanguageName);
            return Array.IndexOf(supportedLanguages, language) < 0 ? supportedLanguages[0] : language;
        }
    }

    /// <summary>What the player has chosen, else the default. The choice is kept for later runs.</summary>
    public static Language CurrentLanguage
    {
        get => Preferences.HasKey(LanguagePrefName)
            ? (Language)Preferences.GetInt(LanguagePrefName, (int)DefaultLanguage)
            : DefaultLanguage;
        set
        {
            if (value != CurrentLanguage)
            {
                Preferences.SetInt(LanguagePrefName, (int)value);
                OnLanguageChanged.Raise();
            }
        }
    }

    /// <summary>Each new language, from the next change on.</summary>
    public static Observable<Language> CurrentLanguageProperty
    {
        get => Observable.FromEvent(OnLanguageChanged.Add, OnLanguageChanged.Remove).Select(static _ => CurrentLanguage);
    }

    public static Language GetSupportedLanguage(int index)
    {
        return (uint)index < supportedLanguages.Length ? supportedLanguages[index] : Language.Unknown;
    }

    /// <summary>
    /// The section of a text such as <c>&lt;en&gt;Crate&lt;/en&gt;&lt;ru&gt;Ящик&lt;/ru&gt;</c> for a language. There is no
    /// fallback to another language.
    /// </summary>
    public static string GetLocalized(string fullString, Language language, bool throwOnError)
    {
        int place = Math.Max(0, Array.IndexOf(supportedLanguages, language == Language.Unknown ? CurrentLanguage : language));
        foreach ((string open, string close) in tags[place])
        {
            int start = fullString.IndexOf(open, StringComparison.OrdinalIgnoreCase);
            if (start < 0)
            {
                continue;
            }

            start += open.Length;
            int end = fullString.IndexOf(close, start, StringComparison.OrdinalIgnoreCase);
            if (end >= 0)
            {
                return fullString[start..end];
            }

            string message = $"Missing closing tag for {fullString} {supportedLanguages[place]}";
            if (throwOnError)
            {
                throw new FormatException(message);
            }

            Log.Error(message);
            return fullString[start..];
        }

        return LocalizedStringBundle.Missing;
    }

    private static (string Open, string Close)[] MakeTags(Language language)
    {
        var pairs = new (string, string)[LanguageHelper.GetTwoLetterNamesCount(language)];
        for (int variant = 0; variant < pairs.Length; variant++)
        {
            string code = LanguageHelper.GetTwoLetterISOCodeFromLanguage(language, variant);
            pairs[variant] = ($"<{code}>", $"</{code}>");
        }

        return pairs;
    }
}
