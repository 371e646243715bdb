/*
 * Moves items between a container, the icons of this window and the backpack, so that each lies in
 * one place at a time. Open closes what was open, turns the box's items into icons and shows the
 * window with the backpack and the worn things; SetActive(false) puts the items back and closes
 * the box. In between, the grid and not the box's list is what counts, and m_Box says whose things
 * they are. Changes made here end in Refresh, which updates the weight and the buttons.
 */
using System.Collections.Generic;
using System.Globalization;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>
/// The window of a container that the player searches, beside his backpack. While it is open the container's things are icons
/// here; closing gives them back. What has no picture stays in the container.
/// </summary>
public sealed partial class DropBag : Singleton<DropBag>, IContainerWindow, IInputLocker
{
    [Authored] private CanvasGroup view = null!;
    [Authored] private CellHolder cellHolder = null!;
    [Authored] private Text nameText = null!;
    [Authored] private Text weight = null!;
    [Authored] private Button takeAll = null!;

    /// <summary>The same at a workbench, where making something comes first.</summary>
    [Authored] private Button takeAllFromBench = null!;
    [Authored] private ScrollView m_scrollView = null!;

    /// <summary>With {0} for the weight.</summary>
    [Authored] private LocalizedStringBundle weightString = new();

    /// <summary>
    /// Set by Open and cleared by GiveBack; null means that there is nothing to give back.
    /// </summary>
    private Box? m_Box;

    /// <summary>The player has put something into the container. Of a part of a stack, that part.</summary>
    public event EventManager.ItemAction? OnGetItem;

    public bool isActive => view.Interactable;

    public CellHolder Grid => cellHolder;

    public Box? Box => m_Box;

    public void Open(Box box)
    {
        // A container that is still open gets its things back now, before m_Box is overwritten.
        SetActive(false);
        LayOutPlainly();
        m_Box = box;
        // An item leaves the box's list only if an icon was made for it, so nothing is lost and
        // nothing is held twice.
        box.Items.RemoveAll(item => cellHolder.CreateItem(item, countWeight: false) != null);
        nameText.Content = GetTitle(box);
        Equpment.Instance!.SetActive(true);
        Inventory.Instance!.SetActive(true);
        SetActive(true);
        m_scrollView.VerticalPosition = 1f;
        cellHolder.TakeFocus();
        // Comes after SetActive(true), because the weight label is written only while the window
        // is open.
        Refresh();
    }

    /// <summary>Opens only with a container: see <see cref="Open"/>.</summary>
    public void SetActive(bool enable)
    {
        // Repeated calls end here, so input is locked and unlocked once for each opening.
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

        // Drags end before GiveBack destroys the icons that may be held.
        IconItem.EndAllDrags();
        GiveBack();
        EventManager.Instance.UnlockInput(this);
    }

    /// <summary>
    /// Taking 4 of a stack of 10 leaves 6 here and makes a new icon for a copy of 4. Taking 10 or
    /// more moves the icon itself.
    /// </summary>
    public void RemoveItemToInventory(IconItem icon, int count)
    {
        if (count < icon.Item.Count)
        {
            icon.Item.Count -= count;
            Inventory.Instance!.CreateIcon(icon.Item.Copy(count), countWeight: true);
        }
        else
        {
            cellHolder.ReleaseIcon(icon);
            Inventory.Instance!.AddIcon(icon, countWeight: true);
        }

        Refresh();
    }

    public void AddItemFromInventory(IconItem icon, int count)
    {
        BaseItem item = icon.Item;
        if (count < item.Count)
        {
            item.Count -= count;
            item = item.Copy(count);
            cellHolder.CreateItem(item, countWeight: false);
            // The backpack keeps its icon, but the stack in it has shrunk, so its weight is
            // counted anew.
            Inventory.Instance!.Grid.RecalculateWeight();
        }
        else
        {
            Inventory.Instance!.MoveIcon(icon);
            cellHolder.AddIcon(icon, countWeight: false);
        }

        // In the case of a part, item is the copy by now, not the stack that stayed in the
        // backpack.
        OnGetItem?.Invoke(item);
        Refresh();
    }

