using System;
using System.Globalization;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>
/// Shows an item over the whole screen. It turns slowly until the player turns it himself, and what is written on it can be
/// read, page by page.
/// </summary>
public sealed partial class ItemInspector : Singleton<ItemInspector>, ITopWindow
{
    [Authored] private CanvasGroup view = null!;
    [Authored] private RawImage image = null!;
    [Authored] private Camera cameraToRender = null!;

    /// <summary>Active while an item is shown, with the camera.</summary>
    [Authored] private Transform disablable = null!;
    [Authored] private CanvasGroup textGroup = null!;
    [Authored] private Button showTextButton = null!;
    [Authored] private TextLocalizator? showTextLabel;

    /// <summary>For what is written on, and for what can only be told about.</summary>
    [Authored] private LocalizedStringBundle readText = new();
    [Authored] private LocalizedStringBundle aboutText = new();
    [Authored] private Button nextButton = null!;
    [Authored] private Button previousButton = null!;
    [Authored] private Text text = null!;
    [Authored] private Text itemName = null!;

    /// <summary>Which page of how many is open.</summary>
    [Authored] private Text pageNumber = null!;

    /// <summary>The text goes back to its top on each page.</summary>
    [Authored] private ScrollView textList = null!;

    /// <summary>How far the item moves aside for the text, in layout units.</summary>
    [Authored] private float textShift = 200f;

    private BaseItem? itemToShow;
    private string[] pages = [];
    private int currentPage;

    public bool IsVisible { get; private set; }

    /// <summary>The player has this page of such an item before him; a negative page stands for any.</summary>
    public bool IsReading(BaseItem item, int page)
    {
        return IsVisible && itemToShow!.PrefabName == item.PrefabName && (page < 0 || page == currentPage);
    }

    public void SetVisible(BaseItem item)
    {
        itemToShow = item;
        disablable.Entity.SetActive(true);
        itemName.Content = item.LocalizedName;
        Entity? template = ObjectManager.Instance.GetTemplate(item.PickUpPath);
        TakeModel(item, template);
        pages = FillPages(item, template);
        SetTextState(false);
        SetPage(0);
        bool isForSale = UIManager.Instance.IfExists() is { ShopActive: true };
        bool canRead = !isForSale || template.IfExists()?.Get<TextReadDisallower>() == null;
        showTextButton.Entity.SetActive(pages.Length > 0 && canRead);
        if (showTextLabel != null)
        {
            showTextLabel.LocalizedString = item.Preview is null ? aboutText : readText;
        }

        nextButton.Entity.SetActive(pages.Length > 1);
        previousButton.Entity.SetActive(pages.Length > 1);
        pageNumber.Entity.SetActive(pages.Length > 1);
        if (!IsVisible)
        {
            SetView(true);
        }
    }

    public void Hide()
    {
        if (IsVisible)
        {
            disablable.Entity.SetActive(false);
            SetView(false);
        }
    }

    public void GoBack() => Hide();

    /// <summary>Opens the text, or closes it. Whoever waits for the item to be read hears of it.</summary>
    public void SetTextState(bool isOpen)
    {
        Show(textGroup, isOpen);
        ((RectTransform)image.Transform).AnchoredPosition = new Vector2(isOpen ? -textShift : 0f, 0f);
        if (!isOpen || ObjectManager.Instance.GetTemplate(itemToShow!.PickUpPath).IfExists() is not { } template)
        {
            return;
        }

        foreach (IReadHandler handler in template.GetAll<IReadHandler>())
        {
            try
            {
                handler.OnStartReading();
            }
            catch (Exception error)
            {
                Log.Error($"Error invoking handler {error.Message} {error.StackTrace}", this);
            }
        }
    }

    /// <summary>Goes to the nearest page that there is.</summary>
    public void SetPage(int page)
    {
        if (pages.Length == 0)
        {
            return;
        }

        currentPage = Math.Clamp(page, 0, pages.Length - 1);
        text.Content = Localize(pages[currentPage]);
        pageNumber.Content = $"{currentPage + 1} / {pages.Length}";
        previousButton.Interactable = currentPage > 0;
        nextButton.Interactable = currentPage < pages.Length - 1;
        textList.VerticalPosition = 1f;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Show(view, false);
    }

    protected override void OnStarted()
    {
        Entity.GetInChildren<ItemInspectorSwipePanel>(includeInactive: true)!.OnDragEvent.Add(OnDrag);
        showTextButton.onClick.Add(() => SetTextState(!textGroup.Interactable));
        nextButton.onClick.Add(() => SetPage(currentPage + 1));
        previousButton.onClick.Add(() => SetPage(currentPage - 1));
    }

    protected override void OnEnabled()
    {
        ItemContext.IsReading = IsReading;
        UpdateManager.RegisterUpdateHandler(DrawModel);
        EventManager.Instance.OnPlayerDie += HideFromDead;
        LocalizationManager.OnLanguageChanged.Add(WriteAgain);
    }

    protected override void OnDisabled()
    {
        Hide();
        ItemContext.IsReading = null;
        UpdateManager.UnregisterUpdateHandler(DrawModel);
        EventManager.Instance.OnPlayerDie -= HideFromDead;
        LocalizationManager.OnLanguageChanged.Remove(WriteAgain);
    }

    private static string Localize(string all)
    {
        return LocalizationManager.GetLocalized(all, LocalizationManager.CurrentLanguage, throwOnError: false);
    }

    private static void Show(CanvasGroup group, bool isShown)
    {
        group.Alpha = isShown ? 1f : 0f;
        group.Interactable = isShown;
        group.BlocksPointer = isShown;
    }

    /// <summary>The item's pages, or its description as the only one. What the template knows stands in for {0}, {1} …</summary>
    private static string[] FillPages(BaseItem item, Entity? template)
    {
        string[] filled = item.Preview is { } preview ? (string[])preview.Clone() : [item.ItemDescription];
        object[] values = template == null
            ? []
            : template!.GetAll<IDescriptionStringProvider>().ConvertAll(object (provider) => provider.Value).ToArray();
        try
        {
            for (int i = 0; i < filled.Length; i++)
            {
                filled[i] = string.Format(CultureInfo.InvariantCulture, filled[i], values);
            }
        }
        catch (FormatException error)
        {
            Log.Error($"Error filling description {error.Message} {error.StackTrace}");
        }

        return filled;
    }

    private void SetView(bool isShown)
    {
        IsVisible = isShown;
        Show(view, isShown);
        EventManager.Instance.SetCameraRenderingState(isShown);
        EventManager.Instance.SendPreviewStateChanged(isShown);
        Disabler.SetState(Entity, isShown);
        WindowStack.Set(this, isShown);
    }

    private void HideFromDead(Player player) => Hide();

    private void WriteAgain()
    {
        if (IsVisible)
        {
            itemName.Content = itemToShow!.LocalizedName;
            SetPage(currentPage);
        }
    }
}
