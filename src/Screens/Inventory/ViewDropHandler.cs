using Emberwold.Engine;

namespace Emberwold;

/// <summary>The world beside the windows: what is dropped there is thrown away.</summary>
public sealed class ViewDropHandler : Component, IDropHandler
{
    public bool IsAllowed(IconItem item, bool fromFastSlot) => ItemActions.CanDrop(item);

    public void OnItemDrop(IconItem item, bool fromFastSlot)
    {
        if (IsAllowed(item, fromFastSlot))
        {
            ItemActions.DropItem(item);
        }
    }
}
