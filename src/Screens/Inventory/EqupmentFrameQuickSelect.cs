using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A quick slot: shows a thing that stays in the backpack, in the equipment and on the HUD. One key or tap uses one unit of it.
/// </summary>
public sealed class EqupmentFrameQuickSelect : EqupmentFrame
{
    /// <summary>Each place in which the slot appears has a picture and a number.</summary>
    [Authored] private List<Image> image = new();
    [Authored] private List<Text> counter = new();

    /// <summary>A tap there uses the thing.</summary>
    [Authored] private EventTrigger? useTrigger;

    /// <summary>A tap there shows what can be done with it.</summary>
    [Authored] private EventTrigger? showActionsTrigger;

    /// <summary>The number of its key, 1 to 5.</summary>
    [Authored] private int m_index = -1;

    private BaseItem? shown;

    public enum STATE
    {
        None = 0,

        /// <summary>Taps do nothing, for the HUD is being arranged.</summary>
        Lock = 1,
    }

    [field: RunTimeOnly]
    public STATE State { get; set; }

    public override void SetIcon(IconItem item)
    {
        Forget();
        base.SetIcon(item);
        shown = item.Item;
        shown.OnUpdateCount += UpdateFrame;
        image.ForEach(picture => picture.Sprite = item.Image.Sprite);
        image.ForEach(static picture => picture.ComponentEnabled = true);
        UpdateFrame(shown.Count);
    }

    public override void RemoveIcon()
    {
        Forget();
        base.RemoveIcon();
        image.ForEach(static picture => picture.ComponentEnabled = false);
        counter.ForEach(static number => number.Content = "");
    }

    public void UseItemByButton(int index)
    {
        if (index == m_index)
        {
            UseItem();
        }
    }

    protected override void OnEnabled() => EventManager.Instance.OnUseSlot += UseItemByButton;

    protected override void OnStarted()
    {
        base.OnStarted();
        useTrigger.IfExists()?.Add(PointerEventKind.Click, UseItemByClick);
        showActionsTrigger.IfExists()?.Add(PointerEventKind.Click, ShowAction);
        if (!Full)
        {
            RemoveIcon();
        }
    }

    protected override void OnDisabled() => EventManager.Instance.OnUseSlot -= UseItemByButton;

    private void UseItemByClick(PointerEvent pointer)
    {
        if (State == STATE.None)
        {
            UseItem();
        }
    }

    private void ShowAction(PointerEvent pointer)
    {
        if (State == STATE.None && Full)
        {
            UIManager.Instance!.OnItemClick(IconItem!);
        }
    }

    private void UseItem()
    {
        if (Full)
        {
            ItemActions.UseItem(IconItem!);
        }
    }

    private void UpdateFrame(int count)
    {
        if (count < 1)
        {
            RemoveIcon();
            Log.Info($"UpdateQuickSelect counter {Equpment.Instance!.QuickFrames.Count(static frame => frame.Full)}");
            return;
        }

        string number = count.ToString(CultureInfo.InvariantCulture);
        counter.ForEach(label => label.Content = number);
    }

    private void Forget()
    {
        if (shown is not null)
        {
            shown.OnUpdateCount -= UpdateFrame;
            shown = null;
        }
    }
}
