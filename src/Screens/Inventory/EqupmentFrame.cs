/*
 * Ties a wear slot to the icon shown in it. A change of the slot calls ShowItem, which drops the
 * former icon and sets that of the new item. A body frame then takes the icon in as its child,
 * while a quick slot leaves it where it is. Setting and removing both end in Refresh, which needs
 * a SlotDropHandler on the same entity.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>One place of the body, with the icon of what is worn there.</summary>
public class EqupmentFrame : Component
{
    private const float Margin = 8f;

    [Authored] private WearTypes wearType;

    /// <summary>Shown while nothing is worn here.</summary>
    [Authored] private Graphic? emptyMark;

    /// <summary>
    /// Made when Slot is first read, so the equipment screen can register it whether or not this
    /// frame was created before.
    /// </summary>
    private WearSlot? slot;

    /// <summary>What the frame shows.</summary>
    public WearSlot Slot => slot ??= new WearSlot(wearType);

    public WearTypes WearType => wearType;

    public Image? Mark => emptyMark as Image;

    public IconItem? IconItem { get; private set; }

    public bool Full => IconItem != null && !IconItem.IsSpent;

    public bool Holds(BaseItem item) => ReferenceEquals(Slot.Item, item);

    public virtual void SetIcon(IconItem item)
    {
        IconItem = item;
        if (!Slot.IsQuick)
        {
            TakeIn(item);
        }

        Refresh();
    }

    public virtual void RemoveIcon()
    {
        if (IconItem != null)
        {
            // Undoes the quarter turn that TakeIn gives a hand weapon.
            IconItem.Transform.LocalRotation = Quaternion.Identity;
        }

        IconItem = null;
        Refresh();
    }

    protected override void OnCreated() => Slot.OnChanged += ShowItem;

    protected override void OnStarted() => Refresh();

    private void ShowItem()
    {
        RemoveIcon();
        if (Slot.Item is { } item && IconItem.Of(item).IfExists() is { } icon)
        {
            SetIcon(icon);
        }
    }

    private void Refresh()
    {
        if (emptyMark != null)
        {
            emptyMark.ComponentEnabled = !Full;
        }

        Entity.Get<SlotDropHandler>()!.UpdateBack();
    }

    /// <summary>What is held in a hand stands upright, so its width and height change places.</summary>
    private void TakeIn(IconItem item)
    {
        if (item.PlacedIn != null)
        {
            item.PlacedIn.RemoveIcon(item, countWeight: false);
        }

        item.ShowPlate(false);
        var area = (RectTransform)item.Transform;
        Vector2 size = ((RectTransform)Transform).Size - new Vector2(Margin);
        bool isUpright = BaseItem.IsCompatibleWearTypes(wearType, Equpment.HandWeapons);
        area.SetParent(Transform, keepWorldPose: false);
        area.AnchorMin = area.AnchorMax = area.Pivot = new Vector2(0.5f);
        area.AnchoredPosition = Vector2.Zero;
        // A frame of 60 by 200 leaves 52 by 192. For a hand the icon gets 192 by 52, and the turn
        // by -90 degrees makes it fit again.
        area.SizeDelta = isUpright ? new Vector2(size.Y, size.X) : size;
        area.LocalEulerAngles = new Vector3(0f, 0f, isUpright ? -90f : 0f);
    }
}