    /// <summary>
    /// The box's own list holds only what got no icon, so the grid's things are added to a copy of
    /// it. Null means that the holder isn't the one open here.
    /// </summary>
    public List<BaseItem>? GetItemsOf(ItemHolder holder)
    {
        if (!ReferenceEquals(holder, m_Box))
        {
            return null;
        }

        var items = new List<BaseItem>(holder.Items);
        cellHolder.FillItems(items);
        return items;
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
        ItemWindows.Add(this);
        EventManager.Instance.OnUseItem += NoteUse;
        EventManager.Instance.OnPropertiesPopupStateChanged += BlockTaking;
        EventManager.Instance.OnPreviewStateChanged += MakeWay;
        Workbench.OnWorkbanchOpened.Add(OnWorkbenchOpened);
        Workbench.OnWorkbanchClosed.Add(OnWorkbenchClosed);
    }

    /// <summary>
    /// Closes a view that was authored open. There is no box yet, so nothing is given back.
    /// </summary>
    protected override void OnStarted() => SetActive(false);

    protected override void OnDisabled()
    {
        // Closing comes first, so that the container has its things back before the window leaves
        // ItemWindows.
        SetActive(false);
        ItemWindows.Remove(this);
        EventManager.Instance.OnUseItem -= NoteUse;
        EventManager.Instance.OnPropertiesPopupStateChanged -= BlockTaking;
        EventManager.Instance.OnPreviewStateChanged -= MakeWay;
        Workbench.OnWorkbanchOpened.Remove(OnWorkbenchOpened);
        Workbench.OnWorkbanchClosed.Remove(OnWorkbenchClosed);
    }

    /// <summary>The owner names it, if it has one.</summary>
    private static string GetTitle(Box box)
    {
        // An owner whose name is null leaves the title to the box.
        string name = box.NpcProvider is InteractionObject { GetName: { } owner } ? owner : box.GetName;
        return box.AdditionalText.Length > 0 ? $"{name}\n{box.AdditionalText}" : name;
    }

    private void GiveBack()
    {
        Box? box = m_Box;
        // Cleared before anything is handed back, so that a call arriving meanwhile finds no open
        // container and can't return the things again.
        m_Box = null;
        if (box != null)
        {
            cellHolder.Icons.ForEach(icon => box.AddItem(icon.Item));
            cellHolder.DestroyItems();
            box.Close();
        }
    }

    private void TakeAll()
    {
        // Walks a copy, because icons are released from the list on the way.
        foreach (IconItem icon in cellHolder.Icons.ToArray())
        {
            cellHolder.ReleaseIcon(icon);
            Inventory.Instance!.AddIcon(icon, countWeight: false);
        }

        // The icons were added without counting, so one count here covers them all.
        Inventory.Instance!.Grid.RecalculateWeight();
        AudioManager.Instance.IfExists()?.PlaySound(AudioManager.SoundName.onTakeAllClick);
        Refresh();
        EventManager.Instance.OnTakeAllEvent();
    }

    /// <summary>Things can be used right out of the container.</summary>
    private void NoteUse(BaseItem item)
    {
        // Compared by reference, so the use of an equal item lying elsewhere changes nothing here.
        IconItem? icon = cellHolder.Icons.Find(held => ReferenceEquals(held.Item, item));
        if (icon == null)
        {
            return;
        }

        // A used-up item must lose its icon, or closing would put an empty stack back into the
        // box.
        if (item.Count < 1)
        {
            cellHolder.ReleaseIcon(icon);
        }

        Refresh();
    }

    private void Refresh()
    {
        cellHolder.RecalculateWeight();
        bool isAnythingThere = cellHolder.Icons.Count > 0;
        // At most one of the two buttons is seen: craftingRoot decides which, and an empty grid
        // hides both.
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
            // Only the transparency changes. The window stays active, so the container keeps its
            // things out and input stays locked during the preview.
            view.Alpha = isPreviewShown ? 0f : 1f;
        }
    }

    private void UpdateTextLabel()
    {
        if (isActive)
        {
            weight.Content = string.Format(CultureInfo.InvariantCulture, weightString, cellHolder.TotalWeight);
            UpdateDropdown();
        }
    }
}
