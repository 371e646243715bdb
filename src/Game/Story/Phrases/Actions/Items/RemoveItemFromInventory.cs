using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Without a count it takes one thing, or a whole stack: of what can lie in one, the build wants a count.</summary>
[Phrase("take {count} {item} [tagged {filter}]")]
[Phrase("take {item} [tagged {filter}]")]
public sealed class RemoveItemFromInventory : Action, IOnEnterHandler
{
    /// <summary>What it has to be tagged: see <see cref="TagLogicParser"/>.</summary>
    [Authored] private string filter = "~";
    [Authored, UsesName("item", CountedBy = "count")] private ItemReference item = new();
    [Authored] private IntegerVariable? count;

    public void OnEnter(Transition? transition)
    {
        ItemUtility.TryRemoveItem(item, count == null ? -1 : count.IntegerValue, filter);
    }
}
