using System;
using System.Collections.Generic;
using System.Linq;

namespace Emberwold.Bench;

/// <summary>Somebody who buys and sells, as his template has him. Each player finds one of his own.</summary>
internal sealed class Trader
{
    private readonly NPC _person;
    private readonly Stack[] _goods;
    private readonly HashSet<BaseItem> _wanted = new(ReferenceEqualityComparer.Instance);
    private double _nextRestock;

    public Trader(NPC person)
    {
        _person = person;
        _goods = Stack.Unpack(SQLite.Instance.GetItems(person.Id!.Id, useDefault: true));
        _wanted.UnionWith(Inventory.AllItems.Where(person.WouldBuyItem));
    }

    /// <summary>What he has just now.</summary>
    public Dictionary<BaseItem, int> Stock { get; private set; } = new(ReferenceEqualityComparer.Instance);

    public double Money { get; set; }

    public float Markup => _person.Markup;

    public Trader Copy() => (Trader)MemberwiseClone();

    public bool Buys(BaseItem item) => _wanted.Contains(item);

    /// <summary>Whether he takes what somebody had in his hands who was shot.</summary>
    public bool Buys(Gunman owner) => _person.WouldBuyItem(owner.MarkedGun);

    /// <summary>New goods and new money, if it is time for them.</summary>
    public void Restock(double hour, Random random)
    {
        if (hour < _nextRestock)
        {
            return;
        }

        float least = _person.Read<float>("minMoney"), most = _person.Read<float>("maxMoney");
        _nextRestock = hour + _person.Read<float>("itemsUpdateTime");
        Money = Math.Floor(least + (random.NextDouble() * (most - least)));
        Stock = new(ReferenceEqualityComparer.Instance);
        foreach ((BaseItem item, int count) in _goods)
        {
            Stock[item] = Stock.GetValueOrDefault(item) + count;
        }
    }
}
