/*
 * Pays the player, charges him or sets his money to a fixed amount, on entering the node. OnEnter
 * first turns away a missing amount, or one that isn't above 0, with an error.
 */
using Emberwold.Engine;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold.WorldMachine;

[Phrase("pay {moneyAmount} coins", Sets = "action: AddMoney")]
[Phrase("charge {moneyAmount} coins", Sets = "action: RemoveMoney")]
[Phrase("leave {moneyAmount} coins", Sets = "action: Set")]
public sealed class ChangeMoney : Action, IOnEnterHandler
{
    [Authored] private MoneyActionType action;
    [Authored] private FloatVariable? moneyAmount;

    public enum MoneyActionType
    {
        AddMoney = 0,

        /// <summary>The player may get into debt.</summary>
        RemoveMoney = 1,
        Set = 2,
    }

    public void OnEnter(Transition? transition)
    {
        if (moneyAmount == null)
        {
            Log.Error("Money variable should be set", this);
            return;
        }

        // This comes before the action is looked at, so it holds for Set as well.
        if (moneyAmount.FloatValue <= 0f)
        {
            Log.Error("Money amount should be bigger than 0", this);
            return;
        }

        // The cast cuts off the fraction: 7.9 becomes 7.
        int amount = (int)moneyAmount.FloatValue;
        Player player = Player.Instance!;
        player.Money = action switch
        {
            MoneyActionType.AddMoney => player.Money + amount,
            MoneyActionType.RemoveMoney => player.Money - amount,
            _ => amount,
        };
        // Only a payment is announced; charging and setting change the money without a word here.
        if (action == MoneyActionType.AddMoney)
        {
            DialogueWindowsManager.Instance.IfExists()?.TellOfCoins(amount);
        }
    }
}
