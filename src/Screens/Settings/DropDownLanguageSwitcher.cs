/*
 * Adds one entry per option to the Dropdown on the same entity, selects that of the current
 * language, and sets the current language whenever another entry is chosen.
 */
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Fills the list beside it with languages, and has the player's choice spoken from then on.</summary>
public sealed class DropDownLanguageSwitcher : Component
{
    [Authored] private List<Option> options = new();

    protected override void OnStarted()
    {
        if (!Entity.TryGet(out Dropdown? list))
        {
            return;
        }

        foreach (Option option in options)
        {
            list.Add(option.Name);
        }

        // A place in the list stands for the same place in options, so the Dropdown must have no
        // entries of its own beforehand. FindIndex gives −1 when no option has the current
        // language.
        list.Value = options.FindIndex(option => option.Language == LocalizationManager.CurrentLanguage);
        // Added only after Value has been set, so that first selection doesn't reach it.
        list.onChanged.Add(place => LocalizationManager.CurrentLanguage = options[place].Language);
    }

    public sealed class Option
    {
        public string Name = "";
        public Language Language = Language.English;
    }
}
