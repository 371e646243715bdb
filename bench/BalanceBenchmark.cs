/*
 * Plays the same number of lives for each temper on each difficulty and prints a Markdown table
 * for each difficulty, one row a temper. Run reads the content into one Valley, which all the
 * lives share, and hands each group from Life.PlayAll to Print, which boils it down to averages.
 * Reading and playing are timed apart and reported through Bench.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using Emberwold.Tests;

namespace Emberwold.Bench;

/// <summary>How people of four tempers get on in ten hours of the game, as its content is now. Nothing is drawn.</summary>
internal sealed class BalanceBenchmark : IBenchmark
{
    /// <summary>
    /// The 1,200 are 3 difficulties times 4 tempers times Players, so this text has to change with
    /// any of them.
    /// </summary>
    private const string Name = "balance: ten hours of 1,200 players";
    private const string Reading = "balance: reading all that decides it";
    private const int Players = 100;

    private static readonly (string Name, float Scale)[] s_difficulties = [("easy", 0.45f), ("normal", 0.65f), ("hard", 0.85f)];

    public void Run(Bench bench)
    {
        // Either figure needs the Valley, and the lives are played even if only the reading was
        // asked for.
        if (!bench.IsWanted(Name) && !bench.IsWanted(Reading))
        {
            return;
        }

        GameContent.Open();
        using var database = new TestDatabase();
        // The clock starts after the content and the database are open, so the figure covers the
        // Valley alone.
        long start = Stopwatch.GetTimestamp();
        var valley = new Valley();
        bench.Report(Reading, Stopwatch.GetElapsedTime(start));
        start = Stopwatch.GetTimestamp();
        foreach ((string name, float scale) in s_difficulties)
        {
            // These twelve columns must stay in step with the separator below and with the cells
            // that Print writes.
            Console.WriteLine($"| {name} | deaths (nine in ten at most) | in hours 1–3 / 4–6 / 7–10 | close calls "
                + "| fights (dry) | in hours 1–3 / 4–6 / 7–10 | earned | of it embers / errands / things "
                + "| eats and drinks a day | rounds in the bag | coins after 1, 5 and 10 hours | killed by |");
            Console.WriteLine("|---|---|---|---|---|---|---|---|---|---|---|---|");
            foreach (Temper temper in Temper.All)
            {
                Print(temper.Name, Life.PlayAll(valley, temper, scale, Players));
            }
        }

        bench.Report(Name, Stopwatch.GetElapsedTime(start));
    }

    private static void Print(string name, Life[] lives)
    {
        double earned = lives.Average(static life => life.Income.Values.Sum());
        // A share of the group's mean income, not the mean of each player's share, so those who
        // earn much weigh more.
        double Share(string by) => 100 * lives.Average(life => life.Income.GetValueOrDefault(by)) / earned;
        // Takes the entries of a purse as evenly spread from the start to Life.Hours. With 11
        // entries and ten hours, 5 hours give 5 / 10 * 10, the entry at index 5.
        double GetPurse(double hours) => lives.Average(life => life.Purse[(int)(hours / Life.Hours * (life.Purse.Count - 1))]);
        string Split(Func<Life, List<double>> getTimes)
        {
            // Times are in seconds. The start belongs to the span and the end does not, so a death
            // at exactly three hours counts in the second column.
            double Count(double from, double to) => lives.Average(life => getTimes(life).Count(time => time >= from * 3600 && time < to * 3600));
            // The last span reaches an hour past the end, so that what happens at the very end or
            // just after it still counts.
            return $"{Count(0, 3):0.0} / {Count(3, 6):0.0} / {Count(6, Life.Hours + 1):0.0}";
        }

        // Of 100 sorted counts this is the one at index 90, so at least nine in ten players died
        // no more often.
        int most = lives.Select(static life => life.Deaths.Count).Order().ElementAt(lives.Length * 9 / 10);
        // Divided by all the lives, also those that never met this cause. Four deaths among 100
        // players make 0.04 and are left out.
        IEnumerable<string> causes = lives.SelectMany(static life => life.Causes).GroupBy(static cause => cause.Key)
            .Select(group => (Name: group.Key, Deaths: group.Sum(static cause => cause.Value) / (double)lives.Length))
            .Where(static cause => cause.Deaths >= 0.05).OrderByDescending(static cause => cause.Deaths)
            .Select(static cause => $"{cause.Name} {cause.Deaths:0.0}");
        // The dry share is taken from the totals of all fights, so a player without any does not
        // upset it.
        Console.WriteLine($"| {name} | {lives.Average(static life => life.Deaths.Count):0.0} ({most}) | {Split(static life => life.Deaths)} "
            + $"| {lives.Average(static life => life.CloseCalls):0.0} | {lives.Average(static life => life.Fights.Count):0} "
            + $"({100.0 * lives.Sum(static life => life.DryFights) / lives.Sum(static life => life.Fights.Count):0} %) | {Split(static life => life.Fights)} "
            + $"| {earned:0} | {Share("embers"):0} / {Share("errands"):0} / {Share("things"):0} % "
            + $"| {lives.Average(static life => life.Meals / life.Days):0.0} | {lives.Average(static life => life.RoundsInBag.Average()):0} "
            + $"| {GetPurse(1):0}, {GetPurse(5):0}, {GetPurse(10):0} | {string.Join(", ", causes)} |");
    }
}
