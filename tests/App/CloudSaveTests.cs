using System;
using System.IO;
using System.Linq;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class CloudSaveTests : IDisposable
{
    private readonly PlayedGame _game = new();
    private readonly PelSaveDataHandler _handler = new();

    public CloudSaveTests() => MainThreadExecutor.Init();

    private static string Cloud => PersistentData.Folder + " cloud";

    [Fact]
    public void A_game_comes_back_from_the_cloud_after_all_else_is_deleted()
    {
        _game.Begin();
        Player.Instance!.Money = 1234;
        Assert.True(Wait(done => _handler.CreateSave("../my game", done)));
        Assert.True(Wait(done => _handler.CreateSave("second", done)));
        Player.Instance.Money = 1;

        ApplicationManager.LeaveForMenu();
        _game.Run(1f);
        Directory.Delete(PersistentData.Folder, recursive: true);
        TestSaves.Restart();

        SaveDataHandler.SaveData[] saves = [];
        _handler.GetSaves(found => saves = [.. found]);
        _game.Run(0.1f);
        Assert.Equal(["../my game", "second"], saves.Select(save => save.Name).Order());
        Assert.All(Directory.GetFiles(Cloud), file => Assert.Matches("^[0-9A-F]+.save$", Path.GetFileName(file)));

        Assert.True(Wait(done => saves.Single(save => save.Name == "second").OnLoad(done)));
        Assert.Equal("TestLevel1", _game.Arrive());
        Assert.Equal(1234, Player.Instance!.Money);

        Assert.True(Wait(done => saves.Single(save => save.Name == "second").OnDelete(done)));
        Assert.Single(Directory.GetFiles(Cloud));
    }

    [Fact]
    public void What_cannot_be_played_replaces_nothing()
    {
        _game.Begin();
        byte[] whole = ApplicationManager.GetTempSaveData();
        byte[] damaged = [.. whole];
        damaged.AsSpan(damaged.Length / 2).Clear();
        byte[] empty = CloudSaveHelper.CompressFiles("{ }"u8.ToArray(), ItemDatabase.ReadTempDatabaseData());
        byte[] negative = [0, 0, 0, 0, 255, 255, 255, 255, .. new byte[20]];
        foreach (byte[] data in new[] { [], new byte[11], whole[..^1], negative, damaged, empty })
        {
            Assert.False(Wait(done => _handler.LoadData(data, done)));
            Assert.Equal(whole, ApplicationManager.GetTempSaveData());
            Assert.NotNull(Player.Instance);
        }
    }

    [Theory]
    [InlineData("save_1", true)]
    [InlineData("My-Save", true)]
    [InlineData("2024", true)]
    [InlineData("", false)]
    [InlineData("save 1", false)]
    [InlineData("café", false)]
    [InlineData("../save", false)]
    public void Names_are_plain(string name, bool isProper) => Assert.Equal(isProper, CloudSaveLoadWindow.IsProperName(name));

    public void Dispose()
    {
        string cloud = Cloud;
        _game.Dispose();
        if (Directory.Exists(cloud))
        {
            Directory.Delete(cloud, recursive: true);
        }
    }

    private bool Wait(Action<Action<bool>> act)
    {
        bool? answer = null;
        act(wentThrough => answer = wentThrough);
        _game.Run(0.1f);
        return answer!.Value;
    }
}
