/*
 * Decides whom he meets, plays the fight and books what it cost and brought. Roam, Hunt,
 * MeetSomebody and MeetAll choose the enemy; MeetBeasts and MeetPeople then go through Prepare, a
 * Fighter and End. The Fighter works on copies of health and rounds, so nothing of the fight
 * reaches this life until End has run, and loot comes only after that. _posts and _residents hold
 * who is left at each place: won fights shorten them, and Arrive fills them again.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Emberwold.Bench;

/// <content>Whom he meets, and how it ends.</content>
internal sealed partial class Life
{
    /// <summary>Fights that began with less than a magazine.</summary>
    public int DryFights { get; private set; }

    /// <summary>Half of the time at the farm he is behind walls. Who is careful looks where he goes.</summary>
    private void Roam(double seconds)
    {
        // End sets _isFighting while it spends the time of a fight, so no second meeting comes due
        // within the first.
        if (_isFighting || FindProwlers(_place) is not { } prowlers)
        {
            return;
        }

        // The countdown runs in mean gaps between meetings. A minute at the farm with boldness 0.5
        // and 600 s between takes off 60 * 0.5 * 0.7 / 600 = 0.035.
        _untilMeeting -= seconds * (_place == _valley.Farm ? 0.5 : 1) * (0.4 + (0.6 * _temper.Boldness)) / prowlers.SecondsBetween;
        if (_untilMeeting <= 0)
        {
            _untilMeeting = Wait(1);
            Meet(prowlers.Draw(_random));
        }
    }

    /// <summary>Who has died here may have been followed by others.</summary>
    private void Arrive(Place place)
    {
        _place = place;
        foreach (Successors successors in place.Succession)
        {
            Pack pack = successors.Pack;
            // People hold a place while any post is left there, beasts while one with the name of
            // the pack's first is.
            bool isHeld = pack.People.Count > 0
                ? _posts[place].Count > 0 : _residents[place].Exists(beast => beast.Name == pack.Beasts[0].Name);
            // Seeing the place held only puts the date off. With 3 days, a visit at hour 100 sets
            // 172; if it is empty at 150 nobody has come, at 180 they have. Without an entry the
            // date is 0.
            if (isHeld || Hour >= _succession.GetValueOrDefault(successors))
            {
                _succession[successors] = Hour + (24 * successors.Days);
                // The pack's own list goes in, not a copy, so nobody may shorten it in place.
                // MeetPeople cuts new lists instead.
                _posts[place].AddRange(isHeld || pack.People.Count == 0 ? [] : [pack.People]);
                _residents[place].AddRange(isHeld || _isFlooded ? [] : pack.Beasts);
            }
        }
    }

    private void Meet(Pack pack)
    {
        if (pack.People.Count > 0)
        {
            MeetPeople(pack.People);
        }
        else
        {
            MeetBeasts(pack.Beasts);
        }
    }

    /// <summary>
    /// The first entry that is out at this hour wins, so the order of the list matters. Null if
    /// none is.
    /// </summary>
    private Prowlers? FindProwlers(Place place) => place.Prowlers.Find(prowlers => prowlers.AreOut(TimeOfDay));

    /// <summary>One who lives here, if anybody is left.</summary>
    private void MeetSomebody()
    {
        List<List<Gunman>> posts = _posts[_place];
        List<Beast> residents = _residents[_place];
        // The one number more stands for meeting nobody, and keeps the draw valid when all are
        // gone. With 2 posts and 3 beasts, 0 and 1 are posts, 2 to 4 beasts, 5 nobody.
        int drawn = _random.Next(posts.Count + residents.Count + 1);
        if (drawn < posts.Count)
        {
            MeetPeople(posts[drawn]);
        }
        else if (drawn < posts.Count + residents.Count && MeetBeasts([residents[drawn - posts.Count]]))
        {
            residents.RemoveAt(drawn - posts.Count);
        }
    }

    /// <summary>Where one comes by only once.</summary>
    private void MeetAll(Place place)
    {
        Spend(60, isOutside: false);
        if (place.Residents.Count > 0)
        {
            MeetBeasts([.. place.Residents]);
        }

        place.Posts.ForEach(MeetPeople);
    }

    /// <summary>Raiders while there are some; then what roams about.</summary>
    private bool Hunt()
    {
        if (Health < 70 || ChooseGun().Rounds is null)
        {
            return false;
        }

        Place[] open = [.. _valley.Places.Where(place => IsOpen(place) && (_posts[place].Count > 0 || FindProwlers(place) is not null))];
        if (open.Length == 0)
        {
            return false;
        }

        Travel(open[_random.Next(open.Length)]);
        Spend(200);
        // Asked again, since the way and the search took time and prowlers keep hours. Even if
        // nobody is found, the trip counts as a hunt.
        if (_posts[_place].Count > 0)
        {
            MeetPeople(_posts[_place][0]);
        }
        else if (FindProwlers(_place) is { } prowlers)
        {
            // He follows their tracks.
            Spend(Math.Min(300, prowlers.SecondsBetween / 3));
            Meet(prowlers.Draw(_random));
        }

        return true;
    }

    /// <summary>
    /// True only if he lives and stood his ground; MeetSomebody strikes the beast off by that. The
    /// pack must not be empty, as its first beast gives the sight and the name.
    /// </summary>
    private bool MeetBeasts(Beast[] pack)
    {
        Fighter man = Prepare(out int rounds);
        bool runs = Health < 40 || (man.Gun.Rounds is null && pack.Length > 2) || (_temper.Talks && _random.NextDouble() < 0.5);
        // 7 m is under the limit of 10 in FightBeasts, so surprising beasts come at once instead
        // of circling first.
        double seconds = man.FightBeasts(pack, runs, _random.NextDouble() < _temper.Surprise ? 7 : pack[0].Sight);
        bool isAlive = End(man, rounds, seconds, pack[0].Name);
        if (isAlive && !runs)
        {
            foreach (Beast beast in pack)
            {
                Get(beast.Loot?.Draw(_random) ?? []);
            }
        }

        return isAlive && !runs;
    }

    private void MeetPeople(List<Gunman> post)
    {
        Fighter man = Prepare(out int rounds);
        (int dead, double seconds) = man.FightPeople(
            post, _random.NextDouble() < _temper.Cover, _random.NextDouble() < _temper.Surprise, _temper.HealsAt * 0.5);
        if (!End(man, rounds, seconds, "people"))
        {
            return;
        }

        // The others stay there, and he may come back for them.
        List<Gunman> shot = post.GetRange(0, dead);
        // Fighter always shoots at the first one alive, so the dead are the front of the list:
        // with 2 of 5 shot, those from index 2 on stay as a new post. A band that only roamed
        // isn't in _posts, so Remove fails and its survivors aren't stationed here.
        if (_posts[_place].Remove(post) && dead < post.Count)
        {
            _posts[_place].Add(post.GetRange(dead, post.Count - dead));
        }

        // Nothing is taken while one of them still stands.
        foreach (Gunman gunman in dead == post.Count ? shot : [])
        {
            BaseItem gun = Stack.Find(gunman.Gun);
            Get(gunman.Loot?.Draw(_random) ?? []);
            Get([gunman.Rounds]);
            if (!_bag.ContainsKey(gun) || _temper.TakesAll || gunman.Gun.Price > 200)
            {
                // Keeps the first gunman for each kind of gun; later ones don't replace him.
                _trophies.TryAdd(gun, gunman);
                Get([new Stack(gun, 1)]);
            }
        }
    }

    private Fighter Prepare(out int rounds)
    {
        Gun gun = ChooseGun();
        rounds = GetRounds(gun);
        Fights.Add(Time);
        // Dry means a blade, or fewer rounds than 8 or a magazine, whichever is less: 5 for a
        // magazine of 6 is dry, 8 for one of 30 isn't.
        DryFights += gun.Rounds is null || rounds < Math.Min(8, gun.Item.AmmoCount) ? 1 : 0;
        // Only the strongest piece of each WearType counts, so a second coat in the bag adds
        // neither strength nor a piece.
        ArmorItem[] worn = [.. _bag.Keys.OfType<ArmorItem>().GroupBy(static piece => piece.WearType)
            .Select(static pieces => pieces.MaxBy(static piece => piece.Strength)!)];
        Perks perks = _valley.Skills.Perks;
        int GetLevel(string skill) => _skills.GetValueOrDefault(skill);
        // Rounds are split without loss: 20 with a magazine of 8 are 8 loaded and 12 spare. End
        // needs their sum to see what was fired.
        return new Fighter(_valley, _random, _difficulty)
        {
            Gun = gun,
            Blade = _valley.Guns[Valley.Find("HuntingKnife")],
            Health = Health,
            Loaded = Math.Min(rounds, gun.Item.AmmoCount),
            Spare = Math.Max(0, rounds - gun.Item.AmmoCount),
            Aim = _temper.Aim,
            Force = perks.weaponer[GetLevel(StatStateHolder.WeaponUsage)],
            Spread = perks.accuracy[GetLevel(StatStateHolder.Accuracy)],
            Pace = perks.reloadingSpeed[GetLevel(StatStateHolder.ReloadingSpeed)],
            Armor = worn.Sum(static piece => piece.Strength),
            Pieces = worn.Length,
        };
    }

    /// <summary>He pays with rounds and blood. Whether he lives.</summary>
    private bool End(Fighter man, int rounds, double seconds, string enemy)
    {
        // Not man.Gun, which has become the blade if he ran dry. The bag is unchanged since
        // Prepare, so the choice is the same; 20 rounds before and 3 + 5 after take 12 away.
        BaseItem? kind = ChooseGun().Rounds;
        if (kind is not null && rounds > man.Loaded + man.Spare)
        {
            Take(kind, rounds - man.Loaded - man.Spare);
        }

        _isFighting = true;
        Spend(seconds + 15);
        _isFighting = false;
        // The cheapest medicine goes first, and just one of it, before the bleeding is played out.
        BaseItem? bandage = _bag.Keys.Where(_valley.Medicines.ContainsKey).MinBy(static item => item.Price);
        if (man is { IsDead: false, Bleeding: > 15 } && bandage is not null)
        {
            man.Bleeding = Math.Max(0, man.Bleeding - _valley.Medicines[bandage].Blood);
            man.Health = Math.Min(100, man.Health + _valley.Medicines[bandage].Health);
            Take(bandage);
        }

        // The rest of the bleeding runs off here second by second, so he can still die of a fight
        // that he won. That is why death is checked only afterwards.
        while (man is { IsDead: false, Bleeding: > 0 })
        {
            man.Bleed(1);
        }

        if (man.IsDead)
        {
            Die(enemy);
            return false;
        }

        Health = man.Health;
        // Counted before Heal, which would hide how low he was.
        CloseCalls += Health < 35 ? 1 : 0;
        Heal();
        return true;
    }
}
