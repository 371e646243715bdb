using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Threading.Tasks;
using Emberwold.Tests;

namespace Emberwold.Bench;

/// <summary>How people of four tempers get on in ten hours of the game, as its content is now. Nothing is drawn.</summary>
internal sealed class BalanceBenchmark : IBenchmark
{
    private const string Name = "balance: ten hours of 1,200 players";
    private const int Players = 100;

    private static readonly (string Name, float Scale)[] s_difficulties = [("easy", 0.45f), ("normal", 0.65f), ("hard", 0.85f)];

    public void Run(Bench bench)
    {
        if (!bench.IsWanted(Name))
        {
            return;
        }

        GameContent.Open();
        using var database = new TestDatabase();
        long start = Stopwatch.GetTimestamp();
        var valley = new Valley();
        foreach (Place place in valley.Places)
        {
            Console.WriteLine($"DBG {place.Hour}: finds {place.Finds.Count} worth {place.Finds.SelectMany(f => f).Sum(f => f.Item.Price * f.Count)}; traders {place.Traders.Count}; embers {place.Embers.Count}; posts {string.Join(",", place.Posts.Select(p => p.Count + ":" + string.Join("/", p.Select(g => g.GetHits(21).ToString("0.00") + "x" + g.GetDamage(21).ToString("0")))))}; residents {string.Join(",", place.Residents.Select(r => r.Name))}; prowlers {string.Join(",", place.Prowlers.Select(r => r.SecondsBetween))}");
        }

        Gun any = valley.Guns[Valley.Find("ServicePistol")];
        Fighter Make(int i, bool fights) => new(valley, new Random(i), 0.65f) { Gun = any, Blade = any, Aim = 0.024, Loaded = fights ? 8 : 0, Spare = 100, Pace = fights ? 1 : 0.0001 };
        foreach ((string beast, int count) in new[] { ("Wolf", 2), ("Wolf", 3), ("Boar", 1), ("Boar", 2), ("AshShape", 1), ("CinderHound", 1) })
        {
            var kind = new Beast(Emberwold.Engine.Assets.Load<Emberwold.Engine.Entity>("Creatures/" + beast)!);
            Beast[] pack = [.. Enumerable.Repeat(kind, count)];
            double time = Enumerable.Range(0, 200).Average(i => Make(i, false).FightBeasts(pack, false, 14));
            double left = Enumerable.Range(0, 200).Average(i => { Fighter f = Make(i, true); f.FightBeasts(pack, false, 14); return Math.Max(0, f.Health); });
            double dead = Enumerable.Range(0, 200).Average(i => { Fighter f = Make(i, true); f.FightBeasts(pack, false, 14); return f.IsDead ? 100 : 0; });
            Console.WriteLine($"DBG {beast} x{count}: passive dies after {time:0}; fights: {left:0} left, {dead} % die");
        }

        {
            Gun good = valley.Guns[Valley.Find("Carbine")];
            var all = Enumerable.Range(0, 200).Select(i => { Fighter f = new(valley, new Random(i), 0.65f) { Gun = good, Blade = any, Aim = 0.01, Loaded = 30, Spare = 200 }; var r = f.FightPeople(valley.Quarry.Posts[0], true, false, 0); return (f.Health, r.Seconds, r.Dead); }).ToArray();
            Console.WriteLine($"DBG good shot peeks: {all.Average(a => Math.Max(0, a.Health)):0} left, {all.Average(a => a.Seconds):0} s, dies {all.Count(a => a.Health <= 0) / 2.0} %, kills {all.Average(a => a.Dead):0.0}");
        }

        foreach (bool cover in new[] { true, false })
        {
            System.Collections.Generic.List<Gunman> post = valley.Quarry.Posts[0];
            double time = Enumerable.Range(0, 200).Average(i => Make(i, false).FightPeople(post, cover, false, 0).Seconds);
            var all = Enumerable.Range(0, 200).Select(i => { Fighter f = Make(i, true); var r = f.FightPeople(post, cover, false, 0); return (f.Health, r.Seconds, r.Dead); }).ToArray();
            Console.WriteLine($"DBG people cover {cover}: passive dies after {time:0}; fights {all.Average(a => Math.Max(0, a.Health)):0} left, {all.Average(a => a.Seconds):0} s, dies {all.Count(a => a.Health <= 0) / 2.0} %, kills {all.Average(a => a.Dead):0.0}");
        }

        foreach (Gun gun in valley.Guns.Values)
        {
            Console.WriteLine($"DBG {gun.Item.PrefabName} dmg {gun.Damage} x{gun.Pellets} range {gun.Range} cycle {gun.Cycle:0.00} reload {gun.GetReloadTime(gun.Item.AmmoCount):0.0} spread {gun.Spread:0.000}/{gun.HipSpread:0.000}");
        }

        foreach (Errand e in valley.Errands)
        {
            Console.WriteLine($"DBG {e.Name} {e.Points} wages {string.Join(",", e.Wages)} rewards {string.Join(",", e.Rewards)} gifts {string.Join(",", e.Gifts.Select(g => g.Item.PrefabName + g.Count))} days {e.DaysUntilNext}");
        }

        foreach ((string name, float scale) in s_difficulties)
        {
            Console.WriteLine($"| {name} | deaths (nine in ten at most) | close calls | fights (dry) | earned | of it embers / errands / things "
                + "| eats and drinks a day | rounds in the bag | coins after 1, 5, 10 hours |");
            Console.WriteLine("|---|---|---|---|---|---|---|---|---|");
            foreach (Temper temper in Temper.All)
            {
                Print(temper.Name, Live(valley, temper, scale));
            }
        }

        bench.Report(Name, Stopwatch.GetElapsedTime(start));
    }

    private static Life[] Live(Valley valley, Temper temper, float difficulty)
    {
        Life[] lives = [.. Enumerable.Range(0, Players).Select(seed => new Life(valley, temper, difficulty, seed))];
        Parallel.ForEach(lives, static life => life.Play());
        return lives;
    }

    private static void Print(string name, Life[] lives)
    {
        double earned = lives.Average(static life => life.Income.Values.Sum());
        double Share(string by) => 100 * lives.Average(life => life.Income.GetValueOrDefault(by)) / earned;
        double GetPurse(double hours) => lives.Average(life => life.Purse[(int)(hours / Life.Hours * (life.Purse.Count - 1))]);
        int most = lives.Select(static life => life.Deaths).Order().ElementAt(lives.Length * 9 / 10);
        Console.WriteLine($"| {name} | {lives.Average(static life => life.Deaths):0.0} ({most}) "
            + $"| {lives.Average(static life => life.CloseCalls):0.0} | {lives.Average(static life => life.Fights):0} "
            + $"({100.0 * lives.Sum(static life => life.DryFights) / lives.Sum(static life => life.Fights):0} %) "
            + $"| {earned:0} | {Share("embers"):0} / {Share("errands"):0} / {Share("things"):0} % "
            + $"| {lives.Average(static life => life.Meals / life.Days):0.0} | {lives.Average(static life => life.RoundsInBag.Average()):0} "
            + $"| {GetPurse(1):0}, {GetPurse(5):0}, {GetPurse(10):0} |");
        if (Environment.GetEnvironmentVariable("WHY") is not null)
        {
            IEnumerable<string> causes = lives.SelectMany(static life => life.Causes).GroupBy(static cause => cause.Key)
                .Select(group => $"{group.Key} {group.Sum(static cause => cause.Value) / lives.Length:0.00}");
            Console.WriteLine($"  {string.Join(", ", causes)}; starved {lives.Average(static life => life.Starved):0}");
        }
    }
}
