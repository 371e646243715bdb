using System;

namespace Emberwold;

/// <summary>The two-letter codes by which texts and data name the languages. Some are those of an older standard.</summary>
public static class LanguageHelper
{
    private const string SecondPortuguese = "pt-br";

    /// <summary>In the order of <see cref="Language"/>; the rest of the languages have none.</summary>
    private static readonly string[] s_codes =
    [
        "af", "ar", "eu", "by", "bg", "ca", "zh", "cs", "da", "nl", "en", "et", "fo", "fi", "fr", "de", "el", "iw", "hu", "is",
        "in", "it",
        "ja", "ko", "lv", "lt", "no", "pl", "pt", "ro", "ru", "sh", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi",
    ];

    public static Language GetSystemLanguageFromCode(string code)
    {
        if (code.Equals(SecondPortuguese, StringComparison.OrdinalIgnoreCase))
        {
            return Language.Portuguese;
        }

        for (int i = 0; i < s_codes.Length; i++)
        {
            if (s_codes[i].Equals(code, StringComparison.OrdinalIgnoreCase))
            {
                return (Language)i;
            }
        }

        return Language.Unknown;
    }

    /// <summary>The code of a language, or the English one where it has none; Portuguese has a second variant.</summary>
    public static string GetTwoLetterISOCodeFromLanguage(Language language, int variant = 0)
    {
        if (language == Language.Portuguese && variant != 0)
        {
            return SecondPortuguese;
        }

        return (uint)language < s_codes.Length ? s_codes[(int)language] : "en";
    }

    public static int GetTwoLetterNamesCount(Language language) => language == Language.Portuguese ? 2 : 1;
}
