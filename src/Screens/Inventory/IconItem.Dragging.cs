using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <content>How the icon is dragged from place to place.</content>
public sealed partial class IconItem : IDragBegin, IDrag, IDragEnd
{
    /// <summary>
    /// A finger that begins its drag later after the press, in real seconds, scrolls the list. A mouse has a wheel for that.
    /// </summary>
    private const float dragDelay = 0.25f;

    private const float CarriedScale = 1.12f;
    private const float LandingTime = 0.12f;

    private static readonly List<IconItem> draggingItems = new();

    private DragHome home;
    private double clickTime;
    private bool scrolls;

    public static event Action? OnStartDrag;

    public static event Action? OnStopDrag;

    /// <summary>All that is being carried: one for each finger.</summary>
    public static IReadOnlyList<IconItem> DraggingItems
    {
        get
        {
            draggingItems.RemoveAll(static icon => icon == null);
            return draggingItems;
        }
    }

    public bool IsDragging => draggingItems.Contains(this);

    /// <summary>Before windows close: what is carried goes home, not where the pointer happens to be.</summary>
    public static void EndAllDrags()
    {
        while (DraggingItems.Count > 0)
        {
            draggingItems[^1].PutBack();
        }
    }

    /// <summary>What takes things at the pointer, or none. Pictures and labels belong to what they lie on.</summary>
    public static IDropHandler? GetCurrentHandler(PointerEvent pointer)
    {
        return pointer.Hit != null ? pointer.Hit.GetInParents<IDropHandler>() : null;
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        clickTime = Time.RealNow;
    }

    public void OnDragBegin(PointerEvent pointer)
    {
        scrolls = pointer.PointerId >= 0 && Time.RealNow > clickTime + dragDelay;
        if (scrolls)
        {
            pointer.Send(PointerEventKind.DragBegin, Entity.Parent);
            return;
        }

        // A pressed control shows that, and no longer the plate's own colour.
        base.OnPointerUp(pointer);
        draggingItems.Add(this);
        OnStartDrag?.Invoke();
        UIManager.Instance!.CloseActionsPopup();
        UIManager.Instance.SetItemBacklight(this);
        home = DragHome.Leave((RectTransform)Transform);
        Tweens.Kill(Transform);
        Transform.LocalScale = new Vector3(CarriedScale, CarriedScale, 1f);
        ShowPlate(true);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (scrolls)
        {
            pointer.Send(PointerEventKind.Drag, Entity.Parent);
        }
        else if (IsDragging)
        {
            Transform.Position = new Vector3(pointer.Position, 0f);
            IDropHandler? target = GetCurrentHandler(pointer);
            UIManager.UIColors colors = UIManager.Instance!.Colors;
            (m_image.Color, plate.Color) = target is null
                ? (colors.NowhereColor, plateColor)
                : target.IsAllowed(this, fromFastSlot: false)
                    ? (colors.AllowedItemColor, colors.AllowedPlateColor)
                    : (colors.UnallowedItemColor, colors.UnallowedPlateColor);
        }
    }

    public void OnDragEnd(PointerEvent pointer)
    {
        if (scrolls)
        {
            pointer.Send(PointerEventKind.DragEnd, Entity.Parent);
        }
        else if (IsDragging)
        {
            // First home, then on: a drop that does nothing leaves all as it was.
            IDropHandler? target = GetCurrentHandler(pointer);
            PutBack();
            target?.OnItemDrop(this, fromFastSlot: false);
        }
    }

    /// <summary>Ends a drag without a drop.</summary>
    public void PutBack()
    {
        if (!draggingItems.Remove(this))
        {
            return;
        }

        m_image.Color = originalColor;
        home.Return((RectTransform)Transform);
        ShowPlate(PlacedIn != null);
        Tweens.Scale(Transform, Vector3.One, LandingTime).OnRealTime();
        ItemActions.ChangeItemBacklight(this, false);
        OnStopDrag?.Invoke();
    }
}
