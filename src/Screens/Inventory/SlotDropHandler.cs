using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A frame of the equipment as a place to drop things: they are worn there. Frames that fit what is carried turn green.
/// </summary>
public sealed class SlotDropHandler : Component, IDropHandler
{
    [Authored] private Image image = null!;
    [Authored] private Color emptyColor;
    [Authored] private Color wornColor;
    [Authored] private Color fittingColor;

    private EqupmentFrame? frame;

    private EqupmentFrame Frame => frame == null ? frame = Entity.Get<EqupmentFrame>()! : frame;

    /// <summary>What a drop would do right here, not what some other frame would take.</summary>
    public bool IsAllowed(IconItem item, bool fromFastSlot)
    {
        return item.Item.IsUsableDueToOwnership && !item.Item.IsWeared && CanWear(item)
            && (Frame.Slot.IsQuick || !Frame.Full);
    }

    public void OnItemDrop(IconItem item, bool fromFastSlot)
    {
        if (!IsAllowed(item, fromFastSlot))
        {
            return;
        }

        // A second stack of what lies in a quick slot joins the first.
        bool isQuick = Frame.Slot.IsQuick;
        if (isQuick && item.Item.wearState == WearState.Bag && Equpment.Instance!.HasSimilarQuickItemEquiped(item.Item))
        {
            ItemActions.BagTake(item, takeAll: true);
            return;
        }

        if (isQuick && !Equpment.Instance!.CanPutOnQuickSelect)
        {
            ItemActions.EqupmentTakeOff(Frame.IconItem!, updatePositions: true, playSound: false);
        }

        ItemActions.Equip(item, Frame.WearType);
    }

    public void UpdateBack()
    {
        bool fits = false;
        foreach (IconItem carried in IconItem.DraggingItems)
        {
            fits |= IsAllowed(carried, fromFastSlot: false);
        }

        image.Color = fits ? fittingColor : Frame.Full ? wornColor : emptyColor;
    }

    protected override void OnCreated()
    {
        IconItem.OnStartDrag += UpdateBack;
        IconItem.OnStopDrag += UpdateBack;
    }

    protected override void OnRemoved()
    {
        IconItem.OnStartDrag -= UpdateBack;
        IconItem.OnStopDrag -= UpdateBack;
    }

    private bool CanWear(IconItem item)
    {
        return Frame.Slot.IsOpen && BaseItem.IsCompatibleWearTypes(Frame.WearType, item.Item.WearType);
    }
}
