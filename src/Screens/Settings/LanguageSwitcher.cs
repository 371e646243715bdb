using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Changes to one language when a button calls it. For makers of levels: see MenuYard.</summary>
public sealed class LanguageSwitcher : Component
{
    [Authored] private Language language = Language.English;

    public void Switch() => LocalizationManager.CurrentLanguage = language;
}
