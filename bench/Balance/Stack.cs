using System.Collections.Generic;
using System.Linq;

namespace Emberwold.Bench;

/// <summary>So many of one thing. It is always the catalogue's own record, so the same things are the same object.</summary>
internal readonly record struct Stack(BaseItem Item, int Count)
{
    /// <summary>What somebody has who takes all of that: a weapon is found with what is loaded.</summary>
    public static Stack[] Unpack(IEnumerable<BaseItem> items)
    {
        return [.. items.SelectMany(static item => item is WeaponItem { Ammo: { Count: > 0 } rounds }
            ? new[] { new Stack(Find(item), 1), new Stack(Find(rounds), rounds.Count) }
            : [new Stack(Find(item), item.Count)])];
    }

    public static BaseItem Find(BaseItem item) => ItemCatalogue.FindTemplate(item.PickUpPath)!;
}
