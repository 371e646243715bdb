/*
 * Changes the tags of one item in the player's bag, on entering the node. OnEnter picks the item
 * through Fits, by name and tag query, can put its tags back to the catalogue's, and then applies
 * tagsToChange in order.
 */
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>Changes the tags of something that the player carries.</summary>
[Phrase("tag {item} [tagged {query}]")]
[Phrase("tag {item} as new", Sets = "resetToOriginal: yes", IsWhole = true)]
[Phrase("tag {item} tagged {query} as new", Sets = "resetToOriginal: yes", IsWhole = true)]
public sealed class ChangeTag : Action, IOnEnterHandler
{
    [Authored] private ItemReference item = new();

    /// <summary>Before all else it gets back the tags that the catalogue gives it.</summary>
    [Authored] private bool resetToOriginal;

    /// <summary>What it has to be tagged: see <see cref="TagLogicParser"/>.</summary>
    [Authored] private string query = "~";
    /// <summary>
    /// Of two changes to the same tag, the later one decides.
    /// </summary>
    [Authored] private List<MetaTagChange> tagsToChange = new();

    public enum ChangeType
    {
        Add = 0,
        Remove = 1,
    }

    public void OnEnter(Transition? transition)
    {
        if (!item.IsSet)
        {
            Log.Error("No prefab name was set", this);
            return;
        }

        // Only the first match is changed; further items of the kind keep their tags.
        if (Bag.Instance!.Items.Find(Fits) is not { } held)
        {
            Log.Error($"No item with name {item.PrefabName} was found", this);
            return;
        }

        if (resetToOriginal)
        {
            held.Meta.Tags.Clear();
            // The set is emptied and refilled in place. Without a template it stays empty, and
            // only the changes below add to it.
            held.Meta.Tags.UnionWith(ItemCatalogue.FindTemplate(item.PrefabName)?.Meta.Tags ?? []);
        }

        foreach (MetaTagChange change in tagsToChange)
        {
            if (change.Tag == null)
            {
                // An entry without a tag is passed over, and the rest still apply.
                continue;
            }

            if (change.ChangeType == ChangeType.Add)
            {
                held.Meta.AddTag(change.Tag.Name);
            }
            else
            {
                held.Meta.RemoveTag(change.Tag.Name);
            }
        }
    }

    /// <summary>
    /// The query is evaluated only for items with the right name, and it sees the tags as they were
    /// before any reset.
    /// </summary>
    private bool Fits(BaseItem held) => held.PickUpPath == item.PrefabName && TagLogicParser.Evaluate(query, held.Meta.Tags);

    [Phrase("with {Tag}", Sets = "ChangeType: Add")]
    [Phrase("without {Tag}", Sets = "ChangeType: Remove")]
    public sealed class MetaTagChange
    {
        public ChangeType ChangeType;
        public MetaTag? Tag;
    }
}
