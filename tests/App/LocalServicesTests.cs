/*
 * Damages the file of achievements in one place and checks that a fresh LocalServices still reads
 * the rest, adds to it and keeps the damaged text beside it.
 */
using System;
using System.IO;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class LocalServicesTests : IDisposable
{
    private readonly TestSaves _saves = new();

    private static string Cloud => PersistentData.Folder + " cloud";

    /// <summary>
    /// Without names after the damage all four must be left. The lost quote costs Ferry alone, so
    /// Bell, Drum and Mast remain.
    /// </summary>
    [Theory]
    [InlineData(",", ";")]
    [InlineData("[", "")]
    [InlineData("Ferry\"", "Ferry", "Bell", "Drum", "Mast")]
    public void A_damaged_letter_costs_one_achievement_at_most(string part, string damage, params string[] left)
    {
        var services = new LocalServices();
        services.UnlockAchievement("Bell");
        services.UnlockAchievement("Ferry");
        services.UnlockAchievement("Mast");
        string file = Cloud + "/achievements.json";
        string text = File.ReadAllText(file);
        // Both indexes come from the undamaged text, so the damage goes in exactly where the part
        // was cut out.
        string damaged = text.Remove(text.IndexOf(part, StringComparison.Ordinal), part.Length)
            .Insert(text.IndexOf(part, StringComparison.Ordinal), damage);
        File.WriteAllText(file, damaged);

        new LocalServices().UnlockAchievement("Drum");

        Assert.Equal(left.Length > 0 ? left : ["Bell", "Drum", "Ferry", "Mast"], new LocalServices().Achievements);
        Assert.Equal(damaged, File.ReadAllText(file + ".old"));
    }

    public void Dispose()
    {
        Directory.Delete(Cloud, recursive: true);
        _saves.Dispose();
    }
}
