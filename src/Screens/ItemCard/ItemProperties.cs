using System.Collections.Generic;
using System.Globalization;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>What an item is, weighs and costs, with a line for each thing that it does.</summary>
public sealed partial class ItemProperties : BaseUIWindow
{
    /// <summary>With the price as {0}.</summary>
    [Authored] private LocalizedStringBundle moneyString = new();

    /// <summary>Follows the price of a stack, with {0} for how many that is for.</summary>
    [Authored] private LocalizedStringBundle stackString = new();

    /// <summary>What stands there instead for what nobody may sell.</summary>
    [Authored] private LocalizedStringBundle questItemString = new();

    /// <summary>With the weight as {0}.</summary>
    [Authored] private LocalizedStringBundle weightString = new();
    [Authored] private Button inspect = null!;

    /// <summary>The lines are copies of it; it shows the weight itself, below them.</summary>
    [Authored] private ItemPropertiesLine line = null!;
    [Authored] private Text itemName = null!;
    [Authored] private Text description = null!;
    [Authored] private Text weight = null!;
    [Authored] private Text price = null!;

    /// <summary>Shows the picture that the item has in the lists.</summary>
    [Authored] private Image picture = null!;

    /// <summary>Goes back to its top for each item.</summary>
    [Authored] private ScrollView list = null!;
    [Authored] private AttachmentPanel attachments = null!;
    [Authored] private Description lineDescription = new();

    /// <summary>For what items bring along by names of their own.</summary>
    [Authored] private List<CustomLineDescription> customDescriptions = new();

    private readonly List<ItemPropertiesLine> lineHolder = new();
    private BaseItem? item;

    public override void OnCreate()
    {
        base.OnCreate();
        inspect.onClick.Add(Inspect);
    }

    public void Show(BaseItem shown)
    {
        bool isAnother = !ReferenceEquals(shown, item);
        item = shown;
        Refresh();
        if (isAnother)
        {
            list.VerticalPosition = 1f;
        }

        SetActive(true);
    }

    public override void Close()
    {
        item = null;
        Clear();
        SetActive(false);
    }

    /// <summary>Writes all anew: the item may have been used, loaded or fitted with something.</summary>
    public void Refresh()
    {
        if (item is null)
        {
            return;
        }

        Clear();
        itemName.Content = item.LocalizedName;
        weight.Content = Fill(weightString, item.TotalWeight);
        string stack = item.Count > 1 ? Fill(stackString, item.Count) : "";
        price.Content = item.IsQuestItem ? questItemString : Fill(moneyString, item.ScaledPrice) + stack;
        description.Content = item.ItemDescription.Length == 0 ? "" : Localize(item.ItemDescription);
        picture.Sprite = ObjectManager.Instance.GetTemplate(item.IconPath).IfExists()?.GetInChildren<Image>(true)?.Sprite;

        attachments.Resetup(item);
        AddProperties(item);
        line.Setup(
            lineDescription.Get(Description.Id.weight),
            item.TotalWeight.ToString("0.##", CultureInfo.InvariantCulture),
            ItemPropertiesLine.LineColor.Basic);
        line.Transform.SiblingIndex = line.Transform.Parent!.ChildCount - 1;
    }

    /// <summary>Keys and gamepad have taken a piece off: they go on at the next one, if there is another.</summary>
    public void GoOnFromPiece() => (attachments.FirstButton.IfExists() ?? inspect).InheritFocus();

    /// <summary>Has the player turn the item in his hand.</summary>
    public void Inspect()
    {
        if (item is not null)
        {
            ItemInspector.Instance.IfExists()?.SetVisible(item);
        }
    }

    protected override void OnEnabled()
    {
        EventManager.Instance.OnUseItem += NoteUse;
        EventManager.Instance.OnUpdatePlayerItemsWeight += NoteWeight;
        LocalizationManager.OnLanguageChanged.Add(Refresh);
    }

    protected override void OnDisabled()
    {
        EventManager.Instance.OnUseItem -= NoteUse;
        EventManager.Instance.OnUpdatePlayerItemsWeight -= NoteWeight;
        LocalizationManager.OnLanguageChanged.Remove(Refresh);
    }

    private static string Localize(string text)
    {
        return LocalizationManager.GetLocalized(text, LocalizationManager.CurrentLanguage, throwOnError: false);
    }

    private static string Fill(string format, float value) => string.Format(CultureInfo.InvariantCulture, format, value);

    private void NoteUse(BaseItem item) => Refresh();

    /// <summary>Units have come, gone or been loaded, perhaps those of the item on the card.</summary>
    private void NoteWeight(float kilograms) => Refresh();

    private void Clear()
    {
        foreach (ItemPropertiesLine made in lineHolder)
        {
            // The layout has no room for it from now on, not only when it is gone.
            made.Entity.SetActive(false);
            Objects.Destroy(made.Entity);
        }

        lineHolder.Clear();
    }

    private ItemPropertiesLine MakeLine()
    {
        ItemPropertiesLine made = line.Entity.Copy(line.Entity.Parent).Get<ItemPropertiesLine>()!;
        lineHolder.Add(made);
        return made;
    }
}
