/*
 * Keeps the language in use and cuts that language's section out of a tagged text. The device's
 * language is looked up once and serves until CurrentLanguage is set. GetLocalized picks the tags
 * by the language's place in the supported list and searches the text for them, ignoring case.
 */
using System;
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold.Localization;

/// <summary>Decides which language the player reads, and takes its section out of a text that holds several.</summary>
public static class LocalizationManager
{
    private static readonly Language[] s_supported =
    [
        Language.English, Language.Russian, Language.Portuguese, Language.Spanish,
    ];

    /// <summary>
    /// Runs parallel to s_supported and is built from it, so it must stay below it: static
    /// initialisers run in textual order.
    /// </summary>
    private static readonly (string Open, string Close)[][] s_tags = Array.ConvertAll(s_supported, MakeTags);

    private static Language? s_current;

    public static Language FallbackLanguage => Language.English;

    /// <summary>The device's language where the game speaks it.</summary>
    public static Language DefaultLanguage { get; } = FindDeviceLanguage();

    public static Language CurrentLanguage
    {
        get => s_current ?? DefaultLanguage;
        set => s_current = value;
    }

    /// <summary>
    /// The section of a text such as <c>&lt;en&gt;Crate&lt;/en&gt;&lt;ru&gt;Ящик&lt;/ru&gt;</c> for a language. There is no
    /// fallback to another language.
    /// </summary>
    public static string GetLocalized(string fullString, Language language, bool throwOnError)
    {
        // Unknown stands for the current language. One that isn't supported gives −1, raised to 0,
        // which is English.
        int place = Math.Max(0, Array.IndexOf(s_supported, language == Language.Unknown ? CurrentLanguage : language));
        // Portuguese tries "pt" first, then "pt-br"; the first opening tag found decides.
        foreach ((string open, string close) in s_tags[place])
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
                // In "<en>Crate</en>" the opening tag is at 0, so start is 4, end is 9 and "Crate"
                // is returned.
                return fullString[start..end];
            }

            string message = $"Missing closing tag for {fullString} {s_supported[place]}";
            if (throwOnError)
            {
                throw new FormatException(message);
            }

            Log.Error(message);
            // Without a closing tag the rest of the text is returned, later sections included.
            return fullString[start..];
        }

        return "No localization";
    }

    private static (string Open, string Close)[] MakeTags(Language language)
    {
        var tags = new (string, string)[LanguageHelper.GetTwoLetterNamesCount(language)];
        for (int variant = 0; variant < tags.Length; variant++)
        {
            string code = LanguageHelper.GetTwoLetterISOCodeFromLanguage(language, variant);
            tags[variant] = ($"<{code}>", $"</{code}>");
        }

        return tags;
    }

    private static Language FindDeviceLanguage()
    {
        // The culture gives only the language part, so a pt-BR device matches "pt".
        Language language = LanguageHelper.GetSystemLanguageFromCode(CultureInfo.CurrentUICulture.TwoLetterISOLanguageName);
        return Array.IndexOf(s_supported, language) < 0 ? FallbackLanguage : language;
    }
}
