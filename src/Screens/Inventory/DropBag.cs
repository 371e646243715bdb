/*
 * Runs the window of a searched container: it shows the box's things as icons and moves them,
 * whole or split, between the box and the backpack. Open binds a box and Leave lets it go; m_Box
 * is null in between, so the moving methods and Refresh count on an open container. The box's
 * OnItemsChanged leads to Refresh, which redraws the cells, and the holder's weight callback
 * writes the weight and updates the recipes. Opening locks the input and closing unlocks it.
 */
using System.Globalization;
using System.Linq;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>
/// The window of a container that the player searches, beside his backpack. It shows the container's own list.
/// </summary>
public sealed partial class DropBag : Singleton<DropBag>, IContainerWindow, IInputLocker
{
    [Authored] private CanvasGroup view = null!;
    [Authored] private CellHolder cellHolder = null!;
    [Authored] private Text nameText = null!;

    /// <summary>The picture of the container's owner, or else its own; may be missing.</summary>
    [Authored] private Image? photo;
    [Authored] private Text weight = null!;
    [Authored] private Button takeAll = null!;

    /// <summary>The same at a workbench, where making something comes first.</summary>
    [Authored] private Button takeAllFromBench = null!;
    [Authored] private ScrollView m_scrollView = null!;

    /// <summary>With {0} for the weight.</summary>
    [Authored] private LocalizedStringBundle weightString = new();

    private Box? m_Box;

    /// <summary>The player has put something into the container. Of a part of a stack, that part.</summary>
    public event EventManager.ItemAction? OnGetItem;

    public bool isActive => view.Interactable;

    public CellHolder Grid => cellHolder;

    public Box? Box => m_Box;

    public void Open(Box box)
    {
        // Lets go of a container that is still open, while m_Box still points to it.
        SetActive(false);
        LayOutPlainly();
        m_Box = box;
        box.JoinStacks();
        box.OnItemsChanged += Refresh;
        nameText.Content = GetTitle(box);
        Photo.Show(photo, box.NpcProvider is NPC owner ? owner.GetPhoto : box.GetPhoto);
        Equpment.Instance!.SetActive(true);
        Inventory.Instance!.SetActive(true);
        // Active before the Refresh below, because UpdateTextLabel writes nothing while the window
        // is closed.
        SetActive(true);
        m_scrollView.VerticalPosition = 1f;
        Refresh();
        cellHolder.TakeFocus();
    }

    /// <summary>Opens only with a container: see <see cref="Open"/>.</summary>
    public void SetActive(bool enable)
    {
        if (enable == isActive)
        {
            return;
        }

        view.Show(enable);
        Disabler.SetCanvas(Entity, enable);
        if (enable)
        {
            EventManager.Instance.LockInput(this);
            return;
        }

        // Carried icons go home before Leave destroys the items in the cells and gives up the box.
        IconItem.EndAllDrags();
        Leave();
        EventManager.Instance.UnlockInput(this);
    }

    public void RemoveItemToInventory(IconItem icon, int count)
    {
        // Of a stack of 10 with a count of 3, 7 stay here and a copy with 3 goes to the backpack.
        // A count of 10 or more moves the icon itself.
        if (count < icon.Item.Count)
        {
            icon.Item.Count -= count;
            Inventory.Instance!.AddItem(icon.Item.Copy(count));
            Refresh();
        }
        else
        {
            TakeWhole(icon);
        }
    }

    public void AddItemFromInventory(IconItem icon, int count)
    {
        BaseItem item = icon.Item;
        if (count < item.Count)
        {
            item.Count -= count;
            // From here on item is the copy, so OnGetItem reports what was put in and not the rest
            // of the stack.
            item = item.Copy(count);
            m_Box!.AddItem(item);
            Inventory.Instance!.Weigh();
        }
        else
        {
            Inventory.Instance!.MoveIcon(icon);
            icon.Join(m_Box!);
            m_Box!.TellChange();
        }

        OnGetItem?.Invoke(item);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        cellHolder.OnUpdateWeight = UpdateTextLabel;
        takeAll.onClick.Add(TakeAll);
        takeAllFromBench.onClick.Add(TakeAll);
        BindCrafting();
    }

