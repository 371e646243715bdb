using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Shows the same text as a localizer elsewhere, from its next change on. For makers of levels: see MenuYard.</summary>
public sealed class ReferencedTextLocalizator : Component
{
    [Authored] private TextLocalizator? localizator;

    public void OnTextLocalizatorChanged(TextLocalizator inLocalizator)
    {
        if (Entity.TryGet(out Text? text))
        {
            text.Content = inLocalizator.LocalizedString;
        }
    }

    protected override void OnEnabled()
    {
        if (localizator != null)
        {
            localizator.OnTextChanged.Add(OnTextLocalizatorChanged);
        }
    }

    protected override void OnDisabled()
    {
        if (localizator != null)
        {
            localizator.OnTextChanged.Remove(OnTextLocalizatorChanged);
        }
    }
}
