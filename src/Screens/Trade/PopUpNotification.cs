/*
 * Shows a message when EventManager reports that money is short, as it does after a failed
 * purchase in Window. Both buttons and the closing of the shop end in the same Close.
 */
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Tells the player that he can't pay.</summary>
public sealed class PopUpNotification : BaseUIWindow
{
    [Authored] private Button? confirm;
    [Authored] private Button? close;
    [Authored] private Text? body;
    [Authored] private LocalizedStringBundle notEnoughMoneyString = new();

    protected override bool IsOverOthers => true;

    public override void OnCreate()
    {
        base.OnCreate();
        confirm.IfExists()?.onClick.Add(Close);
        close.IfExists()?.onClick.Add(Close);
    }

    public void ShowMessage()
    {
        if (body != null)
        {
            // Set at each showing, so the text isn't kept from an earlier one.
            body.Content = notEnoughMoneyString;
        }

        SetActive(true);
        confirm.IfExists()?.InheritFocus();
    }

    public override void Close()
    {
        // The shop may close while no message is open; without this check the click sound would
        // play then too.
        if (!Entity.IsActive)
        {
            return;
        }

        if (AudioManager.Instance != null)
        {
            AudioManager.Instance.PlaySound(AudioManager.SoundName.howManyPopUp_onOkClick);
        }

        SetActive(false);
    }

    protected override void OnEnabled()
    {
        EventManager.Instance.OnShowNotEnoughMoneyMessage += ShowMessage;
        EventManager.Instance.OnCloseShop += Close;
    }

    protected override void OnDisabled()
    {
        EventManager.Instance.OnShowNotEnoughMoneyMessage -= ShowMessage;
        EventManager.Instance.OnCloseShop -= Close;
    }
}
