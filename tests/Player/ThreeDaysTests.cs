/*
 * Lets the clock run for three days in steps of 0.1 s and feeds the player whenever a need turns
 * green. On the way it saves and loads his needs several times and adds up the memory that the
 * steps allocate. At the end his health, his energy, the number of meals and that memory are
 * checked.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Three days of the game's clock, which are 43 minutes of play, for somebody who eats and drinks when he is told to.</summary>
public sealed class ThreeDaysTests
{
    [Fact]
    public void Who_heeds_the_signs_stays_well()
    {
        // A day takes 864 s at normal speed and 172.8 s at five times that, so three days are 5184
        // steps.
        const float Frame = 0.1f, Haste = 5f, Day = 864f / Haste;
        using var saves = new TestSaves();
        using var yard = new PlayedYard(1f / Frame);
        if (TimeCounter.Instance == null)
        {
            new Entity("Clock").Add<TimeCounter>();
        }

        yard.Run(1f);
        Player player = PlayedYard.Player;
        player.DamageHandler.NewSpawn();
        TimeCounter.Instance!.TimeScale = Haste;
        player.HungryHandler.Load();
        HungryHandler needs = player.HungryHandler;
        (int Meals, int Drinks) taken = default;
        long allocated = 0;
        for (int i = 0; i < 3 * Day / Frame; i++)
        {
            if (needs.HungryLevel.State == ColorTransition.State.Green)
            {
                needs.HungryLevel.Eat(250f);
                taken.Meals++;
            }

            if (needs.ThirstyLevel.State == ColorTransition.State.Green)
            {
                needs.ThirstyLevel.Eat(380f);
                taken.Drinks++;
            }

            // Happens at steps 0, 1003, 2006 and so on up to 5015, six times in all, and outside
            // the measured stretch.
            if (i % 1003 == 0)
            {
                SaveAndLoad(player);
            }

            long before = GC.GetAllocatedBytesForCurrentThread();
            yard.Run(Frame);
            // The first 100 steps are left out as warming up. The limit of 100,000 bytes then
            // leaves about 20 for a step.
            allocated = i < 100 ? 0 : allocated + GC.GetAllocatedBytesForCurrentThread() - before;
        }

        Assert.Equal((100f, 100f), (player.DamageHandler.CurrentHealth, player.EnergyHandler.Energy));
        Assert.Equal((2, 3), taken);
        Assert.InRange(allocated, 0, 100_000);
    }

    private static void SaveAndLoad(Player player)
    {
        HungryHandler needs = player.HungryHandler;
        (float, float) before = (needs.HungryLevel.hungry, needs.ThirstyLevel.hungry);
        needs.Save();
        // Emptied in between, so that the old values can come from nowhere but the save.
        needs.HungryLevel.Set(0f);
        needs.Load();
        Assert.Equal(before, (needs.HungryLevel.hungry, needs.ThirstyLevel.hungry));
        Assert.True(needs.IsSafe);
    }
}
