/*
 * Plays out simulated lives in a valley and gathers figures on their deaths, fights, income and
 * supplies. PlayAll builds the lives one after the other and then runs Play for each in parallel.
 * Play repeats Learn, Heal and Act until ten hours of Time are over; Act chooses one deed, and
 * Spend moves the clock for it, makes him hungry and feeds him. Dying doesn't end a life: Die sets
 * him back on his feet and the loop goes on. The valley is shared, so each life has its own
 * collections of what is left to find and do.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;

namespace Emberwold.Bench;

/// <summary>
/// Ten hours of somebody who plays. What he decides is rough; what it costs and brings follows the game's content. Left out are
/// falls, crafting, grenades and traps.
/// </summary>
internal sealed partial class Life
{
    public const double Hours = 10;

    /// <summary>
    /// A day in the valley lasts 24 * 36 = 864 seconds.
    /// </summary>
    private const double SecondsInHour = 36;
    private const double SecondsOfWay = 55;

    /// <summary>Of dose or poison. Above that he is hurt and can't sleep.</summary>
    private const double Unwell = 30;

    private readonly Valley _valley;
    private readonly Temper _temper;
    private readonly float _difficulty;
    /// <summary>
    /// Each life draws from its own, in an order that the code sets; one more draw anywhere changes
    /// what follows for the same seed.
    /// </summary>
    private readonly Random _random;
    private readonly Dictionary<Place, Queue<Stack[]>> _finds;
    private readonly Dictionary<Place, List<List<Gunman>>> _posts;
    private readonly Dictionary<Place, List<Beast>> _residents;
    private readonly Dictionary<Successors, double> _succession = new();
    /// <summary>
    /// The Hour from which an ember can be taken again; 0 is ready at once, as Hour starts at 9.5.
    /// </summary>
    private readonly Dictionary<Ember, double> _embers;
    /// <summary>
    /// The Hour from which an errand is open again. 0 means not yet done, and double.MaxValue never
    /// again.
    /// </summary>
    private readonly Dictionary<Errand, double> _errands;
    private readonly Queue<(Errand Quest, Place Place)> _story;
    private readonly Dictionary<string, int> _skills = new();
    private readonly Need _hunger;
    private readonly Need _thirst;
    private Place _place;
    /// <summary>
    /// Seconds passed over in sleep. They move Hour and Days but not Time, so that nights don't use
    /// up the ten hours of play.
    /// </summary>
    private double _slept;
    private double _nextStory = 0.3;
    private double _nextCount;
    private double _untilMeeting;
    private bool _isFighting;
    private int _points;
    private double _dose;
    private double _poison;

    /// <summary>How the story has ended for him: the quarry is a lake, and the kindled are gone.</summary>
    private bool _isFlooded;

    public Life(Valley valley, Temper temper, float difficulty, int seed)
    {
        (_valley, _temper, _difficulty, _random) = (valley, temper, difficulty, new Random(seed));
        _place = valley.Farm;
        _hunger = new Need(valley.Needs.HungryLevel);
        _thirst = new Need(valley.Needs.ThirstyLevel);
        _points = valley.Skills.StatsPoints;
        Money = valley.Money;
        Get(valley.Belongings);
        _finds = valley.Places.ToDictionary(static place => place, place => new Queue<Stack[]>(place.Finds.OrderBy(WhenFound)));
        // Only the outer list is copied: the posts in it are the valley's own, which the other
        // lives hold too.
        _posts = valley.Places.ToDictionary(static place => place, static place => place.Posts.ToList());
        _residents = valley.Places.ToDictionary(static place => place, static place => place.Residents.ToList());
        _embers = valley.Places.SelectMany(static place => place.Embers).ToDictionary(static ember => ember, static _ => 0.0);
        _traders = valley.Places.ToDictionary(static place => place, static place => place.Traders.ConvertAll(static trader => trader.Copy()));
        _story = new Queue<(Errand, Place)>(
        [
            (Find("WardensHouse"), valley.Farm), (Find("WolvesAtTheGate"), valley.Farm), (Find("WhatGlows"), valley.Quarry),
            (Find("TheMast"), valley.Moor), (Find("TheAdit"), valley.Adit),
        ]);
        // Needs _story to be filled: its errands are left out here, so that RunErrand can't do
        // them a second time.
        _errands = valley.Errands.Where(errand => _story.All(chapter => chapter.Quest != errand))
            .ToDictionary(static errand => errand, static _ => 0.0);
        _untilMeeting = Wait(1);
    }

    /// <summary>Seconds that he has played.</summary>
    public double Time { get; private set; }

    public double Days => (Time + _slept) / (24 * SecondsInHour);

    public double Health { get; private set; } = 100;

    /// <summary>The seconds at which he died, and those at which his fights began.</summary>
    public List<double> Deaths { get; } = new();

    public List<double> Fights { get; } = new();

    /// <summary>Fights that he has survived with less than 35 health.</summary>
    public int CloseCalls { get; private set; }

    public int Meals { get; private set; }

    /// <summary>What hunger and thirst have taken from him.</summary>
    public double Starved { get; private set; }

    /// <summary>What he has died of, and what he has earned by, for whoever looks for the reason.</summary>
    public Dictionary<string, int> Causes { get; } = new();

    public Dictionary<string, double> Income { get; } = new();

    /// <summary>For his best gun, every five minutes.</summary>
    public List<int> RoundsInBag { get; } = new();

    /// <summary>Coins in his pocket, every five minutes.</summary>
    public List<double> Purse { get; } = new();

    /// <summary>
    /// Runs on past midnight, so that a later time is always the greater one: after 3600 seconds
    /// without sleep it is 109.5, and TimeOfDay is 13.5.
    /// </summary>
    private double Hour => 9.5 + ((Time + _slept) / SecondsInHour);

    private double TimeOfDay => Hour % 24;

    private bool IsNight => TimeOfDay is > 20 or < 4;

    /// <summary>The same players each time, on all cores.</summary>
    public static Life[] PlayAll(Valley valley, Temper temper, float difficulty, int count)
    {
        Life[] lives = [.. Enumerable.Range(0, count).Select(seed => new Life(valley, temper, difficulty, seed))];
        Parallel.ForEach(lives, static life => life.Play());
        return lives;
    }

    private void Play()
    {
        // Asked only between deeds, so the last one may run past the end. Search, where Act ends
        // when no other deed is done, spends at least 100 seconds, so the loop moves on.
        while (Time < Hours * 3600)
        {
            Learn();
            Heal();
            Act();
        }
    }

    private Errand Find(string name) => _valley.Errands.Find(errand => errand.Name == name)!;

    /// <summary>Guns lie where one sees them.</summary>
    private double WhenFound(Stack[] things)
    {
        // Without a weapon the key lies between 0 and 1, with one between -0.6 and 0.4, so weapons
        // tend to come first in the queue, but not surely.
        return _random.NextDouble() - (Array.Exists(things, static thing => thing.Item is WeaponItem) ? 0.6 : 0);
    }

    /// <summary>
    /// An exponentially distributed wait: a draw of 0.5 gives 0.69 times the mean. NextDouble stays
    /// below 1, so the logarithm is never taken of 0.
    /// </summary>
    private double Wait(double mean) => -Math.Log(1 - _random.NextDouble()) * mean;

    private bool IsOpen(Place place) => place.Hour * 3600 <= Time && !(_isFlooded && place == _valley.Quarry);

    private void Act()
    {
        if (IsNight && _random.NextDouble() > _temper.Boldness * 0.5 && Sleep())
        {
            return;
        }

        if (NeedsTrader() && _random.NextDouble() < 0.75)
        {
            Trade();
            return;
        }

        if (_story.Count > 0 && Time >= Math.Max(_nextStory, _story.Peek().Place.Hour) * 3600)
        {
            FollowStory();
            return;
        }

        // One draw is shared out. With 0.3 for hunts and 0.2 for embers, 0.4 becomes 0.1 and then
        // -0.1, so he goes for an ember. It stays below zero from there, so a deed that returns
        // false hands over to the next, and at last to Search.
        double drawn = _random.NextDouble();
        if ((drawn -= _temper.Hunts) < 0 && Hunt())
        {
            return;
        }

        if ((drawn -= _temper.Embers) < 0 && TakeEmber())
        {
            return;
        }

        if (drawn - _temper.Errands < 0 && RunErrand())
        {
            return;
        }

        Search();
    }

    /// <summary>Time goes by: he gets hungry, eats and drinks, and may be found by what is out there.</summary>
    private void Spend(double seconds, bool isOutside = true)
    {
        const double Step = 5;
        // Time goes in whole steps: 7 seconds count as 10. A death on the way doesn't break off
        // the rest.
        for (double left = seconds; left > 0; left -= Step)
        {
            Time += Step;
            _hunger.Grow(Step);
            _thirst.Grow(Step);
            double harm = (_hunger.GetHarm(Step) + _thirst.GetHarm(Step)) * _difficulty;
            Starved += harm;
            Hurt(harm, "hunger and thirst");
            Eat<FoodItem>(_hunger);
            Eat<AquaItem>(_thirst);
            if (isOutside)
            {
                Roam(Step);
            }
        }

        // Looked at once for each Spend, so 600 seconds in one go give one entry, not two.
        if (Time >= _nextCount)
        {
            _nextCount = Time + 300;
            RoundsInBag.Add(GetRounds(ChooseGun()));
            Purse.Add(Money);
        }
    }

    /// <summary>When its sign has shown for a while.</summary>
    private void Eat<T>(Need need)
        where T : EdibleItem
    {
        // Takes what comes nearest to his need, at most one in each step: at a level of 40, 30
        // calories are chosen over 60.
        if (need.Ratio > 0.32 && _bag.Keys.Where(IsMeal<T>).Cast<T>()
            .MinBy(food => Math.Abs(food.Calories - need.Level)) is { } best)
        {
            Take(best);
            need.Still(best.Calories);
            Meals++;
        }
    }

    private void Hurt(double harm, string cause)
    {
        Health -= harm;
        if (Health <= 0)
        {
            Die(cause);
        }
    }

    /// <summary>He loads his last save, which is some minutes old, and does something else.</summary>
    private void Die(string cause)
    {
        Deaths.Add(Time);
        Causes[cause] = Causes.GetValueOrDefault(cause) + 1;
        Health = 70;
        // Eased only where it hurts, or he might soon die of the same again; Still(0) changes
        // nothing. Bag, money, dose and poison stay as they are.
        _hunger.Still(_hunger.Hurts ? 300 : 0);
        _thirst.Still(_thirst.Hurts ? 300 : 0);
        Time += 150;
    }

    private void Heal()
    {
        // Aims at 90 health: at 50 he wants 40, so a medicine of 25 is chosen over one of 60.
        // Those that give no health are left out, so each one used brings him nearer to the end of
        // the loop.
        while (Health < _temper.HealsAt && _bag.Keys.Where(_valley.Medicines.ContainsKey)
            .Where(medicine => _valley.Medicines[medicine].Health > 0)
            .MinBy(medicine => Math.Abs(_valley.Medicines[medicine].Health - (90 - Health))) is { } best)
        {
            Take(best);
            Health = Math.Min(100, Health + _valley.Medicines[best].Health);
        }

        while (_dose > Unwell && _bag.Keys.OfType<AntiradinItem>().FirstOrDefault() is { } tablets)
        {
            Take(tablets);
            _dose = Math.Max(0, _dose - tablets.AntiRadiation);
        }

        // The healer asks for nothing.
        if ((_dose > Unwell || _poison > Unwell) && IsOpen(_valley.Sawmill))
        {
            Travel(_valley.Sawmill);
            Spend(60, isOutside: false);
            (_dose, _poison, Health) = (0, 0, 100);
        }
    }

    private void Learn()
    {
        // One level for each skill in a call, and earlier skills have first claim on the points.
        // Play calls this before each deed, so what is left over counts next time.
        foreach (string skill in _temper.Skills)
        {
            Stat stat = _valley.Stats[skill];
            int level = _skills.GetValueOrDefault(skill);
            if (level < stat.MaxLevel && stat.GetPointsRequiredForLevel(level) <= _points)
            {
                _points -= stat.GetPointsRequiredForLevel(level);
                _skills[skill] = level + 1;
            }
        }
    }

    private bool Sleep()
    {
        if (_hunger.Hurts || _thirst.Hurts || _dose > Unwell || _poison > Unwell)
        {
            return false;
        }

        Travel(IsOpen(_valley.Sawmill) && _random.NextDouble() < 0.6 ? _valley.Sawmill : _valley.Farm);
        // Until five in the morning: at 22 that is 7 hours or 252 seconds, at 2 it is 27 % 24 = 3
        // hours or 108 seconds. Worked out after Travel, which may take time itself.
        double seconds = ((29 - TimeOfDay) % 24) * SecondsInHour;
        _slept += seconds;
        _hunger.Grow(seconds);
        _thirst.Grow(seconds);
        Health = Math.Min(100, Health + (_valley.HealingOfSleep * seconds));
        Time += 5;
        return true;
    }

    private void Travel(Place place)
    {
        if (place == _place)
        {
            return;
        }

        Spend(SecondsOfWay, isOutside: false);
        if (_random.NextDouble() < _valley.Roads.Chance && _random.NextDouble() < 0.3 + (0.7 * _temper.Boldness))
        {
            // He is asked whether he wants to see who it is.
            MeetAll(_valley.Roads.Draw(place, _random));
        }

        Arrive(place);
    }

    /// <summary>Where most is left.</summary>
    private void Search()
    {
        if (_finds[_place].Count == 0 || _random.NextDouble() < 0.15)
        {
            // The draw is below 1 and so only decides between places with equally many finds left.
            Travel(_valley.Places.Where(IsOpen).MaxBy(place => _finds[place].Count + _random.NextDouble())!);
        }

        Spend(100 + (_random.NextDouble() * 100));
        if (_finds[_place].TryDequeue(out Stack[]? things))
        {
            Get(things);
        }

        if (_random.NextDouble() < 0.1 * (0.5 + _temper.Boldness))
        {
            MeetSomebody();
        }
    }

    private bool TakeEmber()
    {
        Ember[] ready = [.. _valley.Places.Where(IsOpen).SelectMany(static place => place.Embers).Where(ember => _embers[ember] <= Hour)];
        if (ready.Length == 0 || Health < 60 || Time < 2400)
        {
            return false;
        }

        Ember ember = ready[_random.Next(ready.Length)];
        Travel(_valley.Places.First(place => place.Embers.Contains(ember)));
        Spend(150);
        (double damage, double power) = ember.Cross(3.2, 0.5 + (_random.NextDouble() * 2));
        // Adds up the features that match the ember: 40 lets 0.6 of the damage through, 100 or
        // more none. Dose and poison aren't lessened by it.
        double armor = _bag.Keys.OfType<ArmorItem>().SelectMany(static piece => piece.Features ?? [])
            .Where(feature => FPPlayerDamageHandler.IsTypeMatch(feature.Type, ember.Kind)).Sum(static feature => feature.Power);
        _dose += ember.Kind == DamageInfo.DamageType.Radiation ? power * _difficulty : 0;
        _poison += ember.Kind == DamageInfo.DamageType.Chemical ? power * _difficulty : 0;
        _embers[ember] = Hour + ember.GetHours(_random);
        Hurt(damage * _difficulty * (1 - Math.Min(1, armor / 100)), "embers");
        Get([new Stack(ember.Item, 1)]);
        return true;
    }

    private bool RunErrand()
    {
        Errand[] open = [.. _errands.Where(errand => errand.Value <= Hour).Select(static errand => errand.Key)];
        if (open.Length == 0 || !IsOpen(_valley.Sawmill))
        {
            return false;
        }

        Errand errand = open[_random.Next(open.Length)];
        Travel(_valley.Places.Where(IsOpen).ElementAt(_random.Next(_valley.Places.Count(IsOpen))));
        Spend(300 + (_random.NextDouble() * 240));
        // Has to come before _errands is set below, which overwrites the 0 that marks a first
        // time.
        Finish(errand, isFirst: _errands[errand] == 0);
        _errands[errand] = errand.DaysUntilNext > 0 ? Hour + (24 * errand.DaysUntilNext) : double.MaxValue;
        return true;
    }

    private void Finish(Errand errand, bool isFirst)
    {
        Earn(errand.Wages.Length > 0 ? errand.Wages[_random.Next(errand.Wages.Length)] : 0, "errands");
        if (isFirst)
        {
            // An errand with enemies pays its reward only to one who talks, while the wages above
            // are paid each time.
            bool isPaid = errand.Rewards.Length > 0 && (errand.Enemies.Length == 0 || _temper.Talks);
            Earn(isPaid ? errand.Rewards[_random.Next(errand.Rewards.Length)] : 0, "errands");
            Get(errand.Gifts);
            _points += errand.Points;
        }
    }

    /// <summary>A chapter takes a quarter of an hour, and who doesn't talk himself past people and beasts has to get past them.</summary>
    private void FollowStory()
    {
        (Errand quest, Place place) = _story.Dequeue();
        _nextStory = (Time / 3600) + 1.2;
        Travel(place);
        Spend(600);
        // The first draw that fails ends it: who talks has a chance of 0.4 for a first meeting and
        // 0.16 for a second, others 0.8 and 0.64.
        for (int i = 0; i < 2 && _random.NextDouble() > (_temper.Talks ? 0.6 : 0.2); i++)
        {
            MeetSomebody();
            Spend(150);
        }

        if (quest.Enemies.Length > 0 && !_temper.Talks)
        {
            MeetBeasts(quest.Enemies);
        }

        Finish(quest, isFirst: true);
        if (_story.Count == 0 && _random.NextDouble() < 0.5)
        {
            _isFlooded = true;
            // The list is a copy made in the constructor, so the other lives keep theirs.
            _residents[_valley.Adit].Clear();
        }
    }
}
