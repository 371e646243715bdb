/*
 * Makes an item from the catalogue, announces it, tags it and puts it into the player's bag.
 * GivenItems does the making, tagging and giving, while OnEnter decides how many there are and
 * whether they come as one stack or singly.
 */
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold.WorldMachine;

[Phrase("give {count} {item} [with {tagsToSet}]")]
[Phrase("give {item} [with {tagsToSet}]")]
[Phrase("give {count} {item} without {tagsToRemove}")]
[Phrase("give {item} without {tagsToRemove}")]
public sealed class AddItemToInventory : Action, IOnEnterHandler
{
    [Authored] private ItemReference item = new();

    /// <summary>Without it, as many as the catalogue has in one.</summary>
    [Authored] private IntegerVariable? count;
    [Authored] private List<MetaTag> tagsToSet = new();
    [Authored] private List<MetaTag> tagsToRemove = new();

    public void OnEnter(Transition? transition)
    {
        if (GivenItems.Make(item, this) is not { } given)
        {
            return;
        }

        DialogueWindowsManager.Instance.IfExists()?.TellOfItem(given, count == null ? given.Count : count.IntegerValue);
        GivenItems.AddTags(given, tagsToSet);
        // Removal comes second, so a tag that is in both lists ends up removed.
        GivenItems.RemoveTags(given, tagsToRemove);
        if (count == null || given.IsStackable)
        {
            given.Count = count == null ? given.Count : count.IntegerValue;
            GivenItems.Give(given);
            return;
        }

        // What doesn't stack comes one by one.
        for (int i = 0; i < count.IntegerValue; i++)
        {
            // A count of 3 gives three copies of one each, though they were announced together
            // above; a count of 0 gives none.
            GivenItems.Give(given.Copy(1));
        }
    }
}
