/*
 * Keeps the bag and the purse of a Life, and its dealings with traders. Things come in through
 * Get, which minds the weight, or through Buy, and go out through Take; coins come in through Earn
 * and go out in Buy. Trade ties these together: it travels, restocks the traders, lets each of
 * them take goods with Sell and supply him with BuyNeeds, and then spends what is left over on
 * wishes.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Emberwold.Bench;

/// <content>What he carries, sells and buys.</content>
internal sealed partial class Life
{
    private const double Load = 70;

    /// <summary>
    /// Take drops an item once none is left, so a key in here means that he has at least one;
    /// ChooseGun and NeedsTrader count on that.
    /// </summary>
    private readonly Dictionary<BaseItem, int> _bag = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<Place, List<Trader>> _traders;

    /// <summary>Guns that he has taken from dead hands, and from whose.</summary>
    private readonly Dictionary<BaseItem, Gunman> _trophies = new(ReferenceEqualityComparer.Instance);

    public double Money { get; private set; }

    private double Weight => _bag.Sum(static thing => thing.Key.Weight * thing.Value);

    /// <summary>Brandy is for other days.</summary>
    private static bool IsMeal<T>(BaseItem item) => item is T && item.PrefabName != "PlumBrandy";

    private int CountMeals<T>() => _bag.Sum(static thing => IsMeal<T>(thing.Key) ? thing.Value : 0);

    private bool NeedsTrader()
    {
        // One shortage is enough. The limit of weight is 56 for who takes all and 38.5 for others,
        // and a man left with a blade always falls short of ten rounds, since GetRounds gives 0
        // for it.
        return Time > 1200 && (CountMeals<FoodItem>() < 2 || CountMeals<AquaItem>() < 2 || _bag.Keys.Count(_valley.Medicines.ContainsKey) == 0
            || GetRounds(ChooseGun()) < 10 || Weight > Load * (_temper.TakesAll ? 0.8 : 0.55));
    }

    private void Get(IEnumerable<Stack> things)
    {
        foreach ((BaseItem item, int count) in things)
        {
            bool isWorthIt = _temper.TakesAll || item is not GarbageItem || item.Price / Math.Max(0.05, item.Weight) > 25;
            // A stack is taken whole or left: at 68, three things of weight 1 would make 71 and
            // stay behind. Weight is summed anew for each stack, so a lighter one that comes later
            // may still fit.
            if (count > 0 && isWorthIt && Weight + (item.Weight * count) < Load)
            {
                _bag[item] = _bag.GetValueOrDefault(item) + count;
            }
        }
    }

    private void Take(BaseItem item, int count = 1)
    {
        _bag[item] -= count;
        if (_bag[item] <= 0)
        {
            _bag.Remove(item);
        }
    }

    private void Earn(double coins, string by)
    {
        Money += coins;
        Income[by] = Income.GetValueOrDefault(by) + coins;
    }

    private int GetRounds(Gun gun) => gun.Rounds is null ? 0 : _bag.GetValueOrDefault(gun.Rounds);

    /// <summary>The one that does most, if there are two magazines for it; else the one with most rounds; else a blade.</summary>
    private Gun ChooseGun()
    {
        Gun[] own = [.. _bag.Keys.Where(_valley.Guns.ContainsKey).Select(item => _valley.Guns[item])];
        // Ten rounds are enough however large the magazine: one of 30 asks for 10, one of 2 asks
        // for 4. MaxBy gives null when nothing fits, which leads on to the next choice; the last
        // one needs a blade in the bag.
        return own.Where(gun => gun.Rounds is not null && GetRounds(gun) >= Math.Min(10, 2 * gun.Item.AmmoCount)).MaxBy(static gun => gun.Item.Price)
            ?? own.Where(gun => GetRounds(gun) > 0).MaxBy(GetRounds)
            ?? own.Where(static gun => gun.Rounds is null).MaxBy(static gun => gun.Damage)!;
    }

    private void Trade()
    {
        Travel(IsOpen(_valley.Sawmill) && _random.NextDouble() < 0.8 ? _valley.Sawmill : _valley.Farm);
        Spend(90, isOutside: false);
        List<Trader> traders = _traders[_place];
        traders.ForEach(trader => trader.Restock(Hour, _random));

        // Twice: what one has paid goes to the other.
        foreach (Trader trader in traders.Concat(traders))
        {
            foreach (BaseItem item in _bag.Keys.ToArray())
            {
                Sell(trader, item);
            }

            BuyNeeds(trader);
        }

        foreach (Trader trader in traders)
        {
            foreach (string wish in _temper.Wishes)
            {
                BaseItem item = Valley.Find(wish);
                Buy(trader, item, 1, reserve: 120 + (item.Price / 2));
            }
        }
    }

    private void Sell(Trader trader, BaseItem item)
    {
        bool isRoundOfOwn = _bag.Keys.Any(other => _valley.Guns.GetValueOrDefault(other)?.Rounds == item);
        bool isEmber = item.PrefabName.EndsWith("Ember", StringComparison.Ordinal);
        // Kept of each single item, not of the whole kind, and the first case that fits decides.
        int keeps = item switch
        {
            EdibleItem => 4,
            AmmoItem => isRoundOfOwn ? 90 : 0,
            DrugItem or AntiradinItem => 5,
            SpecialItem when !isEmber => 1,
            WeaponItem or ArmorItem => 1,
            _ => 0,
        };
        bool isWanted = _trophies.TryGetValue(item, out Gunman? owner) ? trader.Buys(owner) : trader.Buys(item);
        string kind = isEmber ? "embers" : "things";
        while (isWanted && item.Price > 0 && _bag.GetValueOrDefault(item) > keeps && trader.Money >= item.Price)
        {
            Take(item);
            trader.Money -= item.Price;
            trader.Stock[item] = trader.Stock.GetValueOrDefault(item) + 1;
            Earn(item.Price, kind);
        }
    }

    private void BuyNeeds(Trader trader)
    {
        BaseItem[] goods = [.. trader.Stock.Keys.OrderBy(static item => item.Price)];
        foreach (BaseItem item in goods)
        {
            switch (item)
            {
                case FoodItem:
                    // The limit is for this item alone, so the other meals are taken off: with 1
                    // of it and 3 meals in all, 1 + 4 - 3 = 2, and he buys one more.
                    Buy(trader, item, _bag.GetValueOrDefault(item) + 4 - CountMeals<FoodItem>(), reserve: 20);
                    break;
                case AquaItem when IsMeal<AquaItem>(item):
                    Buy(trader, item, _bag.GetValueOrDefault(item) + 4 - CountMeals<AquaItem>(), reserve: 20);
                    break;
                case AntiradinItem:
                    Buy(trader, item, 2, reserve: 100);
                    break;
            }
        }

        Buy(trader, Valley.Find("Bandage"), 5, reserve: 20);
        Buy(trader, Valley.Find("FirstAidKit"), 2, reserve: 200);
        // A copy, as Buy may add rounds to _bag as a new key, which would break off a loop over
        // its keys.
        foreach (Gun gun in _bag.Keys.Where(_valley.Guns.ContainsKey).Select(item => _valley.Guns[item]).ToArray())
        {
            if (gun.Rounds is not null)
            {
                Buy(trader, gun.Rounds, Math.Min(60, gun.Item.AmmoCount * 5), reserve: 40);
            }
        }
    }

    private void Buy(Trader trader, BaseItem item, int upTo, double reserve)
    {
        float charm = _valley.Skills.Perks.charisma[_skills.GetValueOrDefault(StatStateHolder.Charisma)];
        double price = Math.Floor(item.Price * trader.Markup * charm);
        // The reserve must remain after each piece: with 50 coins, a price of 22 and a reserve of
        // 20 he buys one, as a second would leave 6.
        while (_bag.GetValueOrDefault(item) < upTo && trader.Stock.GetValueOrDefault(item) > 0 && Money - price >= reserve)
        {
            Money -= price;
            trader.Money += price;
            trader.Stock[item]--;
            _bag[item] = _bag.GetValueOrDefault(item) + 1;
        }
    }
}
