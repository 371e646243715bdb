using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>What is written on a note in a level.</summary>
public sealed class NoteMinigameTextProvider : Component
{
    [Authored] private LocalizedStringBundle title = new();
    [Authored] private LocalizedStringBundle[] pages = [new()];

    public LocalizedStringBundle Title => title;

    public LocalizedStringBundle[] Pages => pages;
}
