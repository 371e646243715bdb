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

    public void Initialize(BaseItem item)
    {
        Item = item;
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

    /// <summary>The only end of an icon. Its item may live on, in a container say, and no longer knows it.</summary>
    public void Spend()
    {
        if (IsSpent)
        {
            return;
        }

        IsSpent = true;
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

    /// <summary>Takes one unit away and tells all who follow what the player uses.</summary>
    private void UseUsedItem()
    {
        EventManager.Instance.UseItem(this);
        if (Item.Count < 1)
        {
            Spend();
        }
    }
}
