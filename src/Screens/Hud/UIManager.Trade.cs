using Emberwold.Engine;

namespace Emberwold;

/// <remarks>A trade takes all goods of both sides and stops the time. Both get theirs back when it closes.</remarks>
public partial class UIManager
{
    [Authored] private Window buyWindow = null!;
    [Authored] private Window sellWindow = null!;

    private NPC? currentShopNPC;

    /// <summary>What the time scale goes back to after a trade.</summary>
    private float scaleOutsideShop = 1f;

    public Window BuyWindow => buyWindow;

    public Window SellWindow => sellWindow;

    public bool ShopActive => sellWindow.isActive || buyWindow.isActive;

    /// <summary>With whom the player is trading, or none.</summary>
    public NPC? CurrentShopNPC => ShopActive ? currentShopNPC : null;

    public void ShowShop(NPC npc)
    {
        CloseItemWindows();
        scaleOutsideShop = Time.Scale > 0f ? Time.Scale : 1f;
        Time.Scale = 0f;
        currentShopNPC = npc;
        ItemContext.TraderMarkup = () => npc.Markup;
        buyWindow.SetNameText($"{npc.GetName}\n{npc.AdditionalText}");
        buyWindow.SetPhoto(npc.GetPhoto);
        buyWindow.LoadItems(npc);
        sellWindow.SetPhoto(m_player.Photo);
        sellWindow.AddPlayerItems(npc);
        buyWindow.SetActive(true);
        sellWindow.SetActive(true);
        Equpment.Instance!.SetActive(true);
        EventManager.Instance.RefreshIconsHighlight(npc);
    }

    /// <summary>The player pays for what he buys, the trader for what the player sells.</summary>
    private void AskToPay(object sender, ShopArgs deal)
    {
        deal.success(deal.type == Window.Type.Buy ? m_player.TryPay(deal.price) : currentShopNPC!.TryPay(deal.price));
    }

    public void HideShop()
    {
        if (!ShopActive)
        {
            return;
        }

        CloseItemPopups();
        Time.Scale = scaleOutsideShop;
        ItemContext.TraderMarkup = null;
        buyWindow.CloseBuyWindow();
        buyWindow.SetActive(false);
        sellWindow.SetActive(false);
        sellWindow.CloseSellWindow();
        Equpment.Instance!.SetActive(false);
        EventManager.Instance.CloseShop();
    }
}
