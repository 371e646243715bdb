using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The road of every player through the shipped content: menu, new game, a walk, a save, the way out and back.</summary>
public sealed class FirstWalkTests : IDisposable
{
    private readonly TestContent _content = new();
    private readonly TestSaves _saves = new();
    private readonly TestWorld _test = new();

    public FirstWalkTests()
    {
        Assets.Open(ContentFolders.Find());
        LayerTable.ApplyProject();
        _test.World.Scenes.Load("MainMenu");
        _test.Run(3);
    }

    [Fact]
    public void Nothing_can_be_done_behind_the_loading_screen_of_a_new_game()
    {
        Find<Button>("New game").Click();
        while (_test.World.Scenes.Active.Name != "TestLevel1")
        {
            _test.Run();
        }

        _test.World.Input.Press(Key.Escape, down: true);
        Walk(Key.W, seconds: 0.3f);

        Vector3 arrived = Arrive("TestLevel1");
        Assert.Equal(1f, Time.Scale);
        Assert.InRange(Vector3.Distance(Objects.FindFirst<PlayerStartPoint>()!.Transform.Position, arrived), 0f, 0.2f);
    }

    [Fact]
    public void A_game_is_begun_walked_saved_left_and_gone_on_with()
    {
        Assert.False(Find<Button>("Continue").Reacts);

        Find<Button>("New game").Click();
        Vector3 start = Arrive("TestLevel1");
        Vector3 walked = Walk(Key.W, seconds: 3f);
        Assert.InRange(Vector3.Distance(start, walked), 6f, 20f);

        OpenSave(1);
        Find<Button>("Save").Click();
        UIManager.Instance.CloseAndOpenOptions();
        Assert.Equal(0f, Time.Scale);
        UIManager.Instance.CloseAndOpenOptions();
        Assert.Equal(1f, Time.Scale);
        Walk(Key.S, seconds: 1f);
        OpenSave(1);
        Find<Button>("Load save").Click();
        Assert.InRange(Vector3.Distance(walked, Arrive("TestLevel1")), 0f, 0.2f);
        Assert.Equal(1f, Time.Scale);

        UIManager.Instance.CloseAndOpenOptions();
        Find<Toggle>("Aim for 60 frames a second").IsOn = false;
        Assert.Equal(30, _test.World.Window.FrameRateTarget);
        Find<Button>("Exit to main menu").Click();
        _test.Run(5);
        Assert.Equal("MainMenu", _test.World.Scenes.Active.Name);
        Assert.True(Player.Instance == null);
        Assert.False(Input.IsCursorCaptured);

        Find<Button>("Continue").Click();
        Vector3 resumed = Arrive("TestLevel1");
        Assert.InRange(Vector3.Distance(walked, resumed), 0f, 0.2f);
        Assert.InRange(Vector3.Distance(resumed, Walk(Key.D, seconds: 1f)), 1f, 8f);
    }

    public void Dispose()
    {
        _test.Dispose();
        Layers.Clear();
        _saves.Dispose();
        _content.Dispose();
    }

    private static T Find<T>(string name)
        where T : Component
    {
        return Objects.FindAll<T>().Find(control => control.Entity.Name == name) ?? throw new InvalidOperationException($"There is no '{name}'.");
    }

    /// <summary>Goes through the options to the list of saves.</summary>
    private void OpenSave(int slot)
    {
        UIManager.Instance.CloseAndOpenOptions();
        Find<Button>("Open saves").Click();
        _test.Run(2);
        Objects.FindFirst<SaveLoadWindow>()!.Entity.FindInChildren("Rows")!.GetAllInChildren<Button>()[slot].Click();
        _test.Run();
    }

    /// <summary>Waits behind the loading screen, and tells where the player stands after it.</summary>
    private Vector3 Arrive(string level)
    {
        _test.Run(3);
        for (int i = 0; i < 1000 && (SceneLoadManager.SplashScreenIsVisible || MainMenuController.InitialLoadingProcess); i++)
        {
            _test.Run(1, 0.05f);
        }

        _test.Run(20);
        Assert.Equal(level, _test.World.Scenes.Active.Name);
        Assert.False(EventManager.Instance.IsInputFreezed);
        return Player.Instance.Transform.Position;
    }

    private Vector3 Walk(Key key, float seconds)
    {
        _test.World.Input.Press(key, down: true);
        _test.Run((int)(seconds * 50f));
        _test.World.Input.Press(key, down: false);
        _test.Run(25);
        return Player.Instance.Transform.Position;
    }
}
