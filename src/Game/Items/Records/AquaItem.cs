namespace Emberwold;

/// <summary>Something to drink.</summary>
public sealed class AquaItem : EdibleItem;
