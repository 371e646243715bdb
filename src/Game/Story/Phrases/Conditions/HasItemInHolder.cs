/*
 * Counts one kind of item in the ItemHolder of a level object and hands the number to
 * ItemCountCondition, which compares it.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>What lies in a container of the level.</summary>
[Phrase("{target} holds {item}", Not = "comparingType: Less, count: 1")]
[Phrase("{target} holds {count} {item}", Sets = "comparingType: GreaterOrEqual", Not = "comparingType: Less")]
public sealed class HasItemInHolder : ItemCountCondition
{
    [Authored] private ItemReference item = new();
    [Authored] private SceneObjectReference target = new();

    public override int Complexity => 200;

    protected override int? Count()
    {
        // Each of these three failures returns null rather than 0, because 0 would satisfy Less
        // and make a missing container look like an empty one.
        if (!item.IsSet)
        {
            Log.Error("Prefab name should not be empty or null ", this);
            return null;
        }

        if (target.Object.IfExists() is not { } searched)
        {
            Log.Error("You should set your target to check items", this);
            return null;
        }

        if (searched.Get<ItemHolder>() is not { } holder)
        {
            Log.Error("Object has no item holder on it", this);
            return null;
        }

        // An empty holder does give 0, so "less than 1" holds for it.
        int count = 0;
        foreach (BaseItem held in holder.Items)
        {
            count += held.PickUpPath == item.PrefabName ? held.Count : 0;
        }

        return count;
    }
}
