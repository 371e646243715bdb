/*
 * Turns codes into languages and back by walking one table from the top. LocalizationManager
 * builds its tags from it, and LocalizedStringBundle reads its content keys through it.
 */
namespace Emberwold;

/// <summary>The two-letter codes by which texts and data name the languages.</summary>
public static class LanguageHelper
{
    /// <summary>
    /// Row order counts: a variant is the place among a language's own rows, so "pt" is 0 and
    /// "pt-br" is 1.
    /// </summary>
    private static readonly (string Code, Language Language)[] s_codes =
    [
        ("en", Language.English),
        ("ru", Language.Russian),
        ("pt", Language.Portuguese),
        ("pt-br", Language.Portuguese),
        ("es", Language.Spanish),
    ];

    public static Language GetSystemLanguageFromCode(string code)
    {
        foreach ((string known, Language language) in s_codes)
        {
            if (string.Equals(known, code, System.StringComparison.OrdinalIgnoreCase))
            {
                return language;
            }
        }

        return Language.Unknown;
    }

    /// <summary>The code of a language; Portuguese has a second one.</summary>
    public static string GetTwoLetterISOCodeFromLanguage(Language language, int variant = 0)
    {
        foreach ((string code, Language known) in s_codes)
        {
            // The count drops only on rows of the wanted language, because && skips it elsewhere.
            if (known == language && variant-- == 0)
            {
                return code;
            }
        }

        return "en";
    }

    /// <summary>
    /// Must equal the language's rows in the table; a variant beyond them would come back as "en".
    /// </summary>
    public static int GetTwoLetterNamesCount(Language language) => language == Language.Portuguese ? 2 : 1;
}
