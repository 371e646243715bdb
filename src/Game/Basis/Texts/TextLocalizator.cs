using Emberwold.Engine;

namespace Emberwold.Localization;

/// <summary>Writes a text in the player's language into the text beside it, and again whenever the language changes.</summary>
public sealed class TextLocalizator : Component
{
    [Authored] private LocalizedStringBundle localizedString = new();
    [Authored] private GameEvent<TextLocalizator> onTextChanged = new();

    public LocalizedStringBundle LocalizedString
    {
        get => localizedString;
        set
        {
            localizedString = value;
            UpdateText();
        }
    }

    /// <summary>The text has just been written.</summary>
    public GameEvent<TextLocalizator> OnTextChanged => onTextChanged;

    public void UpdateText()
    {
        if (Entity.TryGet(out Text? text))
        {
            text.Content = localizedString;
        }

        onTextChanged.Raise(this);
    }

    protected override void OnEnabled()
    {
        UpdateText();
        LocalizationManager.OnLanguageChanged.Add(UpdateText);
    }

    protected override void OnDisabled() => LocalizationManager.OnLanguageChanged.Remove(UpdateText);
}
