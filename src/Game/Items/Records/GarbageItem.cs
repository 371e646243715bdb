namespace Emberwold;

/// <summary>What is good for nothing but trading, crafting or a quest.</summary>
public sealed class GarbageItem : StackableItem;
