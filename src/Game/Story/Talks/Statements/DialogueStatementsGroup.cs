/*
 * Holds one list of languages for the text statements inside it. A change to the list makes every
 * statement in the group match it: texts in a removed language are dropped, and missing languages
 * get a pair of their own. The statements do this themselves, by asking the group for its
 * languages.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>Keeps all its statements in the same languages.</summary>
[MenuLocation("Dialogue statements group")]
public sealed class DialogueStatementsGroup : Group
{
    [Authored] private List<Language> languages = [Language.English, Language.Russian];

    public int LocalizationsCount => languages.Count;

    public Language GetLocalization(int index) => languages[index];

    public bool HasLocalization(Language language) => languages.Contains(language);

    public void AddLanguage(Language language)
    {
        // A language already known changes nothing, so the members are spared a needless pass.
        if (!languages.Contains(language))
        {
            languages.Add(language);
            EqualizeAll();
        }
    }

    public void RemoveLanguage(Language language)
    {
        if (languages.Remove(language))
        {
            EqualizeAll();
        }
    }

    public override bool CanBeAdded(Type type) => typeof(DialogueTextStatement).IsAssignableFrom(type);

    public override StateMachineObject? CreateSubObject(Type type)
    {
        // The base comes first, because the new statement looks for the group that contains it.
        StateMachineObject? made = base.CreateSubObject(type);
        (made.IfExists() as DialogueStatement)?.EqualizeLocalizationsWithParentGroup();
        return made;
    }

    private void EqualizeAll()
    {
        foreach (StateMachineObject member in Members)
        {
            (member.IfExists() as DialogueStatement)?.EqualizeLocalizationsWithParentGroup();
        }
    }
}
