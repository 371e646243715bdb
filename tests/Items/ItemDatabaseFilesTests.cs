/*
 * Starts the item database on files in various states and checks what it makes of them: kept,
 * updated, begun anew, waited for or reported missing. The constructor marks the game in progress
 * with one extra row and a price of -5, and the tests look for these marks afterwards. Starting
 * means adding the component to an entity and letting the world run, since the outcome is checked
 * only after that.
 */
using System;
using System.IO;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What a starting level makes of the files that it finds.</summary>
public sealed class ItemDatabaseFilesTests : IDisposable
{
    private const string Rows = "SELECT count(*) FROM SceneData";

    private readonly TestDatabase _database = new();
    private readonly TestContent _content = new();
    private readonly TestWorld _world = new();

    public ItemDatabaseFilesTests()
    {
        _content.Write("Data.db", File.ReadAllBytes(Path.Combine(Project.Root, "Content/Built/Data.db")));
        TestDatabase.Run("INSERT INTO SceneData VALUES (NULL, 4711, '')");
        TestDatabase.Run("UPDATE AmmoItem SET Price = -5");
    }

    /// <summary>
    /// The row count tells whether the game was kept: the marker row gives 1, a fresh game 0.
    /// leastPrice is a lower bound: 0 demands that the price of -5 was replaced, while -5 lets it
    /// stay.
    /// </summary>
    [Theory]
    [InlineData("same", true, 1L, -5.0)]
    [InlineData("older", true, 1L, 0.0)]
    [InlineData("same", false, 0L, 0.0)]
    [InlineData("older", false, 0L, 0.0)]
    [InlineData("missing", true, 1L, 0.0)]
    public void A_game_in_progress_is_kept_brought_up_to_date_or_begun(string catalogue, bool hasGame, long rows, double leastPrice)
    {
        if (catalogue == "older")
        {
            TestDatabase.Run("UPDATE AmmoItem SET Price = 1", shipped: true);
        }
        else if (catalogue == "missing")
        {
            File.Delete(ItemDatabase.DefaultDatabasePath);
        }

        if (!hasGame)
        {
            ItemDatabase.ClearTemp();
        }

        ItemDatabase database = new Entity("Items").Add<ItemDatabase>();
        _world.Run(3);

        Assert.True(database.Ready);
        Assert.Equal(rows, TestDatabase.Run(Rows));
        Assert.True(Convert.ToDouble(TestDatabase.Run("SELECT min(Price) FROM AmmoItem")) >= leastPrice);
        Assert.True(database.SameDbFile(ItemDatabase.DefaultDBPath, ItemDatabase.DefaultDatabasePath));
        Assert.DoesNotContain(Directory.EnumerateFiles(PersistentData.Folder, "*", SearchOption.AllDirectories), file => file.Contains(".new"));
    }

    /// <summary>The game in progress may have been saved long ago, and loaded a moment ago.</summary>
    [Theory]
    [InlineData("PRAGMA user_version", -5.0)]
    [InlineData("PRAGMA user_version = 1", 0.0)]
    public void Items_get_new_values_once_for_each_catalogue(string loading, double leastPrice)
    {
        new Entity("Items").Add<ItemDatabase>();
        _world.Run(3);
        TestDatabase.Run("UPDATE AmmoItem SET Price = -5");
        TestDatabase.Run(loading);
        new Entity("Items of the next level").Add<ItemDatabase>();
        _world.Run(3);

        // Min folds a price of zero or more into 0, so that both cases can be compared exactly: -5
        // stays -5, and 12 becomes 0.
        Assert.Equal(leastPrice, Math.Min(0.0, Convert.ToDouble(TestDatabase.Run("SELECT min(Price) FROM AmmoItem"))));
    }

    [Fact]
    public void It_is_ready_when_no_other_program_holds_its_files()
    {
        ItemDatabase database = new Entity("Items").Add<ItemDatabase>();
        // FileShare.None keeps the database from opening its file. During the 100 steps it must
        // stay undecided, neither ready nor failed, and log one error in all; once the handle is
        // closed it recovers by itself.
        using (new FileStream(ItemDatabase.GetDatabasePath(-1), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            _world.Run(100);
            Assert.Single(_world.TakeErrors());
            Assert.False(database.Ready || database.HasFailed);
        }

        _world.Run(100);
        Assert.True(database.Ready);
    }

    [Fact]
    public void Without_files_the_database_never_reports_ready()
    {
        File.Delete(ItemDatabase.DefaultDBPath);
        ItemDatabase.ClearTemp();
        ItemDatabase database = new Entity("Items").Add<ItemDatabase>();
        _world.Run(3);

        Assert.False(database.Ready);
        Assert.Equal(["The game ships without its item database.", "The item database is missing"], _world.TakeErrors());
    }

    public void Dispose()
    {
        _world.Dispose();
        _content.Dispose();
        _database.Dispose();
    }
}
