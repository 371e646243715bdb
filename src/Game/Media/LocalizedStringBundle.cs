using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Localization;

/// <summary>
/// A text in several languages, which reads as the one of the current language wherever a text is expected. In content:
/// <c>{ en: "Crate", ru: "Ящик" }</c>.
/// </summary>
public sealed class LocalizedStringBundle : IContentValue
{
    private const string Missing = "No localization";

    private readonly List<LocalizedString> _strings = new();

    public LocalizedStringBundle(params LocalizedString[] strings)
    {
        _strings.AddRange(strings);
    }

    public static implicit operator string(LocalizedStringBundle bundle)
    {
        LocalizedString? found = bundle.GetString(LocalizationManager.CurrentLanguage)
            ?? bundle.GetString(LocalizationManager.DefaultLanguage)
            ?? bundle.GetString(LocalizationManager.FallbackLanguage);
        return found?.Value ?? Missing;
    }

    public static object ReadContent(ContentReader reader, Type type)
    {
        var bundle = new LocalizedStringBundle();
        reader.ReadProperties(code =>
        {
            Language language = LanguageHelper.GetSystemLanguageFromCode(code);
            if (language == Language.Unknown)
            {
                throw reader.Wrong($"'{code}' is no language");
            }

            bundle._strings.Add(new LocalizedString(reader.Read<string>(), language));
        });
        return bundle;
    }

    /// <summary>The first text of a language, or none.</summary>
    public LocalizedString? GetString(Language language)
    {
        foreach (LocalizedString entry in _strings)
        {
            if (entry.Language == language)
            {
                return entry;
            }
        }

        return null;
    }

    public override string ToString() => this;
}
