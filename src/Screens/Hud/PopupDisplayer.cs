using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Shows a text among the notices when an event calls it.</summary>
public sealed class PopupDisplayer : Component
{
    [Authored] private LocalizedStringBundle textToDisplay = new();

    public void Show() => EventManager.Instance.ShowNotice(textToDisplay);
}
