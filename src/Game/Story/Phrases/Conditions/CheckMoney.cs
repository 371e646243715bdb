/*
 * Compares the player's money with a fixed number, read anew at each check.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

[Phrase("has {count} coins", Sets = "comparingType: GreaterOrEqual", Not = "comparingType: Less")]
public sealed class CheckMoney : Condition
{
    [Authored] private ComparingType comparingType;
    [Authored] private int count;

    /// <summary>
    /// Numbered differently from the enum of the same name in ItemCountCondition, where Less is 1
    /// and 0 means any at all.
    /// </summary>
    public enum ComparingType
    {
        Less = 0,
        LessOrEqual = 1,
        Equal = 2,
        GreaterOrEqual = 3,
        Greater = 4,
    }

    public override int Complexity => 50;

    public override bool IsSatisfied
    {
        get
        {
            // Without a player nothing holds, not even Less, so a missing player doesn't pass for
            // a poor one.
            if (Player.Instance == null)
            {
                return false;
            }

            int money = Player.Instance.Money;
            return comparingType switch
            {
                ComparingType.Less => money < count,
                ComparingType.LessOrEqual => money <= count,
                ComparingType.Equal => money == count,
                ComparingType.GreaterOrEqual => money >= count,
                _ => money > count,
            };
        }
    }
}
