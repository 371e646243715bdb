namespace Emberwold.Localization;

/// <summary>A text in one language.</summary>
public sealed class LocalizedString(string value, Language language)
{
    public string Value { get; } = value;

    public Language Language { get; } = language;
}
