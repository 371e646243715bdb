/*
 * Lets the picture of a quick slot be carried with the pointer and passes drops on it to the
 * slot's own handler. A drag starts only from a full frame; isCarried then lets the later drag
 * events through, and home keeps the way back until the end.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The picture in a quick slot: it can be dragged out, and what is dropped on it goes into the slot.</summary>
public sealed class QuickEquipmentFrameDropHandler : Component, IDropHandler, IDragBegin, IDrag, IDragEnd
{
    private Image image = null!;
    private EqupmentFrameQuickSelect frame = null!;
    private IDropHandler slot = null!;
    private DragHome home;
    private bool isCarried;

    /// <summary>
    /// Quest items are refused here, before the slot's own rule is asked.
    /// </summary>
    public bool IsAllowed(IconItem item, bool fromFastSlot) => !item.Item.IsQuestItem && slot.IsAllowed(item, fromFastSlot);

    public void OnItemDrop(IconItem item, bool fromFastSlot)
    {
        if (IsAllowed(item, fromFastSlot))
        {
            slot.OnItemDrop(item, fromFastSlot);
        }
    }

    public void OnDragBegin(PointerEvent pointer)
    {
        if (frame.Full)
        {
            isCarried = true;
            home = DragHome.Leave((RectTransform)Transform);
        }
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!isCarried)
        {
            return;
        }

        Transform.Position = new Vector3(pointer.Position, 0f);
        UIManager.UIColors colors = UIManager.Instance!.Colors;
        // The frame can empty while its picture is carried, so it is checked again before its icon
        // is offered to the target.
        image.Color = IconItem.GetCurrentHandler(pointer) is not { } target || !frame.Full
            ? colors.NowhereColor
            : target.IsAllowed(frame.IconItem!, fromFastSlot: true) ? colors.AllowedItemColor : colors.UnallowedItemColor;
    }

    public void OnDragEnd(PointerEvent pointer)
    {
        if (!isCarried)
        {
            return;
        }

        isCarried = false;
        IDropHandler? target = IconItem.GetCurrentHandler(pointer);
        image.Color = Color.White;
        home.Return((RectTransform)Transform);
        // The picture is home again by now, whatever the target does. Without a target, or with a
        // frame emptied meanwhile, nothing else happens.
        if (frame.Full)
        {
            target?.OnItemDrop(frame.IconItem!, fromFastSlot: true);
        }
    }

    protected override void OnCreated()
    {
        image = Entity.Get<Image>()!;
        frame = Entity.GetInParents<EqupmentFrameQuickSelect>()!;
        slot = frame.Entity.Get<SlotDropHandler>()!;
    }
}
