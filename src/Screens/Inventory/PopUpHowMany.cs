using System;
using System.Globalization;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Asks how many of a stack are meant. The slider goes in whole numbers from one to all.</summary>
public sealed class PopUpHowMany : BaseUIWindow
{
    [Authored] private Slider m_slider = null!;
    [Authored] private Text countLabel = null!;
    [Authored] private Text itemName = null!;
    [Authored] private Image picture = null!;
    [Authored] private Button confirmButton = null!;
    [Authored] private Button selectAllButton = null!;
    [Authored] private Button closeButton = null!;

    /// <summary>With {0} for the chosen number and {1} for all.</summary>
    [Authored] private LocalizedStringBundle countString = new();

    private IconItem? curItem;
    private Response? action;

    /// <summary>The key that has opened it is still going down.</summary>
    private bool isNew;

    /// <summary>Never called for a stack that has gone meanwhile.</summary>
    public delegate void Response(IconItem item, int count);

    protected override bool IsOverOthers => true;

    public override void OnCreate()
    {
        base.OnCreate();
        m_slider.onChanged.Add(UpdateTextCount);
        confirmButton.onClick.Add(Confirm);
        selectAllButton.onClick.Add(SelectAll);
        closeButton.onClick.Add(Close);
    }

    public void Open(IconItem item, Response action)
    {
        curItem = item;
        this.action = action;
        m_slider.Min = 1f;
        m_slider.Max = item.Item.Count;
        m_slider.Value = 1f;
        UpdateTextCount(1f);
        itemName.Content = item.Item.LocalizedName;
        picture.Sprite = item.Image.Sprite;
        SetActive(true);
        isNew = true;
        if (IconItem.IsChosenByKeys)
        {
            m_slider.Focus();
        }
        else
        {
            Entity.World.GetSystem<InterfaceSystem>().Focus.StartAt(m_slider);
        }
    }

    /// <summary>Closes the question without moving anything.</summary>
    public override void Close()
    {
        if (isActive)
        {
            action = null;
            SetActive(false);
        }
    }

    protected override void OnFrame()
    {
        if (isActive && !isNew && IsYesPressed())
        {
            Confirm();
        }

        isNew = false;
    }

    /// <summary>A button that was chosen by keys takes them for itself.</summary>
    private bool IsYesPressed()
    {
        Focus focus = Entity.World.GetSystem<InterfaceSystem>().Focus;
        return !(focus.IsShown && focus.Current is Button)
            && (Input.WentDown(Key.Return) || Input.WentDown(Key.PadEnter) || Input.WentDown(Key.GamepadSouth));
    }

    private void SelectAll() => m_slider.Value = m_slider.Max;

    private void Confirm()
    {
        Response? answered = action;
        Close();
        AudioManager.Instance.IfExists()?.PlaySound(AudioManager.SoundName.howManyPopUp_onOkClick);
        if (curItem != null && !curItem.IsSpent)
        {
            answered?.Invoke(curItem, (int)MathF.Round(m_slider.Value));
        }
    }

    private void UpdateTextCount(float value)
    {
        countLabel.Content = string.Format(CultureInfo.InvariantCulture, countString, MathF.Round(value), m_slider.Max);
    }
}
