/*
 * Simulates forty lives for each temper and holds their averages against limits for deaths,
 * hunger, dry fights and money. Life.PlayAll does the playing on one shared Valley, and the test
 * only sums up. Both assertions carry the same sentence, so a failure shows the temper with all
 * its figures.
 */
using System.Linq;
using Emberwold.Bench;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Some of those who live ten hours in the benchmark "balance". Where this fails, its table says who doesn't get on.</summary>
public sealed class BalanceTests
{
    [Fact]
    public void Everybody_gets_on_for_ten_hours()
    {
        using var content = new ShippedContent();
        using var database = new TestDatabase();
        var valley = new Valley();
        foreach (Temper temper in Temper.All)
        {
            Life[] lives = Life.PlayAll(valley, temper, difficulty: 0.65f, count: 40);
            double starved = lives.Average(static life => life.Starved);
            // Sums are divided, not the ratios of single lives averaged: a life without fights
            // would give 0/0, and one NaN spoils an average.
            double dry = (double)lives.Sum(static life => life.DryFights) / lives.Sum(static life => life.Fights.Count);
            // A tenth of the way through the purse's records, which is one hour out of ten.
            double early = lives.Average(static life => life.Purse[life.Purse.Count / 10]);
            double earned = lives.Average(static life => life.Income.Values.Sum());
            string all = $"The {temper.Name} one dies {lives.Average(static life => life.Deaths.Count):0.0} times, loses {starved:0} health to hunger "
                + $"and thirst, has no rounds in {dry:0.00} of the fights, {early:0} coins after an hour and earns {earned:0}.";
            Assert.True(lives.Average(static life => life.Deaths.Count) < 4 && starved < 50 && dry < 0.1, all);
            Assert.True(early < 1000 && earned is > 3000 and < 12000, all);
        }
    }
}
