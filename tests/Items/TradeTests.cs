/*
 * Trades through the real shop windows: a test stocks the trader or the bag, opens the shop with
 * OnUse, moves goods into the selection and clicks the buttons. Afterwards it compares money and
 * goods on both sides. BagFixture supplies the player, the bag and the trader for each case, and
 * Dispose takes them down. Prices, deals that one side can't pay, the back key and the item card
 * are covered.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What things cost, and what becomes of a deal that one side can't pay.</summary>
public sealed class TradeTests : IDisposable
{
    private readonly BagFixture _bag = new();

    private static UIManager Screen => UIManager.Instance!;

    // The knife is worth 35 coins, and Haggling takes 15 % off the trader's price at its highest level. Whole coins are paid.
    [Theory]
    [InlineData(0, 500, 500 - 38, true)]
    [InlineData(5, 500, 500 - 32, true)]
    [InlineData(0, 38, 38, false)]
    public void Buying_costs_the_traders_price(int skill, int money, int left, bool isBought)
    {
        for (int i = 0; i < skill; i++)
        {
            StatStateHolder.Instance![StatStateHolder.Charisma]!.IncreaseLevel();
        }

        _bag.Trader.AddItem(BagFixture.Make("HuntingKnife"));
        Player.Instance!.Money = money;
        _bag.Trader.OnUse(Player.Instance);
        // Moving a knife only selects it; goods and money change hands with the click on the
        // button.
        Screen.BuyWindow.MoveItem(BagFixture.Find(Screen.BuyWindow.AllItems, "HuntingKnife"), 1);
        Buttons.Click("Buy");
        Screen.OnEqupmentExitClick();
        Assert.Equal((left, isBought ? "HuntingKnife 1" : ""), (Player.Instance.Money, BagFixture.List(BagFixture.Bag.Items)));
        Assert.Equal(isBought ? "" : "HuntingKnife 1", BagFixture.List(_bag.Trader.Items));
        // Leaving the shop must let time run again and give the input back to the player.
        Assert.Equal((1f, false), (Time.Scale, EventManager.Instance.IsInputFreezed));
    }

    /// <summary>
    /// The trader has 10 coins, less than the knife is worth. Selling for less hands over all of
    /// them, 500 + 10 = 510, and empties his purse; keeping the goods changes nothing.
    /// </summary>
    [Theory]
    [InlineData("Sell for less", 510, 0f)]
    [InlineData("Keep goods", 500, 10f)]
    public void A_trader_without_the_money_offers_what_he_has(string answer, int money, float purse)
    {
        BagFixture.Carry("HuntingKnife");
        _bag.Trader.Money = 10f;
        _bag.Trader.OnUse(Player.Instance!);
        Screen.SellWindow.MoveItem(BagFixture.Find(Screen.SellWindow.AllItems, "HuntingKnife"), 1);
        Buttons.Click("Sell");
        Buttons.Click(answer);
        Screen.OnEqupmentExitClick();
        Assert.Equal((money, purse), (Player.Instance!.Money, _bag.Trader.Money));
        // More than 500 coins marks the case in which the knife was sold.
        Assert.Equal(money > 500 ? "" : "HuntingKnife 1", BagFixture.List(BagFixture.Bag.Items));
    }

    /// <summary>As from a game that was saved when there were other items.</summary>
    [Fact]
    public void What_has_no_picture_outlasts_a_trade()
    {
        BaseItem unknown = BagFixture.Make("Bandage");
        BagFixture.Bag.Items.Add(unknown);
        _bag.Trader.OnUse(Player.Instance!);
        Screen.OnEqupmentExitClick();
        Assert.Contains(unknown, BagFixture.Bag.Items);
    }

    [Theory]
    [InlineData("Buy", 0)]
    [InlineData("Sell", 500)]
    public void The_back_key_leaves_a_deal_that_can_not_be_paid_as_it_lies(string deal, int money)
    {
        // Both sides hold a knife, so one setup serves both deals. Buying fails because the player
        // has no coins, selling because the trader has only 10.
        BagFixture.Carry("HuntingKnife");
        _bag.Trader.AddItem(BagFixture.Make("HuntingKnife"));
        _bag.Trader.Money = 10f;
        Player.Instance!.Money = money;
        _bag.Trader.OnUse(Player.Instance);
        Window window = deal == "Buy" ? Screen.BuyWindow : Screen.SellWindow;
        window.MoveItem(BagFixture.Find(window.AllItems, "HuntingKnife"), 1);
        Buttons.Click(deal);
        Assert.True(IsAsked());

        Screen.CloseAndOpenOptions();
        // The back key closes just the question; the shop stays open behind it.
        Assert.Equal((false, true), (IsAsked(), Screen.ShopActive));

        // Which of the two windows appears depends on the deal, so either counts as the question.
        static bool IsAsked() => Objects.FindFirst<PopUpSell>()!.isActive || Objects.FindFirst<PopUpNotification>()!.isActive;
    }

    /// <summary>An open card blocks the deal, so it goes away with the choice, and comes back for the next thing.</summary>
    [Theory]
    [InlineData("HuntingKnife", 1, "Sell", "Share button")]
    [InlineData("Bandage", 3, "Sell", "Share button")]
    [InlineData("HuntingKnife", 1, "Buy", "Wear button")]
    [InlineData("Bandage", 3, "Buy", "Wear button")]
    public void What_was_chosen_on_its_card_can_be_dealt_at_once(string item, int count, string deal, string choose)
    {
        // Both sides get the same goods, so the item is found whichever window is tested.
        BagFixture.Carry(item, count);
        _bag.Trader.AddItem(BagFixture.Make(item, count));
        _bag.Trader.OnUse(Player.Instance!);
        Window window = deal == "Buy" ? Screen.BuyWindow : Screen.SellWindow;
        Button dealing = window.Entity.FindInChildren(deal)!.Get<Button>()!;

        // The item is chosen, put back and chosen again. Putting it back must bring the total to
        // 0, and the last choice must be ready to deal without another step.
        Choose(window.AllItems, choose);
        Assert.True(dealing.Interactable);
        // In the selection the "Wear button" puts the item back, for both deals.
        Choose(window.SelectedItems, "Wear button");
        Assert.Equal(0f, window.TotalPrice);
        Choose(window.AllItems, choose);
        dealing.Click();
        Assert.Empty(window.SelectedItems.Icons);

        // Clicks an item so that its card opens, then presses a button on the card. In between it
        // checks that the deal is blocked, and it runs two frames after each click so that the
        // windows can follow.
        void Choose(CellHolder list, string button)
        {
            BagFixture.Find(list, item).OnPointerClick(new PointerEvent());
            _bag.Test.Run(2);
            Assert.False(dealing.Interactable);
            Buttons.Click(button);
            _bag.Test.Run(2);
            // The question of how many comes up only for some moves, so it is answered only when
            // it is open.
            if (Objects.FindFirst<PopUpHowMany>()!.isActive)
            {
                Buttons.Click("Move items"); // one of them
                _bag.Test.Run(2);
            }
        }
    }

    public void Dispose() => _bag.Dispose();
}
