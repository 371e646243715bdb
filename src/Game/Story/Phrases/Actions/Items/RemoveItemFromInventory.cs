using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Without a count it takes all of a stack, or one thing.</summary>
[Phrase("take {count} {item}")]
[Phrase("take {item}")]
public sealed class RemoveItemFromInventory : Action, IOnEnterHandler
{
    [Authored] private string filter = "~";
    [Authored] private ItemReference item = new();
    [Authored] private IntegerVariable? count;

    public void OnEnter(Transition? transition)
    {
        ItemUtility.TryRemoveItem(item, count == null ? -1 : count.IntegerValue, filter);
    }
}
