using System;
using System.Globalization;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Asks whether the player sells to a trader who can't pay the price, for all that he has left.</summary>
public sealed class PopUpSell : BaseUIWindow
{
    [Authored] private Button confirm = null!;
    [Authored] private Button discard = null!;
    [Authored] private Text body = null!;

    /// <summary>With the trader's money as {0}.</summary>
    [Authored] private LocalizedStringBundle sellText = new();

    private Action? m_callback;

    protected override bool IsOverOthers => true;

    public override void OnCreate()
    {
        base.OnCreate();
        confirm.onClick.Add(OnConfirmClick);
        discard.onClick.Add(Close);
    }

    public void Enable(Action callback, float money)
    {
        m_callback = callback;
        body.Content = string.Format(CultureInfo.InvariantCulture, sellText, money);
        SetActive(true);
        if (IconItem.IsChosenByKeys)
        {
            confirm.Focus();
        }
    }

    /// <summary>Closes the question without selling anything.</summary>
    public override void Close()
    {
        m_callback = null;
        SetActive(false);
    }

    protected override void OnEnabled()
    {
        EventManager.Instance.OnTryForceSell += Enable;
        EventManager.Instance.OnCloseShop += Close;
    }

    protected override void OnDisabled()
    {
        EventManager.Instance.OnTryForceSell -= Enable;
        EventManager.Instance.OnCloseShop -= Close;
    }

    private void OnConfirmClick()
    {
        Action? callback = m_callback;
        Close();
        callback?.Invoke();
    }
}
