/*
 * Stores a line as pairs of language and text, and picks the one to show by the player's language.
 * The parent group sets which languages belong here: equalizing drops pairs in others, adds
 * missing ones and sorts by language. In turn, SetPairs and ReplacePairs report the languages they
 * are given to the group, which may equalize all its members. Outside a group the pairs stay as
 * they were set.
 */
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Localization;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>A line of a talk in all its languages.</summary>
[MenuLocation("Dialogue system/Text statement")]
public class DialogueTextStatement : DialogueStatement
{
    [Authored] private List<LanguageStringPair> pairs = new();

    private DialogueStatementsGroup? parentGroup;

    /// <summary>In the language of the player, or none. A text that exists but is empty stays so.</summary>
    public string? Localized
    {
        // Only a missing pair or a null text leads on to the next language. If the current
        // language has "", that is returned and the default isn't asked.
        get => Find(LocalizationManager.CurrentLanguage)
            ?? Find(LocalizationManager.DefaultLanguage)
            ?? Find(LocalizationManager.FallbackLanguage);
    }

    /// <summary>The group of the machine that holds this one, or none.</summary>
    public DialogueStatementsGroup? ParentGroup
    {
        // Only a group that holds the statement directly counts, not one further out.
        get => FindHolder(ref parentGroup, static (group, statement) => group.Contains(statement, includeChildren: false));
    }

    public void SetLocalization(string text, Language language)
    {
        LanguageStringPair? known = pairs.Find(pair => pair.language == language);
        if (known is null)
        {
            pairs.Add(new LanguageStringPair(language, text));
        }
        else
        {
            // Changing the pair in place keeps one pair for the language.
            known.localizedString = text;
        }
    }

    /// <summary>
    /// The list is new but its pairs are shared, so a text changed through the copy changes here
    /// too.
    /// </summary>
    public List<LanguageStringPair> GetPairsCopy() => [.. pairs];

    public void SetPairs(List<LanguageStringPair> texts)
    {
        pairs.Clear();
        AddPairs(texts);
    }

    /// <summary>Texts in other languages stay.</summary>
    public void ReplacePairs(List<LanguageStringPair> texts)
    {
        // With English and Russian here and only Russian given, the old Russian pair goes and
        // English stays.
        pairs.RemoveAll(old => texts.Exists(pair => pair.language == old.language));
        AddPairs(texts);
    }

    public override void EqualizeLocalizationsWithParentGroup()
    {
        DialogueStatementsGroup? group = ParentGroup;
        if (group == null)
        {
            return;
        }

        pairs.RemoveAll(pair => !group.HasLocalization(pair.language));
        for (int i = 0; i < group.LocalizationsCount; i++)
        {
            Language language = group.GetLocalization(i);
            if (!pairs.Exists(pair => pair.language == language))
            {
                pairs.Add(new LanguageStringPair(language));
            }
        }

        pairs.Sort(static (first, second) => first.language.CompareTo(second.language));
    }

    private void AddPairs(List<LanguageStringPair> texts)
    {
        pairs.AddRange(texts);
        if (ParentGroup.IfExists() is { } group)
        {
            texts.ForEach(pair => group.AddLanguage(pair.language));
        }
    }

    private string? Find(Language language) => pairs.Find(pair => pair.language == language)?.localizedString;
}
