namespace Emberwold;

/// <summary>Something to eat.</summary>
public sealed class FoodItem : EdibleItem;
