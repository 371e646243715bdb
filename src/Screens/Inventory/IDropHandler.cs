namespace Emberwold;

/// <summary>Something on which an item can be dropped.</summary>
public interface IDropHandler
{
    /// <summary>Called for whatever is dropped here, allowed or not.</summary>
    /// <param name="fromFastSlot">It was dragged out of its quick slot, not out of a list.</param>
    void OnItemDrop(IconItem item, bool fromFastSlot);

    /// <summary>Whether the drop would do something. Shown while the item is carried.</summary>
    bool IsAllowed(IconItem item, bool fromFastSlot);
}
