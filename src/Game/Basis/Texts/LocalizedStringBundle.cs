using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold.Localization;

/// <summary>
/// A text in several languages, which reads as the one of the current language wherever a text is expected. In content:
/// <c>{ en: "Crate", ru: "Ящик", pt: "Caixote", es: "Cajón" }</c>.
/// </summary>
public sealed class LocalizedStringBundle : IContentValue, ICloneable
{
    internal const string Missing = "No localization";

    private readonly List<LocalizedString> localizedStrings = new();

    /// <summary>An empty text in each language of the game.</summary>
    public LocalizedStringBundle()
    {
        foreach (Language language in LocalizationManager.SupportedLanguages)
        {
            localizedStrings.Add(new LocalizedString("", language));
        }
    }

    public LocalizedStringBundle(params LocalizedString[] parameters)
    {
        localizedStrings.AddRange(parameters);
    }

    public int StringsCount => localizedStrings.Count;

    /// <summary>An empty text counts, too: it doesn't fall back to another language.</summary>
    public static implicit operator string(LocalizedStringBundle bundle)
    {
        LocalizedString? found = bundle.GetString(LocalizationManager.CurrentLanguage)
            ?? bundle.GetString(LocalizationManager.DefaultLanguage)
            ?? bundle.GetString(LocalizationManager.FallbackLanguage);
        return found?.Value ?? Missing;
    }

    public static object ReadContent(ContentReader reader, Type type)
    {
        var bundle = new LocalizedStringBundle([]);
        reader.ReadProperties(code =>
        {
            Language language = LanguageHelper.GetSystemLanguageFromCode(code);
            if (language == Language.Unknown)
            {
                throw reader.Wrong($"'{code}' is no language");
            }

            bundle.localizedStrings.Add(new LocalizedString(reader.Read<string>(), language));
        });

        // What reads the same in all languages, such as a number, is written in one.
        foreach (Language language in LocalizationManager.SupportedLanguages)
        {
            if (bundle.StringsCount > 1 && bundle.GetString(language) is null)
            {
                throw reader.Wrong($"the text has no '{LanguageHelper.GetTwoLetterISOCodeFromLanguage(language)}'");
            }
        }

        return bundle;
    }

    public static LocalizedStringBundle FromLanguageStringPairs(List<LanguageStringPair> pairs)
    {
        return FromLanguageStringPairs(pairs, new LocalizedStringBundle());
    }

    /// <summary>Puts the texts of a dialogue into a bundle, which is returned.</summary>
    public static LocalizedStringBundle FromLanguageStringPairs(List<LanguageStringPair> pairs, LocalizedStringBundle bundle)
    {
        foreach (LanguageStringPair pair in pairs)
        {
            bundle.AddString(pair.localizedString, pair.language);
        }

        return bundle;
    }

    /// <summary>Replaces what there is in that language.</summary>
    public void AddString(string text, Language language)
    {
        localizedStrings.RemoveAll(entry => entry.Language == language);
        localizedStrings.Add(new LocalizedString(text, language));
    }

    public void Clear() => localizedStrings.Clear();

    public object Clone() => new LocalizedStringBundle([.. localizedStrings]);

    public LocalizedString GetString(int index) => localizedStrings[index];

    /// <summary>The first text of a language, or none.</summary>
    public LocalizedString? GetString(Language language)
    {
        foreach (LocalizedString entry in localizedStrings)
        {
            if (entry.Language == language)
            {
                return entry;
            }
        }

        return null;
    }

    public List<LanguageStringPair> ToLanguageStringPair()
    {
        return localizedStrings.ConvertAll(
            entry => new LanguageStringPair { language = entry.Language, localizedString = entry.Value });
    }

    public override string ToString() => this;
}
