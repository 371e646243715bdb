using Emberwold.Engine;

namespace Emberwold;

/// <summary>Stands for the player himself: what is dropped there he uses.</summary>
public sealed class PlayerDropHandler : Component, IDropHandler
{
    public bool IsAllowed(IconItem item, bool fromFastSlot) => item.Item is UsedItem && item.Item.IsOwnedByPlayer;

    public void OnItemDrop(IconItem item, bool fromFastSlot)
    {
        if (IsAllowed(item, fromFastSlot))
        {
            ItemActions.UseItem(item);
        }
    }
}
