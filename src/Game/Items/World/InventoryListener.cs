using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>
/// Tells machines what enters and leaves the backpack, by events such as "Added_Notebook" and "Removed_Notebook".
/// </summary>
public sealed class InventoryListener : Component
{
    protected override void OnEnabled()
    {
        Bag.OnAddItem += OnAddItem;
        Bag.OnDropItem += OnRemoveItem;
        Bag.OnRemoveItem += OnRemoveItem;
    }

    protected override void OnDisabled()
    {
        Bag.OnAddItem -= OnAddItem;
        Bag.OnDropItem -= OnRemoveItem;
        Bag.OnRemoveItem -= OnRemoveItem;
    }

    private static void OnAddItem(BaseItem item) => StateMachine.InvokeEventGlobal("Added_" + item.PrefabName, null);

    private static void OnRemoveItem(BaseItem item) => StateMachine.InvokeEventGlobal("Removed_" + item.PrefabName, null);
}
