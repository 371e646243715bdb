/*
 * Works out what a record weighs and costs from its own values per unit and those of the templates
 * of its attachments. An attachment that the catalogue no longer has adds nothing. ScaledPrice
 * builds on TotalPrice and asks ItemContext for the trader's factors. Reading a total also creates
 * the attachments entry in Properties if it is missing.
 */
namespace Emberwold;

/// <content>Weight and price of the whole record, with what is attached to it.</content>
public abstract partial class BaseItem
{
    public static float CharismaFactor => ItemContext.CharismaFactor?.Invoke() ?? 1f;

    public virtual float TotalWeight
    {
        get
        {
            if (Attachments is not { } attachments)
            {
                return Weight * Count;
            }

            float total = 0f;
            foreach (AttachmentState device in attachments.devices)
            {
                total += device.Template?.Weight ?? 0f;
            }

            // Count matters only for stackable items: at weight 2 and Count 5 a stack weighs 10,
            // anything else 2.
            return total + (Weight * (IsStackable ? Count : 1));
        }
    }

    public virtual float TotalPrice
    {
        get
        {
            float total = 0f;
            if (Attachments is { } attachments)
            {
                foreach (AttachmentState device in attachments.devices)
                {
                    total += device.Template?.Price ?? 0f;
                }
            }

            return total + (Price * Count);
        }
    }

    /// <summary>What the trade screens ask for the item.</summary>
    public float ScaledPrice
    {
        get
        {
            bool isForSaleByTrader = wearState is WearState.AllBuyItems or WearState.ItemsForBuy;
            // With a markup of 1.5 and a charisma factor of 0.9, a total of 100 becomes 135.
            return isForSaleByTrader && ItemContext.TraderMarkup?.Invoke() is { } markup
                ? TotalPrice * markup * CharismaFactor
                : TotalPrice;
        }
    }
}
