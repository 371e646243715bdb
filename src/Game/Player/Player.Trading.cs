using Emberwold.Engine;

namespace Emberwold;

/// <content>The one who pays for what he buys.</content>
public partial class Player
{
    /// <summary>Shown beside his goods.</summary>
    [Authored] private Sprite? photo;

    public Sprite? Photo => photo;

    /// <summary>Pays for goods in whole coins; the rest is let off.</summary>
    public bool TryPay(float price)
    {
        bool canPay = price <= money;
        if (canPay)
        {
            money -= (int)price;
        }

        return canPay;
    }
}