    protected override void OnEnabled()
    {
        ItemWindows.Container = this;
        EventManager.Instance.OnUseItem += NoteUse;
        EventManager.Instance.OnPropertiesPopupStateChanged += BlockTaking;
        EventManager.Instance.OnPreviewStateChanged += MakeWay;
        Workbench.OnWorkbanchOpened.Add(OnWorkbenchOpened);
        Workbench.OnWorkbanchClosed.Add(OnWorkbenchClosed);
    }

    protected override void OnStarted() => SetActive(false);

    protected override void OnDisabled()
    {
        SetActive(false);
        ItemWindows.Container = null;
        EventManager.Instance.OnUseItem -= NoteUse;
        EventManager.Instance.OnPropertiesPopupStateChanged -= BlockTaking;
        EventManager.Instance.OnPreviewStateChanged -= MakeWay;
        Workbench.OnWorkbanchOpened.Remove(OnWorkbenchOpened);
        Workbench.OnWorkbanchClosed.Remove(OnWorkbenchClosed);
    }

    /// <summary>The owner names it, if it has one.</summary>
    private static string GetTitle(Box box)
    {
        string name = box.NpcProvider is InteractionObject { GetName: { } owner } ? owner : box.GetName;
        return box.AdditionalText.Length > 0 ? $"{name}\n<size=14><color=ash>{box.AdditionalText}</color></size>" : name;
    }

    private void Leave()
    {
        Box? box = m_Box;
        m_Box = null;
        if (box != null)
        {
            // Unsubscribed before the box is closed, as a Refresh would fail with m_Box already
            // null.
            box.OnItemsChanged -= Refresh;
            cellHolder.DestroyItems();
            box.Close();
        }
    }

    private void TakeWhole(IconItem icon)
    {
        cellHolder.ReleaseIcon(icon);
        m_Box!.Take(icon.Item);
        Inventory.Instance!.AddIcon(icon);
    }

    /// <summary>Its button goes with the last thing, so the focus goes along with what is taken.</summary>
    private void TakeAll()
    {
        if (takeAll.IsFocused || takeAllFromBench.IsFocused)
        {
            // There is a first icon, because Refresh shows either button only while the container
            // has icons.
            cellHolder.Icons[0].InheritFocus();
        }

        // Walks through a copy of the list, since TakeWhole releases icons from the holder along
        // the way.
        cellHolder.Icons.ToList().ForEach(TakeWhole);
        AudioManager.Instance.IfExists()?.PlaySound(AudioManager.SoundName.onTakeAllClick);
        EventManager.Instance.OnTakeAllEvent();
    }

    /// <summary>Things can be used right out of the container.</summary>
    private void NoteUse(BaseItem item)
    {
        // Compared by reference, so an equal thing used from the backpack does not count as one
        // from here.
        if (m_Box == null || !m_Box.Items.Exists(held => ReferenceEquals(held, item)))
        {
            return;
        }

        // Using the last unit brings the count to 0 and the item leaves the box; from 3 to 2 only
        // the display changes.
        if (item.Count < 1)
        {
            m_Box.Take(item);
        }
        else
        {
            Refresh();
        }
    }

    private void Refresh()
    {
        cellHolder.Show(m_Box!.Items);
        cellHolder.RecalculateWeight();
        bool isAnythingThere = cellHolder.Icons.Count > 0;
        // At most one of the two shows: craftingRoot tells a bench from a plain container, and an
        // empty one has neither.
        takeAll.Entity.SetActive(isAnythingThere && !craftingRoot.IsSelfActive);
        takeAllFromBench.Entity.SetActive(isAnythingThere && craftingRoot.IsSelfActive);
    }

    private void BlockTaking(bool isCardOpen)
    {
        takeAll.Interactable = takeAllFromBench.Interactable = !isCardOpen;
        if (craftButton != null)
        {
            craftButton.Interactable = !isCardOpen;
        }
    }

    private void MakeWay(bool isPreviewShown)
    {
        if (isActive)
        {
            // Only the alpha changes, so isActive stays true and the container stays open behind
            // the preview.
            view.Alpha = isPreviewShown ? 0f : 1f;
        }
    }

    private void UpdateTextLabel()
    {
        if (isActive)
        {
            weight.Content = string.Format(CultureInfo.InvariantCulture, weightString, cellHolder.TotalWeight);
            // A new weight goes with new contents, so the recipes are looked up again here.
            UpdateDropdown();
        }
    }
}
