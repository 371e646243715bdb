/*
 * Reads the weighed groups of things from a body's boxes once, so that Draw can pick one group at
 * a time; Of gives null for a body without a set.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>What bodies have on them.</summary>
internal sealed class Loot
{
    private readonly List<(float Weight, Stack[] Things)> _groups;

    private Loot(ItemsGroupSet set)
    {
        _groups = [.. set.Read<List<WeighedItemsGroup>>("groups")
            .Select(static group => (group.Weight, Stack.Unpack(group.GetItems())))];
    }

    public static Loot? Of(Entity body)
    {
        ItemsGroupSet? set = body.GetAllInChildren<Box>(includeInactive: true)
            .Select(static box => box.Read<ItemsGroupSet?>("loot")).FirstOrDefault(static set => set != null);
        return set == null ? null : new Loot(set);
    }

    public Stack[] Draw(Random random)
    {
        double drawn = random.NextDouble() * _groups.Sum(static group => group.Weight);
        // Takes off weights until the draw is used up: with weights 1 and 3, 2.5 becomes 1.5 and
        // then -1.5, which picks the second.
        return _groups.First(group => (drawn -= group.Weight) <= 0).Things;
    }
}
