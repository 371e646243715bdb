using System.Collections.Generic;
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// An item or a stack on a screen: one record, one icon. A tap shows what can be done with it, a drag carries it. For keys
/// and gamepad it is a control like any other.
/// </summary>
public sealed partial class IconItem : Control, IPointerClick
{
    /// <summary>Row and column of its upper left cell in the grid that it lies in.</summary>
    public ItemSize position;

    [Authored] private Image m_image = null!;
    [Authored] private Text count = null!;

    /// <summary>What pointers hit. Highlights lie behind it and shine through.</summary>
    [Authored] private Graphic plate = null!;

    private static readonly Dictionary<BaseItem, IconItem> s_shown = new(ReferenceEqualityComparer.Instance);

    private Color plateColor;

    /// <summary>Of the picture while it isn't carried.</summary>
    private Color originalColor = Color.White;

    public BaseItem Item { get; private set; } = null!;

    public Image Image => m_image;

    public string Count => count.Content;

    /// <summary>The grid whose cells it covers. What is worn on the body covers none.</summary>
    public CellHolder? PlacedIn { get; internal set; }

    /// <summary>Whether the icon has ended, though its object lives until the end of the frame.</summary>
    public bool IsSpent { get; private set; }

    /// <summary>The last icon was tapped by a key or a gamepad, so what opens for it takes the focus.</summary>
    public static bool IsChosenByKeys { get; private set; }

    /// <summary>The one icon that shows this very item, or none.</summary>
    public static IconItem? Of(BaseItem item) => s_shown.GetValueOrDefault(item);

    public void Initialize(BaseItem item)
    {
        Item = item;
        s_shown[item] = this;
        if (item.IsStackable)
        {
            item.OnUpdateCount += UpdateTextLabel;
        }

        if (item is UsedItem used)
        {
            used.OnUseItem = UseUsedItem;
        }

        UpdateTextLabel(item.IsStackable ? item.Count : 0);
    }

    /// <summary>
    /// The only end of an icon. Its item may live on, in a container say, and no longer knows it. The focus goes on to the
    /// stack that it has joined.
    /// </summary>
    public void Spend(IconItem? stack = null)
    {
        if (IsSpent)
        {
            return;
        }

        if (IsFocused && stack != null)
        {
            stack.InheritFocus();
        }

        IsSpent = true;
        Forget();
        Item.OnUpdateCount -= UpdateTextLabel;
        if (Item is UsedItem used)
        {
            used.OnUseItem = null;
        }

        if (PlacedIn != null)
        {
            PlacedIn.RemoveIcon(this, countWeight: false);
        }

        PutBack();
        Objects.Destroy(Entity);
    }

    /// <summary>
    /// Moves its item into a list whose screen then shows it. A stack joins one of its kind, which ends the icon. Gives the item
    /// that has its units now.
    /// </summary>
    public BaseItem Join(ItemHolder holder)
    {
        BaseItem held = holder.Join(Item);
        if (!ReferenceEquals(held, Item))
        {
            Spend(Of(held));
        }

        return held;
    }

    /// <summary>Writes the number of items; a single one has none.</summary>
    public void UpdateTextLabel(int itemCount)
    {
        count.Content = itemCount < 2 ? "" : itemCount.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Frames have a plate of their own.</summary>
    public void ShowPlate(bool isShown) => plate.Color = isShown ? plateColor : plateColor.WithAlpha(0f);

    /// <summary>Whether somebody would take it.</summary>
    public void SetItemColor(bool allowed)
    {
        originalColor = allowed ? Color.White : UIManager.Instance!.Colors.UnallowedItemColor;
        m_image.Color = originalColor;
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        IsChosenByKeys = false;
        UIManager.Instance!.OnItemClick(this);
    }

    protected override void OnSubmit()
    {
        IsChosenByKeys = true;
        UIManager.Instance!.OnItemClick(this);
    }

    protected override void OnCreated() => plateColor = plate.Color;

    protected override void OnRemoved() => Forget();

    private void Forget()
    {
        if (Item is not null && Of(Item) == this)
        {
            s_shown.Remove(Item);
        }
    }

    /// <summary>A unit is gone. All who follow what the player uses hear of it.</summary>
    private void UseUsedItem()
    {
        EventManager.Instance.UseItem(Item);
        if (Item.Count < 1)
        {
            Spend();
        }
    }
}
