using System;

namespace Emberwold;

/// <summary>A deal that a trade window proposes. Whoever has to pay answers, at once, whether he has done so.</summary>
public sealed class ShopArgs(Window.Type type, float price, Action<bool> success) : EventArgs
{
    public readonly Window.Type type = type;

    public readonly float price = price;

    public readonly Action<bool> success = success;
}
